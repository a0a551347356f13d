// Whatever a player asks is answered once, paid for, and changes his account here and there alike.
#include "actors/AccountRules.h"
#include "actors/Challenges.h"
#include "actors/Claims.h"
#include "actors/Duels.h"
#include "actors/PetRules.h"
#include "actors/Player.h"
#include "actors/Strength.h"
#include "app/Number.h"
#include "data/SpecialActivityConfig.h"
#include "net/SocialCache.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/actions/Gear.h"
#include "net/actions/Growth.h"
#include "net/actions/Guild.h"
#include "net/actions/Link.h"
#include "net/actions/Market.h"
#include "net/actions/Missions.h"
#include "net/actions/Pets.h"
#include "net/actions/Platform.h"
#include "net/actions/Road.h"
#include "net/actions/Social.h"
#include "net/actions/Welfare.h"
#include "net/eMoneyType.h"
#include "net/eMyRoleMask.h"
#include "net/eRankType.h"
#include "requests.h"
#include "server/Loot.h"
#include "server/Rivals.h"
#include "server/World.h"
#include <filesystem>

// A rule of an answer without a line here would go wrong unnoticed.
void RequestsTest::TearDownTestSuite() {
    constexpr uint others[] = {actionNextdaySimluate};  // changes only times, which each side counts for itself
    const testing::TestSuite& suite = *testing::UnitTest::GetInstance()->current_test_suite();
    // A run with a filter compares just a part of the answers, and the check would then name rules
    // whose tests were merely left out.
    if (suite.test_to_run_count() < suite.total_test_count()) return;
    std::string missing;
    // ExpectSame moves what was heard into s_compared. An action that was answered but not
    // followed by a comparison is therefore still missing here.
    for (const auto& [action, rule] : Rules::All())
        if (!s_compared.contains(action) && !std::ranges::count(others, action)) missing += Format(" {0}", {action});
    EXPECT_EQ(missing, "") << "no test compares what these answers change";
}

// Play sends the lines one by one; each must change the account on the server and leave both sides
// equal. Where Ask::Refused stands, the same words go out again a second later and must change
// nothing. Later lines build on earlier ones, so their order matters: the upgrade of a gem follows
// the line that puts one in.
TEST_F(RequestsTest, BagsSkillsAndForge) {
    const uint helm = 30024, spare = Loose(30034);
    // The list is complete before the first request goes out, so the ids in its words are those of
    // the account at the start. The body of a lambda runs just before its own line: it breaks the
    // piece up on the client's side, a part that the client does by itself.
    Play({
        {{actionEquipMount, 0, eMETNormal, 0, Loose(helm)}, {}, Ask::Refused},
        {{actionEquipDecomposeV2}, {spare, 4711}, Ask::Granted, [=] { s_hero.GetEquipBackpack().EquipDecompose(spare, 0); }},
        {{actionItemCompose, 0, 1201, 5}},
        {{actionItemCompose, 0, ItemPackage::ComposeAllGems}},
        {{actionItemSell, 0, 19501, 3}},
        {{actionItemUse, 0, 21401, 3}},
        {{actionItemUse, 0, 20098, 1}},
        {{actionSkillUnlockUpgrade, 0, 0}},
        {{actionSkillMount, 0, s_hero.GetPlayerData()->arrSkill[4]->idSkill, 2}},
        {{actionSkillRuneUnlockUpgrade, 0, 0, 0}},
        {{actionSkillRuneUnlockUpgrade, 0, 0, 0}},
        {{actionEquipStrengthen, 0, 1, 5}},
        {{actionEquipStrengthen, 0, 1, 99999}},
        {{actionEquipRefine, 0, 0}},
        {{actionEquipRefineBreak, 0, 5}, {}, Ask::Refused},
        {{actionEquipEmbedGem, 0, 0, 0, 1203}},
        {{actionEquipUpgradeGem, 0, 0, 0}},
        {{actionEquipDecomposeV2}, {Loose(40000)}, Ask::Granted, [=] { s_hero.GetEquipBackpack().EquipDecompose(Loose(40000), 0); }},
        {{actionEquipComposeUpgrade, 0, 1, 0, Tables().GetMetEquipmentData(eMETRed, 0, 1)->id}, {}, Ask::Refused},
    });
}

TEST_F(RequestsTest, MountLooksAndCompanions) {
    const PetConfig& pets = Tables().GetPetConfig();
    // The number of own pieces that the next star takes is worked out before the list, as the
    // request has to carry it along with the id of the pieces.
    const uint own = GetStarNeed(*s_hero.GetPetInfo(2))[0];
    Play({
        {{actionAdvancedFeed, 0, 0, 21101, 10}},
        {{actionAdvancedFeedMedicine, 0, 1}},
        {{actionAdvancedUpgradePassiveSkill, 0, 0, 0, 1}, {}, Ask::Refused},
        {{actionAdvancedEquipMount, 0, 0, Loose(40000)}, {}, Ask::Refused},
        {{actionAdvancedEquipCompose, 0, 0, 19500, 2}},
        {{actionAdvancedEquipUpgrade, 0, 0, 0}},
        {{actionAdvancedSetView, 0, 0, 2}},
        {{actionSkinActiveUpgrade, 0, 0, 1}},
        {{actionSkinUsing, 0, 0, Tables().GetSkinData(0, 1)->id}},
        {{actionActiveFace, 0, 2}, {}, Ask::Refused},
        {{actionPetSummon, 13}, {}, Ask::Refused},
        {{actionPetUpgradeStar, 2}, {Pieces(2), own}},
        {{actionPetFeed, 1, pets.idLevelMaterial, 30}},
        {{actionPetAddFriendly, 1, 21222, 2}},
        {{actionPetUpgradePassiveSkill, 1, 0, 3}, {}, Ask::Refused},
        {{actionPetForBattle, 6, 1}, {}, Ask::Refused},
        {{actionPetForBattle, 6, 0}},
        {{actionPetAddBloodExp, 12, pets.idBloodMaterial, 3}},
        {{actionPetAddVariationExp, 12, pets.idVariationMaterial, 3}},
        {{actionPetUpgradePVPSoulSkill, 5}},
        {{actionPetSetSkin, 12, 1}},
        {{actionResetPet, 0, 4}, {}, Ask::Refused},
        {{actionPetMissionReflash, 0, 0}},
    });
}

TEST_F(RequestsTest, ErrandsWheelsAndShops) {
    const auto errand = [] { return Tables().GetPetMissionData(s_hero.GetPlayerData()->arrPetMission[0]->idMission); };
    // Both sides get the same known errand. This must happen before the list is built, because the
    // list already asks for its uMissionTime, the seconds that After lets pass before the errand
    // is finished.
    s_hero.GetPlayerData()->arrPetMission[0]->idMission = Here().Player().arrPetMission[0]->idMission = 1;
    // Pet 8 is sent out, called back and sent out again, so that a running errand is there to be
    // finished. actionShopReflash with 1 has a price, as the test of the poor shows; with 0 it
    // depends on time: granted after two hours, refused a second later.
    Play({
        {{actionPetMissionAssign, 0, 8}, {}, Ask::Refused},
        {{actionPetMissionCancel, 0}, {}, Ask::Refused},
        {{actionPetMissionAssign, 0, 8}},
        {{actionResetPet, 0, 8}, {}, Ask::Refused},  // wherever it is
        {{actionPetMissionFinish, 0}, {}, Ask::Refused, After(errand()->uMissionTime)},
        {{actionRoulette, 0, eRouletteTypeCard, 1, 1}, {}, Ask::Refused},
        {{actionRoulette, 0, eRouletteTypeCard, 10, 2}},
        {{actionRoulette, 0, eRouletteTypeCardUP, 10, 2}},
        {{actionRoulette, 0, eRouletteTypeGodEquip, 10, 2}},
        {{actionRoulette, 0, eRouletteTypeBless, 1}},
        {{actionShopBuy, 0, eShopDiamond, 1001, 20}},
        {{actionShopBuy, 0, eShopExpedition, 1101, 5}, {}, Ask::Refused},
        {{actionShopBuy, 0, eShopMystery, s_hero.GetPlayerData()->arrMysteryShopItems[0], 1}},
        {{actionShopReflash, 0, 1}},
        {{actionShopReflash, 0, 0}, {}, Ask::Refused, After(7200)},
        {{actionDiamondBuyItem, 0, 21201, 5}},
        {{actionGetVipReward, 0, 3}, {}, Ask::Refused},
        {{actionBuyVipGiftBox, 0, 3}, {}, Ask::Refused},
    });
}

TEST_F(RequestsTest, AMissionOfTheDayPaysOnceAndBringsPointsOfThePass) {
    constexpr uint mission = eMTSweepFight;
    const uint score = Here().Player().uPasscardScore;
    // SetUp marks all missions of the day as paid. Here one bit is cleared on both sides and its
    // count set to 99, so this mission alone can pay. The server does that in its own time and
    // sets the bit again, which the next line waits for.
    Both([](_stPlayerData& player) { player.arrDayMissionData[mission] = 99, player.uDayMissionFlag &= ~Bit(mission); });
    EXPECT_TRUE(Within(3, [&] { return Here().Player().uDayMissionFlag == ~0u; }));
    Settle();
    EXPECT_EQ(Here().Player().uPasscardScore, score + 5);
    ExpectSame("a mission");
}

