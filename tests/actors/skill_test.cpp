/*
 * Runs skills on actors of a test world and looks at conditions, casting, damage, targets,
 * summoning, breaking and runes. A test fills the members data, result and condition, and Make
 * enters copies of them in the tables and creates a skill from them. Changes to the members
 * therefore reach the next skill made, not one that already exists. Rune tests go through
 * WithRune, which calls Make for the hero and then sets the rune.
 */
#include "data/ProfessionData.h"
#include "fighters.h"

using namespace game;

namespace {

class SkillTest : public FightTest {
protected:
    // 1000 life and an attack of 100; the numbers expected below build on both.
    TestActor& caster = Monster(1000, 100);
    AISkillData data;
    AISkillResult result;
    AISkillCondition condition;

    // The rows as the test has filled them, as a skill of that actor.
    Owned<Skill> Make(Role& owner) {
        // One fresh id ties the three rows together, so that several skills made in one test each
        // find their own rows.
        data.id = data.uResultId = result.id = condition.id = _idNext++;
        tables.aiSkills.push_back(data), tables.aiResults.push_back(result), tables.aiConditions.push_back(condition);
        Owned<Skill> skill(new Skill(owner));
        EXPECT_TRUE(skill->Create(data.id, data.id));
        return skill;
    }
    Owned<Skill> Make() { return Make(caster); }
    // Up to 100 result rows can be added without moving those already there, so pointers to them
    // stay valid while a test makes more skills.
    SkillTest() { tables.aiResults.reserve(100); }
    using Said = std::vector<std::string>;
};

TEST_F(SkillTest, LifeThresholdsFireOnceEach) {
    // Percent of life: of 1000 the marks lie at 700 and 400. 650 passes the first and 350 the
    // second, and staying below a mark does not fire it again.
    condition.lsHPValueFix = {70, 40};
    const auto skill = Make();
    const struct {
        int hp;
        bool fires;
    } steps[] = {{800, false}, {650, true}, {650, false}, {350, true}, {300, false}};
    for (const auto& [hp, fires] : steps) {
        // AddHp takes a difference, so this brings the life to exactly hp.
        caster.AddHp(hp - caster.GetHp());
        EXPECT_EQ(skill->CheckSkillConditions(), fires) << hp;
    }
    EXPECT_TRUE(Make()->CheckSkillConditions());  // another skill has thresholds of its own
}

TEST_F(SkillTest, ConditionsCountUpWithEachCast) {
    condition.uAttackCount = 5;
    auto skill = Make();
    skill->maxCastCount = 3;
    int casts = 0;
    // The skill is tried after each attack and may go off at 5, 10 and 15. From then on
    // maxCastCount holds it back, though the attacks go on to 30.
    for (int attack = 1; attack <= 30; ++attack) {
        caster.AddNormalAttackNum(1);
        if (!skill->StartCast(true)) continue;
        EXPECT_EQ(attack, 5 * ++casts);
    }
    EXPECT_EQ(casts, 3);

    // Emptied before each part, or the demands of the part before would still have to be met as
    // well.
    condition = {};
    condition.uBrakeSkillID = 9;
    skill = Make();
    EXPECT_FALSE(skill->CheckSkillConditions());
    caster.CountBreak(9);
    EXPECT_TRUE(skill->CheckSkillConditions());

    condition = {};
    condition.lostBufferType = eStatusRage, condition.lostBufferCount = 2;
    skill = Make();
    EXPECT_FALSE(skill->CheckSkillConditions());
    caster.GetRoleStatus().AddStatusLostCount(eStatusRage, 2);
    EXPECT_TRUE(skill->CheckSkillConditions());
    condition.lostBufferOwner = 1;
    EXPECT_FALSE(Make()->CheckSkillConditions());  // there is no hero

    condition = {};
    condition.uDeadTime = 1, condition.fHPPercentMax = 100;
    skill = Make();
    EXPECT_FALSE(skill->CheckSkillConditions());
    caster.AddHp(-1000);
    EXPECT_TRUE(skill->CheckSkillConditions());
}

TEST_F(SkillTest, CastTypesBringTheirResultInTheirTime) {
    TestActor& victim = Monster(1000);
    // The circle around the caster also holds the victim, since neither has been given a place of
    // its own.
    data.uTargetType = eSkillTargetSelfAround, data.arrTargetCondition = {5, 0}, data.isTargetMaster = true;
    data.szAnim = "Skill1", data.fCastTypeValue = 2, data.fCastLoopSecond = .5f;
    result.uHurtType = eSkillHurtLife, result.arrResultVal[eSkillResultDamageEqually] = 10;
    const struct {
        uint type, kind;
        // What the caster is told, in order. The bar gets the 2 seconds of fCastTypeValue, and its
        // last number is 1 for a continued cast and 0 for a charge.
        Said said;
        int atOnce, afterOneSecond;
    } cases[] = {{eSkillCastNow, 0, {"play Skill1"}, 0, 0}, {eSkillCastNow, 1, {}, 0, 0}, {eSkillCastNow, 2, {}, 10, 10},
        {eSkillCastNeedCharge, 0, {"sing Skill1"}, 0, 0}, {eSkillCastNeedCharge, 1, {"bar 1 2 0", "sing Skill1"}, 0, 0},
        {eSkillCastContinue, 0, {"sing Skill1", "bar 1 2 1"}, 0, 20}};
    for (const auto& [type, kind, said, atOnce, afterOneSecond] : cases) {
        data.uCastType = type, data.uCastTypeCondition = kind;
        const auto skill = Make();
        // Undoes the damage and the calls of the case before, as caster and victim serve all
        // cases.
        victim.SetMaxHP(1000), caster.calls.clear();
        skill->StartCast(false);
        EXPECT_EQ(caster.calls, said);
        EXPECT_EQ(victim.GetHp(), 1000 - atOnce);
        for (int frame = 0; frame < 60; ++frame) skill->Update(1 / 60.f);
        EXPECT_EQ(victim.GetHp(), 1000 - afterOneSecond) << type << kind;
        skill->StopCast();
        // A whole second after the stop must bring no further hit.
        skill->Update(1);
        EXPECT_EQ(victim.GetHp(), 1000 - afterOneSecond);
    }
}

TEST_F(SkillTest, DamageGoesItsWays) {
    const struct {
        uint hurtType;
        bool percent;
        float equally, average, heal;
        int change;
    } cases[] = {
        {eSkillHurtLife, true, 10, 0, 0, -500},     // whatever the defence
        {eSkillHurtLife, false, 30, 0, 0, -30},
        {eSkillHurtMagic, true, 200, 0, 0, -107},   // 200 against 100
        {eSkillHurtMagic, false, 300, 0, 0, -210},
        {eSkillHurtMagic, false, .1f, 0, 0, -417},  // of the victim's life
        {eSkillHurtMagic, false, 0, 1, 0, -4},      // 100, shared by one
        {eSkillHurtMagic, false, 0, 0, .1f, 500},
        {eSkillHurtMagic, false, 0, 0, 70, 70},
        {9, false, 300, 0, 0, 0},
    };
    for (const auto& [hurtType, percent, equally, average, heal, change] : cases) {
        TestActor& victim = Monster(5000, 0, 100);
        world->boss = &victim;
        // Makes room for healing, which would not show on a victim with full life.
        victim.AddHp(-1000);
        data.uTargetType = eSkillTargetSingleBoss;
        // Both rows start empty for each case, so that no value of the case before is added to the
        // damage.
        result = {};
        result.uHurtType = hurtType, result.bDamageEquallyByPercent = percent;
        result.arrResultVal = {equally, average, heal, 0, 0};
        Make()->CastSKillResult();
        EXPECT_EQ(victim.GetHp(), 4000 + change) << hurtType << " " << equally;
    }
}

TEST_F(SkillTest, ReachesWhomItsShapeHolds) {
    // The caster looks along z. The .1 puts the one beside just in front of the caster, where the
    // rectangle can reach it while the fan of 90 degrees cannot.
    TestActor &ahead = Monster(10, 0, 0, {0, 0, 6}), &beside = Monster(10, 0, 0, {6, 0, .1f}), &behind = Monster(10, 0, 0, {0, 0, -6});
    world->boss = &behind;
    world->hero.reset(new Player);
    const struct {
        uint type;
        std::array<uint, 2> shape;
        bool isMaster;
        IGameManager::Targets found;
    } cases[] = {
        {eSkillTargetSinglePlayer, {}, true, {world->hero.get()}},
        {eSkillTargetSingleBoss, {}, true, {&behind}},
        {eSkillTargetSingleSelf, {}, true, {&caster}},
        {eSkillTargetBossAround, {1, 0}, true, {&behind}},
        {eSkillTargetSelfFrontFan, {8, 90}, true, {&ahead}},
        {eSkillTargetSelfFrontRect, {8, 14}, true, {&ahead, &beside}},
        {eSkillTargetSelfAround, {3, 0}, true, {&caster}},
        {eSkillTargetSelfAround, {0, 7}, true, {&caster, &ahead, &beside, &behind}},
        {eSkillTargetSelfAroundEx, {2, 7}, true, {&caster, &ahead}},
        {eSkillTargetSelfAround, {7, 0}, false, {world->hero.get()}},
        {eSkillTargetNone, {}, true, {}},
    };
    for (const auto& [type, shape, isMaster, found] : cases) {
        data.uTargetType = type, data.arrTargetCondition = shape, data.isTargetMaster = isMaster;
        EXPECT_EQ(Make()->GetTargets(), found) << type;
    }
    // The last case left eSkillTargetNone, which found nobody. In a duel the shape does not
    // matter, and the caster's attack target is the one found.
    caster.SetAttackTarget(&ahead);
    data.isTargetMaster = true;
    for (const ActivityType duel : {Activ_PVP, Activ_MoorPVP, Activ_UnderworldPVP}) {
        world->duel = duel;
        EXPECT_EQ(Make()->GetTargets(), (IGameManager::Targets{&ahead})) << duel;
    }
}

TEST_F(SkillTest, BringsMonstersIntoTheWorld) {
    const Owned<game::Monster> master = RealMonster(1000);
    // Those summoned take over the waypoint of their master, so it gets a value that can be
    // recognised.
    master->spawn.bornWaypointIdx = 3;
    const uint kind = master->GetMonsterID();
    data.uTargetType = eSkillTargetNone;
    result.lsResultSummonId = {kind, kind}, result.lsResultSummonCount = {1, 3}, result.fResultCopyLiveSec = 20;
    Make(*master)->CastSKillResult();
    // One of the first and three of the second entry. The test ends here if the count is wrong,
    // since the lines below reach into the list.
    ASSERT_EQ(world->born.size(), 4u);
    const auto& [first, place] = world->born[0];
    EXPECT_TRUE(first->spawn.isBySkill && first->spawn.bornWaypointIdx == 3 && first->spawn.lifeTime == 20);
    EXPECT_NEAR(place.x, 12, .01);  // round the caster
    // The third stands opposite the first, 12 away on the other side.
    EXPECT_NEAR(world->born[2].position.x, -12, .01);

    result = {};
    result.uResultDivideId = kind, result.uResultDivideCount = 3;
    // Leaves 2 of 1000 life to divide among three. Each part would be less than one point and is
    // raised to 1, and the master dies of the division.
    master->AddHp(-998);
    Make(*master)->CastSKillResult();
    ASSERT_EQ(world->born.size(), 7u);
    EXPECT_EQ(world->born.back().monster->GetMaxHp(), 1);  // two points among three
    EXPECT_TRUE(master->IsDead());

    // The world now takes no monsters in; the cast has to get by without them, and the count stays
    // at 7.
    world->refuses = true;
    Make(*master)->CastSKillResult();
    EXPECT_EQ(world->born.size(), 7u);
}

TEST_F(SkillTest, BreaksWhenItsThresholdIsPassed) {
    const struct {
        uint breakType;
        eSkillBreakCondition by;
        float threshold, value;
        bool breaks;
    } cases[] = {{eSBTWillBreak, eSkillBreakByDamage, .1f, 101, true}, {eSBTWillBreak, eSkillBreakByDamage, .1f, 99, false},
        {eSBTWillBreak, eSkillBreakByDamage, 50, 51, true}, {eSBTWillBreak, eSkillBreakByStun, 1, 0, true},
        {eSBTWillBreak, eSkillBreakByStun, 0, 9, false}, {eSBTWillBreak, eSkillBreakByAttack, 1, 1, false},
        {eSBTNoBreakNoCtrl, eSkillBreakByDamage, 1, 999, false}};
    for (const auto& [breakType, by, threshold, value, breaks] : cases) {
        // Clears the other thresholds, so that the one under test alone can break the skill.
        data.uBreakType = breakType, data.arrBreakCondition = {}, data.arrBreakCondition[by] = threshold;
        data.uCastType = eSkillCastContinue;
        const auto skill = Make();
        skill->StartCast(false);
        EXPECT_EQ(skill->BreakSkill(by, value), breaks);
        EXPECT_EQ(skill->IsFinished(), breaks);
        skill->StopCast();
        skill->BreakSkill(by, 0);
        EXPECT_TRUE(skill->IsFinished());  // no hit brings it back
    }
}

TEST_F(SkillTest, ASuspendedCastIsTakenBackOnce) {
    const auto skill = Make();
    skill->maxCastCount = 2;
    skill->SuspendSkill();  // nothing is being cast
    EXPECT_FALSE(skill->IsSuspended());
    for (int cast = 0; cast < 2; ++cast) {
        skill->StartCast(false);
        EXPECT_FALSE(skill->IsSuspended());
        skill->SuspendSkill();
        // The first suspension gives the cast back and brings the count from 1 to 0; the second
        // must not take off another.
        skill->SuspendSkill();  // two stuns, one upon the other
        EXPECT_TRUE(skill->IsSuspended());
        EXPECT_EQ(skill->curCastCount, 0);
    }
}

// A hero's skill of the first slot; the rune has been raised to its second level.
class RuneTest : public SkillTest {
protected:
    TestActor& hero = world->Add(RT_PLAYER);
    // Makes a skill of the hero whose second rune, index 1, stands at level 2. The skill table
    // knows only the id of the rune's first level, and higher levels follow it by id, so the two
    // status rows must be entered one right after the other. The first is a mere filler; the
    // effect under test is in the second.
    Owned<Skill> WithRune(eStatusType type, float effect, uint slot = 0) {
        hero.Set(1000, 100);
        ProfessionData profession;
        profession.arrSkill = {1000, 2000, 3000, 4000, 5000, 6000};
        tables.skills.uSkillMaxLevel = 100;
        const uint first = Enter(Row(eStatusRage)), second = Enter(Row(type, effect));
        tables.skills.arrSkillRuneID[slot][1] = first;
        EXPECT_EQ(second, first + 1);
        const auto info = std::make_shared<_stSkill>();
        // Lies above the slot's base id and below the next slot's, so it belongs to this slot.
        info->idSkill = profession.arrSkill[slot] + 7;
        info->arrRuneLevel[1] = 2;
        auto skill = Make(hero);
        skill->SetRune(profession, info);
        return skill;
    }
};

TEST_F(RuneTest, ShortenTheCooldown) {
    data.fCoolTimeSecond = 10;
    const struct {
        eStatusType rune;
        float effect, left;
    } cases[] = {{eStatusSwordDisperse, 12, 0}, {eStatusDanceRepel, 3, 7}, {eStatusRollDamage, 3, 10}};
    // The first rune takes 12 off 10 seconds, which ends at 0 and not below; the second leaves 7;
    // the third has nothing to do with cooling down.
    for (const auto& [rune, effect, left] : cases) {
        const auto skill = WithRune(rune, effect);
        skill->StartCoolDown();
        EXPECT_EQ(skill->IsInCoolTime(), left > 0);
        // Without any cooldown the longest time is given as 1, not 0.
        EXPECT_EQ(skill->GetSkillCoolMaxSec(), left ? left : 1);
        skill->Update(5);
        // The part still to wait: of 7 seconds 2 are left after 5, which is 2 / 7.
        EXPECT_FLOAT_EQ(skill->GetCoolTimePercent(), left ? (left - 5) / left : 0);
        skill->Update(5);
        EXPECT_TRUE(skill->CanCast());
    }
}

TEST_F(RuneTest, ChangeDamageTargetsAndStatuses) {
    TestActor& victim = Monster(1000);
    world->boss = &victim;
    data.uTargetType = eSkillTargetSingleBoss;
    result.arrResultVal[eSkillResultDamageEqually] = 100;
    WithRune(eStatusRollDamage, .5f)->CastSKillResult();
    EXPECT_EQ(victim.GetHp(), 1000 - 155);
    WithRune(eStatusDanceStun, 0)->CastSKillResult();
    EXPECT_TRUE(victim.GetRoleStatus().HasStatus(eStatusDanceStun));
    WithRune(eStatusDanceBrave, 0)->CastSKillResult();
    // This status goes to the hero who casts, whereas the stun above lands on the victim.
    EXPECT_TRUE(hero.GetRoleStatus().HasStatus(eStatusDanceBrave));
    EXPECT_FALSE(victim.GetRoleStatus().HasStatus(eStatusDanceBrave));
    // The count starts from the first number here, 3, and the rune adds its 2.
    data.arrTargetCondition = {3, 0};
    EXPECT_EQ(WithRune(eStatusInvincibleMultiple, 2)->GetInvincibleHitCount(), 5);
}

TEST_F(RuneTest, StrengthenClones) {
    data.fCloneDamangePercent = .25f;
    result.uResultCopySelf = 2, result.fResultCopyLiveSec = 10;
    WithRune(eStatusCloneTime, 5)->CastSKillResult();
    // The caster, the hero and two clones.
    ASSERT_EQ(world->actors.size(), 4u);
    // The rune adds 5 seconds to the 10 of the row, and the share of damage is passed on
    // unchanged.
    EXPECT_EQ(world->actors.back()->calls, (Said{"clone 15 0 0 0.25"}));
    WithRune(eStatusCloneDamage, 1)->CastSKillResult();
    EXPECT_TRUE(world->actors.back()->GetRoleStatus().HasStatus(eStatusCloneDamage));
}

}
