/*
 * Runs two pages of daily gifts: the login gifts with chests for a streak, and three gifts that
 * depend on the weekday. Both work out what is due from the player data each time UpdatePage runs.
 * Claims go out through guiManager::AskReward, and nothing is marked as taken here, so the
 * pictures change with the next update.
 */
#include "uiLoginPage.h"
#include "actors/Claims.h"
#include "app/ChannelInterface.h"
#include "app/Number.h"
#include "data/Pages.h"
#include "data/WelfareConfig.h"
#include "net/ServerClock.h"
#include "net/actions/Welfare.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiPicAnim.h"
#include "ui/framework/uiRewards.h"

namespace game {

void uiLoginPage::OnLoad() {
    _chests->OnClaim([](int) { guiManager::AskReward(actionGetContinueLoginReward); });
    _btnGet->OnClick([this] { OnClickLoginGetReward(0); });
    _btnGetAgain->OnClick([this] { OnClickLoginGetReward(1); });
}

// The index of the due chest is negative when none is waiting, while 0 is the first chest.
bool uiLoginPage::IsDue() { return IsLoginGiftDue(*Me(), false) || IsLoginGiftDue(*Me(), true) || GetLoginChests(Mine()).due >= 0; }

void uiLoginPage::UpdatePage() {
    const _stPlayerData& data = *Me();
    const WelfareConfig& config = Tables().GetWelfareConfig();
    _chests->Show(
        GetLoginChests(Mine()), [&](uint i) { return std::to_string(At(config.arrContinueLoginLevelStep, i)); },
        [&](uint i) { return config.idContinueRewardBegin + i; });

    const bool isAgain = IsLoginGiftDue(data, true), isNext = IsLoginGiftDue(data, false);
    // The step counts gifts taken, so its remainder is the index of the next one: after 5 gifts,
    // days 0 to 4 are taken and day 5 is next. If the last gift can be taken a second time, the
    // index goes back to 4, so that day lights up again.
    _uNextDay = data.uLoginDayRewardStep % LOGIN_GIFTS;
    if (isAgain) _uNextDay--;  // below 0 after the last one of 31: all are taken
    _btnGetAgain->SetActive(isAgain);
    _btnGet->SetActive(isNext);
    _tfComplete->SetActive(!isAgain && !isNext);
    _txtSuperCard->SetActive(!data.uSuperCardTime);
    _days->Show(LOGIN_GIFTS, [this](int day, Ref<Button> btn) {
        Wnd()->UpdateFixedRewardSlot(GetLoginGift(Mine(), uint(day)), {btn});
        btn->Bind<languageSwitch>("text(Day)")->FormatFill(day + 1);
        // When _uNextDay has gone below 0 it has wrapped to the largest uint, so every day
        // compares as smaller and shows as taken, and none as ready.
        btn->Bind("image(Get)")->SetActive(uint(day) < _uNextDay);
        btn->Bind("image(Canget)")->SetActive(uint(day) == _uNextDay);
    });
}

void uiLoginPage::ShowClaimed(uint uDay) {
    if (!uDay || uDay > LOGIN_GIFTS) return;
    // uDay counts from 1 and rows from 0. A row that is not on screen gives null, and then there
    // is no animation.
    if (const auto day = _days->Get<ListView>()->ShownRow(int(uDay) - 1)) day->Find<uiPicAnim>("effect")->PlaAnim(0);
}

void uiLoginPage::OnClickLoginGetReward(uint nAgainFlag) {
    guiManager::AskReward(actionGetLoginReward, nAgainFlag);
    const char* asked = "QVGAME_RATE_SHOW";  // how he likes the game: once on this device
    // The request for the gift has already gone out, so these conditions affect the rating prompt
    // alone. It needs the first of the two buttons and at least 3 login days.
    if (nAgainFlag || Me()->uLoginDays < 3 || Preferences::Has(asked)) return;
    // Stored before the prompt opens, so he is not asked again even if the app ends while it is
    // showing.
    Preferences::SetInt(asked, 1);
    Preferences::Save();
    ChannelInterface::ShowRate();
}

class uiDayGiftPage : public uiPage {  // three gifts a day, which change with the day of the week
    bool IsDue() override { return IsDayGiftOpen(Mine(), 0) || IsDayGiftOpen(Mine(), 1) || IsDayGiftOpen(Mine(), 2); }
    void UpdatePage() override;
    Ref<uiRewards> _rows = Bind("gifts");
    std::vector<Ref<Button>> _arrDay = Bind("week")->GetBelow<Button>();
};

void uiDayGiftPage::UpdatePage() {
    // Each entry of gifts is the first of a run of drop tables, one per weekday. If a run begins
    // at 100 and today is 2, today's gift is table 102. The strip of days shows the run of the
    // first gift.
    const auto [today, gifts] = GetDayGifts(Now(), ServerClock::Instance().GetServerBornTime());
    for (uint day = 0; day < _arrDay.size(); ++day) {
        Wnd()->UpdateFixedRewardSlot(gifts[0] + day, {_arrDay[day]});
        // Of the server's week: for a newcomer it is seldom the first.
        _arrDay[day]->Bind<languageSwitch>("text(Day)")->FormatFill(day + 1);
        _arrDay[day]->Bind("select")->SetActive(day == today);
    }

    enum { OfSuperCard = 1 };
    static constexpr const char* titles[] = {"每日礼物", "至尊卡礼物", "赠礼日礼物"};
    std::vector<Reward> rows;
    for (uint row = 0; row < gifts.size(); ++row) {
        Reward gift{.title = Tables().GetGameTextByORG(titles[row]),
            .idDropTable = gifts[row] + today,
            .state = Reward::Ready,
            .click = [row] { guiManager::AskReward(actionGetPerdayLoginReward, row); }};
        // Taken is tested first, so a gift already claimed does not turn into Go or Off when it is
        // no longer open.
        if (IsSet(Me()->ucPerdayLoginGetRewardFlag, row)) gift.state = Reward::Taken;
        else if (!IsDayGiftOpen(Mine(), row)) gift.state = row == OfSuperCard ? Reward::Go : Reward::Off;
        // Replaces the claim set above: without the card, the click leads to the page that offers
        // it.
        if (gift.state == Reward::Go) gift.click = [wnd = Wnd()] { wnd->ShowPage(eWelfareSuperCard, 0, 0); };
        rows.push_back(std::move(gift));
    }
    _rows->Show(std::move(rows));
}

static Registered<uiLoginPage, uiDayGiftPage> registered;

}