// Each of them is granted elsewhere, to who has what it takes.
TEST_F(RequestsTest, NothingIsGivenToWhoCantPay) {
    const PetConfig& pets = Tables().GetPetConfig();
    const uint idRed = Tables().GetMetEquipmentData(eMETRed, 0, 1)->id, idFree = Tables().GetGiftBoxByType(eGiftBoxZeroType0)->id;
    // Both sides become poor together, or they would differ before the first request. The rune
    // gets a level and three sweeps count as done, so that the requests below have a price.
    Both([](_stPlayerData& player) {
        player.uDiamonds = player.uCoin = player.uExpeditionCoin = player.uPvpCoin = player.uScore = player.uCredit = player.usDice =
            player.uExp = 0;
        player.arrSkill[0]->arrRuneLevel[0] = 1, player.usTodaySweepTimes = 3;  // the first ones are free
        player.uMyFlag |= Bit(eChangeNameFlag);
        player.vecEquipBackpackItem.clear();
        player.vecBackpackItem.clear();
    });
    // The lists of things were emptied beneath the accounts, so Open takes the changed data in
    // anew. The cast gives both pointers one type, which the braced list needs.
    for (Account* account : {static_cast<Account*>(&s_hero), &Here().Hero()}) account->Open(account->GetPlayerData());
    // ExpectRefused wants the bytes of the server's account to be as before and the client's to
    // match them. Since nothing may change, the order of these requests has no weight, unlike in
    // the lists for Play.
    ExpectRefused("poor",
        {{actionItemCompose, 0, 1201, 5}, {actionItemSell, 0, 19501, 3}, {actionItemUse, 0, 21401, 3}, {actionSkillUnlockUpgrade, 0, 0},
            {actionSkillRuneUnlockUpgrade, 0, 0, 0}, {actionEquipStrengthen, 0, 1, 5}, {actionEquipRefine, 0, 0},
            {actionEquipRefineBreak, 0, 5}, {actionEquipEmbedGem, 0, 0, 0, 1203}, {actionEquipComposeUpgrade, 0, 1, 0, idRed},
            {actionAdvancedFeed, 0, 0, 21101, 10}, {actionAdvancedFeedMedicine, 0, 1}, {actionAdvancedUpgradePassiveSkill, 0, 0, 0, 1},
            {actionAdvancedEquipCompose, 0, 0, 19500, 2}, {actionAdvancedEquipUpgrade, 0, 0, 0}, {actionSkinActiveUpgrade, 0, 0, 1},
            {actionActiveFace, 0, 2}, {actionPetSummon, 13}, {actionPetFeed, 1, pets.idLevelMaterial, 30},
            {actionPetAddFriendly, 1, 21222, 2}, {actionPetUpgradePassiveSkill, 1, 0, 3},
            {actionPetAddBloodExp, 12, pets.idBloodMaterial, 3}, {actionPetAddVariationExp, 12, pets.idVariationMaterial, 3},
            {actionPetUpgradePVPSoulSkill, 5}, {actionResetPet, 0, 4}, {actionPetMissionReflash, 0, 0},
            {actionRoulette, 0, eRouletteTypeCard, 10, 2}, {actionRoulette, 0, eRouletteTypeCardUP, 10, 2},
            {actionRoulette, 0, eRouletteTypeGodEquip, 10}, {actionShopBuy, 0, eShopDiamond, 1001, 1},
            {actionShopBuy, 0, eShopExpedition, 1101, 1}, {actionShopReflash, 0, 1},
            {actionShopBuy, 0, eShopMystery, s_hero.GetPlayerData()->arrMysteryShopItems[0], 1}, {actionDiamondBuyItem, 0, 21201, 5},
            {actionBuyVipGiftBox, 0, 3}, {actionRoleUpgradeTitle}, {actionRoleGetCredit, 0, 0}, {actionRoleGetCredit, 0, 1}, {actionDiceGo},
            {actionZeroGiftboxBuy, 0, idFree}, {actionPasscardBuySocre, 0, 5}, {actionPVPBuyTicket}, {actionWPVPBuyTicket},
            {actionWorldBossAddPower}, {actionMoorBossGetTicket}, {actionSweepFight, 0, 3}, {actionChangeName}});
}

TEST_F(RequestsTest, NothingComesFromWhatHeDoesNotHaveOrHasNotDone) {
    const PetConfig& pets = Tables().GetPetConfig();
    // Takes away what the rich newcomer of SetUp might have, so that the claims below have no
    // ground.
    Both([](_stPlayerData& player) {
        player.uVipPoints = player.ucVipLevel = 0, player.arrGhostChestAmount = {}, player.usPVPRankMax = 0, player.usTodayLuckTreeTime = 9;
    });
    // The claims are of three kinds: things and pets that he lacks, such as gear 999'999 and pet
    // 13; rewards whose condition is not met; and ends of fights that he has not begun. actionGM
    // is refused because SetUp leaves the list of developers empty.
    ExpectRefused("not his",
        {{actionEquipMount, 0, eMETNormal, 0, 999'999}, {actionSkillMount, 0, 1, 2}, {actionAdvancedEquipMount, 0, 0, 999'999},
            {actionAdvancedSetView, 0, 0, 99}, {actionSkinUsing, 0, 0, Tables().GetSkinData(0, 1)->id},
            {actionPetFeed, 13, pets.idLevelMaterial, 30}, {actionPetForBattle, 13, 1}, {actionPetSetSkin, 13, 1},
            {actionPetMissionAssign, 0, 13}, {actionPetMissionFinish, 0}, {actionOpenGhostChest, 0, 0, 1}, {actionOpenGhostGetStepReward},
            {actionGetVipReward, 0, 3}, {actionBuyVipGiftBox, 0, 3}, {actionIAPGetFirst, 0, 0},
            {actionIAPGiftBoxFund, 0, eGiftBoxFundLoginDay}, {actionPasscardGet, 0, 1, 2},
            {actionSpecialActivityGetReward, 0, eSUATContinueIAP, 1}, {actionGetDayMissionScoreRewardStep, 0, 0},
            {actionGetAchievementReward, 0, eATPlayerLevel, 40}, {actionGetGodEquipmentReward, 0, 1}, {actionPVPGetStepReward, 0, 0},
            {actionPVPChallenge, 0, 1'000'005}, {actionPVPChallengeFinish, 0, 1, 1}, {actionWPVPChallengeFinish, 0, 1},
            {actionWorldBossKill, 0, 5000}, {actionMoorBossKillFinish, 0, 1, 1}, {actionMoorBossChallengeFinish, 0, 1, 0, 1},
            {actionUnderworldGetReward, 0, 2, 0}, {actionExpeditionGetReward, 0, 2}, {actionGetAccumulateSharedReward},
            {actionGM, 0, 10, 7}, {actionLuckTree, 0, 1}, {actionSetCOOFlag, 0, eRecommendGetReward},
            {actionSetCOOFlag, 0, eRecommendPerdayReward}});
}

TEST_F(RequestsTest, WhatHeHasHadTodayIsNotGivenTwice) {
    Both([](_stPlayerData& player) {
        player.usTodayPVPBuyTimes = player.usTodayWPVPBuyTimes = player.usTodaySweepTimes = player.usTodayLuckTreeTime = 200;
        player.usCreditExpTodayTimes = player.usCreditItemTodayTimes = player.usSuperCreditItemTodayTimes = 200;
        player.ucTodayAdRewardTimes = player.ucBossWorldTodayTime = player.ucTodayOnlineRewardStep =
            player.ucTodayPerdayFreeGiftboxGotFlag = player.ucPerdayLoginGetRewardFlag = 255;
        player.uMoorBossTicketsTodayBuyTimes = player.usWorldBossAddPowerTimes = player.usTrialTodayTimes = 9999;
        // The masks say that everything was taken. Experience is plentiful, so that a refusal of
        // credit comes from the day's count and not from a lack of means.
        player.uMyFlag = player.uPerdayFreeGiftMask = ~0u, player.uExp = 1'000'000;
        player.arrTodayShopRecords.fill(9999), player.arrMaterialCopymapTodayTimes.fill(200),
            player.arrMaterialCopymapChallengeTimes.fill(100), player.arrBossPersonalTodayTime.fill(255);
        player.arrTrialTowerTodayStep.fill(255), player.arrMysteryShopBuyFlag.fill(200);
    });
    ExpectRefused("had today",
        {{actionPVPBuyTicket}, {actionWPVPBuyTicket}, {actionSweepFight, 0, 200}, {actionGetADReward}, {actionSharedGet},
            {actionMoorBossGetTicket}, {actionRoleGetCredit, 0, 0}, {actionRoleGetCredit, 0, 1}, {actionRoleGetCredit, 0, 2},
            {actionShopBuy, 0, eShopDiamond, 1001, 1}, {actionShopBuy, 0, eShopMystery, s_hero.GetPlayerData()->arrMysteryShopItems[0], 1},
            {actionWorldBossWantKill}, {actionWorldBossAddPower}, {actionLuckTree}, {actionOnlineReward},
            {actionGetFreePerdayGiftbox, 0, 1}, {actionGetPerdayLoginReward, 0, 0}, {actionMaterialCopymapSweep, 0, eMCMount, 1},
            {actionGetTrialTowerReward, 0, 0, 0}, {actionC2SBossPersonaSweep, 0, 1}, {actionSetCOOFlag, 0, eAccountLikeFB}});
}

TEST_F(RequestsTest, WhatNobodyAskedFor) {
    Both([](_stPlayerData& player) { player.uPasscardScore = 100; });  // a new season takes it; its number is set right each second
    const uint idBoss = Tables().GetBossConfig().arrBossData[eBTBossPersonal].ByIndex(0)->id;
    // The pack has to be in the tables before the list below is built, because one of the answers
    // looks it up by its type and reads its id.
    GiftBoxData pack;  // of a kind that the tables lack
    pack.id = 1, pack.eType = eGiftBoxDay1;
    Tables().Rows().market.listGiftboxData.push_back(pack);
    std::vector<MSG_INFO_ACTION> answers;
    // No request leads to these answers here: the server gives them by itself, to its own hero and
    // to the client. So their rules are compared as well, which the check at the end of the suite
    // demands.
    for (const ActionHeader& words : std::initializer_list<ActionHeader>{{actionEquipEmbedGem, 0, 0, 0, 1201},
             {actionEquipUnEmbedGem, 0, 0, 4}, {actionExtendPkg, 0, 1, 390}, {actionPetBreak, 1, 9, 0}, {actionPetPassiveSkillBreak, 1, 2},
             {actionPetUpgradeLevel, 2, 4, 9}, {actionLevelUpgrade, 0, 51, 3}, {actionDayMissionUpdate, 0, eMTIAP, 1},
             {actionAchievementUpdate, 0, eATMeetBossMaxLevel, 70}, {actionStoryMissionSelect, 3, 1}, {actionC2SBossMeetVS, 5, 99},
             {actionGuildMine, 1, 500, 0, 70}, {actionGuildKillBoss, 0, 1, 2, 60}, {actionPasscardNewLoop, 7},
             {actionC2SBossPersonalVS, idBoss}, {actionItemExpireNow, 0, eItemTypeEquip, Loose(30024)},
             {actionS2CFinishMainLineMission, 0, 0, 5}, {actionIdleSNSFinish, 0, 300}, {actionGuildKillBossFinish},
             {actionGUildMobaiGetReward, 0, 0, 1}, {actionGuildRaided, 0, 3, 0, 50}, {actionGuildBBSCostDiamond, 0, 40},
             {actionSynchGemCost, 0, 20}, {actionSetAccountInfo, 0, 30}, {actionGotoLevelForReward, 0, 5, 35},
             {actionGetPerdayGiftboxByLeaveTimes, Tables().GetGiftBoxByType(eGiftBoxDay1)->id}, {actionGetGodEquipmentReward, 0, 0, 2},
             {actionCoinBChange}, {actionS2CDiffDay, 0, 1}})
        answers.emplace_back(words);
    answers.emplace_back(ActionHeader{actionGuildCreate, 0, 0, 25, 1}).stGuildInfo = std::make_shared<_stGuildInfo>();
    answers.back().stGuildInfo->idGuild = 7;
    answers.emplace_back(ActionHeader{actionStoryMissionUpdate, 0, eSMTypeMax}).listUInt.assign(eSMTypeMax, 77);
    for (const MSG_INFO_ACTION& answer : answers) {
        // The state before is kept, because an answer that changes nothing would pass the
        // comparison without having tested its rule.
        const std::string before = Bytes(Here().Hero()), name = "answer " + std::to_string(answer.usAction);
        if (answer.IsTakenAsReward()) Here().SendReward(answer.usAction, {}, 0, answer);
        else Here().Answer(answer);
        Settle();
        EXPECT_TRUE(Bytes(Here().Hero()) != before) << name << " changes nothing";
        ExpectSame(name);
    }
}

