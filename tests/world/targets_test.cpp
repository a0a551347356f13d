/*
 * Places fighters at chosen points and checks whom GameMapManager picks as targets, in which
 * order, and where actors are born. TestMap opens the manager's own lists, so the real searches
 * run without a level being loaded. The fixture attacks waypoint 3, which is also where Monster
 * puts fighters by default. The asking fighter stands at the origin, so positions can be read as
 * distances from it.
 */
#include "actors/LevelEditor.h"
#include "data/DataManager.h"
#include "engine/assets.h"
#include "engine/physics.h"
#include "world/GameMapManager.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

class Fighter : public Monster {
public:
    // A fighter made with 0 HP counts as dead in the searches.
    Fighter(Point position, int hp = 10) {
        _model = SceneObject::Create("fighter");
        _model->SetPosition(position);
        SetMaxHP(hp);
    }
    ~Fighter() override { _model->Destroy(); }
};

class TestMap : public GameMapManager {
public:
    // The list keeps the fighter, so the reference holds only as long as its entry does. The type
    // is written game::Monster because the method Monster below hides the name.
    Fighter& Add(Actors<game::Monster>& list, Point position, int hp = 10) {
        list.emplace_back(new Fighter(position, hp));
        return static_cast<Fighter&>(*list.back());
    }
    Fighter& Boss(Point position, int hp = 10) { return Add(_listBoss, position, hp); }
    Fighter& Monster(Point position, int waypoint = 3, int hp = 10) { return Add(_monsters[waypoint], position, hp); }
    void Attack(int waypoint) { _curAtkWaypointIdx = waypoint; }
    Actors<PlayerClone>& Clones() { return _listCloneHero; }
};

class MapTargetsTest : public testing::Test {
protected:
    Ref<TestMap> map = SceneObject::Create("Map")->Add<TestMap>();
    Fighter asking{{}};
    MapTargetsTest() { map->Attack(3); }
    ~MapTargetsTest() override { map->Object()->Destroy(); }
    using Found = IGameManager::Targets;
};

TEST_F(MapTargetsTest, TheNearestIsABossOrOfTheWaypointUnderAttack) {
    EXPECT_FALSE(map->GetNearestTarget(&asking));
    // Nearest of all, but at a waypoint not under attack, so it is passed over, as is the next one
    // for being too far away.
    map->Monster({1, 0, 0}, 5);
    map->Monster({100001, 0, 0});
    EXPECT_FALSE(map->GetNearestTarget(&asking));
    map->Monster({4, 0, 0});
    // As far away as the one before it, 4 units. On a tie the later one wins.
    Fighter& later = map->Monster({0, 0, 4});
    map->Monster({1, 0, 0}, 3, 0);
    EXPECT_EQ(map->GetNearestTarget(&asking), &later);
    // A living boss goes before monsters that are much closer. The dead one at 20 is skipped,
    // although it is nearer.
    Fighter& boss = map->Boss({50, 0, 0});
    map->Boss({20, 0, 0}, 0);
    EXPECT_EQ(map->GetNearestTarget(&asking), &boss);
    EXPECT_EQ(map->GetLiveBoss(), &boss);
}

TEST_F(MapTargetsTest, PetsTakeDifferentOnes) {
    Fighter& close = map->Monster({.5f, 0, 0});
    Fighter& far = map->Monster({9, 0, 0});
    Fighter& mid = map->Monster({5, 0, 0});
    // Each answer marks its target, so the next call takes another: first the one at 9, then the
    // one at 5. The one at .5 is never marked, so it comes only as the fallback, being first in
    // the list.
    EXPECT_EQ(map->GetFarestTargetForPet(&asking), &far);
    EXPECT_EQ(map->GetFarestTargetForPet(&asking), &mid);
    EXPECT_EQ(map->GetFarestTargetForPet(&asking), &close);  // none is left: the first living one
    EXPECT_FALSE(close._isMarkAsTarget);
    Fighter& boss = map->Boss({3, 0, 0});
    EXPECT_EQ(map->GetFarestTargetForPet(&asking), &boss);
    // A boss is given again and again, as all pets may share it.
    EXPECT_EQ(map->GetFarestTargetForPet(&asking), &boss);
}

TEST_F(MapTargetsTest, AreasHoldWhoStandsInThem) {
    Fighter &one = map->Monster({1, 0, 1}), &two = map->Monster({-3, 0, 1}), &three = map->Monster({0, 0, 9.5f});
    Fighter& boss = map->Boss({2, 5, 2});
    // The last argument puts the boss first or last. A count of 0 means no limit, and with 2 the
    // boss uses up one place. Radius 2 holds only one, at 1.41.
    EXPECT_EQ(map->GetFixCountTargetsInCircle(true, 0, {}, 20, true), (Found{&boss, &one, &two, &three}));
    EXPECT_EQ(map->GetFixCountTargetsInCircle(true, 0, {}, 20, false), (Found{&one, &two, &three, &boss}));
    EXPECT_EQ(map->GetFixCountTargetsInCircle(true, 2, {}, 20, true), (Found{&boss, &one}));
    EXPECT_EQ(map->GetFixCountTargetsInCircle(true, 0, {}, 2, false), (Found{&one}));
    EXPECT_EQ(map->GetFixCountTargetsInCircle(false, 0, {}, 20, false), Found{});
    // Half of 100 degrees is 50, so one and boss at 45 are inside and two at 72 is not. The boss's
    // height of 5 is left out, or its angle would be about 70. With 80 degrees the half is 40, and
    // range 9 loses three at 9.5.
    EXPECT_EQ(map->GetTargetsInFan(true, asking.transform(), 10, 100), (Found{&one, &three, &boss}));
    EXPECT_EQ(map->GetTargetsInFan(true, asking.transform(), 9, 80), Found{});
    // 9 ahead and 3 to each side: two stands exactly on the edge at x -3 and is not hit. Without a
    // transform nobody is found.
    EXPECT_EQ(map->GetTargetsInRectangle(true, asking.transform(), 9, 6), (Found{&one, &boss}));
    EXPECT_EQ(map->GetTargetsInRectangle(true, {}, 9, 6), Found{});
}

TEST_F(MapTargetsTest, HeroesHaveClones) {
    Resources::Put("prefabs/HeroClone", "<object/>");
    // The tables must exist before the clone is made, and are released at the end.
    SceneObject::Create("Tables")->Add<DataManager>();
    IPlayer hero;
    const Ref<Role> clone = map->AddCloneHero(&hero, {1, 2, 3}, {.lifeSec = 30});
    ASSERT_EQ(map->Clones().size(), 1u);
    EXPECT_EQ(clone->GetPosition(), (Point{1, 2, 3}));  // no ground below
    EXPECT_FALSE(map->AddCloneHero(&asking, {}, {}));
    DataManager::ReleaseInstance();
}

TEST_F(MapTargetsTest, ActorsAreBornOnTheGround) {
    const Ref<SceneObject> ground = SceneObject::Create("ground");
    // The box is 2 high around the origin, so its top is at 1. Births above, inside and below it
    // all end there, while x 50 lies beside it and keeps its height.
    ground->Add<BoxCollider>()->SetSize({20, 2, 20});
    for (const float height : {15.f, 0.f, -5.f}) EXPECT_NEAR(IGameManager::RecheckBornPosition({3, height, 3}).y, 1, .01);
    EXPECT_EQ(IGameManager::RecheckBornPosition({50, 7, 0}), (Point{50, 7, 0}));
    ground->Destroy();
}

}
