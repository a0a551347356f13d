#include "engine/engine.h"
#include "engine/spline.h"
#include <cmath>
#include <gtest/gtest.h>

using namespace engine;

namespace {

const std::vector<Point> Bends{{0, 0, 0}, {10, 0, 0}, {10, 0, 30}, {40, 0, 30}};

TEST(SplinePath, PassesItsWaypointsAtAnEvenPace) {
    SplinePath path;
    ASSERT_TRUE(path.FinalizePath(Bends));
    for (int i = 0; i < 4; ++i) EXPECT_LT((path.GetPoint(float(i) / 3) - Bends[i]).Length(), 1e-4f);
    EXPECT_EQ(path.ConvertToConstantPathPerc(-1), 0);
    EXPECT_EQ(path.ConvertToConstantPathPerc(2), 1);
    EXPECT_NEAR(path.ConvertToConstantPathPerc(std::nextafter(1.f, 0.f)), 1, 1e-4);
    Point before = path.GetPoint(0);
    for (int i = 1; i <= 20; ++i) {
        const Point p = path.GetPoint(float(i) / 20, true);
        EXPECT_NEAR((p - before).Length(), path.PathLen() / 20, .25f) << i;
        before = p;
    }
}

TEST(SplinePath, KnowsWhichWaypointIsReached) {
    SplinePath path;
    path.FinalizePath({{0, 0, 0}, {10, 0, 0}, {20, 0, 0}, {30, 0, 0}});
    EXPECT_NEAR(path.PathLen(), 30, .5f);
    const float third = path.GetTotalTimeBeforeIndex(1);
    const struct {
        float perc;
        int forward, backward;
    } cases[] = {{0, 0, 0}, {.1f, 0, 1}, {third - .01f, 0, 1}, {third + .01f, 1, 2}, {.9f, 2, 3}, {1, 3, 3}};
    for (const auto& [perc, forward, backward] : cases) {
        EXPECT_EQ(path.GetWaypointIndexFromPerc(perc, true), forward) << perc;
        EXPECT_EQ(path.GetWaypointIndexFromPerc(perc, false), backward) << perc;
    }
    path.FinalizePath(path.GetPathPoints(), 5);  // counts as reached 5 units before
    EXPECT_NEAR(path.GetTotalTimeBeforeIndex(1), third - 5 / path.PathLen(), .001f);
    path.ReverseWayPoints();
    EXPECT_EQ(path.GetPoint(0), (Point{30, 0, 0}));

    path.FinalizePath({{0, 0, 0}, {100, 0, 0}, {101, 0, 0}, {102, 0, 0}, {103, 0, 0}, {200, 0, 0}});  // however close they lie
    for (int i = 1; i <= 4; ++i) EXPECT_NEAR(path.GetPoint(path.GetTotalTimeBeforeIndex(i), true).x, 99 + i, .5f) << i;
}

class SplineMoveTest : public testing::Test {
protected:
    Ref<SceneObject> walker = SceneObject::Create("walker");
    SplineMove move;
    std::vector<int> passed, ends;
    ~SplineMoveTest() override { walker->Destroy(); }

