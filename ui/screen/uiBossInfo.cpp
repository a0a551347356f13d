// The boss on the road: his life or shield, his kin, what lies upon him.
#include "app/Format.h"
#include "data/StatusData.h"
#include "uiScreenPart.h"
#include "uiStatuses.h"
#include "world/GameMapManager.h"
#include <cmath>

namespace game {

// OnRefresh and the race button both ask Boss() at the time they need him, so neither works with
// one who is no longer shown.
class uiBossInfo : public uiScreenPart {
    // Keeps the last living boss in _boss, because GetLiveBoss need not return him after his
    // death. He is still returned dead while the road reports both Ready4Boss and IsBossDead, and
    // never inside a copied map.
    Ref<Role> Boss() {
        const auto road = GameMapManager::Instance();
        if (const auto boss = road->GetLiveBoss()) _boss = boss;
        // Until the victory is told.
        const bool isFight = !road->_bInCopymap && _boss && (_boss->IsNotDead() || (road->Ready4Boss() && road->IsBossDead()));
        return isFight ? _boss : nullptr;
    }
    void OnLoad() override {
        Bind<Button>("Button(Race)")->OnClick([this] {
            const auto boss = Boss();
            // Race 0 means none and has no text; race 1 takes text 374.
            if (boss && boss->GetRace()) guiManager::ShowTip(Green, guiManager::GetGameText(373 + boss->GetRace()));
        });
    }

    void OnRefresh() override {
        const auto boss = Boss();
        _tfBossInfo->SetActive(bool(boss));
        if (!boss) return;
        _imgFace->SetSprite(boss->GetIcon());
        _txtLevel->SetText(std::to_string(boss->GetLevel()));
        // Race 2 puts sprite 10 before the name, race 0 puts nothing there.
        _txtName->SetText((boss->GetRace() ? Format("<sprite={0}> ", {8 + boss->GetRace()}) : "") + boss->GetName());
        ShowLife(_imgHP, boss);
        const float shield = boss->GetShieldValue(), whole = boss->GetMaxShieldValue();
        _imgShield->SetActive(shield > 0);
        _imgShield->SetFill(shield / whole);
        // While a shield holds, its figures take the place of those of his life, rounded to whole
        // numbers: 250.6 is shown as 251.
        if (shield > 0) _txtHP->FormatFill(int(std::nearbyint(shield)), int(std::nearbyint(whole)));
        else _txtHP->FormatFill(boss->GetHp(), boss->GetMaxHp());
        _statuses->Show(boss->GetRoleStatus(), uiStatuses::All, {eStatusWeakHero, eStatusWeakHeroToo});
    }

    Ref<Role> _boss;
    Ref<SceneObject> _tfBossInfo = Bind("BossInfo");
    Ref<Image> _imgFace = Bind("icon"), _imgHP = Bind("Bar"), _imgShield = Bind("Shield");
    Ref<Label> _txtName = Bind("BossInfo/text(Name)"), _txtLevel = Bind("txtLevel");
    Ref<languageSwitch> _txtHP = Bind("text(HP)");
    Ref<uiStatuses> _statuses = Bind("StatusList");
};

static Registered<uiBossInfo> registered;

}
