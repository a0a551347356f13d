/*
 * A component that carries one value, the kind of mount, which is Mount_None until it is set.
 */
#pragma once
// How a hero sits on a mount.
#include "engine/scene.h"

namespace game {

using namespace engine;

// The names in Describe follow this order and stop before Mount_None.
enum MountType {
    Mount_Boar,
    Mount_Wolf,
    Mount_Lion,
    Mount_Bear,
    Mount_Horse,
    Mount_Rhino,
    Mount_WarDragon,
    Mount_WarLion,
    Mount_WarTigger,
    Mount_Hipp,
    Mount2_Boar,
    Mount2_Wolf,
    Mount2_Rhino,
    Mount2_FlyLion,
    Mount2_Dragon,
    Mount_None
};

class MountProperty : public Component {
public:
    static void Describe(Class& c);

    MountType mountType = Mount_None;
};

}
