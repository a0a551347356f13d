// Events that last for some days.
#include "actors/Claims.h"
#include "actors/Trades.h"
#include "data/GameTables.h"
#include "data/MarketConfig.h"
#include "data/Pages.h"
#include "data/ShopData.h"
#include "data/SpecialActivityConfig.h"
#include "data/WelfareConfig.h"
#include "helpers.h"
#include "net/ServerClock.h"
#include "net/actions/Welfare.h"
#include "net/eMoneyType.h"
#include "requests.h"
#include "ui/activities/guiActivity.h"
#include "ui/activities/uiBlessPage.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/uiTabs.h"
#include <set>

namespace game {

struct Events : Windows {};

TEST_F(Events, EndWhenTheirCountBeginsAnew) {
    MakeHero();
    // No count is zero before the day changes, so a zero afterwards is the work of OnDifferntDay.
    Hero()->GetPlayerData()->arrSpecialActivity.fill(5);
    Hero()->OnDifferntDay(false);
    // Checked both ways: a count that was cleared must belong to an event that ends today, and one
    // that is still 5 to an event that ends at another time.
    for (uint type = 0; type < eSUATMax; ++type)
        EXPECT_TRUE(type == eSUATPetRoulette || (GetActivityEnd(type) == ServerClock::Instance().GetServerTodayEndTime()) ==
                                                    !Hero()->GetPlayerData()->arrSpecialActivity[type])
            << type;
    EXPECT_EQ(GetActivityEnd(eSUATPetRoulette), Now() + ServerClock::Instance().GetWeekEndLeaveTime());  // its days are one event
}

TEST_F(Events, AFundShowsTheNextRoundOnceOneIsClaimedToItsEnd) {
    MakeHero();
    const auto& goals = Tables().GetWelfareConfig().arrMapFundGetMapLev;
    _stPlayerData& data = *Hero()->GetPlayerData();
    // Loop index 1 says that one whole round is behind him.
    data.uMapLevel = 40, data.ucMapFundLoopIndex = 1;
    guiManager::Open(eDlgWelfareInfo, eWelfareFund);
    const auto page = guiManager::GetWnd(eDlgWelfareInfo)->Bind("image(Fund)");
    page->Bind<uiTabs>("funds")->Select(1);
    const auto first = page->Bind("List")->Child(0);
    // The second round goes on from the last goal of the first. If the goals ran from 10 to 100,
    // the first row would read 40/110.
    EXPECT_EQ(first->Bind<Label>("text(Note)")->Text(), Format("40/{0}", {goals.front() + goals.back()}));
    // The row is used again for the new round, so the mark of the old one must be gone.
    EXPECT_FALSE(first->Bind("taken")->IsActive());
    guiManager::HideWnd(eDlgWelfareInfo);
}

TEST_F(Events, AFundThatBeginsAgainShowsItsFirstStep) {
    MakeHero();
    _stPlayerData& data = *Hero()->GetPlayerData();
    // With seven steps claimed the list opens further down, which moves the first row up and out
    // of view.
    data.uLoginDays = 20, data.uGiftBoxBuyFlag = Bit(eGiftBoxFundLoginDay), data.ucFundLoginDayRewardStep = 7;
    guiManager::Open(eDlgWelfareInfo, eWelfareFund);
    const auto page = guiManager::GetWnd(eDlgWelfareInfo)->Bind("image(Fund)");
    page->Bind<uiTabs>("funds")->Select(0);
    const auto first = page->Bind("List")->Child(0);
    EXPECT_GT(first->AnchoredPosition().y, 0);  // out of sight
    // The reset reaches the hero as an action while the page stays open; UpdateWnds then has to
    // bring the list back to its top, not only change the rows.
    Hero()->Apply(ActionHeader{actionIAPFundReset, eGiftBoxFundLoginDay});
    guiManager::UpdateWnds();
    EXPECT_EQ(first->AnchoredPosition().y, 0);
    guiManager::HideWnd(eDlgWelfareInfo);
}

TEST_F(Events, AFundOpensAtTheStepThatWaits) {
    MakeHero();
    constexpr uint step = 11;  // far below the first ones
    _stPlayerData& data = *Hero()->GetPlayerData();
    data.uMapLevel = 40, data.uGiftBoxBuyFlag = Bit(eGiftBoxFund), data.ucFundMapRewardStep = step;
    guiManager::Open(eDlgWelfareInfo, eWelfareFund);
    const auto page = guiManager::GetWnd(eDlgWelfareInfo)->Bind("image(Fund)");
    // A row counts as seen only while it is active and bears the name of the step, here CELL 111.
    // The children are looked through anew at each call, since the tabs share one list.
    const auto isSeen = [&] {
        return std::ranges::any_of(page->Bind("List")->Children(),
            [](const auto& row) { return row->IsActive() && row->Name() == Format("CELL {0}", {100 + step}); });
    };
    page->Bind<uiTabs>("funds")->Select(1);
    EXPECT_TRUE(isSeen());
    // The other fund has its own place in the list, so the row of step 11 must not stay in view.
    page->Bind<uiTabs>("funds")->Select(0);
    EXPECT_FALSE(isSeen());
    guiManager::HideWnd(eDlgWelfareInfo);
    // Opened a second time, the page must find the step again, not only when it is first built.
    // The reference to the page is kept over the closing, so the window has to live on while
    // hidden.
    guiManager::Open(eDlgWelfareInfo, eWelfareFund);
    page->Bind<uiTabs>("funds")->Select(1);
    EXPECT_TRUE(isSeen());
    guiManager::HideWnd(eDlgWelfareInfo);
}

TEST_F(Events, WhoSetsOutForAGoalLeavesItsWindowEvenIfTheWayIsLocked) {
    MakeHero();
    Me()->uLevel = Me()->uMapLevel = 1;  // with the first ways still locked
    guiManager::Open(eDlgMissionArch, eMissionAchievement);
    // Counted once before the loop, as each click closes the window that holds the rows.
    const size_t rows = guiManager::GetWnd(eDlgMissionArch)->Bind("Layer(Archievement)/List")->Children().size();
    for (size_t row = 0; row < rows; ++row) {
        // Opened again for each row, because the click before has left it.
        guiManager::Open(eDlgMissionArch, eMissionAchievement);
        const Ref<Button> go =
            guiManager::GetWnd(eDlgMissionArch)->Bind("Layer(Archievement)/List")->Child(int(row))->Bind<Button>("Button(GO)");
        // A row without this button has no way to test.
        if (!go->IsActive()) continue;
        go->Click();
        EXPECT_FALSE(guiManager::IsOpen(eDlgMissionArch)) << row;
        // Clears away whatever the way has opened, so that the next row starts from the same
        // place.
        guiManager::HideAllSystemWnd();
    }
}

// Tab 5 is the counterpart: without it, a button that never shows would pass as well.
TEST_F(Events, OnlyWhatCanBeDoneSomewhereLeadsThere) {
    MakeHero();
    Me()->uRoleCreateTime = Now();  // in his first week
    for (const auto& [tab, leads] : {std::pair(1u, false), {3u, false}, {5u, true}}) {  // gifts of the server, his level, field bosses
        guiManager::Open(eDlgActivity, eActivityNewServer, tab);
        EXPECT_EQ(guiManager::GetWnd(eDlgActivity)->Bind("image(Reward)/Button(GO)")->IsActiveInTree(), leads) << tab;
        guiManager::HideWnd(eDlgActivity);
    }
}

// The window is opened for this money with no item, and must still offer the button to buy.
TEST_F(Events, PointsOfThePassHaveAPrice) {
    MakeHero();
    guiManager::Open(eDlgDiamondBuy, 0, eMoneyPasscardScore);
    EXPECT_TRUE(guiManager::GetWnd(eDlgDiamondBuy)->Bind("Button (Buy)")->IsActiveInTree());
    guiManager::HideWnd(eDlgDiamondBuy);
}

TEST_F(Events, PointsOfThePassAreSoldAsLongAsTheyOpenSomething) {
    MakeHero();
    Me()->uRoleCreateTime = Now() - 28 * 86400;
    Me()->uGiftBoxBuyFlag |= Bit(eGiftBoxPassdcard);
    // The last entry is the score that opens the final step; beyond it a point is worth nothing.
    const uint all = Tables().GetMarketConfig().vecPasscardStepScoreNeed.back();
    for (const uint missing : {30u, 0u}) {
        Me()->uPasscardScore = all - missing;
        // What can be bought is exactly what is missing. If the last step needed 1000, a score of
        // 970 would leave 30 to buy and show the button, while 1000 would leave 0 and hide it.
        EXPECT_EQ(GetPrice(eMoneyPasscardScore, 0, *Me(), 1).most, missing);
        guiManager::Open(eDlgWelfareInfo, eWelfarePassCard);
        EXPECT_EQ(guiManager::GetWnd(eDlgWelfareInfo)->Bind("Button(Add)")->IsActiveInTree(), missing > 0);
        guiManager::HideWnd(eDlgWelfareInfo);
    }
}

TEST_F(Events, ASupplyNamesTheCardThatItWants) {
    MakeHero();
    // Opens the window anew for each step, so that the text is made from the hero as he is now,
    // and reads the button in that step's own cell.
    const auto wanted = [](uint step) {
        Me()->ucCampaignSupplyGotStep = uint8_t(step);
        guiManager::Open(eDlgCampaignSupply);
        const std::string text =
            guiManager::GetWnd(eDlgCampaignSupply)->Bind("cells")->Child(int(step))->Bind<Label>("Button/text")->Text();
        guiManager::HideWnd(eDlgCampaignSupply);
        return text;
    };
    // Step 0 needs no card, so its text serves as the one for claiming. The next check makes sure
    // that it isn't the card's name, or the later ones would prove nothing.
    const std::string claim = wanted(0), card = Tables().GetGiftBoxByType(eGiftBoxSuperCard)->gtName.GetText();
    EXPECT_NE(claim, card);
    EXPECT_EQ(wanted(6), card);
    // With time on the card the same step must offer the claim instead of the name.
    Me()->uSuperCardTime = 1;
    EXPECT_EQ(wanted(6), claim);
}

TEST_F(Events, OfPurchasesMayBringNothing) {  // which the main screen asks for in each frame
    MakeHero();
    auto& values = Tables().Rows().market.vecFirstIAPValue;
    // The table is shared by the whole program, so it is put back below. The check between is an
    // EXPECT, which goes on after a failure and so doesn't skip that.
    const auto before = std::exchange(values, {});
    // With no values at all there is nothing to claim, and the question must be answered without
    // reaching into the empty list.
    EXPECT_FALSE(guiManager::GetWnd(eDlgGiftBox)->IsRedPointLogic(eRedGiftBoxFirstPurchase));
    values = before;
}

TEST_F(Events, OfPurchasesOpenOnWhatCanBeClaimed) {
    MakeHero();
    // The total just meets entry 1, and the flag of eGiftBoxFirstIAP1 is set already; the page has
    // to open where the button can still be used.
    Me()->uTotalIAP = At(Tables().GetMarketConfig().vecFirstIAPValue, 1), Me()->uGiftBoxBuyFlag = Bit(eGiftBoxFirstIAP1);
    guiManager::Open(eDlgGiftBox, eGiftBoxFirstPurchase);
    EXPECT_TRUE(guiManager::GetWnd(eDlgGiftBox)->Bind("image(GiftboxFirst)/Button")->IsActive());
    guiManager::HideWnd(eDlgGiftBox);
}

TEST_F(Events, EachBoxOfTheTreeComesWithinADaysShakes) {
    MakeHero();
    // Reckoned anew at each call, since boxAt moves on with the step that the loop raises.
    const auto next = [] { return GetLuckTree(Mine(), Now()); };
    // As if he had shaken as often as a day allows. The loop then takes each box that this number
    // reaches.
    Me()->usTodayLuckTreeTime = uint16_t(next().most);
    while (next().boxAt <= next().most) ++Me()->ucLuckyTreeTodayRewardGetStep;
    // No box may be left over. If steps 0 to 4 had drop tables but the last needed more shakes
    // than the day has, the loop would stop at 4 and still find a table.
    EXPECT_FALSE(
        Tables().GetDropTableData(Tables().GetWelfareConfig().idLuckTreeGiftboxDroptableBegin + Me()->ucLuckyTreeTodayRewardGetStep));
    guiManager::Open(eDlgWelfareInfo, eWelfareLuckTree);
    // The text says that today's boxes have been claimed.
    EXPECT_EQ(guiManager::GetWnd(eDlgWelfareInfo)->Bind<Label>("text(Giftbox)")->Text(), Tables().GetGameTextByORG("今日已领取"));
    guiManager::HideWnd(eDlgWelfareInfo);
}

TEST_F(Events, ABoxOfTheTreePulsesOnWhateverElseIsAnswered) {
    MakeHero();
    // Just as many shakes as the next box needs, so it waits to be claimed and pulses.
    Me()->usTodayLuckTreeTime = uint16_t(GetLuckTree(Mine(), Now()).boxAt);
    guiManager::Open(eDlgWelfareInfo, eWelfareLuckTree);
    // Lets the pulse get under way; at a size of 1 a reset couldn't be told from no change.
    Engine::Step(.4f);
    const Ref<SceneObject> box = guiManager::GetWnd(eDlgWelfareInfo)->Bind("image(LuckTree)/Button(Giftbox)");
    const float size = box->LocalScale().x;
    EXPECT_GT(size, 1);
    // No time passes between the two looks, so the size must be exactly the same: a refresh may
    // not start the pulse over.
    guiManager::UpdateWnds();
    EXPECT_EQ(box->LocalScale().x, size);
    guiManager::HideWnd(eDlgWelfareInfo);
}

TEST_F(Events, TheWheelNamesEachPrizeOnce) {
    MakeHero();
    guiManager::Open(eDlgRoulette, eRoulettePet);
    Engine::Step(.4f);
    Input::Tap("Dialog(Roulette)/Button(Rates)");
    std::set<std::string> names;
    for (const auto& row : guiManager::GetWnd(eDlgRoulette)->Bind("Layer(Rates)/List")->Children()) {
        const std::string name = row->Bind<Label>("text(Name)")->Text();
        // Inactive rows are left out before the insert, so they neither clash nor count. For the
        // others, insert tells by second whether the name is new.
        EXPECT_TRUE(!row->IsActive() || names.insert(name).second) << name;
    }
    // An empty list would pass the loop without a single check.
    EXPECT_GT(names.size(), 5u);
    guiManager::HideWnd(eDlgRoulette);
}

TEST_F(Events, WinnersAndRanksAreAskedForAnewBehindALostLink) {
    MakeHero();
    Requests requests;
    ServerClock::Instance().SetServerTime(1'800'000'000);
    for (const auto& [window, page, ask] :
        {std::tuple(eDlgRoulette, int(eRoulettePet), "212: 3"), {eDlgLevelBoss, eLevelBossOfMap, "175: 8"}}) {
        guiManager::Open(window, page);
        // Taking a request also clears it, so the next look sees only what was asked since.
        EXPECT_EQ(requests.TakeWorld(), ask);
        // While the link holds, showing the window again makes do with the answer that it has.
        guiManager::ShowOpenAnew();
        EXPECT_EQ(requests.TakeWorld(), "") << window;
        // From here on the old answers no longer count, and the same window must ask again.
        GameKernel::Instance().OnReconnectBegin();
        guiManager::ShowOpenAnew();
        EXPECT_EQ(requests.TakeWorld(), ask);
        guiManager::HideWnd(window);
    }
}

TEST_F(Events, WhoLosesTheLinkFindsThePageAndTheChoiceThatHeHad) {
    MakeHero();
    Requests requests;
    guiManager::Open(eDlgShop, eShopPageVip);
    // Stands for what happens to open windows after a new login: the page must stay, not fall back
    // to the first.
    guiManager::ShowOpenAnew();
    EXPECT_TRUE(guiManager::GetWnd(eDlgShop)->Bind("Layer(VipMaket)")->IsActive());
    guiManager::HideWnd(eDlgShop);

    guiManager::ShowWnd(eDlgStoryMisson);
    const Ref<SceneObject> choice = guiManager::GetWnd(eDlgStoryMisson)->Bind("select (1)");
    // The third button, so that a choice that falls back to the first would be noticed.
    choice->Bind("image (grid)")->GetBelow<Button>().at(2)->Click();
    guiManager::ShowOpenAnew();
    // Throws away what the new showing has asked, to leave only the request of the click below.
    requests.Take();
    choice->Bind<Button>("Button(Select)")->Click();
    EXPECT_EQ(requests.Take(), "97: 1 3 0, 0");
    guiManager::HideWnd(eDlgStoryMisson);
}

TEST_F(Events, GoodsForAnotherLevelLeaveTheirPlaceEmpty) {
    ShopData goods;
    // The highest level is part of the range: the goods are there at 20 and gone at 21.
    goods.idShop = 992, goods.idItem = 21301, goods.eType = eShopMystery, goods.uItemCnt = 1, goods.uLevelMax = 20, goods.listPrices = {15};
    Tables().Rows().shops[eShopMystery].push_back(goods);
    MakeHero();
    Me()->arrMysteryShopItems[0] = goods.idShop;
    for (const auto& [level, isSeen] : {std::pair(20, true), {21, false}}) {
        Me()->uLevel = uint(level);
        guiManager::Open(eDlgShop, eShopPageMystery);
        // Cells are numbered from 100, so this is the row of entry 0. The row itself stays; only
        // its button and text go.
        const Ref<SceneObject> row = guiManager::GetWnd(eDlgShop)->Bind("Layer(Shop)/goods/List/CELL 100");
        EXPECT_EQ(row->Bind("Button(Buy)")->IsActive(), isSeen) << level;
        EXPECT_EQ(!row->Bind<Label>("text(Goods)")->Text().empty(), isSeen) << level;
        guiManager::HideWnd(eDlgShop);
    }
}

TEST_F(Events, TheFreePackNeedsRoomAmongThingsOnly) {
    MakeHero();
    Requests requests;
    guiManager::Open(eDlgShop, eShopPagePack);
    requests.Take();
    // The places for equipment stay shut in both rounds, so only the room among things can decide.
    Player::Self()->GetEquipBackpack().SetOpenSize(0);
    // Without a place the click must send nothing at all; with 50 it asks for the pack.
    for (const auto& [places, asked] : {std::pair(0u, ""), {50u, "194: 2 0 0, 0"}}) {
        Player::Self()->GetBackpack().SetOpenSize(places);
        guiManager::GetWnd(eDlgShop)->Bind<Button>("IAPLimit/Button(Get)")->Click();
        EXPECT_EQ(requests.Take(), asked) << places;
    }
    guiManager::HideWnd(eDlgShop);
}

TEST_F(Events, WhoShakesTheTreeQuicklyPaysForNothingUnseen) {
    MakeHero();
    Requests requests;
    Me()->uDiamonds = 100;
    guiManager::Open(eDlgWelfareInfo, eWelfareLuckTree);
    Engine::Step(.4f);
    // Plays the server as well: each shake that was asked for is counted and shown at once. A tap
    // that sent nothing changes nothing.
    const auto shake = [&] {
        Input::Tap("image(LuckTree)/Button(GO)");
        const std::string asked = requests.Take();
        if (!asked.empty()) ++Me()->usTodayLuckTreeTime, guiManager::UpdateWnds();
        return asked;
    };
    const uint free = GetLuckTree(Mine(), Now()).free;
    // Free shakes may follow each other without a pause; the request carries a 1 for them and a 0
    // for the paid ones.
    for (uint i = 0; i < free; ++i) EXPECT_EQ(shake(), "77: 1 0 0, 0");
    for (int paid = 0; paid < 2; ++paid) {
        // The tap comes too soon after the shake before, when he can't have seen the price yet, so
        // it is swallowed.
        EXPECT_EQ(shake(), "");
        // A second and a half, after which the same tap goes through. The second round shows that
        // the pause returns after a paid shake too.
        for (int i = 0; i < 5; ++i) Engine::Step(.3f);
        EXPECT_EQ(shake(), "77: 0 0 0, 0");
    }
    guiManager::HideWnd(eDlgWelfareInfo);
}

TEST_F(Events, TheNextBlessingNeedNotWaitForTheArrow) {
    MakeHero();
    Requests requests;
    Me()->uDiamonds = 1000;
    guiManager::Open(eDlgActivity, eActivityAdvanceDay, 3);
    Engine::Step(.4f);
    const auto bless = [&] {
        Input::Tap("image(Bless)/Button(GO)");
        return requests.Take();
    };
    // Kept to compare with later, as the next blessing has to ask for the same.
    const std::string asked = bless();
    EXPECT_NE(asked, "");
    // Called straight on the page in place of the server's answer, which sets the arrow going.
    guiManager::GetWnd(eDlgActivity)->GetBelow<uiBlessPage>().at(0)->OnBlessResult(nullptr);
    EXPECT_EQ(bless(), "");  // a second tap
    // After 1.5 seconds the button must work again, whether or not the arrow has come to rest.
    for (int i = 0; i < 5; ++i) Engine::Step(.3f);
    EXPECT_EQ(bless(), asked);
    guiManager::HideWnd(eDlgActivity);
}

}