TEST_F(RequestsTest, MissionsIdleAndWelfare) {
    const uint loginDays = 11;
    // What the lines below claim must be due first: the bits for fund and pass, points, login days
    // and time online. The luck tree stands at 9, so that the one actionLuckTree makes it 10
    // before its chest is asked for.
    Both([=](_stPlayerData& player) {
        player.arrDayMissionData.fill(30);
        player.uLoginDays = player.uContinueLoginDays = loginDays;
        player.uSuperCardTime = 1;
        player.ucFundLoginDayRewardStep = 7, player.uLoginDays = 20;
        player.uGiftBoxBuyFlag = 1u << eGiftBoxFundLoginDay | 1u << eGiftBoxPassdcard;
        player.uPasscardScore = 500;
        player.uTodayOnlineTime = 60, player.usTodayLuckTreeTime = 9, player.ucDiceLoopTimes = 1, player.usDice = 1;
    });
    // After runs before its own line and moves the clock of both sides, so the order of the lines
    // is also one of time: first what belongs to today, then 7500 seconds of camp, then 28 days
    // for the last two.
    Play({
        {{actionRoleUpgradeTitle}},
        {{actionRoleGetCredit, 0, 1}},
        {{actionGetDayMissionScoreRewardStep, 0, 0}, {}, Ask::Refused},
        {{actionGetAchievementReward, 0, eATPlayerLevel, 0}, {}, Ask::Refused},
        {{actionSweepFight, 0, 0}, {}, Ask::Refused},
        {{actionGetLoginReward, 0, 0}, {}, Ask::Refused},  // before the same once more, for his card
        {{actionGetLoginReward, 0, 1}, {}, Ask::Refused},
        {{actionGetContinueLoginReward}},
        {{actionGetPerdayLoginReward, 0, 0}, {}, Ask::Refused},
        {{actionOnlineReward}, {}, Ask::Refused},
        {{actionLuckTree}},
        {{actionLuckTreeGetGiftboxReward}, {}, Ask::Refused},
        {{actionDiceGo}},
        {{actionDiceGo}},
        {{actionDiceLoopRewardGet}, {}, Ask::Refused},
        {{actionIAPGiftBoxFund, 0, eGiftBoxFundLoginDay}, {}, Ask::Refused},
        {{actionIAPFundReset, 0, eGiftBoxFundLoginDay}, {}, Ask::Refused},
        {{actionPasscardGet, 0, 1, 2}, {}, Ask::Refused},
        {{actionIdelReward}, {}, Ask::Refused, After(7500)},
        {{actionPasscardBuySocre, 0, 5}, {}, Ask::Granted, After(28 * Calendar::Day)},
        {{actionGetFreePerdayGiftbox, 0, 1}, {}, Ask::Refused},
    });
    ExpectRefused("more than opens anything", {{actionPasscardBuySocre, 0, 5000}});
}

TEST_F(RequestsTest, CardsGiveALetterForEachMidnight) {
    // A letter comes for each midnight on which a card was valid. The month card gives the smaller
    // of away and left, the super card one for each day away: {5, 3, true} makes 3 + 5 = 8. A long
    // absence is capped, so 90 days give 30.
    const struct {
        uint away, left;
        bool isSuper;
        size_t letters;
    } cases[] = {{1, 9, false, 1}, {5, 9, false, 5}, {5, 3, false, 3}, {5, 0, false, 0}, {5, 0, true, 5}, {5, 3, true, 8},
        {90, 0, true, 30}};
    for (const auto& [away, left, isSuper, letters] : cases) {
        auto& player = Here().Player();
        // It is enough to change the server's player: he leaves at once, and the next login brings
        // the client the server's state. The card holds a point in time, 0 for none.
        player.uMonthCardExpireTime = left ? server->Now() + left * Calendar::Day : 0, player.uSuperCardTime = isSuper;
        // Taken while the session is there, for Here() needs one; the role itself lives on in the
        // store. Old letters go, so that the count holds those of this case.
        StoredRole& role = *Here().role;
        role.mails.clear();
        Leave();
        server->SetClock(server->Now() + away * Calendar::Day);
        Enter();
        EXPECT_EQ(std::ranges::count_if(role.mails,
                      [](const auto& mail) { return mail->ucType == eMailMonthCard || mail->ucType == eMailSuperCard; }),
            long(letters))
            << away << " days away, " << left << " left";
    }
}

TEST_F(RequestsTest, WhatWasEarnedAndNotClaimedComesByLetter) {
    using Player = _stPlayerData;
    // Two days count already, and the first chest is taken. 60 diamonds given today make a third
    // day, so chests two and three are left and come as 2 letters; with 0 given it stays at two
    // days, and 1 letter comes.
    const auto wood = [](uint given) {  // for gifts on some days; one chest is taken
        return [=](Player& player) {
            player.uTodayIAPDiamond = given, player.ucContinuePerdayIAPRewardGetMask = 1;
            player.uMyFlag |= Bit(eMRMPerdayFirstSmallIAPGiftboxGetFlag);
            player.arrSpecialActivity[eSUATContinueIAP] = 2, player.arrSpecialActivityRewardGetMask[eSUATContinueIAP] = 1;
        };
    };
    // With 250 points and the first free step taken, the free row leaves one letter. Who owns the
    // pass finds three, as nothing of the second row has been taken.
    const auto pass = [](bool isOwned) {
        return [=](Player& player) {
            player.uPasscardScore = 250, player.uPasscardFreeStepMask = 1;
            player.uGiftBoxBuyFlag = isOwned ? Bit(eGiftBoxPassdcard) : 0;
        };
    };
    const auto levels = [](Player& player) { player.uLevel = 11, player.arrSpecialActivityRewardGetMask[eSUATLevel] = 0; };
    const auto streak = [](Player& player) { player.uContinueLoginDays = 6; };
    const auto diamonds = [](Player& player) { player.uTodayIAPDiamond = 300; };
    const auto gift = [](Player& player) { player.uTodayIAPValue = 1; };
    const auto card = [](Player& player) { player.uSuperCardTime = 1; };
    const auto tree = [](Player& player) { player.usTodayLuckTreeTime = 12, player.ucLuckyTreeTodayRewardGetStep = 1; };
    const auto wheel = [](uint type) {
        return [type](Player& player) { player.arrSpecialActivity[type] = 12, player.arrSpecialActivityRewardGetMask[type] = 1; };
    };
    const auto dice = [](Player& player) { player.ucDiceLoopTimes = 7, player.ucDiceLoopRewardStep = 1; };
    // age is the hero's days when the case begins, away the days until he returns. An event of the
    // first week shows how they add up: from 5 to 6 it goes on and gives nothing, from 6 to 7 it
    // has ended and the rest comes by letter, from 7 on it was over before. The pass turns at 30:
    // 28 + 1 is still inside, 29 + 1 is not.
    const struct {
        std::string what;
        uint age, away;
        std::function<void(Player&)> begin;
        long letters;
    } cases[] = {{"chests, the event goes on", 5, 1, wood(60), 0}, {"its last day", 6, 1, wood(60), 2},
        {"its last day, nothing given", 6, 1, wood(0), 1}, {"long away", 6, 9, wood(60), 2}, {"after it", 7, 1, wood(60), 0},
        {"levels, the event goes on", 5, 1, levels, 0}, {"levels", 6, 1, levels, 2}, {"levels, long away", 3, 9, levels, 2},
        {"the pass goes on", 28, 1, pass(true), 0}, {"pass", 29, 1, pass(false), 1}, {"owned pass", 29, 1, pass(true), 3},
        {"days in a row", 40, 1, streak, 0}, {"not in a row", 40, 2, streak, 2}, {"diamonds of the day", 40, 1, diamonds, 2},
        {"a day with a gift", 40, 1, gift, 1}, {"gift for the card", 40, 1, card, 1}, {"luck tree", 40, 1, tree, 1},
        {"dice", 40, 3, dice, 2}, {"summons", 40, 1, wheel(eSUATPetRoulette), 1}, {"blessings", 40, 2, wheel(eSUATBless), 1},
        {"errands", 40, 1, wheel(eSUATPetMissionStar3), 0}};
    for (const auto& [what, age, away, begin, letters] : cases) {
        auto& player = Here().Player();
        // The creation time is counted back from now, and the pass gets the number of its season
        // at that age, 0 for 29 days and 1 for 40. With another number the server would change the
        // season before the case begins.
        player.uRoleCreateTime = server->Now() - age * Calendar::Day;
        player.ucPasscardLoop = uint8_t(age / 30);
        // First whatever could be claimed is set to nothing and the masks to taken; then begin
        // opens what the case is about. In the other order the case would be wiped out, and
        // without this step the one before could add letters.
        player.uPasscardScore = player.uPasscardFreeStepMask = player.uPasscardIAPStepMask = player.uTodayIAPDiamond =
            player.uTodayIAPValue = player.uContinueLoginDays = player.uContinueLoginDayRewardStep = player.uSuperCardTime = 0;
        player.arrSpecialActivity.fill(0), player.arrSpecialActivityRewardGetMask.fill(0xFF);
        begin(player);
        StoredRole& role = *Here().role;
        role.mails.clear();
        Leave();
        server->SetClock(server->Now() + away * Calendar::Day);
        Enter();
        // The season may change a moment after the login: for 29 + 1 days this waits until the
        // number has gone from 0 to 1. The letters are counted after that.
        EXPECT_TRUE(Within(5, [&] { return Here().Player().ucPasscardLoop == uint8_t((age + away) / 30); })) << what;
        EXPECT_EQ(std::ranges::count(role.mails, eMailUnclaimed, &_stMailInfo::ucType), letters) << what;
    }
}

