/*
 * Drives two kinds of bar. HealthBar fills whichever image fits the actor's type and shield, so
 * SetType should come before updates; SingBar moves its fill by a timer.
 */
#include "HealthBar.h"
#include "engine/describe.h"

namespace game {

static Registered<HealthBar, SingBar> registered;

void HealthBar::Describe(Class& c) {
    c.Field("hpBarHero", &HealthBar::hpBarHero).Field("hpBarMonster", &HealthBar::hpBarMonster).Field("shieldBar", &HealthBar::shieldBar);
}

void HealthBar::SetType(RoleType kind) {
    type = kind;
    hpBarHero->SetActive(type == RT_PLAYER);
    hpBarMonster->SetActive(type == RT_MONSTER);
    ShowShield(false);
}

void HealthBar::ShowShield(bool show) {
    _isShieldShow = show;
    shieldBar->SetActive(show);
}

void HealthBar::UpdateHealthBar(float fraction) {
    // A shown shield takes the fraction in place of life; whoever is not a player uses the
    // monster's bar.
    const Ref<Image> bar = _isShieldShow ? shieldBar : type == RT_PLAYER ? hpBarHero : hpBarMonster;
    bar->SetFill(fraction);
    SetActive(fraction > 0);
}

void SingBar::Describe(Class& c) { c.Field("singBar", &SingBar::singBar); }

void SingBar::ShowSingBar(bool show, float duration, bool isFill) {
    _isFill = isFill;
    _duration = duration;
    _inteval = isFill ? duration : 0;
    singBar->SetFill(isFill ? 1 : 0);
    SetActive(show);
    // The former timer must end, or two would move the bar at once.
    Cancel(&SingBar::UpdateSingBar);
    // A positive duration is needed because UpdateSingBar divides by it.
    if (show && duration > 0) Every(0, .1f, &SingBar::UpdateSingBar);
}

void SingBar::UpdateSingBar() {
    _inteval += _isFill ? -.1f : .1f;
    singBar->SetFill(_inteval / _duration);
    // An emptying bar hides itself here at zero.
    if (_inteval > 0) return;
    Cancel(&SingBar::UpdateSingBar);
    SetActive(false);
}

}
