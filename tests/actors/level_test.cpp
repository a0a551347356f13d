/*
 * Builds small levels from XML and checks the waypoints, triggers, falling ground and scenery in
 * them. Build registers the text as a template and instantiates it as root, whose children the
 * tests find by name. Where time or contact matters, a test moves an actor and then calls
 * Engine::Step, as triggers notice it there and not in SetPosition.
 */
#include "actors/FallTrigger.h"
#include "actors/LevelEditor.h"
#include "actors/LevelObject.h"
#include "actors/Player.h"
#include "engine/assets.h"
#include "engine/engine.h"
#include "engine/physics.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

class LevelTest : public testing::Test {
protected:
    Ref<SceneObject> root;
    // Each level gets a path of its own, so no text replaces that of an earlier one. The level
    // before isn't destroyed here; a test that builds several does that itself.
    void Build(const std::string& xml) {
        static int number = 0;
        const std::string path = "level" + std::to_string(++number);
        Resources::Put(path, xml);
        root = Resources::Load<Template>(path)->Instantiate();
    }
    ~LevelTest() override { root->Destroy(); }

    // The waypoints stand 10 apart along x, so the index can be read from the position.
    // BuildWay(2, {1}) lists "Waypoint 0;Waypoint 1", at 0 and 10, the second of them a born one.
    Ref<LevelEditor> BuildWay(int count, const std::vector<int>& born = {}) {
        std::string points, list;
        for (int i = 0; i < count; ++i) {
            const bool isBorn = std::ranges::find(born, i) != born.end();
            const std::string name = "Waypoint " + std::to_string(i);
            points += "<WayPointAttr name='" + name + "' position='" + std::to_string(10 * i) + " 0 0'" +
                      (isBorn ? " isBornWaypoint='true'/>" : "/>");
            list += (i ? ";" : "") + name;
        }
        Build("<object name='level'><LevelEditor waypoints='" + list + "'/>" + points + "</object>");
        return root->Get<LevelEditor>();
    }
};

TEST_F(LevelTest, TheHeroNeverBeginsAtTheLastBornWaypoint) {
    const struct {
        std::vector<int> born;
        std::set<int> drawn;
    } cases[] = {{{2, 7, 11}, {2, 7}}, {{4}, {4}}, {{}, {0}}};
    // The last born waypoint is left out if there are others, a single one is used all the same,
    // and without any the hero begins at 0.
    for (const auto& [born, drawn] : cases) {
        const Ref<LevelEditor> level = BuildWay(12, born);
        std::set<int> found;
        // The choice is random; with two equally likely places, fifty draws all but rule out that
        // one is missed.
        for (int i = 0; i < 50; ++i) found.insert(level->GetPlayerSpawnWaypointIndex());
        EXPECT_EQ(found, drawn);
        root->Destroy();
    }
}

TEST_F(LevelTest, LooksForTheNearestOfTheNextFour) {
    const Ref<LevelEditor> level = BuildWay(10);
    const struct {
        float x;
        // The four after the last one count, round the end of the way. With 8 as the last these
        // are 9, 0, 1 and 2: from x = 50 it is 40 to the ninth but 30 to the second, so 2 wins
        // although waypoint 5 stands right there. A last of -1 begins at 0.
        int last, nearest;
    } cases[] = {{80, 8, 9}, {50, 8, 2}, {0, 2, 3}, {90, 2, 6}, {90, -1, 3}};
    for (const auto& [x, last, nearest] : cases) EXPECT_EQ(level->GetNearWaypointIndex({x, 0, 0}, last), nearest) << x << " " << last;
    EXPECT_EQ(level->GetWaypointPosByIndex(3), (Point{30, 0, 0}));
    // An index past the end gives the origin, and so does a waypoint without an attack position.
    EXPECT_EQ(level->GetWaypointPosByIndex(10), Point{});
    EXPECT_EQ(level->GetWaypointAttackPositionByIndex(3), Point{});
    EXPECT_FALSE(level->GetTheEnvironmnetSet());
    EXPECT_EQ(level->GetRoute().waypoints.size(), 10u);
}