TEST_F(RequestsTest, FromHisSecondDayOnHeFindsACardAFundOrThePassEachDay) {
    StoredRole& role = *Here().role;
    // Leaves, lets days pass, comes back, and returns the drop tables of the server's gifts among
    // the new letters; an empty list means no gift. Old letters are cleared, so enter(0) shows
    // whether a second login on the same day gives again.
    const auto enter = [&](uint days) {  // what he finds then
        Leave();
        role.mails.clear();
        server->SetClock(server->Now() + days * Calendar::Day);
        Enter();
        Settle();
        ExpectSame("login");
        std::vector<uint> found;
        for (const auto& mail : role.mails)
            if (mail->ucType == eMailServerGift) found.push_back(mail->idDropTable);
        return found;
    };
    const auto content = [](uint type) { return std::vector{Tables().GetGiftBoxByType(type)->idDropTable}; };
    const std::vector<uint> none;
    EXPECT_EQ(enter(0), none) << "on his first day";
    // The types stand in the order in which the server has to give them, one a day.
    for (const uint type : {eGiftBoxMonthCard, eGiftBoxFundLoginDay, eGiftBoxPassdcard, eGiftBoxFund, eGiftBoxSuperCard, eGiftBoxFundPet}) {
        // For the pass he is online when the day changes: the clock moves first and enter gets 0
        // days, so the gift must come at a later login of the same day. For the others enter(1)
        // passes midnight while he is away.
        const bool isHereAtMidnight = type == eGiftBoxPassdcard;
        if (isHereAtMidnight) After(Calendar::Day)();
        EXPECT_EQ(enter(!isHereAtMidnight), content(type)) << type;
        EXPECT_TRUE(IsSet(Here().Player().uGiftBoxBuyFlag, type)) << type;
        EXPECT_EQ(enter(0), none) << "again on the day of " << type;
    }
    const auto diamonds = content(eGiftDiamond);
    EXPECT_EQ(enter(1), diamonds) << "he has all";
    EXPECT_EQ(enter(1), diamonds) << "he still has";
    Here().Player().uGiftBoxBuyFlag &= ~Bit(eGiftBoxFund), Here().Player().ucMapFundLoopIndex = 1;
    EXPECT_EQ(enter(1), diamonds) << "the road ends before the next round of the fund";
    // With NONE as its end the month card does not run out in the 30 days that pass now, so it
    // can't be the gift, and the pass alone is in question.
    Here().Player().uMonthCardExpireTime = NONE;
    EXPECT_EQ(enter(30), diamonds) << "the season of his pass has just ended";
    // The second that After lets pass gives the server time to open the new season while he is
    // online; the pass comes with the next day's login.
    After(1)();  // a new one begins
    EXPECT_EQ(enter(1), content(eGiftBoxPassdcard));
    Here().Player().uMonthCardExpireTime = server->Now();
    EXPECT_EQ(enter(1), content(eGiftBoxMonthCard));
}

TEST_F(RequestsTest, EachHeroHasHisFirstWeekWhenHeIsFirstPlayed) {  // though an account's first three are made at once
    // He is first played after 10 days, and that starts his week. 3 days later it still runs; 10
    // more make 13 days since then, and it is over. Enter(1) takes another hero of the account
    // than the one whom SetUp played.
    for (const auto& [away, isFirstWeek] : {std::pair{10u, true}, {3u, true}, {10u, false}}) {
        Leave();
        server->SetClock(server->Now() + away * Calendar::Day);
        Enter(1);
        EXPECT_EQ(bool(GetActivity(Here().Hero(), eSUATLevel, server->Today())), isFirstWeek) << away;
    }
}

TEST_F(RequestsTest, ActivitiesGiftsAndThePlayerHimself) {
    // The account must be on this list for actionGM, which is refused to him in the test of what
    // is not his.
    Settings::Set("account.developers", "somebody tester01");
    Both([](_stPlayerData& player) {
        player.uTotalIAP = 1000, player.uTodayIAPDiamond = 500, player.uTodayIAPValue = 5;
        player.arrSpecialActivity[eSUATContinueIAP] = 2;
        player.uGhostChestScores = 5000, player.uMyFlag |= Bit(eRecommendGetReward);
        player.uSharedTimes = 6;
    });
    const uint idBox = Tables().GetGiftBoxByTypeAndWeekdayLimit(eGiftBoxPerdayFirstIAPSmall, server->Today().GetWeekDay())->id;
    const uint idFree = Tables().GetGiftBoxByType(eGiftBoxZeroType0)->id;
    // The one long jump in time, three days, stands last: what is bound to this day has to be
    // claimed before it. The free pack is bought early in the list, so that it can be collected
    // then.
    Play({
        {{actionIAPGetFirst, 0, 0}, {}, Ask::Refused},
        {{actionIAPGetPerdayFirst, 0, 0, idBox}, {}, Ask::Refused},
        {{actionZeroGiftboxBuy, 0, idFree}, {}, Ask::Refused},
        {{actionSpecialActivityGetReward, 0, eSUATLevel, 0}, {}, Ask::Refused},
        {{actionSpecialActivityGetReward, 0, eSUATContinueIAP, 1}, {}, Ask::Refused},
        {{actionSpecialActivityGetContinueIAP, 0, 1}, {}, Ask::Refused},
        {{actionCampaignSupplyGetReward, 0, 0}, {}, Ask::Refused},
        {{actionOpenGhostChest, 0, 0, 10}},
        {{actionOpenGhostGetStepReward}},
        {{actionGetADReward}},
        {{actionSharedGet}, {}, Ask::Refused},
        {{actionGetAccumulateSharedReward}},
        {{actionSetCOOFlag, 0, eRecommendPerdayReward}, {}, Ask::Refused},
        {{actionGM, 0, 10, 7}},
        {{actionGM, 0, 0, 21201, 7}},
        {{actionZeroGiftboxGet, 0, idFree}, {}, Ask::Refused, After(3 * Calendar::Day)},
    });
    // The client writes the new name itself before it asks, so the comparison shows whether the
    // server took the same one.
    s_hero.GetPlayerData()->szName = "Brynja";
    Net().Request_Action_ChangeName({"Brynja"});
    Settle();
    ExpectSame("a new name");
    Leave();
    Enter();
    Settle();
    ExpectSame("the next login");
}

TEST_F(RequestsTest, FightsWithOthersEarnOneResult) {
    // New rivals are asked for in a list of their own. A list is built before it is sent, so in a
    // single one idRival would still be one of the rivals before the change.
    Play({{{actionPVPBuyTicket}}, {{actionPVPReflashReq}}});
    const uint idRival = Here().Player().arrPVPTarget[0];
    // A challenge opens a fight and its finish closes it, so the same finish is refused the second
    // time. In the underworld the plain choice is refused once it is made, while a last word of 1
    // still changes something: it pays for other opponents.
    Play({
        {{actionPVPChallenge, 0, idRival}},
        {{actionPVPChallengeFinish, 0, idRival, 1}, {}, Ask::Refused},
        {{actionPVPGetStepReward, 0, 0}, {}, Ask::Refused},
        {{actionWPVPBuyTicket}},
        {{actionWPVPChallengeReq}},
        {{actionWPVPChallengeFinish, 0, 1}, {}, Ask::Refused},
        {{actionUnderworldSelectType, 0, 2}, {}, Ask::Refused},
        {{actionUnderworldSelectType, 0, 2, 1}},
        {{actionUnderworldGetReward, 0, 2, 0}, {}, Ask::Refused},
    });
    // At the boss's step there are no opponents left to exchange, so even one who can pay is
    // refused.
    Both([](_stPlayerData& d) { d.ucUnderWorldTodayStep = UNDERWORLD_BOSS; });
    ExpectRefused("only the boss is left", {{actionUnderworldSelectType, 0, 2, 1}});
    EXPECT_EQ(Here().Player().uPVPRank, 667u);  // two thirds of the way up
    EXPECT_EQ(WhoIsOnPlace(*server, 667), Here().Player().idRole);
    EXPECT_EQ(Here().Player().uWPVPScore, 11'100'020u);
}

TEST_F(RequestsTest, WhoPaysForOthersGetsOthers) {
    // A reference to the live account, which shows the state after each request; what was there
    // before has to be copied, as opponents and idErrand are.
    const _stPlayerData& hero = Here().Player();
    Both([](_stPlayerData& d) { d.arrAchievementData[eATMapMaxLevel] = 40, d.uPVPRank = 8; });  // among those whom the last mist may bring
    Send({{actionUnderworldSelectType, 0, eUnderWorldTypeMax - 1}});
    for (int times = 0; times < 20; ++times) {
        const auto opponents = hero.arrUnderWorldTodayTarget;
        const uint idErrand = hero.arrPetMission[0]->idMission;
        Send({{actionUnderworldSelectType, 0, eUnderWorldTypeMax - 1, 1}});
        Send({{actionPetMissionReflash, 0, 0}});
        for (size_t place = 0; place < opponents.size(); ++place) {
            EXPECT_NE(hero.arrUnderWorldTodayTarget[place], opponents[place]) << "place " << place;
            EXPECT_NE(hero.arrUnderWorldTodayTarget[place], hero.idRole) << "himself";
        }
        EXPECT_NE(hero.arrPetMission[0]->idMission, idErrand);
    }
}

