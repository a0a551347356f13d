/*
 * Runs the common dialog, which shows either a page from s_pages or the standard tip, worded and
 * equipped with buttons by its CommonTipKind row. ShowPage chooses between the two by number,
 * ShowCommonTip keeps the request in _tip, and ShowSubject fills in text and item. While a hero
 * exists, IsAsRead compares the shown text with what the row says now, about five times a second
 * and again at the confirming click.
 */
#include "guiCommonTip.h"
#include "Managers.h"
#include "app/Pace.h"
#include "data/Pages.h"
#include "engine/device.h"
#include "uiCommonPage.h"

namespace game {

static Registered<guiCommonTip> registered;

static const std::map<int, const char*> s_pages = {{eCommonDecompose, "image(Decompose)"}, {eCommonCompose, "image(GemComposeTip)"},
    {eCommonSweepFight, "image(SweepTip)"}, {eCommonRank, "image(Rank)"}, {eCommonRankReward, "image(RankReward)"},
    {eCommonLoginStreak, "image(VipLoginReward)"}, {eCommonHelp, "image(HelpTip)"}, {eCommonNotice, "image(Notice)"}};

void guiCommonTip::OnLoad() {
    // At most one of the three is shown for a kind, so they can share a handler.
    for (auto& button : {_btnConfirm, _btn2Confirm, _btn2Warning}) button->OnClick([this] { OnClickConfrim(); });
}

void guiCommonTip::OnUpdateUI() {
    for (auto& page : Object()->Children())
        if (const Ref<uiCommonPage> shown = page->IsActive() ? page->Get<uiCommonPage>() : nullptr) shown->UpdatePage();
}

// He confirms what he has read: a question follows what it is about, and goes with it.
bool guiCommonTip::IsAsRead() {
    const CommonTipKind& row = CommonTipKind::Of(_tip.kind);
    if (!row.stands(_tip)) {
        OnClickClose();
        guiManager::ShowTip(Red, Tables().GetGameTextByORG("情况已经变了，请再看一眼"));
        return false;
    }
    // Comparing the finished text catches a change in whatever it mentions: if a price in it goes
    // from 50 to 60, the new text is shown and this click confirms nothing.
    if (row.text(_tip) == _txtDesc->Text()) return true;
    ShowSubject();
    PlayTransformPopAniamtion(_tfNormalTip);  // its buttons flee from a finger that comes too late
    return false;
}

void guiCommonTip::OnFrame() {
    if (Each(.2) && Me() && _tfNormalTip->IsActive()) IsAsRead();
}

void guiCommonTip::ShowPage(int page, uint a, uint b) {
    const auto object = s_pages.find(page);
    // A number that isn't in the map is taken as an eCommonTipType, with a and b as its data.
    if (object == s_pages.end()) return ShowCommonTip(eCommonTipType(page), a, b);
    HideAll();
    const Ref<uiCommonPage> shown = Find(object->second);
    if (!shown) return OnClickClose();
    shown->SetActive(true);
    shown->ShowPage(a, b);
}

void guiCommonTip::ShowCommonTip(eCommonTipType kind, uint uData, uint uData2, std::string msg) {
    HideAll();
    // Set even if nothing will be shown: Hide looks at _tip.kind, and a kind left from before
    // could make it quit the game.
    _tip = {kind, uData, uData2, std::move(msg)};
    if (kind == eCommonTip_actionLoginSuccess) return OnClickClose();  // nothing to tell
    _tfNormalTip->SetActive(true);

    const CommonTipKind& row = CommonTipKind::Of(kind);
    using enum CommonTipKind::Buttons;
    // Without a hero even a MustConfirm dialog gets its close button, unless the row is
    // NeedsNoHero.
    const bool isAtLogin = !Me() && row.confirming != CommonTipKind::NeedsNoHero;  // there another server may be chosen
    _btnClose->SetActive(row.buttons != MustConfirm || isAtLogin);
    _btnConfirm->SetActive(row.buttons == Confirm || row.buttons == MustConfirm);
    _btn2Cancel->SetActive(row.buttons == Pair || row.buttons == WarningPair);
    _btn2Confirm->SetActive(row.buttons == Pair);
    _btn2Warning->SetActive(row.buttons == WarningPair);

    _tfDiamonds->SetActive(row.costsDiamonds);
    _txtTitle->SetText(guiManager::GetGameText(row.idTitle));
    ShowSubject();
}

void guiCommonTip::ShowSubject() {
    const CommonTipKind& row = CommonTipKind::Of(_tip.kind);
    const Shared<Item> item = row.item ? row.item(_tip) : nullptr;
    _tfItem->SetActive(item && item->GetItemData());
    if (_tfItem->IsActive()) UpdateItemSlot(_tfItem->Find("uiEquipSlot"), item);
    _txtDesc->SetText(row.text(_tip));
}

void guiCommonTip::OnClickConfrim() {
    // A copy, since confirming may open the next question, which overwrites _tip.
    const CommonTip tip = _tip;
    const CommonTipKind& row = CommonTipKind::Of(tip.kind);
    const bool hasHero = bool(Me());
    if (hasHero && !IsAsRead()) return;
    // Closed first: what is confirmed may ask the next question.
    if (hasHero || row.confirming == CommonTipKind::ClosesWithoutHero) OnClickClose();
    else PlayTransformPopAniamtion(_btnClose);  // the way out
    // Without a hero, NeedsHero stays open and does nothing, NeedsNoHero stays open and confirms,
    // ClosesWithoutHero closes and confirms.
    if (row.confirm && (hasHero || row.confirming != CommonTipKind::NeedsHero)) row.confirm(tip);
}

void guiCommonTip::Hide() {
    uiGameWnd::Hide();
    // Whatever hides the dialog, this kind ends the program with it.
    if (_tip.kind == eCommonTip_actionKickOtherLogin) Application::Quit();
    HideAll();
}

void guiCommonTip::HideAll() {
    for (auto& page : Object()->Children()) page->SetActive(false);
}

}
