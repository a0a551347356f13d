// Rewards, and the ends of fights on the road and elsewhere.
#include "Managers.h"
#include "actors/Challenges.h"
#include "app/AudioManager.h"
#include "data/eLockType.h"
#include "engine/describe.h"
#include "engine/tween.h"
#include "guiCommonShow.h"
#include "guiManager.h"
#include "languageSwitch.h"
#include "net/GameKernel.h"
#include "uiReveal.h"
#include "uiValueTo.h"

namespace game {

// Shows what has been won, or closes the window at once if there is nothing.
class uiRewardPage : public uiResultPage {
    void ShowPage(int, uint idTitle, uint) override {
        // Taking the list leaves an empty one behind, so the same rewards don't turn up again on
        // the next page.
        const Records<_stEquipItem> won = std::exchange(GameKernel::Instance().listWon, {});
        if (won.empty()) return Window()->OnClickClose();
        // Without a title of its own the page uses text 143.
        _txtTitle->SetText(guiManager::GetGameText(idTitle ? idTitle : 143));
        _slots->Show(won);
        // The tip starts invisible and fades in after one second.
        _txtTip->Object()->SetAlpha(0);
        Tween::Stop(_txtTip);
        Tween::Fade(_txtTip->Object(), 1, .2f).Delay(1);
    }
    Ref<Label> _txtTitle = Bind("title"), _txtTip = Bind("textTip");
    Ref<uiReveal> _slots = Bind("Slots");
};

// Runs in two stages. ShowPage takes the winnings and shows the chest; a tap or a timer of three
// seconds then reveals them. After three more seconds the page closes by itself, except after an
// activity.
class uiSpoilsPage : public uiResultPage {  // a chest, which he opens or which opens by itself
    void OnLoad() override {
        _btnTreasureBox->OnClick([this] { OnClickWinTreasureBox(); });
        Tween::Shake(_btnTreasureBox, 1, {3, 3, 0}).Loop(Loop::Restart);
    }
    void ShowPage(int, uint idTitle, uint gameType) override {
        _won = std::exchange(GameKernel::Instance().listWon, {});
        _bCloses = gameType != Game_Activity;
        _txtTitle->SetText(guiManager::GetGameText(idTitle));
        // The note about mail is kept for the second stage, and only for a normal boss whose level
        // has a first reward for this player.
        _hasMail = Me() && gameType == Game_NormalBoss && GetFirstVictoryReward(*Me(), Me()->uMapLevel);
        ShowBox(true);
        // A timer left from an earlier showing would close the new one too soon.
        Cancel(&uiSpoilsPage::CloseByItself);
        Restart(3, &uiSpoilsPage::OnClickWinTreasureBox);
    }
    void ShowBox(bool on) {
        _btnTreasureBox->SetActive(on);
        _slots->SetActive(!on);
        _txtTip->SetActive(!on);
        _txtMail->SetActive(!on && _hasMail);
    }
    // The page can't be closed before the chest is open, so the winnings are seen first.
    bool CanClose() override { return !_btnTreasureBox->IsActive(); }