TEST_F(LevelTest, SpawnPointsShareTheirWeight) {
    Build(R"(<object name="level">
      <LevelEditor waypoints="Waypoint 0; Waypoint x" evnSet="day; night"/>
      <object name="Waypoint 0"><WayPointAttr spawnPoint="a; b; c"/>
        <NPCSpawner name="a"/> <NPCSpawner name="b"/> <NPCSpawner name="c" spawnWeight="2" spawnType="Boss"/></object>
      <WayPointAttr name="Waypoint x" isJustForEditor="true"/>
      <EnvironmentSet name="day"/> <EnvironmentSet name="night" fogEnd="20"/></object>)");
    const Ref<WayPointAttr> point = root->Find("Waypoint 0");
    // Has to come before the weights are read. With the default of 1 for a and b, the sum is 4, so
    // a gets 1 / 4 and c 2 / 4.
    point->CalculateWeight();
    EXPECT_EQ(Ref<NPCSpawner>(point->Find("a"))->GetWeight(), .25f);
    EXPECT_EQ(Ref<NPCSpawner>(point->Find("c"))->GetWeight(), .5f);
    EXPECT_EQ(point->WayIndex(), 0);
    // There is no number in its name, hence -1. As it is just for the editor, the route below has
    // one waypoint out of two.
    EXPECT_EQ(Ref<WayPointAttr>(root->Find("Waypoint x"))->WayIndex(), -1);
    const Ref<LevelEditor> level = root->Get<LevelEditor>();
    EXPECT_EQ(level->GetRoute().waypoints.size(), 1u);
    level->SetEnvIdx(1);
    EXPECT_EQ(level->GetTheEnvironmnetSet()->fogEnd, 20);
    // Past the end of the two sets: the 20 of the night must not remain, and 70 is the value where
    // the text gives no fogEnd.
    level->SetEnvIdx(7);
    EXPECT_EQ(level->GetTheEnvironmnetSet()->fogEnd, 70);
}

TEST_F(LevelTest, EachTriggerFiresOnceALap) {
    Build(R"(<object name="level">
      <WayPointAttr name="Waypoint 3">
        <object name="BornTrigger"><WayPointTrigger/><BoxCollider size="4 4 4" volume="true"/></object>
        <object name="AttackTrigger" position="10 0 0"><WayPointTrigger triggerType="Trigger_Attack"/><BoxCollider size="4 4 4" volume="true"/></object>
        <object name="end" position="20 0 0"><WayPointTrigger triggerType="Trigger_Finish"/><BoxCollider size="4 4 4" volume="true"/></object>
      </WayPointAttr>
      <object name="hero" tag="Player"><CapsuleCollider/></object>
      <object name="pet" tag="Pet"><CapsuleCollider/></object></object>)");
    const Ref<WayPointAttr> point = root->Find("Waypoint 3");
    // Static, so the handlers need no capture for it and it is still there if one of them outlives
    // the test.
    static std::string told;
    told.clear();
    WayPointAttr::onBorn.Connect([](int i) { told += "born " + std::to_string(i) + " "; });
    WayPointAttr::onAttack.Connect([](int i, int sibling) { told += "attack " + std::to_string(i) + " " + std::to_string(sibling) + " "; });
    // The reset at the finish makes the triggers ready again; without it the second lap would stay
    // silent.
    WayPointAttr::onFinish.Connect([point] { told += "finish ", point->ResetTrigger(); });
    // Comes back as the second number of the attack.
    point->SiblingIndex = 5;
    const Ref<SceneObject> hero = root->Find("hero");
    const auto lap = [&] {
        // Goes into the first trigger twice, which must tell of it once, then through the other
        // two. The last stop lies outside, so the next lap enters anew.
        for (const float x : {0.f, 50.f, 0.f, 10.f, 20.f, 50.f}) {
            hero->SetPosition({x, 0, 0});
            Engine::Step(.05f);
        }
        // Hands over the text and empties it for the next lap.
        return std::exchange(told, {});
    };
    EXPECT_EQ(lap(), "born 3 attack 3 5 finish ");
    EXPECT_EQ(lap(), "born 3 attack 3 5 finish ");
}

