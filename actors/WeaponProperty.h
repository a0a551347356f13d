#pragma once
// How a weapon is held.
#include "engine/scene.h"

namespace game {

using namespace engine;

enum WeaponType { Sword, Axes, Spear };

class WeaponProperty : public Component {
public:
    static void Describe(Class& c);

    WeaponType weaponType = Sword;
};

}
