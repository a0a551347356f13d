/*
 * Checks how statuses are given to a fighter, act on it and leave it again. Most tests take a
 * fresh actor, put a made-up row on it through Give, or through Enter and AddStatus where the id
 * is needed later, move time on with Update and then read layers, hit points, shield or the calls
 * that the actor wrote down. A status that has been ended may still act until the next Update,
 * hence the short updates of .1f before several final checks.
 */
#include "fighters.h"

using namespace game;

namespace {

class StatusTest : public FightTest {
protected:
    // Hands over the list and leaves it empty, so a test compares just what the actor was told
    // since the last look.
    static std::vector<std::string> Calls(TestActor& actor) { return std::exchange(actor.calls, {}); }
    using Said = std::vector<std::string>;
};

// The guard goes on first, then the status that comes; a refused one must not show in the gain
// count either. Refusal goes by kind: eStatusImmuneAll turns bleeding away but lets a shield
// through, and eStatusImmuneControl stops a stun but not a loss of hit points.
TEST_F(StatusTest, ImmunitiesRefuseTheirDebuffs) {
    const struct {
        eStatusType guard, comes;
        bool refused;
    } cases[] = {{eStatusImmuneDebuffer, eStatusStun, false}, {eStatusImmuneDebuffer, eStatusContinueDecHp, true},
        {eStatusImmuneDebuffer, eStatusRage, false}, {eStatusImmuneControl, eStatusStun, true},
        {eStatusImmuneControl, eStatusContinueDecHp, false}, {eStatusRollNoCtrl, eStatusPalsy, true},
        {eStatusImmuneRepel, eStatusRepel, true}, {eStatusImmuneRepel, eStatusStun, false}, {eStatusImmuneStun, eStatusStun, true},
        {eStatusInvincible, eStatusRepel, true}, {eStatusImmuneAll, eStatusBleeding, true}, {eStatusImmuneAll, eStatusShield, false}};
    for (const auto& [guard, comes, refused] : cases) {
        TestActor& one = Monster(100);
        Give(one, guard);
        Give(one, comes, 1);
        // Both sides are bool, so unequal means present when not refused and absent when refused.
        EXPECT_NE(one.GetRoleStatus().HasStatus(comes), refused) << guard << " " << comes;
        EXPECT_EQ(one.GetRoleStatus().GetStatusGainCount(comes), refused ? 0u : 1u);
    }
}

// Two break types are told apart. During a cast with eSBTNoBreakNoCtrl a stun is not even taken
// up, so the number of statuses stays 0. With eSBTNoBreakYesCtrl control is accepted and suspends
// the skill.
TEST_F(StatusTest, SkillsStandUpToControlOrWaitForItsEnd) {
    const Owned<game::Monster> one = RealMonster(100);
    const auto cast = [&](eSkillBreakType type) {
        AISkillData row;
        // Kept in a local, since the row is moved into the table before the id is needed again.
        const uint id = row.id = _idNext++;
        row.uBreakType = type, row.uCastType = eSkillCastContinue;
        tables.aiSkills.push_back(std::move(row));
        one->AppendSkill(id);
        one->GetCurrentSkill()->StartCast(false);
        return one->GetCurrentSkill();
    };
    cast(eSBTNoBreakNoCtrl);
    Give(*one, eStatusStun);
    EXPECT_EQ(one->GetRoleStatus().GetStatusAmount(), 0u);
    one->OnSkillEnd();

    const Ref<Skill> skill = cast(eSBTNoBreakYesCtrl);
    Give(*one, eStatusImmuneStun);
    Give(*one, eStatusStun);  // what would suspend it never comes
    EXPECT_FALSE(skill->IsSuspended());
    Give(*one, eStatusPalsy);
    EXPECT_TRUE(skill->IsSuspended());
}

// Adding the same id again feeds the one status that is there. The limit nLayerMax holds it at 3
// layers, which give a factor of 1 + 3 * .1 = 1.3. Of the 10 seconds 4 are left after the first
// update, and the next add brings back all 10. The lost count goes by layers, hence 3 for one
// status.
TEST_F(StatusTest, AppliedAgainItGainsLayersAndItsWholeTime) {
    TestActor& one = Monster(100);
    auto rage = Row(eStatusRage, .1f, 10);
    rage.nLayerMax = 3, rage.nInitCount = 2;
    const uint id = Enter(rage);
    RoleStatus& statuses = one.GetRoleStatus();
    statuses.AddStatus(id, {});
    statuses.Update(6);
    statuses.AddStatus(id, {});
    statuses.AddStatus(id, {});
    EXPECT_EQ(statuses.GetStatusAmount(), 1u);
    EXPECT_EQ(statuses.GetStatusById(id)->GetOverlayNum(), 3);
    EXPECT_EQ(statuses.GetStatusById(id)->LiftTimeSecForUI(), 10u);
    EXPECT_FLOAT_EQ(one.GetDamageFacByStatus(eStatusRage), 1.3f);
    statuses.Update(10);
    EXPECT_EQ(statuses.GetStatusAmount(), 0u);
    EXPECT_EQ(statuses.GetStatusLostCount(eStatusRage), 3u);
}

TEST_F(StatusTest, WhatIsOverTakesNoLayersAnyMore) {
    TestActor& one = Monster(100);
    const uint id = Enter(Row(eStatusRage, .1f));
    RoleStatus& statuses = one.GetRoleStatus();
    statuses.AddStatus(id, {});
    // Removal and new gift fall into the same frame. Were the second add to go into the status
    // that is ending, the update would take both away and nothing would be left.
    statuses.RemoveStatusById(id);
    statuses.AddStatus(id, {});
    statuses.Update(.1f);
    EXPECT_TRUE(statuses.HasStatus(eStatusRage));
    EXPECT_EQ(statuses.GetStatusAmount(), 1u);
}

// An effect of .2 on 1000 hit points makes 200 for each layer, so two layers hold 400. OnDecHp
// returns what is left for the hit points: the first 250 are swallowed and leave 150, the second
// 250 let 50 through, and the third pass whole.
TEST_F(StatusTest, ShieldsHoldInLayers) {
    TestActor& one = Monster(1000);
    auto shield = Row(eStatusShield, .2f);
    shield.nInitCount = shield.nLayerMax = 2;
    Give(one, shield);
    EXPECT_FLOAT_EQ(one.GetShieldValue(), 400);
    EXPECT_EQ(one.GetRoleStatus().OnDecHp(250, true), 0);
    EXPECT_FLOAT_EQ(one.GetShieldValue(), 150);  // only what it took
    EXPECT_EQ(one.GetRoleStatus().OnDecHp(250, true), 50);
    one.GetRoleStatus().Update(.1f);
    EXPECT_EQ(one.GetShieldValue(), 0);
    EXPECT_EQ(one.GetRoleStatus().OnDecHp(250, true), 250);
}

// The two shields hold 100 and 200. After 2 seconds the one of 1 second is over, and only its own
// 100 may leave the sum.
TEST_F(StatusTest, AShieldThatEndsLeavesTheOthers) {
    TestActor& one = Monster(1000);
    auto shorter = Row(eStatusShield, .1f), longer = Row(eStatusShield, .2f);
    shorter.fContinueSecond = 1, longer.fContinueSecond = 9;
    Give(one, shorter), Give(one, longer);
    one.GetRoleStatus().Update(2);
    EXPECT_FLOAT_EQ(one.GetShieldValue(), 200);
    one.GetRoleStatus().Update(9);
    EXPECT_EQ(one.GetShieldValue(), 0);
}

// Strip(true) takes the rage and leaves the slowing, Strip(false) does the reverse. Both rows
// carry the same removal condition, so it is the argument that decides.
TEST_F(StatusTest, APurgeTakesOnlyWhatItIsFor) {
    for (const bool isGood : {false, true}) {
        TestActor& one = Monster(1000);
        for (const eStatusType type : {eStatusRage, eStatusDecelerate}) {
            auto row = Row(type);
            row.arrRemoveCondition[eStatusRemoveByDisperseOrPurify] = 1;
            Give(one, row);
        }
        one.GetRoleStatus().Strip(isGood);
        one.GetRoleStatus().Update(.1f);
        EXPECT_EQ(one.GetRoleStatus().HasStatus(eStatusRage), !isGood);
        EXPECT_EQ(one.GetRoleStatus().HasStatus(eStatusDecelerate), isGood);
    }
}

// Each case sends a hit of 100 and names what gets through. eStatusRageShield takes a fixed 30,
// eStatusSuckupDamage takes a share: .25 leaves 75, while 1.5, more than the whole, takes nothing.
TEST_F(StatusTest, ManyThingsTakeTheirPartOfAHit) {
    const struct {
        eStatusType type;
        float effect;
        int passes;
    } cases[] = {{eStatusInvincible, 0, 0}, {eStatusSeniorReflect, 0, 0}, {eStatusHolyShield, 0, 0}, {eStatusDanceBrave, 0, 0},
        {eStatusRageDamage, 0, 200}, {eStatusRageShield, 30, 70}, {eStatusSuckupDamage, 1.5f, 100}, {eStatusSuckupDamage, .25f, 75}};
    for (const auto& [type, effect, passes] : cases) {
        TestActor& one = Monster(1000);
        Give(one, type, effect);
        EXPECT_EQ(one.GetRoleStatus().OnDecHp(100, false), passes) << type;
    }
    TestActor& one = Monster(1000);
    // The shield is given first and still comes second: 100 doubled is 200, less 150 leaves 50.
    // The other way round the shield would swallow the 100 and nothing would pass.
    Give(one, eStatusShield, 150);
    Give(one, eStatusRageDamage);
    EXPECT_EQ(one.GetRoleStatus().OnDecHp(100, false), 50);  // doubled before the shield
}

TEST_F(StatusTest, AnOldInvincibilityHoldsUntilTheNextUpdate) {
    TestActor& one = Monster(100);
    const uint id = Enter(Row(eStatusInvincible));
    one.GetRoleStatus().AddStatus(id, {});
    one.GetRoleStatus().RemoveStatusById(id);
    EXPECT_EQ(one.GetRoleStatus().OnDecHp(50, true), 0);
    one.GetRoleStatus().Update(.1f);
    EXPECT_EQ(one.GetRoleStatus().OnDecHp(50, true), 50);
}

// Effects below 1 are shares of the full 1000 hit points, not of the 500 left: .05 in two layers
// takes 100. An effect of 5 takes five per cent of the skill's 300, which is 15.
// eStatusInvincibleBlood multiplies the skill damage instead, .5 * 300 = 150, and so does nothing
// without any.
TEST_F(StatusTest, EachKindActsOnItsBeat) {
    const struct {
        eStatusType type;
        float effect;
        int layers;
        float skillDamage;
        int change;
    } cases[] = {{eStatusContinueDecHp, .05f, 2, 0, -100}, {eStatusContinueDecHp, 5, 1, 300, -15}, {eStatusBleeding, .01f, 1, 0, -10},
        {eStatusInvincibleBlood, .5f, 1, 300, -150}, {eStatusInvincibleBlood, 50, 1, 0, 0}, {eStatusContinueAddHp, 20, 3, 0, 60},
        {eStatusContinueAddHp, .1f, 1, 0, 100}};
    for (const auto& [type, effect, layers, skillDamage, change] : cases) {
        TestActor& one = Monster(1000);
        // Down to half, so that healing has room: two beats of 100 end at 700, below the full
        // 1000.
        one.AddHp(-500);
        auto row = Row(type, effect);
        row.fEffectLoopSecond = 1, row.nInitCount = layers;
        Give(one, row, {}, skillDamage);
        // The first beat comes after one whole period, not with the gift, so nothing has changed
        // at .75.
        one.Update(.75f);
        EXPECT_EQ(one.GetHp(), 500);
        one.Update(.25f);
        EXPECT_EQ(one.GetHp(), 500 + change) << type << " " << effect;
        one.Update(1);
        EXPECT_EQ(one.GetHp(), 500 + 2 * change);
    }
}

// Four seconds with a beat each second make four losses of 10, hence 960. The fourth beat falls
// together with the end of the status, and the sums of such frame lengths are not exact in float;
// no frame length may lose that beat or add a fifth.
TEST_F(StatusTest, TheLastBeatCounts) {
    auto poison = Row(eStatusContinueDecHp, .01f, 4);
    poison.fEffectLoopSecond = 1;
    for (const std::vector<float>& frames : {std::vector{1 / 60.f}, {1 / 30.f}, {.02f}, {.011f, .034f, .017f}, {.25f}, {.4f, .1f}}) {
        TestActor& one = Monster(1000);
        Give(one, poison);
        // Runs until the status has left, so a status that did not end would keep this loop going
        // for good.
        for (size_t i = 0; one.GetRoleStatus().GetStatusAmount(); ++i) one.Update(frames[i % frames.size()]);
        EXPECT_EQ(one.GetHp(), 960) << frames[0];
    }
}

// The updates cover .43 seconds, room for four beats of .1, but just two losses of 10 are
// expected. A long frame does not make up for the beats it skipped, and the beat goes on in the
// next one.
TEST_F(StatusTest, AFrameLongerThanTheBeatDoesNotEndIt) {
    TestActor& one = Monster(1000);
    auto poison = Row(eStatusContinueDecHp, .01f);
    poison.fEffectLoopSecond = .1f;
    Give(one, poison);
    one.Update(.33f);
    one.Update(.1f);
    EXPECT_EQ(one.GetHp(), 980);
}

// An effect of -.25 becomes a factor of 0.75, and the same factor must come back with the "off"
// calls, or the speed would not return to where it was.
TEST_F(StatusTest, SpeedsAndStunsAreTakenBack) {
    TestActor& one = Monster(100);
    Give(one, eStatusDecelerate, -.25f, 1);
    Give(one, eStatusStun, 0, 1);
    EXPECT_EQ(Calls(one), (Said{"attack speed on 0.75", "move speed on 0.75", "stun on"}));
    one.Update(1);
    EXPECT_EQ(Calls(one), (Said{"attack speed off 0.75", "move speed off 0.75", "stun off"}));
    Give(one, eStatusPalsy, 2);
    Give(one, eStatusDanceRepel);
    EXPECT_EQ(Calls(one), (Said{"palsy 2", "repel"}));
    Give(one, eStatusStun, 0, 2);
    // Two stuns overlap, of 2 seconds and of 1. The end of the shorter one must not free the
    // actor, so "stun off" is told once, when the last has gone.
    Give(one, eStatusDanceStun, 0, 1);
    one.Update(1);
    EXPECT_EQ(Calls(one), (Said{"stun on", "stun on"}));  // the first goes on
    one.Update(1);
    EXPECT_EQ(Calls(one), (Said{"stun off"}));
}

// The last argument of the helper decides between one layer and all of them. Two hits cost byHits
// one of its 3 layers; the third hit brings the loss to 300 of 1000, the .3 that byLoss waits for;
// a single attack ends both layers of byAttack.
TEST_F(StatusTest, GoesWhenItsConditionIsMet) {
    TestActor& one = Monster(1000);
    RoleStatus& statuses = one.GetRoleStatus();
    const auto with = [&](eStatusRemoveType type, float threshold, int layers, bool all) {
        auto row = Row(eStatusRage, 1);
        row.nInitCount = row.nLayerMax = layers, row.arrRemoveCondition[type] = threshold, row.arrRemoveAll[type] = all;
        const uint id = Enter(row);
        statuses.AddStatus(id, {});
        return id;
    };
    const uint byHits = with(eStatusRemoveByHitNum, 2, 3, false), byLoss = with(eStatusRemoveByHP, .3f, 1, true),
               byAttack = with(eStatusRemoveByAttackNum, 1, 2, true);
    one.OnMagicDamage(-100);
    EXPECT_EQ(statuses.GetStatusById(byHits)->GetOverlayNum(), 3);
    one.OnMagicDamage(-100);
    EXPECT_EQ(statuses.GetStatusById(byHits)->GetOverlayNum(), 2);
    EXPECT_FALSE(statuses.GetStatusById(byLoss)->IsDead());
    one.OnMagicDamage(-100);
    EXPECT_TRUE(statuses.GetStatusById(byLoss)->IsDead());
    one.OnAttack();
    EXPECT_TRUE(statuses.GetStatusById(byAttack)->IsDead());

    // For this condition the threshold is the id of another status, carried as a float, which is
    // exact for whole numbers up to 16777216. Of the four statuses only byHits is left afterwards.
    const uint follows = with(eStatusRemoveByOtherStatus, float(byLoss), 1, true);
    one.Update(.1f);  // the end of the one ends the other, in the same frame since it stands behind
    EXPECT_FALSE(statuses.GetStatusById(follows));
    EXPECT_EQ(statuses.GetStatusAmount(), 1u);
}

TEST_F(StatusTest, FollowsOnWithWhatItsRowNames) {
    const Owned<game::Monster> one = RealMonster(100);
    AISkillData follower;
    follower.id = 77;
    tables.aiSkills.push_back(std::move(follower));
    // When its second is over, the row calls up another status and a skill. The effect of 0 keeps
    // the bleeding itself from costing hit points.
    auto first = Row(eStatusBleeding, 0, 1);
    first.idExtraStatus = Enter(Row(eStatusRage, 1)), first.idExtraSkill = 77;
    Give(*one, first);
    one->Update(1);
    // ASSERT leaves the test here, since the next line reads through the pointer.
    ASSERT_TRUE(one->GetCurrentSkill());
    EXPECT_EQ(one->GetCurrentSkill()->GetData().id, 77u);
    EXPECT_TRUE(one->GetRoleStatus().HasStatus(eStatusRage));
    one->Update(0);
    EXPECT_FALSE(one->GetRoleStatus().HasStatus(eStatusBleeding));

    auto longer = Row(eStatusRage, 1, 1);
    // The extra 5 seconds come on top of the row's 1, so the status still lives after 2.
    longer.uExtraTime = 5;
    Give(*one, longer);
    one->Update(2);
    EXPECT_FALSE(one->GetRoleStatus().GetStatusById(longer.id)->IsDead());
    Give(*one, eStatusSelfExplode, .5f, 1);
    one->Update(1);
    EXPECT_TRUE(one->IsDead());
}

// The base attack of 50 and the 30 of the row make 80 at once, without an update in between.
TEST_F(StatusTest, AttributesLastAsLongAsItsTime) {
    TestActor& one = Monster(100, 50);
    auto strong = Row(eStatusAttrIncrease, 0, 1);
    strong.idAttr = AddAttr(500, {{eRAPhysicAttack, 30}});
    Give(one, strong);
    EXPECT_TRUE(one.NeedsAttr());
    EXPECT_EQ(one.GetPhysicDamage(false), 80);
    one.Update(1);
    EXPECT_EQ(one.GetPhysicDamage(false), 50);
}

// Half of the maker's 300 sets the shield, so it is the maker's attribute that counts, not that of
// the wearer. The burst is the effect times the first hit, 2 * 100 = 200, and goes to the attack
// target, from 1000 to 800. It happens inside the second OnDecHp, and the later Update must not
// repeat it.
TEST_F(StatusTest, ABrokenShieldBursts) {
    TestActor& one = Monster(1000);
    TestActor& enemy = Monster(1000);
    TestActor& maker = Monster(1000);
    maker.Attr().arrVal[eRAHP] = 300;
    one.SetAttackTarget(&enemy);
    auto row = Row(eStatusBaseAttrCreateShieldWithShieldBomb, 2);
    row.uBaseType = 1, row.uBaseAttrType = eRAHP, row.fBaseAttrPercent = .5f;
    Give(one, row, &maker);
    EXPECT_EQ(one.GetRoleStatus().OnDecHp(100, true), 0);
    EXPECT_EQ(one.GetRoleStatus().OnDecHp(200, true), 50);
    EXPECT_EQ(enemy.GetHp(), 800);  // twice what it took of the hit before
    one.Update(.1f);
    EXPECT_EQ(enemy.GetHp(), 800);  // once
    EXPECT_EQ(one.GetRoleStatus().GetStatusAmount(), 0u);
}

TEST_F(StatusTest, DeathInTheMiddleOfAnUpdateIsNoTrouble) {
    struct Hero : TestActor {
        Hero() : TestActor(RT_PLAYER) {}
        // Empties the status list while Update is still going through it, which is the case under
        // test.
        void OnDead(bool now) override { TestActor::OnDead(now), GetRoleStatus().ClearAllStatus(); }
    } hero;
    hero.Set(10);
    // Poison and slowing alternate, so that others stand behind the one that kills. An effect of
    // 1000 on a skill damage of 100 takes far more than the 10 hit points there are.
    for (int i = 0; i < 3; ++i) {
        auto poison = Row(eStatusContinueDecHp, 1000);
        poison.fEffectLoopSecond = .1f;
        Give(hero, poison, {}, 100);
        Give(hero, eStatusDecelerate, 1);
    }
    hero.Update(.1f);
    EXPECT_TRUE(hero.IsDead());
    EXPECT_EQ(hero.GetRoleStatus().GetStatusAmount(), 0u);
    Engine::Step(.1f);
}

// All 120 statuses end in the same update. After 100 of them the loop gives up with a single error
// and leaves 20 standing.
TEST_F(StatusTest, EndlessFollowersAreCutOff) {
    TestActor& one = Monster(100);
    // Static, so that the lambda can reach it without a capture.
    static std::vector<std::string> errors;
    Log::Listen([](Log::Kind kind, std::string_view text, std::string_view) {
        if (kind == Log::Kind::Error) errors.emplace_back(text);
    });
    for (int i = 0; i < 120; ++i) Give(one, eStatusRage, 1, 1);
    one.Update(1);
    EXPECT_EQ(errors, (std::vector<std::string>{"RoleStatus DeadLoop"}));
    EXPECT_EQ(one.GetRoleStatus().GetStatusAmount(), 20u);
    // An id that no row has adds nothing.
    one.GetRoleStatus().AddStatus(99999, {});
    EXPECT_EQ(one.GetRoleStatus().GetStatusAmount(), 20u);
}

// Three statuses are entered as race bonuses, one for each step from eRaceComp3 to eRaceComp5, and
// the plain rage must be the one that stays.
TEST_F(StatusTest, AllRaceBonusesGo) {
    TestActor& one = Monster(100);
    for (uint comp = eRaceComp3; comp <= eRaceComp5; ++comp) {
        const uint id = Enter(Row(eStatusAttrIncrease));
        tables.pets.listRaceCompStatusId[eRaceAbyss][comp] = {id};
        one.GetRoleStatus().AddStatus(id, {}, 0, true);
    }
    Give(one, eStatusRage);
    one.GetRoleStatus().ClearAllRaceStatus();
    one.Update(.1f);
    EXPECT_EQ(one.GetRoleStatus().GetStatusAmount(), 1u);
}

}