    void Start(bool isClose, std::vector<Point> waypoints = {{0, 0, 0}, {10, 0, 0}, {20, 0, 0}, {30, 0, 0}}) {
        move.SetTarget(walker);
        move.SetPath({std::move(waypoints), isClose, 0});
        move.SetSpeed(10);
        move.onWaypointChange.push_back([this](int i) { passed.push_back(i); });
        move.onWaypointReachEnd.push_back([this](int i) { ends.push_back(i); });
        move.FinalizePath();
    }
    void Walk(float seconds) {
        for (int frames = int(std::lround(seconds * 20)); frames > 0; --frames) {
            Engine::Step(.05f);
            move.UpdateMove();
        }
    }
};

TEST_F(SplineMoveTest, WalksAnOpenWayThereAndBack) {
    Start(false);
    move.StartMoveFromIndex(0);
    Walk(1.6f);
    EXPECT_NEAR(walker->Position().x, 15, 1.5f);
    EXPECT_NEAR(walker->Angles().y, 90, 1);
    EXPECT_EQ(passed, (std::vector<int>{1}));
    Walk(1.6f);
    EXPECT_EQ(ends, (std::vector<int>{3}));
    passed.clear();
    Walk(1.6f);
    EXPECT_NEAR(walker->Position().x, 15, 2.5f);
    EXPECT_NEAR(walker->Angles().y, -90, 1);
    EXPECT_EQ(passed, (std::vector<int>{1}));  // counted along the new direction
}

TEST_F(SplineMoveTest, BeginsAtEachWaypointWithoutLookingBack) {
    Random random(7);
    for (int way = 0; way < 200; ++way) {
        std::vector<Point> waypoints;
        for (int i = 0; i < 10; ++i) waypoints.push_back({random.Float(-150, 150), 0, random.Float(-150, 150)});
        move = {};
        Start(false, waypoints);
        for (int i = 0; i < 9; ++i) {
            move.StartMoveFromIndex(i);
            move.UpdateMove();
            ASSERT_TRUE(passed.empty()) << way << ": " << passed[0] << " after " << i;
        }
    }
}

TEST_F(SplineMoveTest, LeavesAClosedWayStraightToItsFirstWaypoint) {
    Start(true, {{0, 0, 0}, {10, 0, 0}, {10, 0, 10}, {0, 0, 10}});
    move.StartMoveFromIndex(2);
    Walk(1.6f);
    EXPECT_TRUE(move.IsMoveToPath());
    EXPECT_EQ(ends, (std::vector<int>{3}));
    passed.clear();
    Walk(1);
    EXPECT_FALSE(move.IsMoveToPath());
    EXPECT_EQ(passed, (std::vector<int>{1, 0}));  // down again from the last one told
}

TEST_F(SplineMoveTest, ComesStraightToTheWayAndGoesOn) {
    Start(false);
    walker->SetPosition({10, 0, 5});
    EXPECT_TRUE(move.StartMoveToIndex(1));
    Walk(.3f);
    EXPECT_NEAR(walker->Position().z, 2.5f, .5f);
    EXPECT_NEAR(std::abs(walker->Angles().y), 180, 1);
    Walk(1);
    EXPECT_GT(walker->Position().x, 14);
    EXPECT_NEAR(walker->Position().z, 0, .01f);
    EXPECT_EQ(passed, (std::vector<int>{1}));

    walker->SetPosition({20, 0, 0});
    EXPECT_FALSE(move.StartMoveToIndex(2));
    EXPECT_EQ(move.StartMoveFromIndex(3), 0);  // the last: it turns back at once

    walker->SetPosition({10, 0, 5});
    move.StartMoveToIndex(1);
    move.startFromPath = true;
    move.StartMove();  // from the first waypoint after all
    EXPECT_FALSE(move.IsMoveToPath());
}

TEST_F(SplineMoveTest, ChangesItsPaceAndStands) {
    Start(false);
    move.StartMoveFromIndex(0);
    Walk(1);
    const float x = walker->Position().x;
    for (const float speed : {0.f, -5.f}) {
        move.SetSpeed(speed);
        move.RecalculateMoveDuration();
        Walk(1);
        EXPECT_EQ(walker->Position().x, x);
    }
    move.SetSpeed(5);
    move.RecalculateMoveDuration();
    Walk(1);
    EXPECT_NEAR(walker->Position().x, x + 5, .8f);
}

TEST_F(SplineMoveTest, RefusesWhatIsNoWay) {
    Start(false, {{1, 2, 3}});
    move.StartMove();
    EXPECT_EQ(move.StartMoveFromIndex(2), 2);
    EXPECT_FALSE(move.StartMoveToIndex(0));
    Walk(.2f);
    EXPECT_EQ(walker->Position(), Point{});
    EXPECT_EQ(move.GetWaypointPosByIndex(4, true), Point{});
}

}
