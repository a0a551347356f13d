/*
 * Lets actors in a small world hit, heal and change each other, and checks the points that arrive
 * as well as the bar and the texts that show them. A hit runs from the attacker's attack through
 * defence, critical hits, race and statuses to shields and immunity, and ends as a change of life
 * that cannot leave its limits. Results come back negative for damage. Many expectations build on
 * one number: an attack of 100 without defence takes 102.
 */
#include "actors/GameTipManager.h"
#include "actors/floatingTextTip.h"
#include "engine/assets.h"
#include "fighters.h"

using namespace game;

namespace {

using DamageTest = FightTest;

TEST_F(DamageTest, DefenceLetsAtLeastAFiftiethThrough) {
    // Even a defence of twice the attack lets 3 points through; just an attack of 0 does nothing.
    // The victims have 10000 points, so no result is cut short by death.
    const struct {
        int attack, defence, passes;
    } cases[] = {{100, 200, 3}, {100, 0, 102}, {1000, 300, 720}, {0, 10, 0}};
    for (const auto& [attack, defence, passes] : cases) {
        TestActor& from = Monster(10, attack);
        TestActor& victim = Monster(10000, 0, defence);
        EXPECT_EQ(victim.OnPhysicDamage(&from, false), -passes) << attack << " against " << defence;
        // A hit that takes no points still counts as an attack.
        EXPECT_EQ(victim.GetBeAttackTimes(), 1u);
    }
}

TEST_F(DamageTest, MagicRoundsHalvesToEven) {
    const struct {
        float damage;
        int defence, passes;
    } cases[] = {{100, 0, 103}, {45, 100, 2}, {75, 100, 4}};
    for (const auto& [damage, defence, passes] : cases) {
        TestActor& from = Monster(10);
        TestActor& victim = Monster(1000, 0, defence);
        // The result is a whole number in a floating type, hence the tiny tolerance.
        EXPECT_NEAR(victim.CalculateMagicDamage(&from, damage), passes, .001);
    }
}

TEST_F(DamageTest, CriticalHitsCountHalfAsMuchAgain) {
    TestActor& from = Monster(10, 100);
    TestActor& victim = Monster(1000);
    // Forces the critical hit, so the result does not hang on chance: 102 times 1.5 is 153.
    from.MakeDunt();
    EXPECT_EQ(victim.OnPhysicDamage(&from, false), -153);
    // Rates of 1 and 0 are certain either way, which makes the roll testable.
    from.Attr().arrPercent[eRADuntRate] = 1;
    EXPECT_TRUE(from.PreCalculatePhysicDamageDunt());
    from.Attr().arrPercent[eRADuntRate] = 0;
    EXPECT_FALSE(from.PreCalculatePhysicDamageDunt());
}

TEST_F(DamageTest, LifeStaysWithinItsLimits) {
    TestActor& one = Monster(30);
    EXPECT_EQ(one.AddHp(-10), -10);
    // AddHp returns what really changed. 20 points plus INT_MAX would overflow an int, and only
    // the 10 up to the maximum may be added.
    EXPECT_EQ(one.AddHp(INT_MAX), 10);
    EXPECT_EQ(one.AddHp(-50), -30);
    // The dead neither lose nor gain points, and their death is announced once.
    EXPECT_EQ(one.AddHp(-10), 0);
    EXPECT_EQ(one.AddHp(10), 0);
    EXPECT_EQ(one.calls, (std::vector<std::string>{"dead"}));
    one.Revive();
    EXPECT_FALSE(one.IsNotDead());  // its points are up to its kind
    one.SetMaxHP(2'000'000'000);
    EXPECT_EQ(one.AddHp(INT_MIN), -2'000'000'000);

    TestActor& weaker = Monster(100);
    // A lower maximum pulls the present life down with it, and the actor then counts as full.
    weaker.Attr().arrVal[eRAHP] = 50;
    weaker.CalculateMaxHP();
    EXPECT_EQ(weaker.GetHp(), 50);
    EXPECT_EQ(weaker.AddHp(5), 0);
}

TEST_F(DamageTest, HealingMeetsItsBlockers) {
    TestActor& one = Monster(1000);
    one.AddHp(-900);
    Give(one, eStatusHpEffectDec, .3f);
    Give(one, eStatusHpEffectDec, .6f);
    // The strongest blocker alone counts: .6 leaves 40 of 100, whereas the sum of both would leave
    // 10.
    EXPECT_EQ(one.AddHp(100), 40);
    // A blocker above 1 stops the healing but must not turn it into damage.
    Give(one, eStatusHpEffectDec, 1.5f);
    EXPECT_EQ(one.AddHp(100), 0);
    TestActor& other = Monster(1000);
    other.AddHp(-900);
    Give(other, eStatusBleeding);
    EXPECT_EQ(other.AddHp(100), 0);
}

TEST_F(DamageTest, RacesBeatEachOtherInACircle) {
    tables.pets.fMonsterRepressFac = .1f;
    // The hero's factor depends on his race level, and eRaceComp4 picks the fourth entry, .4.
    // Monsters use one factor for all.
    tables.pets.arrPlayerRepressFac = {0, .2f, .3f, .4f, .5f};
    const struct {
        eRace from, to;
        bool beats;
    } cases[] = {{eRaceForest, eRacePalace, true}, {eRacePalace, eRaceAbyss, true}, {eRaceAbyss, eRaceForest, true},
        {eRaceForest, eRaceAbyss, false}, {eRaceForest, eRaceForest, false}, {eRaceForest, eRaceUnknow, false},
        {eRaceUnknow, eRaceForest, false}};
    for (const auto& [from, to, beats] : cases) {
        TestActor& monster = Monster(1);
        TestActor& hero = world->Add(RT_PLAYER);
        TestActor& target = Monster(1);
        monster.SetRace(from), hero.SetRace(from, eRaceComp4), target.SetRace(to);
        EXPECT_FLOAT_EQ(monster.GetRaceDamageFac(&target), beats ? .1f : 0);
        EXPECT_FLOAT_EQ(hero.GetRaceDamageFac(&target), beats ? .4f : 0);
    }
    // Without a target there is no advantage.
    EXPECT_EQ(Monster(1).GetRaceDamageFac({}), 0);
}

TEST_F(DamageTest, StatusesChangeWhatAHitDoes) {
    TestActor& from = Monster(1000, 100);
    Give(from, eStatusRage, .5f);
    // Rage raises the 102 by half.
    EXPECT_EQ(Monster(1000).OnPhysicDamage(&from, false), -153);

    TestActor& weak = Monster(1000);
    auto cut = Row(eStatusInvincibleCut, .5f);
    // Below half of his life a hit counts three times. After the first hit he has 847, so it does
    // not apply yet; another 400 less leaves 447, and 153 becomes 459.
    cut.fBaseAttrPercent = 3;
    Give(weak, cut);
    EXPECT_EQ(weak.OnPhysicDamage(&from, false), -153);  // he still has too much life
    weak.AddHp(-400);
    EXPECT_EQ(weak.OnPhysicDamage(&from, false), -447);  // 459, but only so much was left
    EXPECT_TRUE(weak.IsDead());

    TestActor& clone = Monster(1000, 100);
    Give(clone, eStatusCloneDamage, .5f);
    EXPECT_EQ(Monster(1000).OnPhysicDamage(&clone, false), -153);
}

TEST_F(DamageTest, ImmunityComesBehindTheShields) {
    TestActor& from = Monster(10, 100);
    TestActor& victim = Monster(1000);
    Give(victim, eStatusShield, 500);
    Give(victim, eStatusImmunePhysical);
    EXPECT_EQ(victim.OnPhysicDamage(&from, false), 0);
    // The shield pays 102 of its 500 although the immunity would have stopped the hit. Were
    // immunity asked first, the shield would still be full.
    EXPECT_FLOAT_EQ(victim.GetShieldValue(), 398);
    EXPECT_EQ(victim.GetBeAttackTimes(), 1u);
}

TEST_F(DamageTest, BloodIsSuckedAndDamageReflected) {
    TestActor& from = Monster(1000, 100);
    from.AddHp(-500);
    Give(from, eStatusSuckBloodByDamage, .5f);
    Give(from, eStatusSuckBloodByAttack, .01f);
    // Half of the 101 points of damage comes back, and a hundredth of the maximum life of 1000 on
    // top. The second part is paid per attack, so it comes even when the damage is 0.
    from.CheckBloodSuckStatus(-101);
    EXPECT_EQ(from.GetHp(), 560);  // 50.5 and 10
    from.CheckBloodSuckStatus(0);
    EXPECT_EQ(from.GetHp(), 570);

    TestActor& thorny = Monster(1000);
    Give(thorny, eStatusJuniorReflect, .25f);
    // Nobody is targeted yet, so there is nobody to reflect to. The second call returns a quarter
    // of 100 and takes 570 down to 545.
    thorny.CheckReflectStatus(-100);
    thorny.SetAttackTarget(&from);
    thorny.CheckReflectStatus(-100);
    EXPECT_EQ(from.GetHp(), 545);
}

TEST_F(DamageTest, TheBarShowsShieldOrLife) {
    // Both prefabs have to be there before InitHPAndSingBar builds the bars from them.
    Resources::Put("prefabs/HealthBar", R"(<object name="bar"><HealthBar hpBarHero="hero" hpBarMonster="monster" shieldBar="shield"/>
        <Image name="hero"/> <Image name="monster"/> <Image name="shield"/></object>)");
    Resources::Put("prefabs/SingBar", "<object name='bar'><SingBar singBar='fill'/><Image name='fill'/></object>");
    TestActor& one = Monster(100);
    one.InitHPAndSingBar();
    const Ref<SceneObject> bar = one.Bar();
    const Ref<Image> life = bar->Find("monster"), shield = bar->Find("shield");
    one.AddHp(-25);
    // Life is drawn at once by AddHp, while the shield needs UpdateHealthBar below.
    EXPECT_EQ(life->Fill(), .75f);
    EXPECT_FALSE(shield->IsActive());
    one.AddShield(50);
    one.AddShield(-25);
    one.UpdateHealthBar();
    // The shield is measured against its own full size: 25 of 50.
    EXPECT_FLOAT_EQ(shield->Fill(), .5f);
    one.AddHp(-75);
    one.ClearShield();
    one.UpdateHealthBar();
    EXPECT_FALSE(bar->IsActive());
}

TEST_F(DamageTest, TextsStandBesideWhomTheyConcern) {
    Resources::Put("prefabs/TextTip",
        R"(<object><floatingTextTip flat="tip" text="tip/text"/> <object name="tip" size="9 9"> <Label name="text"/> </object></object>)");
    const Ref<SceneObject> group = SceneObject::Create("Texts")->Add<GameTipManager>()->Object()->Child(0);
    // Each call reads the next text, so it must be called once after each hit and in the same
    // order.
    auto said = [&, next = 0]() mutable {
        const Ref<SceneObject> tip = group->Child(next++);
        return std::pair(tip->Position(), tip->GetBelow<Label>().at(0)->Text());
    };
    const auto at = [](Point place, const char* text) { return std::pair(place, std::string(text)); };
    TestActor& from = Monster(10, 100);
    Monster(1000, 0, 0, {1, 0, 0}).OnPhysicDamage(&from, false);
    EXPECT_EQ(said(), at({1, 8, 0}, "102"));
    world->duel = Activ_Trial;
    Monster(1000, 0, 0, {1, 0, 0}).OnPhysicDamage(&from, false);
    // In a duel the text moves three units to the left of the monster, and to the right for the
    // hero below.
    EXPECT_EQ(said(), at({-2, 8, 0}, "102"));
    struct Hero : Player {
        // The hero is not added through the world, so he needs his manager, model and life before
        // he can be hit.
        explicit Hero(Ref<IGameManager> world) { _gameManager = world, _model = SceneObject::Create("hero"), SetMaxHP(1000); }
    };
    world->hero.reset(new Hero(world));
    world->hero->OnPhysicDamage(&from, false);
    EXPECT_EQ(said(), at({3, 8, 0}, "102"));
    // Three seconds, long enough for the texts to fade and become free.
    for (int i = 0; i < 180; ++i) Engine::Step(1 / 60.f);
    GameTipManager::ShowHPAddedText({}, 30);
    EXPECT_EQ(group->ChildCount(), 3) << "those that have faded are used again";
    // The manager is reached through static calls, so it is released here instead of being left to
    // the next test.
    GameTipManager::ReleaseInstance();
}

TEST_F(DamageTest, WhoeverIsGoneIsNoTarget) {
    TestActor& one = Monster(10);
    one.SetAttackTarget(&Monster(10));
    EXPECT_TRUE(one.GetAttackTarget());
    // Removes the target, which was added last. The attacker must notice this by himself, since
    // nobody tells him to let go.
    world->actors.pop_back();
    EXPECT_FALSE(one.GetAttackTarget());
}

}
