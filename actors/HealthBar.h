#pragma once
// The bars over an actor: its life or shield, and how far a monster is with its casting.
#include "Role.h"
#include "engine/widgets.h"

namespace game {

class HealthBar : public Component {
public:
    static void Describe(Class& c);
    void SetType(RoleType type);
    void ShowShield(bool show);
    void UpdateHealthBar(float fraction);  // hidden when nothing is left

private:
    Ref<Image> hpBarHero, hpBarMonster, shieldBar;
    RoleType type = RT_NONE;
    bool _isShieldShow = false;
};

class SingBar : public Component {
public:
    static void Describe(Class& c);
    void ShowSingBar(bool show, float duration, bool isFill);  // isFill: it begins full and runs empty

private:
    void UpdateSingBar();
    Ref<Image> singBar;
    float _duration = 0, _inteval = 0;
    bool _isFill = true;
};

}