TEST_F(RequestsTest, FightsWonAcrossMidnightArePaidOnce) {
    constexpr uint tower = 0;
    const auto isOpen = [&](uint time) { return GetTowerOffer(Here().Hero(), tower, time) == TowerOffer::Challenge; };
    // The tower is not open on every day, so the evening moves on by whole days until a challenge
    // is offered, and stays 5 seconds before midnight.
    uint evening = Calendar::BeginOf(Calendar::DayOf(server->Now()) + 1) - 5;
    while (!isOpen(evening)) evening += Calendar::Day;
    After(evening - server->Now())();
    const auto& scores = Tables().GetAdventureConfig().vecExpeditionLevelScore;
    Play({{{actionUnderworldSelectType, 0, 2}}, {{actionExpeditionChallengeFinish, 0, 0, scores[0], 500}}});
    // From 5 seconds before midnight, 8 seconds lead to 3 seconds after it. The cleared
    // ucUnderWorldTodayType then shows that the server has begun the new day.
    After(8)();
    ASSERT_TRUE(Within(3, [&] { return !Here().Player().ucUnderWorldTodayType; }));
    Settle();
    ExpectSame("midnight");
    static uint s_things;
    for (const ActionHeader& words : {ActionHeader{actionUnderworldGetReward, 0, 2, 0}, {actionGetTrialTowerReward, 0, tower, 0}}) {
        // An answer with things counts 100 and an empty one 1, so one number tells them apart: 100
        // is a single paid answer, 101 a paid one and an empty one.
        GameKernel::actions.Set(words.usAction, [](MSG_INFO_ACTION& m) { s_things += m.arrItemList.size() ? 100 : 1; });
        s_things = 0;
        Send({words});
        EXPECT_EQ(s_things, 100u) << words.usAction;
        ExpectSame("a late victory");
    }
    Send({{actionUnderworldGetReward, 0, 2, 0}});
    EXPECT_EQ(s_things, 101u);  // answered, with nothing
    // The late victory belongs to yesterday and must not move today's step off 0.
    EXPECT_EQ(Here().Player().ucUnderWorldTodayStep, 0);
    // The first late end leaves today's score at scores[1]; the second claims twice as much and
    // must not raise it. The step stays at 0, and the hero has his whole life of 700 for today's
    // first fight.
    for (const uint score : {scores[1], 2 * scores[1]}) {  // points of an expedition, too
        Send({{actionExpeditionChallengeFinish, 0, 1, score, 0}});
        EXPECT_EQ(Here().Player().uExpeditionTodayScore, scores[1]);
        EXPECT_EQ(Here().Player().ucExpeditionTodayStep, 0);
        EXPECT_EQ(ExpeditionLife(Here().Player(), 700), 700u);  // the day's first fight is still to come
        ExpectSame("points won late");
    }
}

TEST_F(RequestsTest, AMissionReachedInAFightIsPaidBeforeItsDayIsForgotten) {
    // Gives the server the fight as begun, so that he counts as being in it while the mission is
    // reached.
    Here().role->fights.Grant({actionWorldBossWantKill});
    Both([](_stPlayerData& player) {
        player.arrDayMissionData[eMTWorldBoss] = Tables().GetTodayMissionData(eMTWorldBoss)->uTagData;
        player.uDayMissionFlag &= ~Bit(eMTWorldBoss);
    });
    const uint points = Here().Player().uPasscardScore;
    // The false condition lets the full 1.5 seconds pass, in which the server could have paid.
    Within(1.5, [] { return false; });
    EXPECT_EQ(Here().Player().uPasscardScore, points);  // it would interrupt him
    // At midnight the pay for the old day meets the clearing of its counts. Points gained together
    // with a count of 0 prove that the pay came first.
    After(Calendar::Day)();
    EXPECT_TRUE(Within(3, [&] { return Here().Player().uPasscardScore > points; }));
    Settle();
    EXPECT_FALSE(Here().Player().arrDayMissionData[eMTWorldBoss]);
    ExpectSame("midnight");
}

// The server draws from the wheel that the window shows, in its first days, too.
TEST_F(RequestsTest, BlessingsComeFromTodaysWheel) {
    static std::set<uint> s_won;
    GameKernel::actions.Set(actionRouletteReward, [](MSG_INFO_ACTION& m) {
        for (const auto& item : m.arrItemList) s_won.insert(item->idData);  // money is none
    });
    // As early as a window offers them.
    Both([](_stPlayerData& player) { player.uMapLevel = 4, player.arrAchievementData[eATMapMaxLevel] = 0; });
    // Nine days go through each weekday and two days beyond a week, since the wheel is looked up
    // by the weekday.
    for (int day = 0; day < 9; ++day) {
        s_won.clear();
        for (int i = 0; i < 60; ++i) Send({{actionRoulette, 0, eRouletteTypeBless, 1}});
        std::set<uint> shown;
        for (const RouletteItem& prize : Tables().GetRouletteData(eRouletteTypeBless, 1, server->Today().GetWeekDay())->vecItem)
            shown.insert(prize.idData);
        // With hardly any prizes won the next check would prove little. It needs both ranges
        // sorted, which a set is.
        EXPECT_GT(s_won.size(), 2u);
        EXPECT_TRUE(std::ranges::includes(shown, s_won)) << day;
        After(Calendar::Day)();
    }
}

TEST_F(RequestsTest, ALineForTheGuildNeedsOne) {
    const auto say = [&](eChatChannel channel) {
        const uint before = SocialCache::Instance().GetChatListAmount(channel);
        // The time of his last line is set back, so that a pause asked for between lines can't be
        // the reason for a refusal.
        Here().talkedAt = -10;  // some time ago
        Net().Request_Chat(Here().Player().idRole, channel, "Good morning", "Me", 0);
        Settle();
        return SocialCache::Instance().GetChatListAmount(channel) - before;
    };
    EXPECT_EQ(say(eCCServer), 1u);
    EXPECT_EQ(say(eCCGuild), 0u);
    // The last notice is the "end" that Settle asked for; the refusal is the one before it.
    EXPECT_NE(s_seen.notices.end()[-2].second.find("guild"), std::string::npos) << s_seen.notices.end()[-2].second;
}

TEST_F(RequestsTest, GearIsAsGoodAsTheShopShowsIt) {
    uint bought = 0;
    for (const ShopData& goods : Tables().Rows().shops[eShopMystery]) {
        const auto row = Tables().GetItemData(goods.idItem);
        if (!row->isEquipment()) continue;
        // The row goes into the first place of the shop and is marked as not yet bought, on both
        // sides, so that each piece of gear in the table gets its turn without waiting for chance.
        Both([&](_stPlayerData& d) { d.arrMysteryShopItems[0] = goods.idShop, d.arrMysteryShopBuyFlag[0] = 0; });
        Play({{{actionShopBuy, 0, eShopMystery, goods.idShop, 1}}});
        // The server's last given item id finds the piece in the client's bag, so this also shows
        // that both sides number new things alike.
        const auto piece = s_hero.GetEquipBackpack().GetItem(Here().Player().uItemSpawnID);
        ASSERT_TRUE(piece) << row->id;
        EXPECT_EQ(piece->GetItemQualityLev(), Item::New(row->id)->GetItemQualityLev()) << row->id;
        ++bought;
    }
    EXPECT_TRUE(bought);
}

TEST_F(RequestsTest, GearForALaterLevelIsNotBrokenUpWithTheRest) {
    constexpr uint pack = 21404;
    Both([](_stPlayerData& d) { d.uLevel = 5; });
    Here().SendGift({MakeItem(Here().Player(), pack, 30)});
    Settle();
    // With id 0 and a mask of all bits the bags are cleared of what may be broken up, on both
    // sides alike, and the count starts from what is left.
    s_hero.GetEquipBackpack().EquipDecompose(0, ~0u), Here().Hero().GetEquipBackpack().EquipDecompose(0, ~0u);  // what he had
    const uint before = s_hero.GetEquipBackpack().GetItemAmount();
    // Thirty packs must give thirty pieces. At level 5 none of them may fall to a mask of the
    // three qualities below; the empty result says that nothing was broken up.
    Play({{{actionItemUse, 0, pack, 30}}});
    EXPECT_EQ(s_hero.GetEquipBackpack().GetItemAmount(), before + 30);
    EXPECT_TRUE(s_hero.GetEquipBackpack().EquipDecompose(0, Bit(eIQWhite) | Bit(eIQGreen) | Bit(eIQBlue)).empty());
}

TEST_F(RequestsTest, TheCampKeepsNoGearForLackOfRoom) {  // it is asked for at the login, before he could make any
    // Room for five more pieces, while 48 hours of camp have to bring more than that: the last
    // line wants the gear to go beyond the limit instead of being dropped.
    const uint held = s_hero.GetEquipBackpack().GetItemAmount(), open = held + 5;
    Both([](_stPlayerData& d) { d.uMapLevel = 25; });
    for (Account* hero : {static_cast<Account*>(&s_hero), &Here().Hero()}) hero->SetEquipBackpackOpenSize(open);
    Play({{{actionIdelReward}, {}, Ask::Refused, After(48 * 3600)}});
    EXPECT_GT(s_hero.GetEquipBackpack().GetItemAmount(), open);
}

TEST_F(RequestsTest, WhoOftenCollectsCampEarningsFindsGearToo) {
    const uint held = s_hero.GetEquipBackpack().GetItemAmount();
    Both([](_stPlayerData& d) { d.uMapLevel = 25; });
    // One span of ten minutes may well bring no piece, so up to 300 are tried, 180000 seconds or
    // 50 hours in all; the loop ends with the first piece. If the gear of short spans were rounded
    // down to nothing each time, none would come.
    for (int times = 0; times < 300 && s_hero.GetEquipBackpack().GetItemAmount() == held; ++times)
        Send({{actionIdelReward}, {}, Ask::Granted, After(600)});
    EXPECT_GT(s_hero.GetEquipBackpack().GetItemAmount(), held);
}

TEST_F(RequestsTest, AGiftThatNoMessageCanCarryComesInSeveral) {
    // Room for 9000 pieces, so that a lack of it can't be the reason if some of the 7000 are
    // missing.
    Both([](_stPlayerData& d) { d.usEquipPkgExtendSize = 9000; });
    Records<_stEquipItem> pieces;
    while (pieces.size() < 7000) pieces.push_back(MakeItem(Here().Player(), 30013));
    Here().SendGift(pieces);
    Settle();
    EXPECT_GE(s_hero.GetEquipBackpack().GetItemAmount(), 7000u);
    ExpectSame("the gift");
}

