/*
 * Registers the component with the engine and describes its one field by a list of names, in the
 * order of MountType without Mount_None.
 */
#include "MountProperty.h"
#include "engine/describe.h"

namespace game {

static Registered<MountProperty> registered;

void MountProperty::Describe(Class& c) {
    c.Field("mountType", &MountProperty::mountType,
        {"Mount_Boar", "Mount_Wolf", "Mount_Lion", "Mount_Bear", "Mount_Horse", "Mount_Rhino", "Mount_WarDragon", "Mount_WarLion",
            "Mount_WarTigger", "Mount_Hipp", "Mount2_Boar", "Mount2_Wolf", "Mount2_Rhino", "Mount2_FlyLion", "Mount2_Dragon"});
}

}
