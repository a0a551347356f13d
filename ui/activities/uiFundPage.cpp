// Long rewards: three funds with their free pack, the pass of a season, and what the two cards give.
#include "actors/Claims.h"
#include "actors/GlobalFunctions.h"
#include "actors/Pass.h"
#include "app/Calendar.h"
#include "app/ChannelInterface.h"
#include "app/Number.h"
#include "app/Pace.h"
#include "data/MarketConfig.h"
#include "data/Pages.h"
#include "data/WelfareConfig.h"
#include "net/actions/Market.h"
#include "net/actions/Welfare.h"
#include "net/eMoneyType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiPage.h"
#include "ui/framework/uiRewards.h"

namespace game {

// Tabs 0 to 2 index s_types and s_titles side by side and tab 3 is the free pack, so the two
// arrays must keep one order and FreePack must equal their length. A new fund needs an entry in
// both and a higher FreePack.
class uiFundPage : public uiPage {
    static constexpr uint s_types[] = {eGiftBoxFundLoginDay, eGiftBoxFund, eGiftBoxFundPet};
    static constexpr const char* s_titles[] = {"登录{0}天", "第{0}关", "召唤{0}次"};
    enum { FreePack = 3 };

    void OnLoad() override {
        // Choosing a tab takes the same path as opening the page, so the rows are filled for the
        // new tab and then revealed afresh.
        _tabs->OnSelect([this](int) { OnEnable(); });
    }
    void OnEnable() override {
        if (Me()) UpdatePage(), _rows->Reveal();
    }
    bool IsDue() override { return AnyBelow(FreePack + 1, IsTabDue); }
    // Static, so that IsDue and ShowRedPoints can both take it as a plain function of the tab. The
    // free pack is due while its bit in today's mask is unset. A fund is asked about step number
    // claimed, which counts from 0 and is therefore the first step not yet taken.
    static bool IsTabDue(uint tab) {
        if (tab == FreePack) return !IsSet(Me()->uPerdayFreeGiftMask, eFreeGiftboxFund);
        const Fund fund = GetFund(Mine(), s_types[tab]);
        return fund.IsDue(fund.claimed);
    }
    void UpdateRedPoints() override { _tabs->ShowRedPoints(IsTabDue); }
    void UpdatePage() override;
    void ShowFund(uint tab);
    void ShowFreePack();

    Ref<uiTabs> _tabs = Bind("funds");
    Ref<SceneObject> _tfAbout = Bind("about");  // the fund
    Ref<Label> _txtTitle = Bind("text(Title)"), _txtDesc = Bind("text(Desc)");
    Ref<uiRewards> _rows = Bind("List");
    uint _before = 0;  // Fund::before of what is shown
};

void uiFundPage::UpdatePage() {
    // A negative selection counts as tab 0. Cast to uint unguarded, it would become a huge number
    // and index far behind the end of s_types.
    const uint tab = uint(std::max(_tabs->GetSelected(), 0));
    _tfAbout->SetActive(tab != FreePack);
    tab == FreePack ? ShowFreePack() : ShowFund(tab);
}

// Builds one row per goal of the fund and gives them to the list. If the gift box is not in the
// tables it returns early, and the texts and rows shown before stay.
void uiFundPage::ShowFund(uint tab) {
    const auto box = Tables().GetGiftBoxByType(s_types[tab]);
    if (!box) return;
    _txtTitle->SetText(box->gtName.GetText());
    _txtDesc->SetText(box->gtDesc.GetText());
    const Fund fund = GetFund(Mine(), s_types[tab]);
    const std::string title = Tables().GetGameTextByORG(s_titles[tab]);
    std::vector<Reward> rows;
    // The shorter of the two vectors sets the number of rows, so a goal without a reward, or a
    // reward without a goal, is left out.
    for (uint i = 0; i < std::min(fund.goals.size(), fund.rewards.size()); ++i) {
        // Nothing counts as reached until the fund is owned, whatever the value. With goals 10, 20
        // and 30, a value of 25 and one step claimed, an owned fund shows Taken, Ready, Off.
        const bool isReached = fund.isOwned && fund.value >= fund.goals[i];
        Reward::State state = isReached ? Reward::Ready : Reward::Off;
        if (isReached && i < fund.claimed) state = Reward::Taken;
        // The pet fund counts its title from where this round began: a goal of 150 with 100 before
        // it reads as 50, while the note still shows the full value against 150. The click sends
        // the type of the fund and no row, so whichever ready row is clicked, the request is the
        // same.
        rows.push_back({.title = Format(title, {fund.goals[i] - (s_types[tab] == eGiftBoxFundPet ? fund.before : 0)}),
            .note = Format("{0}/{1}", {fund.value, fund.goals[i]}),
            .idDropTable = fund.rewards[i],
            .state = state,
            .click = [tab] { guiManager::AskReward(actionIAPGiftBoxFund, s_types[tab]); }});
    }
    _rows->Show(std::move(rows));
    // The exchange stores the new value and hands back the old one, so the list is revealed once
    // per change and not on each refresh. Changing to a fund with another before value counts as a
    // change too.
    if (std::exchange(_before, fund.before) != fund.before) _rows->Reveal();  // it begins again, at its first step
}

void uiFundPage::ShowFreePack() {
    const bool isTaken = IsSet(Me()->uPerdayFreeGiftMask, eFreeGiftboxFund);
    // The same eFreeGiftboxFund is the bit in the daily mask, the index into the drop tables and
    // the argument of the request, so the three must stay in step.
    _rows->Show({{.title = Tables().GetGameTextByORG("每日免费礼包"),
        .idDropTable = Tables().GetMarketConfig().arrPerdayFreeGiftboxDroptable[eFreeGiftboxFund],
        .state = isTaken ? Reward::Taken : Reward::Ready,
        .click = [] { guiManager::AskReward(actionGetFreePerdayGiftbox, eFreeGiftboxFund); }}});
}

class uiPassCardPage : public uiPage {
    // The order must match the tabs on the page, as GetSelected is compared with these values.
    // Code below turns the tab into a bool with tab == Paid, for the steps, the rewards and the
    // request.
    enum { Paid, Free };  // its tabs

