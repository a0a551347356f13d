/*
 * Registers the component and describes weaponType with names in enum order.
 */
#include "WeaponProperty.h"
#include "engine/describe.h"

namespace game {

static Registered<WeaponProperty> registered;

void WeaponProperty::Describe(Class& c) { c.Field("weaponType", &WeaponProperty::weaponType, {"Sword", "Axes", "Spear"}); }

}
