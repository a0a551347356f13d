/*
 * Runs the hero window: his worn gear and model, the buttons to related windows, and pages that
 * uiPagesWnd looks after. OnUpdateUI draws the gear where it is visible and leaves the pages to
 * the base class, while OnFrame refreshes the power. Red points are gathered from the pages, the
 * bag and the windows behind the system buttons. Upgrades of skills and runes are passed on to
 * their pages.
 */
#include "guiRole.h"
#include "actors/Gear.h"
#include "app/AudioManager.h"
#include "app/Pace.h"
#include "data/SkinConfig.h"
#include "data/eLockType.h"
#include "net/actions/Gear.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "uiRunePage.h"
#include "uiSkillPage.h"

namespace game {

static Registered<guiRole> registered;

// Bag and info must stay in front, as OnUpdateUI shows the gear for tabs up to TabInfo.
enum { TabBag, TabInfo, TabSkill };
static constexpr Way s_systems[] = {{eLTGodEquip, eDlgGodEquipment}, {eLTFace, eDlgFace}, {eLTSkin, eDlgSkin, eSkinCloth},
    {eLTSkin, eDlgSkin, eSkinHead}};

void guiRole::OnLoad() {
    uiPagesWnd::OnLoad();
    for (int i = 0; i < eEquipTypeMax; ++i) {
        _arrSlot.push_back(Bind<Button>(Format("uiEquipSlot ({0})", {i})));
        // Only the place is captured. The item is looked up at the click, so it is the one worn by
        // then.
        SetClick(_arrSlot[size_t(i)], [i] {
            // With what its place adds.
            if (const auto item = Mine().GetEquipBackpack().GetEquipItem(eMETNormal, uint(i))) guiManager::ShowItem(item, eUISOCRoleType);
        });
    }
    for (int i = 0; i < int(std::size(s_systems)); ++i) {
        // The number in the name is the index in s_systems, both for the click and for the red
        // point.
        _arrSystem.push_back(Bind<Button>(Format("Button(System {0})", {i})));
        _arrSystem.back()->OnClick([i] { guiManager::Go(s_systems[i]); });
    }
    Bind<Button>("Button(OnekeyEquip)")->OnClick([this] { OnClickOnekeyEquip(); });
    Bind<Button>("Button(SuitMaster)")->OnClick([this] { _master->Show(GetMastery(Mine(), eSMTPlayerEquipment)); });
}

void guiRole::Show() {
    _tabs->Select(TabBag);
    uiGameWnd::Show();
    // Has to follow uiGameWnd::Show, because the model is only set while the window is active.
    UpdatePlayerModelView();
}
void guiRole::UpdatePlayerModelView() {
    if (IsActive() && Me()) _stage->ShowHero(Me());
}

void guiRole::OnUpdateUI() {
    if (!Me()) return;
    const bool isDressing = _tabs->GetSelected() <= TabInfo;
    _tfEquipment->SetActive(isDressing);
    if (isDressing) UpdateEquipmentInfo();
    uiPagesWnd::OnUpdateUI();
}

void guiRole::OnFrame() {
    // The power is read again at a pace of .2, so a change of it needs no call to this window.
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
    // A skill just learnt gets neither sound nor effect here, and neither does anything while the
    // window is closed.
    if (bNewLearn || !IsActive()) return;
    AudioManager::PlayUI("ui_event_tip");
    Bind<uiSkillPage>("Page(Skill)")->ShowUpgrade(idx);
}
void guiRole::OnRuneUpgrade(uint idx) {
    if (IsActive()) Bind<uiRunePage>("Page(Rune)")->ShowUpgrade(idx);
}

// Red points

bool HasThingsToUse() {
    const ItemPackage& bag = Mine().GetBackpack();
    // One usable item is enough. Items without a table row are passed over.
    return AnyBelow(bag.GetItemAmount(), [&](uint i) {
        const auto row = bag.GetItemByIdx(i)->GetItemData();
        return row && row->isConsumeItem();
    });
}
static bool IsSystemDue(const Way& way) {  // without a page: any of it
    // The other window answers even if it is closed. Its page becomes the index, so the two skin
    // entries ask guiSkin for clothes and head apart.
    return Mine().IsOpen(eLockType(way.lock)) && guiManager::GetWnd(way.window)->IsRedPointLogic(uint(way.page));
}

bool guiRole::IsRedPointLogic(uint index) {
    // A question about one page goes to the base class; only the one for the whole window is
    // answered below.
    if (!Me() || index != AnyRedPoint) return uiPagesWnd::IsRedPointLogic(index);
    // Nobody is called here for runes.
    return _arrPage[TabBag]->IsDue() || _arrPage[TabSkill]->IsDue() || HasThingsToUse() || std::ranges::any_of(s_systems, IsSystemDue);
}

void guiRole::UpdateHelpRedPoint() {
    if (!IsActive() || !Me()) return;
    uiPagesWnd::UpdateHelpRedPoint();
    for (uint i = 0; i < _arrSystem.size(); ++i) _arrSystem[i]->Bind("red")->SetActive(IsSystemDue(s_systems[i]));
}

}