    void OnLoad() override {
        _tabs->OnSelect([this](int) { OnEnable(); });
        _btnAdd->OnClick([] { guiManager::Open(eDlgDiamondBuy, 0, eMoneyPasscardScore); });
        _btnGo->OnClick([this] { guiManager::Open(eDlgMissionArch, eMissionDaily), Wnd()->OnClickClose(); });
    }
    void OnEnable() override {
        if (Me()) UpdatePage(), _rows->Reveal();
    }
    bool IsDue() override { return IsTabDue(Paid) || IsTabDue(Free); }
    // One step that is Due is enough to mark the tab; GetPassStep decides this for the paid or the
    // free row of rewards.
    static bool IsTabDue(int tab) {
        return AnyBelow(uint(Steps().size()), [tab](uint i) { return GetPassStep(*Me(), i, tab == Paid) == Gift::Due; });
    }
    void UpdateRedPoints() override { _tabs->ShowRedPoints(IsTabDue); }
    void UpdatePage() override;
    void ShowSeason();
    // Refreshes just the season line and the two buttons, so the time left runs on without the
    // rows being built again.
    void OnFrame() override {
        if (Each(.2)) ShowSeason();
    }
    static const std::vector<uint>& Steps() { return Tables().GetMarketConfig().vecPasscardStepScoreNeed; }
    static bool IsOwned() { return IsSet(Me()->uGiftBoxBuyFlag, eGiftBoxPassdcard); }

