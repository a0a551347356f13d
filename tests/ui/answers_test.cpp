// What the server tells all players reaches the lists that windows show.
#include "app/GameApplication.h"
#include "data/AdvancedConfig.h"
#include "data/BossConfig.h"
#include "data/GameConfig.h"
#include "data/MissionData.h"
#include "data/Pages.h"
#include "data/SkinConfig.h"
#include "data/eCommonTipType.h"
#include "helpers.h"
#include "net/BossCache.h"
#include "net/Enumerations.h"
#include "net/GuildCache.h"
#include "net/SocialCache.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/actions/Growth.h"
#include "net/actions/Guild.h"
#include "net/actions/Missions.h"
#include "net/eRankType.h"
#include "requests.h"
#include "ui/activities/uiDicePage.h"
#include "ui/framework/uiTabs.h"
#include "world/GameActivityManager.h"

using namespace game;

namespace {

// The hero has role 7, and the tests play the server: Tell sends news meant for everybody, Answer
// a reply to the hero. Both hand the message straight to GameKernel. Caches and windows are single
// instances that outlive a test, which is why many tests end by closing or emptying them.
struct AnswersTest : Windows {
    AnswersTest() {
        MakeHero();
        Player::Self()->GetPlayerData()->idRole = 7;
    }
    // Role 7 makes the news about the hero, role 8 about a stranger called Wren. What a, b and c
    // hold differs from action to action. The function more runs last, so a test can replace what
    // was filled in.
    static void Tell(uint action, uint idRole, uint a, uint b = 0, uint c = 0, const std::function<void(MSG_INFO_WACTION&)>& more = {}) {
        MSG_INFO_WACTION message = ActionHeader{uint16_t(action), idRole, a, b, c};
        message.stRoleCommon = std::make_shared<_stRankPlayerBase>();
        message.stRoleCommon->idRole = idRole;
        message.stRoleCommon->szName = idRole == 8 ? "Wren" : "Brand";
        if (more) more(message);
        GameKernel::Instance().OnMsgCallback(MSG_WACTION, message);
    }
    static void Answer(uint action, uint a = 0, uint b = 0, uint c = 0) {
        MSG_INFO_ACTION message = ActionHeader{uint16_t(action), 0, a, b, c};
        // A guild with id 55 goes along whatever the action is, so answers about guilds have one
        // to read.
        message.stGuildInfo = std::make_shared<_stGuildInfo>();
        message.stGuildInfo->idGuild = 55;
        GameKernel::Instance().OnMsgCallback(MSG_ACTION, message);
    }
    GameKernel& Kernel() { return GameKernel::Instance(); }
};

TEST_F(AnswersTest, OnlyThingsOfALostRoundAreListed) {
    MSG_INFO_ACTION message = ActionHeader{actionIdelEquipmentDrop};
    message.uCoin = 63;
    Kernel().OnMsgCallback(MSG_ACTION, message);
    EXPECT_FALSE(guiManager::IsOpen(eDlgCommonShow));  // coins need no page over the road
    message.arrItemList = {std::make_shared<_stEquipItem>()};
    message.arrItemList[0]->idData = 21201;
    message.arrItemList[0]->arrRandomAttr[0] = message.uData1 = 1;
    Kernel().OnMsgCallback(MSG_ACTION, message);
    EXPECT_TRUE(guiManager::IsOpen(eDlgCommonShow));
}

// The boss becomes known, owned, challenged and revived. His id comes in b for the owner and the
// challenge, but in a for the revival.
TEST_F(AnswersTest, AFieldBossBelongsToWhoTakesIt) {
    const uint idBoss = Tables().GetBossConfig().GetBossDataByIdx(eBTBossMoor, 0)->id;
    Tell(actionWCMoorBossInfo, 0, 1, 0, 0, [&](auto& message) {
        const auto boss = std::make_shared<_stMoorBoss>();
        boss->idBossMoor = idBoss;
        message.listData = Records<_stMoorBoss>{boss};
    });
    // This one record is read after each later message, so the cache has to change it in place; a
    // new record instead would leave the test with old values.
    const auto boss = BossCache::Instance().GetMoorBoss(idBoss);
    Tell(actionWMoorBossOwnerBC, 8, 0, idBoss, 900);
    EXPECT_EQ(boss->idOwner, 8u);
    EXPECT_EQ(boss->szName, "Wren");
    EXPECT_EQ(boss->uHp, 900u);
    Tell(actionWMoorBossChallengeBC, 7, 0, idBoss, 1);
    EXPECT_EQ(boss->szName, "Brand");
    Tell(actionWMoorBossReviveBC, 0, idBoss);
    EXPECT_EQ(boss->idOwner, 0u);
    EXPECT_EQ(boss->uHp, NONE);
}

// A row holds who moved, the place he took, the place he had, the place named as overtaken, and
// what the hero's 40 must become. The last row alone changes it: role 8 comes from 60 and takes
// 40, so the hero drops to 60. The others have a different place, zeros, or the hero himself as
// the one who moved.
TEST_F(AnswersTest, WhoIsOvertakenLearnsHisNewPlace) {
    _stPlayerData& me = *Player::Self()->GetPlayerData();
    // The first tuple gives the type that the braced rows after it take, so a typed one has to
    // stay in the list.
    for (const auto& [idRole, place, before, told, mine] :
        {std::tuple(8u, 30u, 60u, 30u, 40u), {8, 40, 0, 0, 40}, {8, 40, 60, 0, 40}, {7, 40, 60, 40, 40}, {8, 40, 60, 40, 60}}) {
        me.uPVPRank = 40;
        Tell(actionPVPTopBC, idRole, 0, place, 0,
            [=](auto& message) { message.stRoleCommon->uKeyExt1 = before, message.stRoleCommon->uKeyExt2 = told; });
        EXPECT_EQ(me.uPVPRank, mine) << idRole << " " << place << " " << before << " " << told;
    }
}

// Role 9 stands at 20 and role 8 at 30; when 8 wins, they swap. The list and the cards are
// separate records of the same players, so both have to follow, or they would disagree.
TEST_F(AnswersTest, AVictoryInTheArenaMovesBothInItsListAndOnTheirCards) {
    MSG_INFO_RANK_LIST message;
    message.ucRankType = eRTPVPRank;
    Records<_stRankPlayerBase> list;
    for (const auto& [idRole, place] : {std::pair(9u, 20u), {8u, 30u}}) {
        list.push_back(std::make_shared<_stRankPlayerBase>());
        list.back()->idRole = idRole, list.back()->uKeyValue = place;
    }
    message.listRankInfo = list;
    GameKernel::Instance().OnMsgCallback(MSG_RANK, message);
    std::vector<Shared<_stRoleInfo>> cards;
    for (const auto& one : list) {
        cards.push_back(std::make_shared<_stRoleInfo>());
        cards.back()->idRole = one->idRole, cards.back()->uPVPRank = one->uKeyValue;
        SocialCache::Instance().AddPlayerInfoPool(cards.back());
    }
    Player::Self()->GetPlayerData()->arrPVPTarget = {9, 8};
    Tell(actionPVPTopBC, 8, 0, 20, 0, [](auto& news) { news.stRoleCommon->uKeyExt1 = 30, news.stRoleCommon->uKeyExt2 = 20; });
    EXPECT_EQ(list[0]->uKeyValue, 30u);
    EXPECT_EQ(list[1]->uKeyValue, 20u);
    EXPECT_EQ(cards[0]->uPVPRank, 30u);
    EXPECT_EQ(cards[1]->uPVPRank, 20u);
    SocialCache::Instance().ForgetPlayers();
}

// A window is opened on a day partly used up, told of the new day while open, then closed and
// opened again. Both texts must be equal, so a window that keeps yesterday's numbers fails under
// its type.
TEST_F(AnswersTest, AtMidnightOpenWindowsTellWhatTheyWouldIfOpenedAnew) {
    // Five steps of 0.2 s give a window one second to settle before its labels are read. Labels
    // that are switched off are left out, as they may hold old text.
    const auto texts = [](eUIGameWndType window) {
        for (int i = 0; i < 5; ++i) Engine::Step(.2f);
        std::string all;
        for (const auto& label : guiManager::GetWnd(window)->GetBelow<Label>(Inactive::Skip)) all += label->Text() + "\n";
        return all;
    };
    Requests link;
    _stPlayerData& me = *Player::Self()->GetPlayerData();
    me.uLevel = 60, me.uMapLevel = 50, me.ucVipLevel = 5;
    int changed = 0;
    for (int type = eDlgRole; type <= eDlgVipUpgradeTip; ++type) {
        const auto window = eUIGameWndType(type);
        me.usTrialTodayTimes = me.ucBossWorldTodayTime = me.usTodayPVPBuyTimes = me.usTodayLuckTreeTime = me.ucExpeditionTodayStep =
            me.ucUnderWorldTodayType = 2;
        me.arrMaterialCopymapTodayTimes.fill(1), me.arrBossPersonalTodayTime.fill(2), me.arrDayMissionData.fill(1),
            me.arrTrialTowerTodayStep.fill(2);
        me.usPVPTickets = me.uExpeditionTodayScore = 0;
        if (window == eDlgCommon) guiManager::Open(window, eCommonTipPVPBuyTickets);
        else guiManager::ShowWnd(window);
        if (!guiManager::IsOpen(window)) continue;
        const std::string before = texts(window);
        Answer(actionS2CDiffDay);
        const std::string now = texts(window);
        changed += now != before;
        guiManager::HideWnd(window);
        if (window == eDlgCommon) guiManager::Open(window, eCommonTipPVPBuyTickets);
        else guiManager::ShowWnd(window);
        EXPECT_EQ(now, texts(window)) << type;
        guiManager::HideWnd(window);
    }
    // Without this the test would also pass if the new day changed nothing, since the texts would
    // be equal anyway.
    EXPECT_GT(changed, 5);
}

// A request is written as its number, three values and one more after the comma. The text is
// searched, not compared, so other requests may go out beside the expected one.
TEST_F(AnswersTest, SomeAskForTheNextStepAtOnce) {
    Requests link;
    for (const auto& [action, next] :
        {std::pair(actionGuildKillBoss, "148: 10000 0 0, 0"), {actionGuildRaided, "154: 10000 0 0, 0"}, {actionIdelSNS, "104: 0 0 0, 0"}}) {
        Answer(action);
        EXPECT_NE(link.Take().find(next), std::string::npos) << next;
    }
    // Guild 55 comes with this answer too, yet with three zeros it must not be taken for a
    // success. With 100 and 1 the hero becomes a member.
    Answer(actionGuildCreate);
    EXPECT_FALSE(GuildCache::Instance().GetGuildInfo());  // the name was taken
    Answer(actionGuildCreate, 0, 100, 1);
    EXPECT_TRUE(GuildCache::Instance().GetGuildInfo() && GuildCache::Instance().GetGuildMember(7));
    GuildCache::Instance().LeaveGuild();
}

TEST_F(AnswersTest, ANewStepShowsItsLookOnItsPage) {
    const auto food = Tables().GetItemDataByAdvancedTypeFood(eItemFoodAdvancedWing);
    Player::Self()->GetPlayerData()->arrAdvanced[eAdvancedWing]->usLevel = 10;
    guiManager::Open(eDlgAdvanced, eAdvancedWing);
    const auto window = guiManager::GetWnd(eDlgAdvanced);
    // The food's id stands where Tell puts a role, and 11 is one step above the level 10 set
    // before the window opened.
    MSG_INFO_ACTION fed = ActionHeader{actionAdvancedFeed, food->id, 1, 11, 0};
    GameKernel::Instance().OnMsgCallback(MSG_ACTION, fed);
    EXPECT_TRUE(window->Find("Layer(NewSkin)")->IsActive());
    EXPECT_EQ(window->Bind<uiTabs>("Tab Menu")->GetSelected(), eAdvancedWing);
    window->Find("Layer(NewSkin)")->SetActive(false);
    guiManager::HideWnd(eDlgAdvanced);
}

TEST_F(AnswersTest, HisWindowShowsTheHeroInANewLook) {
    guiManager::Open(eDlgRole);
    const auto model = [] { return GameApplication::Instance()->Find<SceneObject>("UI3D/Layer0")->Children().back(); };
    const Ref<SceneObject> before = model();
    Answer(actionSkinUsing, eSkinCloth, Tables().GetSkinData(eSkinCloth, 0)->id);
    EXPECT_NE(model(), before);
    guiManager::HideWnd(eDlgRole);
}

// An answer that has nothing to do with the figures in a window must not make them anew. The same
// objects have to stand there afterwards, not just as many.
TEST_F(AnswersTest, WhoStandsInAWindowGoesOnAsHeIsWhileOthersAreAnswered) {
    const Ref<SceneObject> stage = GameApplication::Instance()->Find("UI3D/Layer0");
    for (const auto window : {eDlgRole, eDlgPet, eDlgSkin, eDlgTrial, eDlgBoss, eDlgActivity, eDlgStoryMisson, eDlgGiftBox}) {
        guiManager::Open(window, 0);
        for (int frame = 0; frame < 3; ++frame) Engine::Step(.02f);  // until the stage has its height
        const auto models = stage->Children();
        EXPECT_FALSE(models.empty()) << window;
        Answer(actionDayMissionUpdate, eMTPetFeed, 1);
        Engine::Step(.02f);
        EXPECT_EQ(stage->Children(), models) << window;
        guiManager::HideWnd(window);
        Engine::Step(.02f);
    }
}

// Without its first record the advanced window fails while it is filled; the settings window must
// still get the new name.
TEST_F(AnswersTest, AWindowThatFailsTakesNoOtherAlong) {
    guiManager::Open(eDlgAdvanced);
    guiManager::Open(eDlgSetting);
    _stPlayerData& player = *Player::Self()->GetPlayerData();
    const auto mount = std::exchange(player.arrAdvanced[0], {});
    player.szName = "Brona";
    guiManager::UpdateWnds();
    // Proves that the failure did happen, and empties the log.
    EXPECT_NE(TakeLog(), "");
    player.arrAdvanced[0] = mount;
    EXPECT_EQ(guiManager::GetWnd(eDlgSetting)->Bind<Label>("Button(Name)/text")->Text(), "Brona");
    guiManager::HideAllSystemWnd();
}

// Three messages before one frame must cost one filling. The log of a single UpdateWnds is the
// measure: three fillings would leave its text three times.
TEST_F(AnswersTest, WhatOthersDidWhileNobodyLookedFillsTheWindowsOnce) {
    guiManager::Open(eDlgAdvanced);
    auto& mount = Player::Self()->GetPlayerData()->arrAdvanced[0];
    const auto before = std::exchange(mount, {});  // now each time that the window is filled is a line in the log
    guiManager::UpdateWnds();
    const std::string once = TakeLog();
    for (int i = 0; i < 3; ++i) Tell(actionW2CFriendOnlineNotify, 8, 8);
    Engine::Step(.02f);
    EXPECT_EQ(TakeLog(), once);
    mount = before;
    guiManager::HideAllSystemWnd();
}

// The page about more power waits for the hero's Update: right after the answer it is not open
// yet, and a window above the attributes does not hold it back.
TEST_F(AnswersTest, WhoHasHisAttributesOpenHearsAllTheSameThatHeIsStronger) {
    guiManager::Open(eDlgRole, 1);
    Player::Self()->Update(.02f);
    guiManager::Open(eDlgSkin, eSkinMount);  // above it
    Answer(actionSkinActiveUpgrade, eSkinMount, 0);
    EXPECT_FALSE(guiManager::IsOpen(eDlgCommonShow));
    Player::Self()->Update(.02f);
    EXPECT_TRUE(guiManager::GetWnd(eDlgCommonShow)->Find("image(PowerChange)")->IsActive());
    guiManager::HideAllSystemWnd();
}

// Just the hero's own bounties cost him. With a price of 100 he starts with 105, keeps it when
// role 8 sets one, then falls to 5 and, since the payment stops at zero, to 0. The check needs a
// price of 0 or at least 5: with 3 he would end at 2.
TEST_F(AnswersTest, ABountyIsPaidByWhoSetsIt) {
    _stPlayerData& player = *Player::Self()->GetPlayerData();
    const auto& config = Tables().GetGameConfig();
    player.uDiamonds = config.uHunterWiveBuyDiamonds + 5;
    for (const uint idRole : {8, 7, 7}) Tell(actionHunterActiveOne, idRole, 0, 0, 30);
    EXPECT_EQ(player.uDiamonds, config.uHunterWiveBuyDiamonds ? 0 : 5);
    EXPECT_EQ(player.uHunterScore, 2 * config.uHunterWiveBuyMyKillAmount);
    Tell(actionHunterC2WKillOneFinish, 7, 0, 0, 29);
    Tell(actionHunterC2WKillOneFinish, 8, 0, 0, 28);
    EXPECT_EQ(player.uHunterScore, 2 * config.uHunterWiveBuyMyKillAmount + 1);
    EXPECT_EQ(BossCache::Instance()._uLeaveHunterMonsterAmount, 28u);

    Tell(actionHunterC2WKillOne, 0, 0);
    EXPECT_FALSE(GameMapManager::Instance()->_bInCopymap);
    // The value 0 starts no fight, 1 does. The copy quits if the hunt is the running activity, so
    // its end is the proof.
    EXPECT_TRUE(Ends([] {  // in a copy of the program, since a battle is loaded
        Tell(actionHunterC2WKillOne, 0, 1);
        if (GameActivityManager::Instance()->GetCurrentGameCopyType() == Activ_Hunter) Application::Quit();
    }));
}

// For the hero, being accepted sets the id of his guild, and its details come in a message of
// their own. For others it adds a member, which is checked once those details are in the cache.
TEST_F(AnswersTest, WhoIsAcceptedBelongsToTheGuildUntilHeLeaves) {
    const _stPlayerData& player = *Player::Self()->GetPlayerData();
    Tell(actionGuildWApplyAccept, 7, 0, 55);
    EXPECT_EQ(player.idGuild, 55u);
    Tell(actionGuildWGetInfo, 0, 0, 0, 0, [](auto& message) { (message.stGuildInfo = std::make_shared<_stGuildInfo>())->idGuild = 55; });
    ASSERT_TRUE(GuildCache::Instance().GetGuildInfo());
    Tell(actionGuildWApplyAccept, 8, 0, 55);
    EXPECT_TRUE(GuildCache::Instance().GetGuildMember(8));
    Tell(actionGuildWKickMember, 8, 1);
    EXPECT_FALSE(GuildCache::Instance().GetGuildMember(8));
    Tell(actionGuildWBreak, 0, 0);
    EXPECT_EQ(player.idGuild, 0u);
    EXPECT_FALSE(GuildCache::Instance().GetGuildInfo());
}

// Nothing replies here, so the page has to give up by itself: 30 steps of 0.2 s are six seconds,
// after which GO must be usable again.
TEST_F(AnswersTest, DiceThatNobodyAnswersRollNoMore) {
    Requests link;
    Player::Self()->GetPlayerData()->usDice = 5;
    guiManager::Open(eDlgWelfareInfo, eWelfareDice);
    const auto page = guiManager::GetWnd(eDlgWelfareInfo)->GetBelow<uiDicePage>().at(0);
    page->AutoDiceNow();
    EXPECT_NE(link.Take().find("90: 0"), std::string::npos);
    EXPECT_TRUE(page->Bind("Button(Stop)")->IsActive());
    for (int i = 0; i < 30; ++i) Engine::Step(.2f);
    EXPECT_FALSE(page->Bind("Button(Stop)")->IsActive());
    EXPECT_TRUE(page->Bind<Button>("Button(GO)")->IsInteractable());
    guiManager::HideWnd(eDlgWelfareInfo);
}

// The margin of 60 s is far above the 1.2 s that the frames of one case take, so the running clock
// decides nothing. Comparing the whole text also shows that a due request goes out once and not on
// each frame.
TEST_F(AnswersTest, TheShopAndWritsAreAskedForWhenTheyAreDue) {
    constexpr uint now = 2'000'000'000;
    const uint shop = Tables().GetShopAutoReflashSecond(), writ = Tables().GetBossConfig().uBossMoorRecoveryOneNeedSecond;
    _stPlayerData& me = *Player::Self()->GetPlayerData();
    Player::Self()->SetMaxHP(100);  // the dead ask for nothing
    Requests link;
    const struct {
        uint sinceShop, sinceWrit, writs;
        std::string asked;
    } cases[] = {{shop - 60, writ - 60, 0, ""}, {shop + 60, writ - 60, 0, "51: 0 0 0, 0"}, {0, writ + 60, 0, "205: 1 0 0, 0"},
        {0, writ + 60, 99, ""}};
    for (const auto& [sinceShop, sinceWrit, writs, asked] : cases) {
        MSG_INFO_FEEL heartbeat;
        heartbeat.uTime = now;
        Kernel().OnMsgCallback(MSG_FEEL, heartbeat);
        me.uShopLastReflashTime = now - sinceShop, me.uMoorBossLastTicketAddTime = now - sinceWrit, me.uMoorBossChallengeTickets = writs;
        for (int i = 0; i < 60; ++i) Engine::Step(.02f), Player::Self()->Update(.02f);
        EXPECT_EQ(link.Take(), asked) << sinceShop << " " << sinceWrit << " " << writs;
    }
}

}