    void OnClickWinTreasureBox() {
        // After a tap the timer must not open the chest again, or each item would be announced
        // twice.
        Cancel(&uiSpoilsPage::OnClickWinTreasureBox);
        // The timer may run out when the page is no longer visible.
        if (!Object()->IsActiveInTree()) return;
        ShowBox(false);
        _slots->Show(_won);
        for (auto& record : _won) Tell(*Item::New(record));
        AudioManager::PlayUI("ui_collect_001");
        if (_bCloses) Restart(3, &uiSpoilsPage::CloseByItself);
    }
    static void Tell(const Item& item) {
        const auto data = item.GetItemData();
        if (!data) return;
        // Three potions are announced with " +3" behind the name; a single item or a piece of
        // equipment has no number.
        const bool isMany = !data->isEquipment() && item.GetOverlayNum() > 1;
        guiManager::AddScreenPopTxt(data->szIcon, data->gtName.GetText() + (isMany ? " +" + std::to_string(item.GetOverlayNum()) : ""),
            Item::GetItemQualityLevColor(item.GetItemQualityLev()), .2f);
    }
    void CloseByItself() {
        if (Object()->IsActiveInTree()) Window()->OnClickClose();
    }
    Ref<Label> _txtTitle = Bind("title"), _txtTip = Bind("textTip"), _txtMail = Bind("text(Mail)");
    Ref<Button> _btnTreasureBox = Bind("Button(Treasure Box)");
    Ref<uiReveal> _slots = Bind("Slots");
    Records<_stEquipItem> _won;
    bool _bCloses = false;
    bool _hasMail = false;  // the first victory over a level's boss is paid there
};

// Offers up to four ways to become stronger, and leaves only through its own buttons.
class uiLostPage : public uiResultPage {  // and where he can become stronger
    // The order is that of the buttons in _arrWay. A lock of -1 means that the way is shown
    // without a check.
    static constexpr Way Ways[] = {{eLTStrengthen, eDlgForge}, {eLTPet, eDlgPet}, {eLTMount, eDlgAdvanced}, {-1, eDlgRole}};
    void OnLoad() override {
        Bind<Button>("Button(OK)")->OnClick([this] { OnClickLostOk(); });
        for (size_t i = 0; i < std::size(Ways); ++i)
            _arrWay[i]->OnClick([this, i] {
                // The result page is left first, and only then does the chosen dialog open.
                OnClickLostOk();
                guiManager::Go(Ways[i]);
            });
    }
    void ShowPage(int, uint, uint) override {
        AudioManager::PlayUI("defeat");
        for (size_t i = 0; i < std::size(Ways); ++i)
            _arrWay[i]->SetActive(Ways[i].lock < 0 || guiManager::CheckSystemOpen(eLockType(Ways[i].lock), false));
    }
    bool CanClose() override { return false; }
    void OnClickLostOk() {
        // The window is fetched while the page is still active; the page then hides itself before
        // the window is told to close.
        const Ref<guiCommonShow> window = Window();
        SetActive(false);
        window->OnClickClose();
    }
    std::array<Ref<Button>, 4> _arrWay = {Bind("image (1)"), Bind("image (2)"), Bind("image (3)"), Bind("image (4)")};
};

// Shows the points of one expedition fight and lets the day's score count up to its new value.
class uiExpeditionResult : public uiResultPage {
    void ShowPage(int page, uint pointKill, uint pointTime) override {
        const _stPlayerData& hero = *Me();
        const bool isLast = page == eResultExpeditionLast;
        // The day's score already includes this fight: with a total of 120 and a gain of 30, the
        // number runs from 90 to 120.
        const int total = int(hero.uExpeditionTodayScore), gain = int(pointKill + pointTime);
        // The closing title also appears when no health is left for today, even if this wasn't the
        // last page.
        _txtTitle->SetText(guiManager::GetGameText(isLast || !hero.uExpeditionTodayHPLeave ? 165 : 164));
        _txtKills->SetText(guiManager::GetGameText(166, pointKill));
        _txtTime->SetText(guiManager::GetGameText(167, pointTime));
        std::string text = guiManager::GetGameText(isLast ? 168 : 169);
        // The first {0} stays in the text for the running number, while the one for the gain is
        // filled right here.
        if (!isLast) text += ": {0} " + guiManager::GetOverlayColorString(Format("+({0})", {gain}), true);
        _total->FormatValueTo(text, total - gain, total, .8f);
    }
    Ref<Label> _txtTitle = Bind("title"), _txtKills = Bind("text(Kills)"), _txtTime = Bind("text(Time)");
    Ref<uiValueTo> _total = Bind("text(Total)");
};

static Registered<uiRewardPage, uiSpoilsPage, uiLostPage, uiExpeditionResult> registered;

}
