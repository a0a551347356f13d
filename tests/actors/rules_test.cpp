// What things cost and what may be planned: the rules that windows, red points and the practice server share.
#include "actors/Account.h"
#include "actors/Claims.h"
#include "actors/Gear.h"
#include "actors/Idle.h"
#include "actors/PetRules.h"
#include "actors/Steps.h"
#include "actors/Trades.h"
#include "data/RouletteConfig.h"
#include "net/Messages.h"
#include "net/actions/Challenges.h"
#include "net/actions/Growth.h"
#include "net/actions/Pets.h"
#include "net/actions/Road.h"
#include "tables.h"

using namespace game;

namespace {

// Own and Other have to equal 200 + id of companions 1 and 2, because the fixture computes
// idPieces that way. Ring gets no row from the fixture; the test that needs it enters one.
constexpr uint Stone = 100, Own = 201, Other = 202, Universal = 19911, Token = 300, Ring = 301;

// Opens an account on a fresh record at level 10 and enters four companions whose star count
// equals their id. Tests write straight into the record through data and then ask the rules
// through account, so both have to speak of the same record.
class RulesTest : public WithTables {
protected:
    // Has to stand before data: members are built in this order, and MakeAccount, which yields
    // data, already opens the account.
    Account account;
    // The pointer returned by MakeAccount is gone after the constructor, so this reference relies
    // on the account holding the record.
    _stPlayerData& data;

