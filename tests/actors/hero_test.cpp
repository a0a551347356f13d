/*
 * Checks what a hero makes of its record: life, power, kin, skills and companions, and also two
 * moves, the dash and the pull. HeroTest supplies a profession and a bare record; a test completes
 * the tables and the record and then spawns the hero. Later changes to the record reach the hero
 * through RecalculateRoleAttrs or SetupPlayerSkill. The game place and whether a game is running
 * come from the TestWorld.
 */
#include "actors/Pet.h"
#include "actors/SkillAttractEnemyAction.h"
#include "actors/SkillOmnislashAction.h"
#include "data/MissionData.h"
#include "data/ProfessionData.h"
#include "engine/engine.h"
#include "fighters.h"

using namespace game;

namespace {

class HeroTest : public FightTest {
protected:
    // Life is 100 plus 10 for each level, so the record of level 5 has 150. With a score of 1 for
    // each point of life, its power is 150 as well.
    HeroTest() {
        tables.attrScore[eRAHP] = 1;
        tables.professions.push_back({.ucProfession = 1, .idBaseAttr = Life(100), .idBaseAttrRatio = Life(10)});
    }
    uint Life(int life) { return AddAttr(uint(life), {{eRAHP, life}}); }  // a row that gives it, of that number
    // The default number makes an ordinary hero; the test of robots passes 300 to get one.
    Shared<_stRoleInfo> Record(uint idRole = 20000) {
        const auto record = std::make_shared<_stRoleInfo>();
        // Comes first, as tests then write through the pointers in arrEquip, arrPet and arrSkill.
        record->MakeRecords();
        record->idRole = idRole, record->uLevel = 5;
        return record;
    }
    Owned<IPlayer> Make(Shared<_stRoleInfo> record) { return IPlayer::Spawn(record, {}, {}, world); }
};

TEST_F(HeroTest, StatusesCountForTheFightAlone) {
    StatusData strong = Row(eStatusAttrIncrease);
    // The 50 are added before the percentage counts: (150 + 50) * 1.1 = 220. The power has to stay
    // at 150, as it is that of the hero without statuses.
    strong.idAttr = AddAttr(77, {{eRAHP, 50}}, {{eRAHPAP, .1f}, {eRAAttackSpeed, .3f}});
    const auto hero = Make(Record());
    EXPECT_EQ(hero->GetHp(), 150);
    Give(*hero, strong);
    hero->RecalculateRoleAttrs();
    EXPECT_EQ(hero->GetMaxHp(), 220);  // the percentage, too
    EXPECT_FLOAT_EQ(hero->AtkSpeedAttrVal(), 1.3f);
    EXPECT_EQ(hero->GetFightValue(), 150u);
    EXPECT_EQ(hero->GetCurrentPower(), 150u);
}

TEST_F(HeroTest, RobotsAreAsTheServerSays) {
    const auto record = Record(300);
    // A different number in each place shows which one is read: the life of 2000 is that of the
    // second piece, at index 1.
    for (uint i = 0; i < 5; ++i) record->arrEquip[0][i]->uExpireTime = 1000 * (i + 1);
    // In a robot's record, ucHead holds the race and uCredit the kind of team.
    record->uPower = 4321, record->ucHead = eRacePalace, record->uCredit = eRaceComp4;
    const auto robot = Make(record);
    robot->RecalculateRoleAttrs();
    EXPECT_EQ(robot->GetMaxHp(), 2000);
    EXPECT_EQ(robot->GetFightValue(), 4321u);
    EXPECT_EQ(robot->GetRace(), eRacePalace);
    EXPECT_EQ(robot->GetRaceComp(), eRaceComp4);
    // Numbers that name no race or team become the unknown ones, and a life beyond the range of
    // int stops at INT_MAX rather than turning negative.
    record->ucHead = 200, record->uCredit = 4'000'000'000, record->arrEquip[0][1]->uExpireTime = ~0u;
    robot->RecalculateRoleAttrs();
    EXPECT_EQ(robot->GetRace(), eRaceUnknow);
    EXPECT_EQ(robot->GetRaceComp(), eRaceCompUnknow);
    EXPECT_EQ(robot->GetMaxHp(), INT_MAX);
}

TEST_F(HeroTest, TheStrongerHurtsMore) {
    TitleData title;
    title.id = 1, title.uAttackDamageAddon = 2000;
    tables.titles.push_back(std::move(title));
    const auto one = Make(Record(1)), other = Make(Record(2));
    // Sets both powers and the title each time, so no case inherits a title from the one before.
    const auto factor = [&](uint own, uint his, uint idTitle = 0) {
        one->GetRoleInfo()->uPower = own, other->GetRoleInfo()->uPower = his, one->GetRoleInfo()->idTitle = idTitle;
        return one->GetDamageFac(other.get(), true);
    };
    EXPECT_FLOAT_EQ(factor(100, 100), 1);
    // A lead of 150,000 adds .3. The next two cases show the limits, 1.5 and .5, with powers that
    // don't fit into an int.
    EXPECT_FLOAT_EQ(factor(150'100, 100), 1.3f);
    EXPECT_FLOAT_EQ(factor(4'000'000'000, 100), 1.5f);
    EXPECT_FLOAT_EQ(factor(100, 4'000'000'000), .5f);
    // The addon counts in ten-thousandths: 2000 is a fifth more.
    EXPECT_FLOAT_EQ(factor(100, 100, 1), 1.2f);
    world->isPlaying = true;
    // While the game is playing, the same 1.2 is multiplied by .4.
    EXPECT_FLOAT_EQ(factor(100, 100, 1), .48f);
}

TEST_F(HeroTest, CourageCountsBeforeTheWorldBossAlone) {
    const auto account = std::make_shared<_stPlayerData>();
    account->MakeRecords();
    account->usWorldBossAddPowerTimes = 3;
    const auto hero = Player::Spawn<Player>(account, {}, {}, world);
    hero->GetAttr().arrVal[eRAPhysicAttack] = hero->GetAttr().arrVal[eRAMagicAttack] = 100;
    // Each of the three times adds a tenth: 100 becomes 130 before the world boss and stays 100
    // elsewhere.
    for (const auto& [place, damage] : {std::pair(Activ_None, 100.f), {Activ_MoorBoss, 100.f}, {Activ_WorldBoss, 130.f}}) {
        world->duel = place;
        EXPECT_FLOAT_EQ(hero->GetPhysicDamage(false), damage) << place;
        EXPECT_FLOAT_EQ(hero->GetMagicDamage(false), damage) << place;
    }
}

TEST_F(HeroTest, ATeamOfOneKinIsMore) {
    for (uint i = 0; i < 3; ++i) {
        PetData pet;
        pet.id = i + 1, pet.uRace = i + 1;
        tables.pets.listPetData.push_back(std::move(pet));
    }
    // Three alike make a team, and a pair beside them makes eRaceComp32 out of eRaceComp3. Two
    // pairs and a single one make none. All five count for this, though at most three fight.
    const struct {
        std::vector<uint> kin;
        eRace race;
        eRaceCompType comp;
    } cases[] = {{{}, eRaceUnknow, eRaceCompUnknow}, {{1, 1, 2, 2, 3}, eRaceUnknow, eRaceCompUnknow},
        {{1, 1, 2, 1, 2}, eRaceForest, eRaceComp32}, {{3, 3, 1, 3, 2}, eRaceAbyss, eRaceComp3}, {{2, 2, 1, 2, 2}, eRacePalace, eRaceComp4},
        {{2, 2, 2, 2, 2}, eRacePalace, eRaceComp5}};
    for (const auto& [kin, race, comp] : cases) {
        const auto record = Record();
        // The companions lie from slot 3 on while their positions begin at 1, so a mix-up of slot
        // and position would show.
        for (size_t i = 0; i < kin.size(); ++i)
            record->arrPet[i + 3]->id = uint8_t(kin[i]), record->arrPet[i + 3]->ucPositionFlag = uint8_t(i + 1);
        // Has no position, so it must count neither for the team nor among the fighters, not even
        // where kin is empty.
        record->arrPet[20]->id = 3;  // rests
        const auto hero = Make(record);
        EXPECT_EQ(hero->GetRace(), race);
        EXPECT_EQ(hero->GetRaceComp(), comp);
        EXPECT_EQ(hero->GetFightingPets().size(), std::min<size_t>(kin.size(), 3));
    }
}

TEST_F(HeroTest, ACompanionThatGrewFightsWithIt) {
    PetData pet;
    pet.id = 1, pet.idLevelBaseAttrFun = AddAttr(7, {{eRAPhysicAttack, 10}});
    tables.pets.listPetData.push_back(std::move(pet));
    const auto record = Record();
    *record->arrPet[0] = {.id = 1, .ucPositionFlag = 1, .usLevel = 5};
    const auto hero = Make(record);
    EXPECT_FLOAT_EQ(hero->GetFightingPets()[0]->GetAttrValue(eRAPhysicAttack), 50);
    // The level is changed in the record alone; the companion has to take it from there when the
    // hero recalculates: 6 * 10 in place of 5 * 10.
    record->arrPet[0]->usLevel = 6;
    hero->RecalculateRoleAttrs();
    EXPECT_FLOAT_EQ(hero->GetFightingPets()[0]->GetAttrValue(eRAPhysicAttack), 60);
}

TEST_F(HeroTest, NewSkillsGoOnCooling) {
    for (uint id = 31001; id < 31005; ++id) {
        AISkillData row;
        row.id = id, row.fCoolTimeSecond = 10;
        tables.aiSkills.push_back(std::move(row));
    }
    const auto record = Record();
    // Places count from 1 in the record and from 0 in GetSkill, so slot 3 is GetSkill(2).
    const auto install = [&](uint skill, uint slot) {
        record->arrSkill[skill]->idSkill = 31001 + skill, record->arrSkill[skill]->ucInstall = slot;
    };
    install(0, 1), install(1, 3), install(2, 77);  // nonsense is no place
    const auto hero = Make(record);
    ASSERT_TRUE(hero->GetSkill(0) && hero->GetSkill(2) && hero->GetSkill(IPlayer::XpSkill));
    EXPECT_FALSE(hero->GetSkill(1));
    hero->GetSkill(0)->StartCoolDown();
    hero->GetSkill(0)->UpdateCoolTime(4);
    // The cooling skill moves to the second place and a new one takes the first. The time left
    // must go with the skill: 6 of 10 seconds are .6 in the second place, while the first is
    // ready.
    install(0, 2), install(3, 1);
    hero->SetupPlayerSkill();
    EXPECT_FLOAT_EQ(hero->GetSkillCoolPercent(1), .6f);
    EXPECT_FLOAT_EQ(hero->GetSkillCoolPercent(0), 0);
    EXPECT_FLOAT_EQ(hero->GetSkillCoolPercent(5), 1);  // nothing there
}

TEST_F(HeroTest, ADashPassesItsTargetsAndReturns) {
    using Action = SkillOmnislashAction;
    const auto seconds = [](const std::vector<Action::Step>& steps) {
        float sum = 0;
        for (auto& step : steps) sum += step.seconds;
        return sum;
    };
    const auto strikes = [](const std::vector<Action::Step>& steps) { return std::ranges::count_if(steps, &Action::Step::isStrike); };
    const auto one = Action::Plan({}, {{10, 0, 0}}, 3);
    EXPECT_EQ(one.size(), 6u);
    EXPECT_EQ(strikes(one), 3);
    EXPECT_NEAR(seconds(one), .9f, 1e-5);
    EXPECT_EQ(one.back().end, Point());
    const auto two = Action::Plan({}, {{20, 0, 0}, {22, 0, 0}}, 5);
    // Five strikes and one step back to the start.
    EXPECT_EQ(two.size(), 6u);
    EXPECT_EQ(strikes(two), 5);
    // The second target stands 2 behind the first, so the step ends 10 beyond it, at 32.
    EXPECT_EQ(two[1].end, (Point{32, 0, 0}));  // too near the first: pushed out
    EXPECT_TRUE(Action::Plan({}, {{1, 0, 0}}, 0).empty());
    // Start and targets coincide, so the way is 0 long; no duration may become infinite or NaN
    // from that.
    for (const auto& step : Action::Plan({}, {{}, {}}, 2)) EXPECT_TRUE(std::isfinite(step.seconds));
}

TEST_F(HeroTest, APullStopsBeforeHim) {
    const Ref<SceneObject> hero = SceneObject::Create("hero");
    const Ref<SkillAttractEnemyAction> pull = hero->Add<SkillAttractEnemyAction>();
    // One stands beyond the distance of 5, one within it and one dies on the way. The near one is
    // expected at 5, too, so the pull also moves outwards.
    TestActor &far = Monster(100, 0, 0, {0, 0, 20}), &near = Monster(100, 0, 0, {2, 0, 0}), &dying = Monster(100, 0, 0, {0, 0, 30});
    EXPECT_FALSE(pull->SetTargets(5, {}));
    ASSERT_TRUE(pull->SetTargets(5, {&far, &near, &dying}));
    pull->StartAction();
    Engine::Step(.1f);
    // Dies after the first step, with the pull under way; from here on its place must not change.
    dying.AddHp(-100);
    const Point fell = dying.GetPosition();
    // With the step above this makes 1.2 seconds, by which time the others have arrived.
    for (int i = 0; i < 11; ++i) Engine::Step(.1f);
    EXPECT_NEAR(far.GetPosition().z, 5, 1e-4);
    EXPECT_NEAR(near.GetPosition().x, 5, 1e-4);
    EXPECT_EQ(dying.GetPosition(), fell);
    hero->Destroy();
}

}