TEST_F(RequestsTest, TheServerKnowsHisStrengthByItself) {  // as in its own program, no hero plays in this one
    // No Player exists here, so the power that the server stores must come from the account's data
    // and not from a living hero. With one the test would prove nothing.
    ASSERT_FALSE(Player::Self());
    Play({{{actionAdvancedFeed, 0, 0, 21101, 10}}, {{actionAdvancedEquipMount, 0, 0, Loose(40000)}}});
    const _stPlayerData& hero = *s_hero.GetPlayerData();
    EXPECT_EQ(Here().Player().uPower, StrengthOf(hero).power);
    for (const uint type : {eRTMountRank, eRTWingRank, eRTWeaponRank}) {
        const auto ranks = GetRanks(*server, type);
        const auto me = std::ranges::find(ranks, hero.idRole, &_stRankPlayerBase::idRole);
        ASSERT_NE(me, ranks.end()) << type;
        EXPECT_EQ((*me)->uKeyValue, GetRankKey(type, hero)) << type;
    }
}

TEST_F(RequestsTest, RivalsAreAsStrongAsTheirPlace) {
    // A server of 33 days and one of 4 are tried, as the rivals depend on the days. The power
    // worked out from a rival's data has to lie within 15 percent of what his place calls for.
    for (const uint days : {33u, 4u}) {
        SetRivalDays(days);
        for (const uint place : {1u, 10u, 43u, 100u, 1000u})
            EXPECT_NEAR(StrengthOf(*GetRival(place)).power, PowerOfRival(place), PowerOfRival(place) * .15) << place << " on day " << days;
    }
    EXPECT_EQ(NearestRival(PowerOfRival(50)), 50u);
}

TEST_F(RequestsTest, DungeonsTrialsStoryAndExpedition) {
    Both([](_stPlayerData& player) {
        player.usTrialStep = 3;
        player.arrMaterialCopymapChallengeTimes[eMCMount] = 100;
    });
    const uint firstScore = Tables().GetAdventureConfig().vecExpeditionLevelScore.at(0);
    const auto boss = Tables().GetBossConfig().arrBossData[eBTBossPersonal].ByIndex(0);
    Both([&](_stPlayerData& player) { player.arrBossPersonalTodayTime[boss->uPersonalBossIdx] = 0x80; });  // beaten, yet not today
    Play({
        {{actionC2SBossPersonaSweep, 0, boss->id}},
        {{actionTrialSweep, 0, 2}},
        {{actionTrialChallengeFinish, 0, 3}},
        {{actionMaterialCopymapChallenge, 0, eMCMount, 1}},
        {{actionMaterialCopymapSweep, 0, eMCMount, 1}, {}, Ask::Refused},
        {{actionMaterialUpgradeStar, 0, eMCMount}},
        {{actionGetTrialTowerReward, 0, 0, 0}, {}, Ask::Refused},
        {{actionStoryMissionSelect, 0, 1, 1}, {}, Ask::Refused},
        {{actionExpeditionChallengeFinish, 0, 0, firstScore, 500}},
        {{actionExpeditionChallengeFinish, 0, 1, firstScore + 20, 400}},
        {{actionExpeditionGetReward, 0, 2}, {}, Ask::Refused},
    });
    // Another day: who came far finds letters, and his steps begin anew.
    const size_t letters = Here().role->mails.size();
    // The steps go back to 0 when the server changes the day. The wait for that comes first, so
    // that the letters are counted after the change.
    After(Calendar::Day)();
    ASSERT_TRUE(Within(3, [&] { return Here().Player().ucExpeditionTodayStep == 0; }));
    Settle();
    EXPECT_GT(Here().role->mails.size(), letters);
    ExpectSame("the new day");
}

TEST_F(RequestsTest, AChapterOfTheStoryPaysWhatItsWindowShows) {
    const DataManager& tables = Tables();
    const auto amount = [](uint id) { return id == eMoneyDiamond ? s_hero.GetDiamond() : s_hero.GetBackpack().QueryItemAmount(id); };
    for (const uint stage : {eSMMTPet, eSMMTPlayer}) {
        // Puts both sides at the end of a chapter with the bits of its parts set, so that the
        // chapter's own reward is due.
        Both([=](_stPlayerData& d) {
            d.ucStoryMissionStep = uint8_t(stage), d.ucStoryMisionLine = 1, d.ucChapterStep = 3,
            d.uChapterSubMissionGetFlag = eSMTChapterRewardBits;
        });
        const DropTable& reward = *tables.GetDropTableData(tables.GetStoryMissionConfig().GetChapterReward(stage, 1, 3));
        // The amounts are read before the claim, and the difference must be exactly the table's
        // count. Play claims a second time in between, so a double pay would show here as well.
        std::map<uint, uint> before;
        for (const uint id : reward.arrMixID) before[id] = amount(id);
        Play({{{actionStoryMissionGetReward, 0, eSMTChapterMax}, {}, Ask::Refused}});
        for (size_t i = 0; i < reward.arrMixID.size() && reward.arrMixID[i]; ++i)
            EXPECT_EQ(amount(reward.arrMixID[i]), before[reward.arrMixID[i]] + reward.arrCnt[i]) << reward.arrMixID[i];
    }
}

TEST_F(RequestsTest, EachEndOfAFightIsAnswered) {  // for the result is the way out of it
    Both([](_stPlayerData& d) { d.uLevel = d.uMapLevel = 1; });
    static uint s_answers;
    s_answers = 0;
    uint asked = 0;
    for (const ActionHeader& words : {ActionHeader{actionTrialChallengeFinish, 0, 0, 1}, {actionGetTrialTowerReward, 0, 1, 0},
             {actionMaterialCopymapChallenge, 0, eMCGodEquipment, 1}, {actionUnderworldGetReward, 0, 1, 0}}) {
        // Counts answers without things; together with ++asked it demands exactly one for each
        // request, neither silence nor two.
        GameKernel::actions.Set(words.usAction, [](MSG_INFO_ACTION& m) { s_answers += m.arrItemList.empty(); });
        Send({words});
        EXPECT_EQ(s_answers, ++asked) << words.usAction;
        ExpectSame("nothing won");
    }
    EXPECT_FALSE(Here().Player().uMaterialCurrentPassFlag & Bit(eMCGodEquipment));
}

TEST_F(RequestsTest, HuntingWritsComeBackInTheirTime) {
    const BossConfig& config = Tables().GetBossConfig();
    const uint most = config.uBossMoorPerdayLimitTimes, period = config.uBossMoorRecoveryOneNeedSecond;
    ASSERT_TRUE(Within(3, [&] { return !server->world.fieldBosses.empty(); }));
    const auto boss = server->world.fieldBosses.front();
    // 2.5 periods give 2 tickets, and the half that is left goes on counting: the time of the last
    // ticket becomes now - away % period, half a period ago. 24 periods fill him up to most; there
    // the remainder is 0 and the time is now.
    for (const auto& [away, tickets] : {std::pair(2 * period + period / 2, 2u), {24 * period, most}}) {
        Both([&](_stPlayerData& d) { d.uMoorBossChallengeTickets = 0, d.uMoorBossLastTicketAddTime = server->Now() - away; });
        Play({{{actionMoorBossGetTicket, 0, 1}}});
        EXPECT_EQ(Here().Player().uMoorBossChallengeTickets, tickets);
        EXPECT_NEAR(Here().Player().uMoorBossLastTicketAddTime, server->Now() - away % period, 3);
    }
    // He is full and got his last ticket 24 periods ago. Spending one must start the period now;
    // counting from the old time would give it back at once.
    for (const bool isDuel : {false, true}) {  // while all are there no time counts
        // The kill needs a boss without an owner, the duel one whom a rival holds. A
        // uChallengeTime of 0 leaves no fight going on there.
        boss->idOwner = isDuel ? FIRST_RIVAL + 5 : 0, boss->uOwnerTime = 1, boss->uChallengeTime = 0;
        Both([&](_stPlayerData& d) { d.uMoorBossChallengeTickets = most, d.uMoorBossLastTicketAddTime = server->Now() - 24 * period; });
        Play({{{uint16_t(isDuel ? actionMoorBossChallenge : actionMoorBossWantKill), 0, boss->idBossMoor, NONE}}});
        EXPECT_EQ(Here().Player().uMoorBossChallengeTickets, most - 1);
        EXPECT_NEAR(Here().Player().uMoorBossLastTicketAddTime, server->Now(), 3);
    }
}

static Shared<_stMoorBoss> FreeBoss(PracticeServer& server) {  // one always is, but rivals take those who are long alone
    // The result is used unchecked, which holds as long as one boss has no owner. With the new
    // spawn time he has stood alone since just now, so that rivals leave him to the test.
    const auto boss = *std::ranges::find(server.ChangeWorld().fieldBosses, 0u, &_stMoorBoss::idOwner);
    boss->uSpawnTime = server.Now();
    return boss;
}

TEST_F(RequestsTest, NobodyKeepsAFieldBossForEver) {  // he would grow with each day, and whoever comes to the boss first meets him
    ASSERT_TRUE(Within(3, [&] { return !server->world.fieldBosses.empty(); }));
    const auto boss = server->world.fieldBosses.front();
    // Moves the clock and waits until a rival holds the boss, or none does. Owners above
    // FIRST_RIVAL are rivals; 0, nobody, counts as not taken.
    const auto goesBy = [&](uint seconds, bool isTaken) {
        server->SetClock(server->Now() + seconds);
        return Within(5, [&] { return (boss->idOwner > FIRST_RIVAL) == isTaken; });
    };
    // Ten minutes and a second alone, and a rival comes; an hour and a second later he has left,
    // and the boss has NONE as his life again, which stands for whole.
    EXPECT_TRUE(goesBy(601, true));
    EXPECT_TRUE(goesBy(3601, false));
    EXPECT_EQ(boss->uHp, NONE);
    EXPECT_TRUE(goesBy(601, true));
    // Now the hero himself is the owner, and three days are his limit: one second over, and the
    // boss is free although the hero did nothing.
    boss->idOwner = Here().Player().idRole, boss->uOwnerTime = server->Now();  // who comes back after three days finds him whole
    server->SetClock(server->Now() + 3 * Calendar::Day + 1);
    EXPECT_TRUE(Within(5, [&] { return !boss->idOwner; }));
}