    RulesTest() : data(*MakeAccount()) {
        for (const uint id : {Stone, Own, Other, Universal, Token}) Thing(id);
        PetConfig& pets = tables.pets;
        pets.uMaxLevel = 60, pets.uPassiveSkillMaxLevel = 10, pets.idPassiveSkillBreakMaterial = Token, pets.idLevelBreakMaterial = Token;
        // One entry for each star: one star caps passive skills at 3, two at 6, three at 10.
        pets.vecPassiveSkillMaxLevelEveryStars = {3, 6, 10};
        // The first entry is the price from level 1 to 2, the second from 2 to 3, and so on.
        pets.listPassiveSkillNeedCoin = {10, 20, 30, 40, 50, 60, 70, 80, 90};
        // The fifth entry belongs to level 5: a skill standing there costs 2 pieces of material to
        // break.
        pets.listPassiveSkillNeedBreakMaterialCnt = {0, 0, 0, 0, 2};
        pets.arrPassiveOpenStarsLevel = {0, 0, 0, 0, 3};
        // Two places ask for pieces, 5 in the first and 4 in the second; the zeros ask for
        // nothing.
        pets.arrStarsPiecesNeed[1][1] = {5, 4, 0, 0};
        for (uint id = 1; id <= 4; ++id) {
            PetData row;
            // Companions 1 to 3 share a race and 4 stands alone in another. Only 1 and 2 have
            // pieces of their own, 201 and 202.
            row.id = id, row.uRace = id < 4 ? 1 : 2, row.uQuality = 1, row.idPieces = id < 3 ? 200 + id : 0;
            pets.listPetData.push_back(std::move(row));
            Pet(id) = {.id = uint8_t(id), .ucStarLev = uint8_t(id), .usLevel = 5};
            Pet(id).arrPassiveSkillLev.fill(1);
        }
    }
    Shared<_stPlayerData> MakeAccount() {
        const auto record = std::make_shared<_stPlayerData>();
        record->MakeRecords();
        record->uLevel = 10;
        account.Open(record);
        return record;
    }
    void Thing(uint id) {
        ItemData row;
        row.id = id, row.eType = eItemTypeNormal, row.uOverlayCnt = 9999;
        tables.items.push_back(std::move(row));
    }
    // Ids count from 1, the array from 0, so id 0 must not be asked for.
    _stPet& Pet(uint id) { return *data.arrPet[id - 1]; }
};

TEST_F(RulesTest, ForgingGoesToTheWeakestPlaceAsLongAsThereIsMaterial) {
    for (uint place = 0; place < 6; ++place)
        for (uint level = 0; level <= 8; ++level) {
            StrengthenData row;
            row.uType = place, row.uLevel = level, row.idUpgradeConsumeItem = Stone, row.uUpgradeConsumeAmount = 10;
            tables.strengthen.push_back(row);
        }
    // Lower than the last row entered above, which is 8, so that the limit and the end of the rows
    // can be told apart.
    tables.strengthenMaxLevel = 6;
    data.arrEquipStrength = {2, 2, 5, 5, 5, 5};
    account.GiveItem(Stone, 39);
    // 39 stones pay for three steps of 10. Places 0 and 1 stand lowest at 2: the first goes to 3,
    // the second to 3, then the first to 4, and 9 stones stay over.
    EXPECT_EQ(PlanForging(account), (std::array<uint, 6>{2, 1, 0, 0, 0, 0}));
    account.GiveItem(Stone, 5000);
    EXPECT_EQ(PlanForging(account), (std::array<uint, 6>{4, 4, 1, 1, 1, 1}));  // and not beyond the highest level, whatever rows follow
    // With each place at the highest level there is no next step, however many stones are left.
    data.arrEquipStrength.fill(6);
    EXPECT_FALSE(ForgeStep(account, 0).kind);
}

TEST_F(RulesTest, TheBestGearStandsAtItsPlace) {
    ItemData row;
    row.id = Ring, row.eType = eItemTypeEquip, row.uSubType = eEquipTypeRing, row.uMetType = eMETNormal,
    row.idAttr = AddAttr(Ring, {{eRAPhysicAttack, 5}});
    tables.items.push_back(std::move(row));
    tables.attrScore[eRAPhysicAttack] = 2;
    account.GetEquipBackpack().SetOpenSize(5);
    const auto ring = std::make_shared<_stEquipItem>();
    ring->idItem = 7, ring->idData = Ring;
    account.AddItem(ring);
    const Items best = GetBestGear(account, eMETNormal);
    // The single ring must fill its own place and leave the others empty.
    for (uint place = 0; place < eEquipTypeMax; ++place) EXPECT_EQ(bool(best.at(place)), place == eEquipTypeRing) << place;
}

TEST_F(RulesTest, SkillsOfACompanionRiseByTheirPrice) {
    // Four open skills rise from 1 to 2 for 10 each, then the first goes to 3 for 20, which makes
    // 60. The 5 coins left do not pay the next 20, so the plan is short.
    SkillPlan plan = PlanPetSkills(Pet(1), 65);  // three stars open the fifth skill, one caps all at 3
    EXPECT_EQ(plan.levels, (std::array<uint, 5>{3, 2, 2, 2, 0}));
    EXPECT_EQ(plan.coins, 60u);
    EXPECT_TRUE(plan.isShort);
    plan = PlanPetSkills(Pet(1), 10000);
    EXPECT_EQ(plan.levels, (std::array<uint, 5>{3, 3, 3, 3, 0}));
    // Here the star's cap ends the plan, not the purse, so it does not count as short.
    EXPECT_FALSE(plan.isShort);
    plan = PlanPetSkills(Pet(3), 10000);
    EXPECT_EQ(plan.levels, (std::array<uint, 5>{5, 5, 5, 5, 5}));  // there they have to be broken
    Pet(3).arrPassiveSkillLev.fill(5);
    EXPECT_EQ(PetSkillStep(Pet(3), 0).kind, Step::Break);
    // Each break takes 2 pieces, so 5 pieces pay for two skills and the one left over is too
    // little for the third. The plan shows the level at which a skill is broken, and 0 where no
    // break is planned.
    plan = PlanPetBreaks(Pet(3), 5);
    EXPECT_EQ(plan.levels, (std::array<uint, 5>{5, 5, 0, 0, 0}));
    EXPECT_TRUE(plan.isShort);
    // The fifth skill is still closed at one star; needs tells the stars that open it.
    EXPECT_EQ(PetSkillStep(Pet(1), 4).needs, 3u);
}

TEST_F(RulesTest, AStarTakesPiecesOfItsKin) {
    _stPet& pet = Pet(1);
    account.GiveItem(Own, 7);
    account.GiveItem(Other, 1);
    // The 2 own pieces left and the 1 of its kin make 3, and the second place asks for 4. The
    // universal piece given next closes that gap.
    EXPECT_FALSE(CanRaiseStar(account, pet));  // 5 of 7 are spent in the first place
    account.GiveItem(Universal, 1);
    EXPECT_TRUE(CanRaiseStar(account, pet));
    EXPECT_TRUE(IsStarDue(account, pet));
    const auto pieces = GetStarPieces(account, pet, 1);
    // The list gives the order of preference: the single universal piece goes first, then one own
    // piece fills up the 2 wanted, and the kin's piece is left alone.
    const auto chosen = Choose(pieces, {Universal, Own, Other}, 2);
    ASSERT_EQ(chosen.size(), 2u);
    EXPECT_EQ(std::pair(chosen[1].idItem, chosen[1].amount), std::pair(Own, 1u));
    // At the last star pieces no longer matter.
    pet.ucStarLev = PetConfig::Stars;
    EXPECT_FALSE(CanRaiseStar(account, pet));
}

TEST_F(RulesTest, ErrandsGetWhoTheyAskFor) {
    PetMissionData errand;
    errand.uMissionPetCnt = 3;
    errand.arrFixMissionRaceType = {1, 1, 0}, errand.arrFixMissionStars = {2, 1, 7};
    // The first demand wants race 1 with two stars, which companion 2 just meets, so 3 is not
    // spent on it; 1 meets the second. The third names no race, so its 7 stars bind nobody and 3
    // fills the place.
    EXPECT_EQ(ChoosePets(account, errand), (std::vector<uint>{2, 1, 3}));
    const uint chosen[] = {4, 3, 2};
    // Demands are met by the group, whatever the order: 3 and 2 serve the two for race 1, although
    // 4 is named first.
    EXPECT_EQ(GetMetDemands(account, errand, chosen), (std::array<bool, 3>{true, true, true}));
    const uint fewer[] = {3, 4};
    // A companion serves one demand only. 3 meets the first, 4 is of the other race, and so the
    // second stays open.
    EXPECT_EQ(GetMetDemands(account, errand, fewer), (std::array<bool, 3>{true, false, true}));
    errand.uMissionPetCnt = 2, errand.arrFixMissionRaceType = {1, 2, 0}, errand.arrFixMissionStars = {3, 5, 0};
    EXPECT_EQ(ChoosePets(account, errand), (std::vector<uint>{1, 2}));  // nobody has five stars, so the others gain nothing
    errand.arrFixMissionRaceType = {0, 2, 0};
    errand.arrFixMissionStars = {0, 4, 0};
    // Whoever meets a demand comes first, here 4 with its race and four stars; the free place goes
    // to the lowest one left.
    EXPECT_EQ(ChoosePets(account, errand), (std::vector<uint>{4, 1}));
    errand.uMissionPetCnt = 3;
    // With two companions away, two remain for three places, and the answer is empty rather than a
    // group too small.
    Pet(1).ucMission = Pet(2).ucMission = 1;
    EXPECT_TRUE(ChoosePets(account, errand).empty());
}

TEST_F(RulesTest, LevelsOfACompanionEndAtTheHeros) {
    _stPet& pet = Pet(1);
    tables.pets.listLevelExpPerQuality[1].assign(60, 100);
    // Only the tenth entry is set, so level 10 is the one that has to be broken.
    tables.pets.listLevelBreakMaterialCnt = {0, 0, 0, 0, 0, 0, 0, 0, 0, 3};
    // The hero stands at level 10. With 99 of 100 the companion can still take experience; at 100
    // the break comes first, and only once it is done does the hero's level hold it back, with
    // needs naming the level the hero must reach. At 60, the highest level, nothing follows.
    const std::tuple<uint, uint, uint, Step::Kind, uint> cases[] = {  // level, experience, broken at: what is next, what is missing
        {9, 100, 0, Step::Raise, 0}, {10, 99, 0, Step::Raise, 0}, {10, 100, 0, Step::Break, 0}, {10, 100, 10, Step::Raise, 11},
        {11, 0, 10, Step::Raise, 12}, {60, 0, 10, Step::None, 0}};
    for (const auto& [level, exp, broken, kind, needs] : cases) {
        pet.usLevel = uint16_t(level), pet.uExp = exp, pet.usLevelBreak = uint16_t(broken);
        EXPECT_EQ(LevelStep(account, pet).kind, kind) << level << " " << exp;
        EXPECT_EQ(LevelStep(account, pet).needs, needs) << level << " " << exp;
    }
}

TEST_F(RulesTest, TheLastOnesAreSoldTogether) {
    ShopData goods;
    // idxDataRecord picks the entry of arrTodayShopRecords that counts today's purchases of these
    // goods; the loop below fills that entry.
    goods.idShop = 5, goods.idItem = Stone, goods.eType = eShopDiscountW14, goods.uItemCnt = 24, goods.idxDataRecord = 1;
    tables.shops[goods.eType].push_back(goods);
    // A limit of 24 is sold in tens, and after 20 the remaining 4 go as one batch. A limit of 10
    // is sold piece by piece, although ten would fit.
    for (const auto& [most, bought, batch] : {std::tuple(24, 0, 10u), {24, 10, 10}, {24, 20, 4}, {10, 0, 1}}) {
        data.arrTodayShopRecords[1] = uint16_t(bought);
        // The table holds a copy of the row, so the limit is written to both and they agree.
        tables.shops[goods.eType][0].uItemCnt = goods.uItemCnt = uint(most);
        EXPECT_EQ(GetBatch(goods, data), batch) << most << " " << bought;
    }
}

TEST_F(RulesTest, ASweepBringsMinutesOfIncomeAndWhatCardsAdd) {
    VipData vip;
    vip.uSweepTimes = 4;
    tables.vips.push_back(vip);
    RoleExpData curve;
    curve.id = 1;
    for (ExpData& level : curve.vecExp) level.uExp = 10;
    tables.exp.push_back(curve);
    // The number of sweeps made today picks the entry, and past the end of a list its last entry
    // holds: the sixth sweep still gives 7 minutes for 20 diamonds.
    tables.game.listSweepMinutes = {30, 10, 7}, tables.game.listSweepCostDiamond = {0, 20};
    data.uMonthCardExpireTime = 500;
    // Shares are multiplied in single precision.
    const struct {
        uint times;
        float share;
        uint perMinute, now;
        std::vector<uint> wanted;
    } cases[] = {{0, .5f, 10, 500, {30, 0, 4, 55, 300, 150}}, {0, .5f, 10, 501, {30, 0, 4, 40, 300, 0}},
        {1, .01f, 10, 0, {10, 20, 3, 20, 100, 0}}, {2, .3f, 10, 0, {7, 20, 2, 19, 70, 21}}, {5, 0, 10, 0, {7, 20, 0, 17, 70, 0}},
        {5, 0, 1000, 0, {7, 20, 0, 300, 7000, 0}},    // the last level
        {0, -.1f, 10, 500, {30, 0, 4, 40, 300, 0}}};  // a table's fault
    for (const auto& [times, share, perMinute, now, wanted] : cases) {
        MapLevelData map;
        // Each case moves to a map level of its own, because the rows of earlier cases stay in the
        // table.
        map.uLevel = ++data.uMapLevel, map.uCoinPerMin = map.uExpPerMin = perMinute;
        tables.mapLevels.push_back(map);
        data.usTodaySweepTimes = uint16_t(times);
        tables.welfare.fSweepFightMonthCardAddon = share;
        const Sweep sweep = GetSweep(data, now);
        EXPECT_EQ((std::vector{sweep.minutes, sweep.cost, sweep.left, sweep.level, sweep.base.coins, sweep.monthCard.exp}), wanted)
            << times << " " << share;
    }
}

TEST_F(RulesTest, BloodIsTakenToTheDrop) {
    PetConfig& pets = tables.pets;
    pets.listBloodMaxLevelEveryStars = pets.listVariationMaxLevelEveryStars = {5};
    pets.listBloodLevelExpPerQuality[1] = pets.listVariationLevelExpPerQuality[1] = {100};
    pets.uExpPerBloodMaterial = pets.uExpPerVariationMaterial = 30;
    Pet(1).ucBloodFromLev = Pet(1).ucVariationLev = 1;
    // A level takes 100 and one material gives 30, so the missing part is rounded up: 91 missing
    // take 4, 90 take 3, 29 take 1. With nothing missing the step still asks for 1.
    for (const auto& [have, amount] : {std::pair(0u, 4u), {9u, 4u}, {10u, 3u}, {71u, 1u}, {100u, 1u}}) {
        Pet(1).uBloodExp = Pet(1).uVariationExp = have;
        EXPECT_EQ(BloodStep(Pet(1)).amount, amount) << have;
        EXPECT_EQ(VariationStep(Pet(1)).amount, amount) << have;
    }
}

TEST_F(RulesTest, ShakesOfTheLuckyTreeGrowDearer) {
    WelfareConfig& welfare = tables.welfare;
    welfare.uLuckTreeFreeTimesPerdayNormal = 2, welfare.uLuckTreeFreeTimesPerdayMonthCard = 4, welfare.uLuckTreePerdayTimesLimit = 30;
    welfare.uLuckTreeCostDiamonds = 10, welfare.uLuckTreeTimesStep = 3, welfare.uLuckTreeStepAddDiamonds = 5;
    data.uMonthCardExpireTime = 500;
    const struct {
        uint shakes, now, price;
    } cases[] = {{1, 900, 0}, {2, 900, 10}, {3, 900, 20}, {4, 900, 35}, {3, 500, 0}, {4, 500, 10}};
    for (const auto& [shakes, now, price] : cases) {
        data.usTodayLuckTreeTime = uint16_t(shakes);
        EXPECT_EQ(GetLuckTree(account, now).price, price) << shakes << " at " << now;
    }
}

TEST_F(RulesTest, ChestsForSharesAreGivenOnceHoweverManyDaysPass) {
    tables.game.arrSharedRewardStep = {2, 5, 9, 14, 20};
    const struct {
        uint shares, claimed;
        int due;
    } cases[] = {{25, 7, -1}, {25, 6, 1}, {25, 4, 4}, {47, 11, 1}, {47, 12, -1}, {20, 0, 0}, {1, 0, -1}};
    for (const auto& [shares, claimed, due] : cases) {
        data.uSharedTimes = shares, data.uSharedRewardStep = claimed;
        // The turn of the day must reset neither the shares nor the claims, or chests could be
        // fetched again.
        for (int day = 0; day < 3; ++day, account.OnDifferntDay(false))
            EXPECT_EQ(GetShareChests(account).due, due) << shares << " shares, " << claimed << " claimed, day " << day;
    }
}

TEST_F(RulesTest, WhatTheServerGivesLastsAsLongAsItSaysAndCounts) {
    constexpr uint day = 86400, now = 2'000'000'000;
    for (const uint type : {eGiftBoxMonthCard, eGiftBoxSuperCard, eGiftboxPerdayInOne, eGiftBoxFund}) {
        GiftBoxData box;
        box.id = 100 + type, box.eType = eGiftBoxType(type), box.uDollarCost = 4.99f, box.uVIPDays = 30, box.uVipPoints = 50;
        tables.market.listGiftboxData.push_back(box);
    }
    tables.welfare.uEquipPackageSuperCardSize = 20;
    data.usEquipPkgExtendSize = 40;
    // A card that has run out counts its 30 days from now; one with two days left is prolonged
    // from its end, to 32.
    for (const auto& [before, end] : {std::pair(now - 5 * day, now + 30 * day), {now + 2 * day, now + 32 * day}}) {
        data.uMonthCardExpireTime = before;
        account.OnIAP(100 + eGiftBoxMonthCard, 300, now);
        EXPECT_EQ(data.uMonthCardExpireTime, end);
    }
    account.OnIAP(100 + eGiftBoxSuperCard, 600, now);
    // This field holds the time of the purchase, not an end as the month card's does.
    EXPECT_EQ(data.uSuperCardTime, now);
    EXPECT_EQ(data.usEquipPkgExtendSize, 60);
    account.OnIAP(100 + eGiftboxPerdayInOne, 0, now);  // without diamonds its points stand in
    EXPECT_TRUE(std::ranges::all_of(data.arrPerdayIAPLeaveTimes, [](uint days) { return days == 7; }));
    account.OnIAP(100 + eGiftBoxFund, 200, now);
    EXPECT_TRUE(GetFund(account, eGiftBoxFund).isOwned);
    // Two month cards at 300, the super card at 600, 50 points in place of diamonds and the fund
    // at 200 make 1450.
    EXPECT_EQ(data.uTodayIAPDiamond, 1450u);
    EXPECT_EQ(data.arrSpecialActivity[eSUATTotalIAP], 1450u);
    // Five purchases at 4.99 count as 25, so the cents are not cut off; the points are 5 * 50.
    EXPECT_EQ(std::tuple(data.uTotalIAP, data.uVipPoints, data.uTodayShoppingIAPTimes), std::tuple(25u, 250u, 5u));
}

TEST_F(RulesTest, CampsEarnMoreWhileTheBestAreFarAhead) {
    VipData vip;
    vip.uOfflineTime = 3600;
    tables.vips.push_back(vip);
    MapLevelData map;
    map.uLevel = 1, map.uCoinPerMin = 10;
    tables.mapLevels.push_back(map);
    const struct {
        uint power, best, coins;
    } cases[] = {{500, 999'999, 600}, {500, 1'000'000, 900}, {1'000'000, 1'000'000, 600}};
    // 7200 seconds have passed but the lot allows 3600, so 60 minutes at 10 give 600. Half as much
    // again comes once the best have a million, though not for a hero who is level with them.
    for (const auto& [power, best, coins] : cases)
        EXPECT_EQ(GetIdleReport(data, 1, 7200, 0, power, best).total.coins, coins) << power << " of " << best;
}

TEST_F(RulesTest, AnswersCountOnlyWhatIsReached) {
    tables.adventure.vecTrialLevelLimitPlayerLevel = {30, 40};
    for (uint id = 1; id <= 6; ++id) {
        PetMissionData errand;
        errand.id = errand.uQuality = id;
        tables.petMissions.push_back(std::move(errand));
    }
    // Clears the achievements before each answer, so that the value returned comes from this
    // answer alone and not from an earlier case.
    const auto raised = [&](const ActionHeader& words, uint achievement) {
        data.arrAchievementData = {};
        account.Apply(words);
        return data.arrAchievementData[achievement];
    };
    // Steps count from 0 in groups of five. 4 and 9 end the first two groups and bring their
    // limits, 30 and 40; 14 would end a third, for which the table has no entry.
    for (const auto& [step, level] : {std::pair(3u, 0u), {4u, 30u}, {5u, 0u}, {8u, 0u}, {9u, 40u}, {14u, 0u}})
        EXPECT_EQ(raised({actionTrialChallengeFinish, 0, 0, step, 1}, eATTrialHardMaxLevel), level) << "trial " << step;
    for (const auto& [quality, times] : {std::pair(4u, 0u), {5u, 1u}, {6u, 1u}}) {
        data.arrPetMission[0]->idMission = uint8_t(quality);
        EXPECT_EQ(raised({actionPetMissionFinish, 0, 0, 1}, eATPetMission5StarsTime), times) << "an errand of quality " << quality;
    }
}

TEST_F(RulesTest, SkillsAreLearntOneAfterTheOther) {
    // Records requests instead of sending them, so that the test can play the server and answer
    // each one itself.
    struct : Account {
        std::vector<ActionHeader> asked;
        void Request(uint action, uint a, uint b, uint, uint) override { asked.push_back({uint16_t(action), 0, a, b}); }
    } hero;
    ProfessionData profession;
    profession.ucProfession = 1;
    for (uint slot = 0; slot < 6; ++slot) {
        AISkillData first;
        // Learn levels run from 1 to 6, so a hero of level 4 may learn the first four skills.
        first.id = 1001 + 1000 * slot, first.uLearnLevel = slot + 1;
        profession.arrSkill[slot] = first.id - 1;
        tables.aiSkills.push_back(std::move(first));
    }
    tables.professions.push_back(profession);
    data.ucProfession = 1, data.uLevel = 4;
    hero.Open(account.GetPlayerData());
    hero.CheckLearnSkill();
    hero.CheckLearnSkill();  // a new level, before the answer has come
    // Applying an answer can make the hero ask for more, so the size is read anew on each turn,
    // and 20 ends the loop should requests not stop. The request is copied because the vector may
    // move its elements as it grows.
    for (size_t i = 0; i < hero.asked.size() && i < 20; ++i) {
        ActionHeader answer = hero.asked[i];
        // The request names just the slot; the answer also has to carry the id of the skill
        // learnt, which is the slot's base id + 1.
        if (answer.usAction == actionSkillUnlockUpgrade) answer.uData2 = profession.arrSkill[answer.uData1] + 1;
        hero.Apply(answer);
    }
    EXPECT_EQ(hero.asked.size(), 7u);  // four skills, three places
    for (uint slot = 0; slot < 6; ++slot) {
        EXPECT_EQ(data.arrSkill[slot]->usLevel, slot < 4) << slot;
        EXPECT_EQ(data.arrSkill[slot]->ucInstall, slot < 3 ? slot + 1 : 0) << slot;
    }
}

TEST_F(RulesTest, LevelsThatComeAtOnceOpenAllTheirPacks) {
    for (const auto& [id, type, level] : {std::tuple(1u, eGCLTLevel, 11u), {2u, eGCLTLevel, 13u}, {3u, eGCLTVipLevel, 2u}}) {
        GiftBoxData pack;
        pack.id = id, pack.uConditionGiftboxType = type, pack.vecConditionGiftboxData = {level}, pack.uConditionGiftboxLifeTime = 3600;
        tables.market.listGiftboxData.push_back(std::move(pack));
    }
    // From 10 straight to 12: the pack for level 11 must open although the hero was never at 11,
    // while the one for 13 stays shut. The jump to VIP level 3 does the same for the pack of level
    // 2.
    account.Apply(ActionHeader{actionLevelUpgrade, 0, 12, 0});
    account.SetVipLevelAndPoints(3, 100);
    EXPECT_TRUE(std::ranges::count(data.arrConditionLimitGiftboxId, 1u));
    EXPECT_FALSE(std::ranges::count(data.arrConditionLimitGiftboxId, 2u));
    EXPECT_TRUE(std::ranges::count(data.arrConditionLimitGiftboxId, 3u));
}

TEST_F(RulesTest, PointsComeForPurchasesAndForThings) {
    constexpr uint medal = 302;
    ItemData row;
    row.id = medal, row.eType = eItemTypeNormal, row.uOverlayCnt = 9999, row.uEffectData0 = 5;
    tables.items.push_back(std::move(row));
    account.GiveItem(medal, 9);
    // Four medals at 5 points each are taken from the backpack. With true, as below, points come
    // the same way, but the things are not taken and the purchase is counted for today.
    account.ExchangeVipPoint(medal, 4, false);
    EXPECT_EQ(data.uVipPoints, 20u);
    EXPECT_EQ(account.GetBackpack().QueryItemAmount(medal), 5u);
    account.ExchangeVipPoint(medal, 2, true);
    EXPECT_EQ(data.uVipPoints, 30u);
    EXPECT_EQ(account.GetBackpack().QueryItemAmount(medal), 5u);
    EXPECT_EQ(data.uTodayShoppingVipPointTimes, 1u);
    data.uGiftBoxBuyFlag = Bit(eGiftBoxZeroType0) | Bit(eGiftBoxZeroType4);
    EXPECT_FALSE(account.IsIAPPlayer());  // they cost nothing
    data.uGiftBoxBuyFlag |= Bit(eGiftBoxMonthCard);
    EXPECT_TRUE(account.IsIAPPlayer());
}

TEST_F(RulesTest, ALotPaysForABlessingBeforeDiamonds) {
    VipData vip;
    vip.uFreeBlessTime = 1;
    tables.vips.push_back(vip);
    RouletteData wheel;
    wheel.idTicket = Token, wheel.uConsumeDiamond = 60;
    // The order is the free blessing of the day, then a lot, then diamonds; with the free one used
    // and no lot at hand, 60 are due.
    EXPECT_TRUE(GetBlessing(account, wheel).isFree);
    data.usTodayBlessTimes = 1;
    EXPECT_EQ(GetBlessing(account, wheel).diamonds, 60u);
    account.GiveItem(Token, 1);
    EXPECT_EQ(GetBlessing(account, wheel).diamonds, 0u);
    EXPECT_EQ(GetBlessing(account, wheel).idLot, Token);
}

TEST_F(RulesTest, WhatIsWornStaysEvenWhereTheServersTablesAreNewer) {
    constexpr uint unknown = 36199;
    data.arrEquip[eMETRed][1]->idItem = 7, data.arrEquip[eMETRed][1]->idData = unknown;
    // Opened again so that the account reads the worn piece, whose id has no row in the tables.
    account.Open(account.GetPlayerData());
    EXPECT_EQ(account.GetGodeEquipmentLevel(eMETRed), 0u);
    // Packing writes the account back into the record and must not drop a piece it has no row for.
    account.Pack();
    EXPECT_EQ(data.arrEquip[eMETRed][1]->idData, unknown);
}

TEST_F(RulesTest, WhatTheServerRaisedStaysRaisedEvenWithoutAPrice) {
    // Level 20 lies beyond the price lists, which end at 9 entries. The answer is applied all the
    // same, and the break is noted at the level the skill has.
    Pet(1).arrPassiveSkillLev[0] = 20;
    EXPECT_TRUE(account.Apply(ActionHeader{actionPetPassiveSkillBreak, 1, 0}));
    EXPECT_EQ(Pet(1).arrPassiveSkillBreak[0], 20);
    data.arrSkill[0]->arrRuneLevel[0] = 40;
    EXPECT_TRUE(account.Apply(ActionHeader{actionSkillRuneUnlockUpgrade, 0, 0, 0}));
    EXPECT_EQ(data.arrSkill[0]->arrRuneLevel[0], 41);
}

}
