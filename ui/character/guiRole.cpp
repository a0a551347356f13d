#include "guiRole.h"
#include "actors/Gear.h"
#include "actors/Steps.h"
#include "app/AudioManager.h"
#include "app/Pace.h"
#include "data/SkinConfig.h"
#include "data/eLockType.h"
#include "net/actions/Gear.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiPage.h"
#include "uiRunePage.h"
#include "uiSkillPage.h"

namespace game {

static Registered<guiRole> registered;

static constexpr Way s_systems[] = {{eLTGodEquip, eDlgGodEquipment}, {eLTFace, eDlgFace}, {eLTSkin, eDlgSkin, eSkinCloth},
    {eLTSkin, eDlgSkin, eSkinHead}};

void guiRole::OnLoad() {
    for (int i = 0; i < eEquipTypeMax; ++i) {
        _arrSlot.push_back(Bind<Button>(Format("uiEquipSlot ({0})", {i})));
        SetClick(_arrSlot[size_t(i)], [i] {
            // With what its place adds.
            if (const auto item = Mine().GetEquipBackpack().GetEquipItem(eMETNormal, uint(i))) guiManager::ShowItem(item, eUISOCRoleType);
        });
    }
    for (int i = 0; i < int(std::size(s_systems)); ++i) {
        _arrSystem.push_back(Bind<Button>(Format("Button(System {0})", {i})));
        _arrSystem.back()->OnClick([i] { guiManager::Go(s_systems[i]); });
    }
    for (const auto& page : GetBelow<uiPage>()) _arrPage.push_back(page);
    _tabs->OnSelect([this](int) { UpdateUIInfo(); });
    Bind<Button>("Button(OnekeyEquip)")->OnClick([this] { OnClickOnekeyEquip(); });
    Bind<Button>("Button(SuitMaster)")->OnClick([this] { _master->Show(GetMastery(Mine(), eSMTPlayerEquipment)); });
}

void guiRole::Show() {
    _tabs->Select(TabBag);
    uiGameWnd::Show();
    UpdatePlayerModelView();
}
void guiRole::UpdatePlayerModelView() {
    if (IsActive() && Me()) _stage->ShowHero(Me());
}

void guiRole::ShowPage(int page, uint, uint) { _tabs->Select(page); }

void guiRole::OnUpdateUI() {
    if (!Me()) return;
    const bool isDressing = _tabs->GetSelected() <= TabInfo;
    _tfEquipment->SetActive(isDressing);
    if (isDressing) UpdateEquipmentInfo();
    for (const auto& page : _arrPage)
        if (page->IsActive()) page->UpdatePage();
    UpdateHelpRedPoint();
}

void guiRole::OnFrame() {
    if (Me() && Each(.2)) _txtPower->SetText(std::to_string(Hero()->GetFightValue()));
}

void guiRole::UpdateEquipmentInfo() {
    for (uint i = 0; i < _arrSlot.size(); ++i) {
        const auto worn = Mine().GetEquipBackpack().GetEquipItem(eMETNormal, i);
        UpdateItemSlot(_arrSlot[i], worn, eSlotOwnFrame);
        _arrSlot[i]->Bind("red")->SetActive(bool(Mine().GetEquipBackpack().GetBetterEquipment(eMETNormal, i)));
    }
}

void guiRole::OnClickOnekeyEquip() {
    const Items best = GetBestGear(Mine(), eMETNormal);
    for (uint type = 0; type < best.size(); ++type)
        if (best[type]) Server().Request_Action(actionEquipMount, eMETNormal, type, best[type]->GetID());
}

void guiRole::OnSkillUpgrade(uint idx, bool bNewLearn) {
    if (bNewLearn || !IsActive()) return;
    AudioManager::PlayUI("ui_event_tip");
    Bind<uiSkillPage>("Page(Skill)")->ShowUpgrade(idx);
}
void guiRole::OnRuneUpgrade(uint idx) {
    if (IsActive()) Bind<uiRunePage>("Page(Rune)")->ShowUpgrade(idx);
}

// Red points

static bool AnyOf(uint count, const auto& isDue) {
    for (uint i = 0; i < count; ++i)
        if (isDue(i)) return true;
    return false;
}
static bool Asks(eLockType lock, eUIGameWndType window, uint index) {
    return Mine().IsOpen(lock) && guiManager::GetWnd(window)->IsRedPointLogic(index);
}

bool guiRole::IsRedPointLogic(uint index) {
    if (!Me()) return false;
    const auto canUpgrade = [&](uint skill) { return Me()->arrSkill[skill]->idSkill && IsDue(Mine(), SkillStep(Mine(), skill)); };
    const auto hasRune = [&](uint skill) {
        return Mine().IsOpen(eLTRune) && AnyOf(4, [&](uint rune) { return IsDue(Mine(), RuneStep(Mine(), skill, rune)); });
    };
    switch (index) {
    case TabBag:
        return AnyOf(eEquipTypeMax, [&](uint type) { return bool(Mine().GetEquipBackpack().GetBetterEquipment(eMETNormal, type)); });
    case TabInfo: return false;
    case TabSkill: {
        const bool isPlaceFree =
            Mine().GetSkillLearnAmount() > 2 && AnyOf(3, [&](uint place) { return !Mine().GetSkillInfoBySlot(place + 1); });
        return Mine().IsOpen(eLTSkill) && (isPlaceFree || AnyOf(6, canUpgrade));
    }
    case TabRune: return AnyOf(6, hasRune);
    case SystemButton: return Asks(eLTGodEquip, eDlgGodEquipment, AnyRedPoint);
    case SystemButton + 1: return Asks(eLTFace, eDlgFace, AnyRedPoint);
    case SystemButton + 2: return Asks(eLTSkin, eDlgSkin, eSkinCloth);
    case SystemButton + 3: return Asks(eLTSkin, eDlgSkin, eSkinHead);
    case Package: {
        const ItemPackage& bag = Mine().GetBackpack();
        return AnyOf(bag.GetItemAmount(), [&](uint i) {
            const auto row = bag.GetItemByIdx(i)->GetItemData();
            return row && row->isConsumeItem();
        });
    }
    case AnyRedPoint:
        for (const uint one :
            {uint(TabBag), uint(SystemButton), SystemButton + 1u, SystemButton + 2u, SystemButton + 3u, uint(Package), uint(TabSkill)})
            if (IsRedPointLogic(one)) return true;
        return false;
    }
    if (index >= UpgradeSkill && index < UpgradeSkill + 6) return canUpgrade(index - UpgradeSkill);
    if (index >= RunesOfSkill && index < RunesOfSkill + 6) return hasRune(index - RunesOfSkill);
    if (index >= Rune && index < Rune + 4)
        return Mine().IsOpen(eLTRune) && IsDue(Mine(), RuneStep(Mine(), Bind<uiRunePage>("Page(Rune)")->GetSkill(), index - Rune));
    return false;
}

void guiRole::UpdateHelpRedPoint() {
    if (!IsActive()) return;
    _tabs->ShowRedPoints([this](int tab) { return IsRedPointLogic(uint(tab)); });
    for (uint i = 0; i < _arrSystem.size(); ++i) _arrSystem[i]->Bind("red")->SetActive(IsRedPointLogic(SystemButton + i));
    for (const auto& page : _arrPage)
        if (page->IsActive()) page->UpdateRedPoints();
}

}
