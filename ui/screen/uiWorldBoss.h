#pragma once
// Over the fight with the boss of the world: damage, courage for diamonds, and the quick way back to life.
#include "uiScreenPart.h"

namespace game {

class uiWorldBoss : public uiScreenPart {
public:
    void ShowRevive(bool show);
    void OnAddPower();

private:
    void OnLoad() override;
    void OnBattle() override { ShowRevive(false); }
    void OnRefresh() override;
    static void OnClickAddPower();
    static void OnClickRevive();

    Ref<SceneObject> _tfRevive = Bind("image(revive)"), _tfEffect = Bind("btnWorldBossAddPower/effect");
    Ref<languageSwitch> _txtDamage = Bind("text(Damage)"), _txtAddPower = Bind("text(AddPower)"),
                        _txtAddPowerCost = Bind("btnWorldBossAddPower/text"), _txtReviveCost = _tfRevive->Bind("btnWorldBossRevive/text");
    Ref<Label> _txtReviveTime = _tfRevive->Bind("text(Time)");
};

}