TEST_F(RequestsTest, BossesOfTheWorldAreThereForAll) {
    ASSERT_TRUE(Within(3, [&] { return server->world.bossLife != 0; }));
    // One minute past 20 hours of the next day, when the boss of the world can be fought. Taking
    // the day after this one makes sure that the clock goes forward.
    const uint evening = Calendar::BeginOf(Calendar::DayOf(server->Now()) + 1) + 20 * Calendar::Hour + 60;
    After(evening - server->Now())();
    Settle();
    // Read after the jump, as it is this evening's life that has to be beaten. 5000 go off in the
    // first fight, so a blow of the full life is more than is left, and it kills.
    const uint life = server->world.bossLife;
    const auto free = FreeBoss(*server);
    const uint idBoss = free->idBossMoor;
    // A blow needs a fight begun by actionWorldBossWantKill, hence the pair twice; the repeated
    // blow has none and is refused. The end of the field fight leaves the boss 777 life and the
    // hero as owner.
    Play({
        {{actionWorldBossAddPower}},
        {{actionWorldBossWantKill}},
        {{actionWorldBossKill, 0, 5000}, {}, Ask::Refused},
        {{actionWorldBossWantKill}},
        {{actionWorldBossKill, 0, life}, {}, Ask::Refused},  // the last blow
        {{actionMoorBossWantKill, 0, idBoss, NONE}, {}, Ask::Refused},
        {{actionMoorBossKillFinish, 0, idBoss, 0, 777}, {}, Ask::Refused},
        {{actionMoorBossGetTicket}},
    });
    EXPECT_EQ(server->world.bossKiller, Here().Player().szName);
    EXPECT_EQ(free->idOwner, Here().Player().idRole);
    EXPECT_EQ(free->uHp, 777u);
    server->SetClock(server->Now() + 130);
    EXPECT_TRUE(Within(3, [&] { return server->world.bossLife > life; }));  // he is back, and stronger

    WorldState read;
    read.Read(server->world.ToArray());
    EXPECT_EQ(ByField(read.fieldBosses, &_stMoorBoss::idBossMoor, idBoss)->uHp, 777u);
    EXPECT_EQ(read.bossKiller, server->world.bossKiller);
}

TEST_F(RequestsTest, AKilledServerLosesNothingItAnsweredAndGivesTheTicketOfAFightBack) {
    const std::string file = Application::DataFolder() + "/killed", left = file + "_left";
    std::filesystem::remove(file);  // of a run before this one
    Leave();
    const auto newcomers = server->newcomers;
    StartWith(file);
    server->newcomers = newcomers;
    Enter();
    const auto& tables = Tables();
    // The hours of the boss and those of the world's duels differ; steps of ten minutes find a
    // time when both are open.
    uint evening = server->Now() + 60;
    while (!WorldBossHours(evening, tables.GetBossConfig()).isOpen || !WorldPvpWeek(evening, tables.GetWPvpConfig()).isOpen) evening += 600;
    After(evening - server->Now())();
    Send({{actionPVPReflashReq}});
    const uint idBoss = FreeBoss(*server)->idBossMoor, idRole = Here().Player().idRole;
    const auto tickets = [](const _stPlayerData& d) {
        return std::array<uint, 4>{d.usPVPTickets, d.usWPVPTickets, d.uMoorBossChallengeTickets, d.ucBossWorldTodayTime};
    };
    for (const ActionHeader& fight : {ActionHeader{actionPVPChallenge, 0, Here().Player().arrPVPTarget[0]}, {actionWPVPChallengeReq},
             {actionMoorBossWantKill, 0, idBoss, NONE}, {actionWorldBossWantKill}}) {
        SCOPED_TRACE(fight.usAction);
        const auto before = tickets(Here().Player());
        Send({fight});
        EXPECT_NE(tickets(Here().Player()), before);
        // Copied while the server still runs, right after its answer: what it might save later,
        // when it ends, is not in the copy.
        std::filesystem::copy_file(file, left, std::filesystem::copy_options::overwrite_existing);  // what a killed one leaves
        {
            // The block closes the store again before a server is started with the same file.
            RoleStore store(left);
            WorldState world;
            world.Read(store.GetBeside());
            EXPECT_EQ(store.Find(idRole)->fights.GetLast().usAction, fight.usAction);
            if (fight.usAction == actionMoorBossWantKill) {
                EXPECT_EQ(ByField(world.fieldBosses, &_stMoorBoss::idBossMoor, idBoss)->idOwner, idRole);
            }
        }
        // In the copy the fight is noted as begun and has no end, so its ticket must come back.
        // The same has to hold for the first file, with which the next turn goes on.
        StartWith(left);
        ComeBack();
        EXPECT_EQ(tickets(Here().Player()), before);
        StartWith(file);
        ComeBack();
        EXPECT_EQ(tickets(Here().Player()), before);
    }
}

TEST_F(RequestsTest, WhoeverIsOfferedInTheArenaCanBeFought) {  // the first ones also meet those behind them
    for (const uint place : {1u, 2u, 6u, 500u}) {
        Both([=](_stPlayerData& d) { d.uPVPRank = place, d.usPVPTickets = 3, d.uPVPLost = 0, d.arrPVPTarget = {}; });
        Send({{actionPVPReflashReq}});
        // A finish without the word for a win counts as lost. Three losses mean that all three
        // fights were really begun, as an end without a beginning is refused.
        for (const uint id : Here().Player().arrPVPTarget) {
            Send({{actionPVPChallenge, 0, id}});
            Send({{actionPVPChallengeFinish, 0, id}});
        }
        EXPECT_EQ(Here().Player().uPVPLost, 3u) << "on place " << place;
    }
}

TEST_F(RequestsTest, AFightThatWasWonBehindALostLinkCountsOnce) {
    const auto& tables = Tables();
    constexpr uint tower = 1;
    uint now = server->Now();
    while (!WorldPvpWeek(now, tables.GetWPvpConfig()).isOpen ||
           !TowerDay(now, tables.GetAdventureConfig().vecTrialTowerOpenWeekday[tower]).isOpen)
        now += 600;
    After(now - server->Now())();
    Send({{actionPVPReflashReq}});
    Send({{actionUnderworldSelectType, 0, 2}});
    const uint idRival = Here().Player().arrPVPTarget[0];
    // Some fights have a begin that takes a ticket; an empty one has usAction 0 and is not sent.
    // count reads the number in the account that a victory raises, so the loop can treat all kinds
    // alike.
    const struct {
        const char* what;
        ActionHeader begin, end;
        uint (*count)(const _stPlayerData&);
    } fights[] = {{"arena", {actionPVPChallenge, 0, idRival}, {actionPVPChallengeFinish, 0, idRival, 1},
                      [](const _stPlayerData& d) { return uint(d.uPVPWin); }},
        {"world's duel", {actionWPVPChallengeReq}, {actionWPVPChallengeFinish, 0, 1},
            [](const _stPlayerData& d) { return uint(d.usWPVPWin); }},
        {"tower", {}, {actionGetTrialTowerReward, 0, tower, 0},
            [](const _stPlayerData& d) { return uint(d.arrTrialTowerTodayStep[tower]); }},
        {"trial", {}, {actionTrialChallengeFinish}, [](const _stPlayerData& d) { return uint(d.usTrialTodayTimes); }},
        {"dungeon", {}, {actionMaterialCopymapChallenge, 0, eMCMount, 1},
            [](const _stPlayerData& d) { return uint(d.arrMaterialCopymapTodayTimes[eMCMount]); }},
        {"underworld", {}, {actionUnderworldGetReward, 0, 2, 0}, [](const _stPlayerData& d) { return uint(d.ucUnderWorldTodayStep); }},
        {"expedition", {}, {actionExpeditionChallengeFinish, 0, 0, tables.GetAdventureConfig().vecExpeditionLevelScore.at(0), 500},
            [](const _stPlayerData& d) { return uint(d.ucExpeditionTodayStep); }}};
    for (const auto& [what, begin, end, count] : fights) {
        SCOPED_TRACE(what);
        const uint tickets = Here().Player().usPVPTickets + Here().Player().usWPVPTickets;
        if (begin.usAction) Send({begin});
        After(10)();
        // On its way, and when it is told again.
        server->ScriptAction(MSG_ACTION, end.usAction, [](Session& session) { session.connection.CutNext(0), session.SendTip("lost"); }, 2);
        // The end meets the script twice, and each time the link is cut. The client has to keep it
        // and tell it once more before it gets through.
        GameRounds::Instance().untold.TellFight(end);
        ComeBack();
        // The first pass looks at the account after the end got through. The second breaks the
        // link again: an end that the client still kept would be told once more and might count 2.
        for (int times = 0; times < 2; ++times) {
            if (times) Here().connection.Close();
            ComeBack();
            Settle(), Settle();  // his account has come, then what he tells about it
            EXPECT_EQ(count(Here().Player()), 1u);
            EXPECT_EQ(Here().Player().usPVPTickets + Here().Player().usWPVPTickets + (begin.usAction != 0), tickets);
            ExpectSame("the late end");
        }
    }
}