TEST_F(LevelTest, GroundFallsAsFastAsTheHeroComes) {
    struct Walker : PathWalker {
        // The hero's pace, which the ground has to keep up with.
        float SpeedFac() const override { return 2; }
    };
    Build(R"(<object name="level">
      <object name="first"><FallTrigger fallObjects="rock"/></object>
      <object name="trigger"><FallTrigger fallObjects="ground" prevTrigger="first"/><BoxCollider size="4 4 4" volume="true"/></object>
      <GroundFall name="ground" delay="2"/> <GroundFall name="rock"/>
      <object name="hero" tag="Player" position="50 0 0"><CapsuleCollider/></object>
      <object name="pet" tag="Pet" position="50 0 0"><CapsuleCollider/></object></object>)");
    Player self;
    Player::SetSelf(&self);
    const Ref<SceneObject> hero = root->Find("hero"), pet = root->Find("pet"), ground = root->Find("ground"), rock = root->Find("rock");
    hero->Add<Walker>();
    Engine::Step(.05f);
    EXPECT_EQ(ground->Position().y, 149);
    // Put down by hand, so that its return to 149 shows that the second trigger has reset the
    // first.
    rock->SetPosition({});
    hero->SetPosition({});
    Engine::Step(.05f);
    EXPECT_EQ(rock->Position().y, 149);  // the one before is ready for the next lap
    // With the step above these are .7 seconds, and the ground still hangs. After 14 more, at 1.4
    // seconds, it lies at 100, sooner than its delay of 2, because the hero runs at twice the
    // pace.
    for (int i = 0; i < 13; ++i) Engine::Step(.05f);
    EXPECT_EQ(ground->Position().y, 149);
    for (int i = 0; i < 14; ++i) Engine::Step(.05f);
    EXPECT_EQ(ground->Position().y, 100);

    // Makes the trigger ready for another entry, which the pet and then the hero try out.
    Ref<FallTrigger>(root->Find("trigger"))->ResetFallObjects();
    hero->SetPosition({50, 0, 0}), rock->SetPosition({});
    // The pet must neither set off the trigger nor use it up: the rock stays at 0 for it and rises
    // when the hero follows.
    for (const auto& [actor, height] : {std::pair(pet, 0.f), {hero, 149.f}}) {  // who runs ahead doesn't keep it from that
        actor->SetPosition({});
        Engine::Step(.05f);
        EXPECT_EQ(rock->Position().y, height);
    }
}

TEST_F(LevelTest, SceneryTakesItsPlace) {
    Resources::Put("rock", "<object name='rock'><Renderer mesh='plane'/></object>");
    Build("<object name='level'><LevelObject name='place' goPrefab='rock' position='1 2 3' scale='2'/><LevelObject name='none'/></object>");
    // The new object is a child of root, not of the place, so it remains when the place goes. The
    // single number for the scale holds for all three axes.
    const Ref<SceneObject> made = Ref<LevelObject>(root->Find("place"))->CreateLevelObj();
    EXPECT_EQ(made->Position(), (Point{1, 2, 3}));
    EXPECT_EQ(made->LocalScale(), (Point{2, 2, 2}));
    EXPECT_EQ(made->Parent(), root);
    EXPECT_FALSE(Ref<LevelObject>(root->Find("none"))->CreateLevelObj());
    // After 1.1 seconds the place that has made its object is gone, while the one without a prefab
    // is still there.
    for (int i = 0; i < 11; ++i) Engine::Step(.1f);
    EXPECT_FALSE(root->Find("place"));
    EXPECT_TRUE(root->Find("none"));
}

}