    Ref<uiTabs> _tabs = Bind("rows");
    Ref<Label> _txtTitle = Bind("text(Title)");
    Ref<languageSwitch> _txtSeason = Bind("text(Season)");
    Ref<Button> _btnAdd = Bind("Button(Add)"), _btnGo = Bind("Button(Go)");
    Ref<uiRewards> _rows = Bind("List");
};

// Runs from OnFrame as well as from UpdatePage, so it checks for the player itself instead of
// relying on the check in OnEnable.
void uiPassCardPage::ShowSeason() {
    if (!Me()) return;
    const PassSeason season = GetPassSeason(*Me(), Now());
    _txtSeason->FormatFill(Me()->uPasscardScore, GlobalFunctions::FormatLeaveTime(season.left, true));
    // Score can be bought if the season sells it, some is left to buy, and the tab is the free one
    // or the pass is owned. If one of these fails, the button that leads to the daily missions
    // takes the place of the buying button, so exactly one of the two is visible.
    const bool isSold = season.isScoreSold && GetPassScoreLeft(*Me()) && (_tabs->GetSelected() == Free || IsOwned());
    _btnAdd->SetActive(isSold);
    _btnGo->SetActive(!isSold);
}

void uiPassCardPage::UpdatePage() {
    const auto box = Tables().GetGiftBoxByType(eGiftBoxPassdcard);
    if (!box) return;
    _txtTitle->SetText(box->gtDesc.GetText());
    ShowSeason();
    const int tab = _tabs->GetSelected();
    const auto& rewards = GetPassRewards(tab == Paid);
    const std::string title = Tables().GetGameTextByORG("第{0}级");
    std::vector<Reward> rows;
    // Steps count from 0 in the tables and in the request, and from 1 in the title: i = 0 reads as
    // level 1 and asks for step 0.
    for (uint i = 0; i < std::min(Steps().size(), rewards.size()); ++i) {
        rows.push_back({.title = Format(title, {i + 1}),
            .note = Format("{0}/{1}", {Me()->uPasscardScore, Steps()[i]}),
            .idDropTable = rewards[i],
            .state = Reward::Of(GetPassStep(*Me(), i, tab == Paid)),
            .click = [i, tab] { Server().Request_Action(actionPasscardGet, tab == Paid, i); }});
    }
    _rows->Show(std::move(rows));
}

class uiCardsPage : public uiPage {
    void OnLoad() override {
        // On a strict channel two other pictures replace those of the layout, once at loading;
        // elsewhere the layout stays as it is.
        if (!ChannelInterface::IsStrictChannel()) return;
        Bind<Image>("month/picture")->SetSprite("ui2/Img_4_090_01");
        Bind<Image>("super/picture")->SetSprite("ui2/Img_4_092_01");
    }
    void UpdatePage() override;
    // Looks the label up by its name and passes the values on in order, so their order must fit
    // the placeholders of that text.
    void Fill(const char* label, const auto&... values) { Bind<languageSwitch>(label)->FormatFill(values...); }
};

void uiCardsPage::UpdatePage() {
    const auto month = Tables().GetGiftBoxByType(eGiftBoxMonthCard), super = Tables().GetGiftBoxByType(eGiftBoxSuperCard);
    const WelfareConfig& config = Tables().GetWelfareConfig();
    const _stPlayerData& data = *Me();
    // Both cards must be in the tables, or neither half of the page is filled.
    if (!month || !super) return;

    const uint now = GetDiamonds(month->idDropTable), daily = GetDiamonds(month->idVipKeepDropTable);
    Fill("text(MonthNow)", now);
    Fill("text(MonthDaily)", month->uVIPDays, daily);
    // What comes at once plus what comes over the whole term: 300 now and 100 a day for 30 days
    // make 3300.
    Fill("text(MonthTotal)", now + daily * month->uVIPDays);
    // The comparison comes first because the times are unsigned and a card that has run out would
    // give a huge difference. The division drops the part of a day: two and a half days show as 2,
    // and less than one day gives 0, which hides the line.
    const uint time = Now(), days = data.uMonthCardExpireTime > time ? (data.uMonthCardExpireTime - time) / Calendar::Day : 0;
    Fill("text(MonthLeft)", days);
    Bind("text(MonthLeft)")->SetActive(days);
    Fill("text(MonthIdle)", Percent(config.fOfflineIdleMonthCardAddon));
    Fill("text(MonthSweep)", Percent(config.fSweepFightMonthCardAddon));
    // The extra free shakes over the normal number. The min keeps the unsigned subtraction from
    // wrapping: 5 with the card and 3 without give 2, while 3 with and 5 without give 0.
    Fill("text(MonthShakes)", config.uLuckTreeFreeTimesPerdayMonthCard -
                                  std::min(config.uLuckTreeFreeTimesPerdayNormal, config.uLuckTreeFreeTimesPerdayMonthCard));

    Fill("text(SuperNow)", GetDiamonds(super->idDropTable));
    Fill("text(SuperDaily)", GetDiamonds(super->idVipKeepDropTable));
    Bind("image(supercardgot)")->SetActive(data.uSuperCardTime);
    Fill("text(SuperIdle)", Percent(config.fOfflineIdleSuperCardAddon));
    Fill("text(SuperSweep)", Percent(config.fSweepFightSuperCardAddon));
    Fill("text(SuperBag)", config.uEquipPackageSuperCardSize);
}

static Registered<uiFundPage, uiPassCardPage, uiCardsPage> registered;

}