TEST_F(RequestsTest, AFightThatWasWonBehindALostLinkIsPaidOnceAfterMidnight) {
    constexpr uint tower = 1;
    static uint s_paid;
    uint evening = Calendar::BeginOf(Calendar::DayOf(server->Now()) + 1) - 20;
    while (!TowerDay(evening, Tables().GetAdventureConfig().vecTrialTowerOpenWeekday[tower]).isOpen) evening += Calendar::Day;
    After(evening - Calendar::Day - server->Now())();
    Send({{actionPVPReflashReq}});
    const uint idRival = Here().Player().arrPVPTarget[0];
    const std::pair<ActionHeader, ActionHeader> fights[] = {{{}, {actionGetTrialTowerReward, 0, tower, 0}},
        {{actionUnderworldSelectType, 0, 2}, {actionUnderworldGetReward, 0, 2, 0}},
        {{actionPVPChallenge, 0, idRival}, {actionPVPChallengeFinish, 0, idRival, 1}},
        {{actionTrialChallengeFinish}, {actionTrialChallengeFinish, 0, 1}},
        {{actionMaterialCopymapChallenge, 0, eMCMount, 1}, {actionMaterialCopymapChallenge, 0, eMCMount, 1}}};
    // A victory in the arena counts even without things, the others by the things they bring, so a
    // repeated end that is answered empty adds nothing.
    for (const auto& [begin, end] : fights)
        GameKernel::actions.Set(end.usAction,
            [](MSG_INFO_ACTION& m) { s_paid += m.usAction == actionPVPChallengeFinish || !m.arrItemList.empty(); });
    for (const auto& [begin, end] : fights) {
        SCOPED_TRACE(end.usAction);
        After(evening - server->Now())();
        if (begin.usAction) Send({begin});
        // The fight begins 20 seconds before midnight and its end is told 10 seconds before it,
        // into a breaking link. At evening + 60 the clock stands 40 seconds into the next day;
        // told again there, the end must still be paid as yesterday's.
        After(10)();
        // Set to 0 after begin was sent, because the answer to some of these begins can bring
        // things itself.
        s_paid = 0;
        server->ScriptAction(MSG_ACTION, end.usAction, [](Session& session) { session.connection.CutNext(0), session.SendTip("lost"); });
        GameRounds::Instance().untold.TellFight(end);
        ASSERT_TRUE(Within(5, [] { return s_seen.lost > 0; }));
        server->SetClock(evening + 60);
        for (int times = 0; times < 2; ++times) {
            if (times) Here().connection.Close();
            ComeBack();
            Settle(), Settle();
            EXPECT_EQ(s_paid, 1u);
            ExpectSame("the next day");
        }
        EXPECT_EQ(Here().Player().usPVPTickets, Tables().GetPvpConfig().uPerdayFreeTickets);
        evening += Calendar::Day;
    }
    // What he might have won yesterday pays for nothing that he tells again today.
    Send({{actionUnderworldSelectType, 0, 2}});
    // The underworld is begun on two days, and the first was left without an end. CutNext(0)
    // swallows the answer to today's victory: the server has counted it, step 1, but the client
    // hears nothing and tells it again. That repeat may not be paid from yesterday's open fight,
    // so s_paid stays 0.
    server->SetClock(server->Now() + Calendar::Day);
    Send({{actionUnderworldSelectType, 0, 2}});
    s_paid = 0;
    Here().connection.CutNext(0);
    GameRounds::Instance().untold.TellFight({actionUnderworldGetReward, 0, 2, 0});
    ComeBack();
    Settle(), Settle();
    EXPECT_EQ(Here().Player().ucUnderWorldTodayStep, 1);
    EXPECT_EQ(s_paid, 0u);
}

TEST_F(RequestsTest, AWonFightWhoseAnswerWasLostIsToldNoMore) {  // where a second one would count, too
    for (const ActionHeader& end : {ActionHeader{actionTrialChallengeFinish}, {actionMaterialCopymapChallenge, 0, eMCMount, 1}}) {
        SCOPED_TRACE(end.usAction);
        // The cut takes away the answer, not the request: the server has counted the victory, but
        // the client does not know it. When he comes back the end must not be told as a new one,
        // or the count would be 2.
        Here().connection.CutNext(0);
        GameRounds::Instance().untold.TellFight(end);
        ComeBack();
        Settle(), Settle();
        EXPECT_EQ(end.uData1 ? Here().Player().arrMaterialCopymapTodayTimes[eMCMount] : Here().Player().usTrialTodayTimes, 1);
        ExpectSame("after it");
    }
}

TEST_F(RequestsTest, AMetBossWaitsForWhoLostHisLinkButNotForWhoBeatHim) {
    const uint id = Tables().GetBossConfig().arrBossData[eBTBossMeet].ByIndex(0)->id;
    for (const bool isBeaten : {false, true}) {
        SCOPED_TRACE(isBeaten);
        Both([&](_stPlayerData& d) { d.idBossMeetBoss = id, d.uBossMeetPassTime = server->Now() + 100; });
        Send({{actionC2SBossMeetVS}});
        ASSERT_EQ(Here().role->round->uType, uint(eRTBossMeet));
        EXPECT_FALSE(Here().Player().idBossMeetBoss);
        // Tells that the enemies fell, so the boss is done with and stays away. Without it the
        // fight was broken off by leaving, and the offer that its beginning took out of the
        // account has to be there again.
        if (isBeaten) Send({{actionC2SRelive, 0, 0, 1}});
        Leave();
        Enter();
        EXPECT_EQ(Here().Player().idBossMeetBoss, isBeaten ? 0 : id);
    }
}

TEST_F(RequestsTest, WhoTellsOfAFieldFightTooLateDisturbsNobody) {
    for (const bool isDuel : {false, true}) {
        SCOPED_TRACE(isDuel);
        ASSERT_TRUE(Within(3, [&] { return !server->world.fieldBosses.empty(); }));
        const auto boss = server->world.fieldBosses.front();
        boss->idOwner = isDuel ? FIRST_RIVAL + 5 : 0, boss->uOwnerTime = 1, boss->uChallengeTime = 0;
        Send({{uint16_t(isDuel ? actionMoorBossChallenge : actionMoorBossWantKill), 0, boss->idBossMoor, NONE}});
        const uint begun = boss->uChallengeTime;
        ASSERT_TRUE(begun);
        // The boss gets a later time, another owner and other life, as if the first fight had run
        // out and a rival had begun his own. The late end no longer fits uChallengeTime and may
        // change none of the three, yet it must close the hero's own fight.
        boss->uChallengeTime = begun + 500, boss->idOwner = FIRST_RIVAL + 2, boss->uHp = 777;  // another hero by now
        Send({{uint16_t(isDuel ? actionMoorBossChallengeFinish : actionMoorBossKillFinish), 0, boss->idBossMoor, 1, isDuel}});
        EXPECT_EQ(boss->uChallengeTime, begun + 500);
        EXPECT_EQ(boss->idOwner, FIRST_RIVAL + 2);
        EXPECT_EQ(boss->uHp, 777u);
        EXPECT_FALSE(Here().role->fights.IsFighting());  // yet he is answered
        ExpectSame("the late end");
    }
}

TEST_F(RequestsTest, AFieldBossWhomNobodyClaimsComesAnew) {
    ASSERT_TRUE(Within(3, [&] { return !server->world.fieldBosses.empty(); }));
    const auto boss = server->world.fieldBosses.front();
    const uint stays = Tables().GetBossConfig().GetBossData(boss->idBossMoor)->uLiveTimeSecond;
    boss->uSpawnTime = server->Now() - stays - 1;
    EXPECT_TRUE(Within(3, [&] { return boss->uSpawnTime + stays > server->Now(); }));
}

TEST_F(RequestsTest, RanksOfADayOrWeekEndWithIt) {
    ASSERT_TRUE(Within(3, [&] { return server->world.day && server->world.week; }));
    const uint me = Here().Player().idRole;
    const auto best = [&](uint type) { return GetRanks(*server, type).front()->idRole; };
    Here().Player().uWorldBossMaxDamage = Here().Player().uWPVPScore = 2'000'000'000;
    EXPECT_EQ(best(eRTWorldBossRank), me);
    EXPECT_EQ(best(eRTWPVPRank), me);
    // exchange hands back the old time for later and sets one a week earlier. His results then
    // belong to a day and a week that are over, so neither board may show him first.
    const uint now =
        std::exchange(Here().Player().uLastOnlineTime, Here().Player().uLastOnlineTime - 7 * Calendar::Day);  // he hasn't come since
    EXPECT_NE(best(eRTWorldBossRank), me);
    EXPECT_NE(best(eRTWPVPRank), me);
    Here().Player().uLastOnlineTime = now;
    After(Calendar::Day)();  // yet who was the first until midnight is kept as such
    // Waits until the day's damage is cleared. The first of the day must have been noted before
    // that, or lastDamage could not name him.
    ASSERT_TRUE(Within(3, [&] { return !Here().Player().uWorldBossMaxDamage; }));
    EXPECT_EQ(server->world.lastDamage.front()->idRole, me);
    WorldState read;
    read.Read(server->world.ToArray());
    EXPECT_EQ(read.day, server->world.day);
    EXPECT_EQ(read.lastDamage.at(0)->idRole, me);
}

TEST_F(RequestsTest, WhatIsAskedInTheFirstMomentOfADayBelongsToIt) {
    const ActionHeader gifts[] = {{actionGetFreePerdayGiftbox, 0, 1}, {actionGetPerdayLoginReward, 0, 0}, {actionSharedGet},
        {actionUnderworldSelectType, 0, 2}};
    for (const ActionHeader& gift : gifts) {
        SCOPED_TRACE(gift.usAction);
        Settle();
        // The clock jumps a day and the gift is asked for without a wait, so the request may come
        // before the server itself has noticed midnight. Were it booked on the old day, the
        // clearing that follows would let the second request through.
        server->SetClock(server->Now() + Calendar::Day);
        Send({gift});
        const std::string had = Bytes(Here().Hero());
        Send({gift});
        EXPECT_TRUE(Bytes(Here().Hero()) == had) << "granted twice on one day";
        ExpectSame("midnight");
    }
}

TEST_F(RequestsTest, FightsThatHeHasBoughtAreNotLostWithTheDay) {
    const uint free = Tables().GetPvpConfig().uPerdayFreeTickets;
    // In these cases next is the larger of held and free plus the smaller of held and bought. 2
    // left and 0 bought give free; 3 and 3 give free + 3; free + 2 and 4 give free + 4, as the
    // four bought ones are carried over; with free + 9 and 1 nothing is taken away, and free + 9
    // stays.
    const struct {
        uint16_t held, bought;
        uint next;
    } cases[] = {{2, 0, free}, {1, 1, free + 1}, {3, 3, free + 3}, {uint16_t(free + 2), 4, free + 4}, {uint16_t(free + 9), 1, free + 9}};
    for (const auto& [held, bought, next] : cases)
        for (const bool isAway : {false, true}) {
            SCOPED_TRACE(std::to_string(held) + " left, " + std::to_string(bought) + " bought" + (isAway ? ", away" : ""));
            Both([&](_stPlayerData& player) {
                player.usPVPTickets = player.usWPVPTickets = held, player.usTodayPVPBuyTimes = player.usTodayWPVPBuyTimes = bought;
            });
            // Midnight reached online and midnight found at the next login must lead to the same
            // number.
            if (isAway) Leave();
            server->SetClock(server->Now() + Calendar::Day);
            if (isAway) Enter();
            // Where tickets were bought, the count of purchases going back to 0 shows the new day.
            // Where none were, it was 0 all along, so the tickets themselves are waited for.
            ASSERT_TRUE(Within(5, [&] { return bought ? !Here().Player().usTodayPVPBuyTimes : Here().Player().usPVPTickets == next; }));
            ExpectSame("midnight");
            EXPECT_EQ(Here().Player().usPVPTickets, next);
            EXPECT_EQ(Here().Player().usWPVPTickets, next);
        }
}
