// What the windows of bosses ask of the server, and when they refuse; what lies over a fight.
#include "actors/Monster.h"
#include "app/Number.h"
#include "data/BossConfig.h"
#include "data/Pages.h"
#include "helpers.h"
#include "net/BossCache.h"
#include "net/Enumerations.h"
#include "net/RankCache.h"
#include "net/ServerClock.h"
#include "net/eMyRoleMask.h"
#include "net/eRankType.h"
#include "requests.h"
#include "server/Rivals.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/screen/guiFight.h"
#include "world/GameActivityManager.h"

namespace game {

// Each test gets a new hero with role 20001 and a clock at noon. The account is the hero's own
// record, so a test changes him by writing to it.
struct BossWindows : Windows {
    Requests requests;
    Shared<_stPlayerData> account;
    const BossConfig& config = Tables().GetBossConfig();
    BossWindows() {
        GameKernel::Instance().OnReconnectBegin();
        GameMapManager::Instance()->DestoryPlayer();
        MakeHero();
        Hero()->SetMaxHP(1000);
        account = Hero()->GetPlayerData();
        account->idRole = 20001, account->uMapLevel = 20, account->uLevel = 40;
        At(12);
        TakeLog();
    }
    ~BossWindows() override {
        GameMapManager::Instance()->SetReady4Boss(false);
        guiManager::HideAllSystemWnd();
        guiManager::HideWnd(eUIFight);
        GameMapManager::Instance()->DestoryPlayer();
        EXPECT_EQ(TakeLog().find("Dialog("), std::string::npos);
    }
    // The division drops the time of day and leaves midnight in UTC; 16 hours more is midnight in
    // UTC+8. At(12) is therefore noon there, and hours past 23 run into later days: At(38) is
    // 14:00 one day later.
    static void At(uint hour) {  // in UTC+8
        MSG_INFO_FEEL clock;
        clock.uTime = 1'800'000'000 / 86400 * 86400 + (hour + 16) * 3600;
        GameKernel::Instance().OnMsgCallback(MSG_FEEL, clock);
    }
    static bool Tap(const std::string& path) { return Engine::Step(.5f), Input::Tap(path); }
    // Older requests are thrown away first. Tap lets half a second pass before it taps, though, so
    // what a window asks for by itself in that time is part of the result.
    std::string Ask(const std::string& path) {  // what a tap there asks for
        requests.Take();
        EXPECT_TRUE(Tap(path)) << path;
        return requests.Take();
    }
    static void WaitForBoss(bool isWaiting) { GameMapManager::Instance()->SetReady4Boss(isWaiting); }
};

// GOTO sends nothing itself: it leads to the common dialog, whose confirmation sends request 227.
// The flag hides the button, and it is set before the dialog is opened again so that the new
// opening reads it.
TEST_F(BossWindows, TheLevelsBossIsCalledOntoTheRoad) {
    guiManager::Open(eDlgLevelBoss, eLevelBossOfMap);
    EXPECT_TRUE(guiManager::GetWnd(eDlgLevelBoss)->Bind("text(KillsLeft)")->IsActive());
    WaitForBoss(true);  // he may be asked for all the same: the server decides
    EXPECT_EQ(Ask("Dialog(LevelBoss)/Layer(Level)/Button(Challenge)"), "20: 0 0 0, 20001");
    EXPECT_FALSE(guiManager::IsOpen(eDlgLevelBoss));
    EXPECT_TRUE(GameMapManager::Instance()->Ready4Boss());
    EXPECT_EQ(GameMapManager::Instance()->CurBossID(), 100020u);

    guiManager::Open(eDlgLevelBoss, eLevelBossOfMap);
    EXPECT_EQ(Ask("Dialog(LevelBoss)/Button(GOTO)"), "");
    EXPECT_EQ(Ask("Dialog(Common)/Button (Confrim2)"), "227: 0 0 0, 0");
    account->uMyFlag = Bit(eWentBackFlag);
    guiManager::Open(eDlgLevelBoss, eLevelBossOfMap);
    EXPECT_FALSE(guiManager::GetWnd(eDlgLevelBoss)->Bind("Button(GOTO)")->IsActive());
}

TEST_F(BossWindows, TheLevelsBossNamesTheFirstOrThatThereIsNone) {
    guiManager::Open(eDlgLevelBoss, eLevelBossOfMap);
    const auto ranks = guiManager::GetWnd(eDlgLevelBoss)->Bind("image (rank)");
    for (const bool hasFirst : {false, true}) {
        MSG_INFO_RANK_LIST message;
        message.ucRankType = eRTMapLevelRank;
        // The typed list is put in on the first pass too, so the window sees a list that arrived
        // empty, not one that is missing.
        auto& list = message.listRankInfo.emplace<Records<_stRankPlayerBase>>();
        if (hasFirst) list.emplace_back(GetRivalCard(1));
        RankCache::Instance().TakeRankList(message);
        guiManager::UpdateWnds();
        EXPECT_EQ(ranks->Bind("text(None)")->IsActive(), !hasFirst);
        EXPECT_EQ(ranks->Bind("ranks")->Child(0)->IsActive(), hasFirst);
    }
}

// Unlike the boss of a level, this one is not asked for while a boss is awaited: the tap sends
// nothing and the dialog stays. The request that does go out clears both fields, which the sum of
// 0 checks together.
TEST_F(BossWindows, AMetBossIsFoughtOnce) {
    const BossData& boss = *config.GetBossDataByIdx(eBTBossMeet, 0);
    account->idBossMeetBoss = boss.id, account->uBossMeetPassTime = ServerClock::Instance().GetServerTime() + 60;
    guiManager::Open(eDlgLevelBoss, eLevelBossMet, boss.id);
    WaitForBoss(true);
    EXPECT_EQ(Ask("Dialog(LevelBoss)/Layer(Meet)/Button(Challenge)"), "");
    EXPECT_TRUE(guiManager::IsOpen(eDlgLevelBoss));
    WaitForBoss(false);
    EXPECT_EQ(Ask("Dialog(LevelBoss)/Layer(Meet)/Button(Challenge)"), "21: 0 0 0, 20001");
    EXPECT_EQ(account->idBossMeetBoss + account->uBossMeetPassTime, 0u);
    EXPECT_EQ(GameMapManager::Instance()->CurBossID(), boss.idMonsterData);
}

TEST_F(BossWindows, PersonalBossesAreFoughtThenSwept) {
    const BossData& boss = *config.GetBossDataByIdx(eBTBossPersonal, 0);
    account->ucVipLevel = uint8_t(boss.uSweepFightNeedVipLev);
    guiManager::Open(eDlgBoss, eBossPersonal);
    EXPECT_TRUE(guiManager::GetWnd(eDlgBoss)->Bind("Button(VipActive)")->IsActive());  // the first of the list is for VIP
    // Cells count from 100, so this is the second of the list, yet it holds the boss at index 0 of
    // the table. The list has an order of its own.
    EXPECT_TRUE(Tap("Dialog(Boss)/Layer(Personal)/List/CELL 101"));
    EXPECT_EQ(Ask("Dialog(Boss)/Layer(Personal)/Button(Challenge)"), Format("22: 0 0 0, {0}", {boss.id}));
    EXPECT_FALSE(guiManager::IsOpen(eDlgBoss));
    WaitForBoss(false);
    account->arrBossPersonalTodayTime[boss.uPersonalBossIdx] = 0x81;
    guiManager::Open(eDlgBoss, eBossPersonal);
    EXPECT_TRUE(Tap("Dialog(Boss)/Layer(Personal)/List/CELL 101"));
    EXPECT_EQ(Ask("Dialog(Boss)/Layer(Personal)/Button(Sweep)"), Format("23: {0} 0 0, 0", {boss.id}));
}

// A boss without owner, or one's own, is attacked with request 206 and his life; if another owns
// him, 208 goes to the owner. A life of NONE means unhurt, so the full life of the monster is
// sent. A fight just now, a life of 0 or no ticket sends nothing.
TEST_F(BossWindows, AFieldBossOrItsOwnerIsChallenged) {
    const BossData& row = *config.GetBossDataByIdx(eBTBossMoor, 0);
    const auto boss = std::make_shared<_stMoorBoss>();
    boss->idBossMoor = row.id;
    // The cache gets the test's own record, so the rows below can change it without a message from
    // the server.
    BossCache::Instance().SetMoorBosses({boss});
    const uint life = Monster::LifeOf(row.idMonsterData);
    const struct {
        uint tickets, hp, idOwner;
        bool isFought;
        std::string request;
    } cases[] = {{1, NONE, 0, false, Format("206: {0} {1} 0, 0", {row.id, life})},
        {1, 500, 20001, false, Format("206: {0} 500 0, 0", {row.id})}, {1, 500, 7, false, Format("208: {0} 0 0, 0", {row.id})},
        {1, 500, 7, true, ""}, {1, 0, 7, false, ""}, {0, NONE, 0, false, ""}};
    guiManager::Open(eDlgBoss, eBossField);
    uint hour = 12;
    for (const auto& c : cases) {
        // An hour passes between rows, or the five seconds started by the row before would keep
        // this one from sending.
        At(++hour);
        const uint now = ServerClock::Instance().GetServerTime();
        account->uMoorBossChallengeTickets = c.tickets;
        boss->uHp = c.hp, boss->idOwner = c.idOwner, boss->uSpawnTime = now, boss->uOwnerTime = now - 1000,
        boss->uChallengeTime = c.isFought ? now : 0;
        guiManager::GetWnd(eDlgBoss)->UpdateUIInfo();
        EXPECT_EQ(Ask("Dialog(Boss)/Layer(Moor)/Button(Challenge)"), c.request);
        if (!c.request.empty()) { EXPECT_EQ(Ask("Dialog(Boss)/Layer(Moor)/Button(Challenge)"), "") << "five seconds must pass"; }
    }
}

// The hours are 14:00, then 23:00, then 15:00 of the day after. The second tap at 14:00 comes too
// soon after the first, and the last is refused because the day's fights are used up.
TEST_F(BossWindows, TheWorldsBossHasHisHours) {
    guiManager::Open(eDlgBoss, eBossWorld);
    const std::string button = "Dialog(Boss)/Layer(World)/Button(Challenge)";
    At(38);
    EXPECT_EQ(Ask(button), "114: 0 0 0, 0");
    EXPECT_EQ(Ask(button), "");
    At(47);  // a tip tells so, and the server decides
    EXPECT_EQ(Ask(button), "114: 0 0 0, 0");
    At(63);
    account->ucBossWorldTodayTime = uint8_t(config.uBossWorldPerdayMaxTimes);
    EXPECT_EQ(Ask(button), "");
}

TEST_F(BossWindows, AWritOrItsPriceGivesOneMoreFight) {
    guiManager::Open(eDlgBoss, eBossField);
    EXPECT_EQ(Ask("Dialog(Boss)/Button(Add)"), "");
    EXPECT_TRUE(guiManager::IsOpen(eDlgDiamondBuy));
    guiManager::HideWnd(eDlgDiamondBuy);
    // With a writ in the bag the same button asks for a confirmation instead of opening the
    // purchase for diamonds.
    const auto writ = Item::New(config.idTimeTicketItem);
    writ->SetOverlayNum(1);
    Hero()->AddItem(writ->GetInfo());
    EXPECT_EQ(Ask("Dialog(Boss)/Button(Add)"), "");
    EXPECT_EQ(Ask("Dialog(Common)/Button (Confrim2)"), "205: 0 0 0, 0");
}

TEST_F(BossWindows, CourageHasItsPriceAndItsLimit) {
    guiManager::ShowWnd(eUIFight);
    const auto screen = guiManager::GetWnd(eUIFight);
    // The button lies below these two panels, so both have to be on for a tap to reach it. They
    // are switched off at the end because other tests use the same screen.
    for (const char* panel : {"Activity", "Activity/WorldBoss"}) screen->Bind(panel)->SetActive(true);
    // Exactly the price is enough, one diamond less is not, and at the limit of times even 10000
    // do not help.
    const struct {
        uint diamonds, times;
        std::string request;
    } cases[] = {{config.uWorldBossAddPowerDiamonds, 0, "116: 0 0 0, 0"}, {config.uWorldBossAddPowerDiamonds - 1, 0, ""},
        {10000, config.uWorldBossAddPowerMaxTimes, ""}};
    for (const auto& [diamonds, times, request] : cases) {
        account->uDiamonds = diamonds, account->usWorldBossAddPowerTimes = uint16_t(times);
        EXPECT_EQ(Ask("Window(Fight)/btnWorldBossAddPower"), request) << diamonds << " " << times;
    }
    for (const char* panel : {"Activity", "Activity/WorldBoss"}) screen->Bind(panel)->SetActive(false);
}

}
