#include "engine/TopDownCamera.h"
#include "engine/scene.h"
#include "engine/small_animators.h"
#include "helpers.h"
#include <cmath>

using namespace engine;

class Rig : public testing::Test {  // as an actor sets it up
protected:
    Rig() {
        root = BuildFrom(R"(<object name="Root"> <Camera name="Main Camera"/> <object name="hero" position="5 0 5"/> </object>)");
        hero = root->Find("hero");
        camera = root->Find("Main Camera")->Add<TopDownCamera>();
        camera->target = hero;
        camera->height = 30, camera->depth = 33, camera->fFOV = 45;
        Frame();
    }
    ~Rig() override { root->Destroy(); }
    static void Frame() { Engine::Step(.02f); }
    Point RigPlace() const { return camera->GetControler()->Position(); }
    Ref<SceneObject> root, hero;
    Ref<TopDownCamera> camera;
};

TEST_F(Rig, LooksDownOnWhatItFollows) {
    EXPECT_EQ(camera->GetControler()->Parent(), root);
    hero->SetPosition({-20, 1, 40});
    Frame(), Frame();
    EXPECT_LT((RigPlace() - hero->Position()).Length(), .05f);
    EXPECT_LT((camera->Object()->Position() - RigPlace() - Point{0, 30, -33}).Length(), .05f);
    EXPECT_EQ(camera->Get<Camera>()->FieldOfView(), 45);
    const Point seen = camera->Get<Camera>()->ToScreen(RigPlace());
    EXPECT_NEAR(seen.x, 540, 1);
    EXPECT_NEAR(seen.y, 960, 1);
    camera->camCtrl()->trackPlayer = false;
    const Point before = RigPlace();
    hero->SetPosition({});
    Frame();
    EXPECT_EQ(RigPlace(), before);
}

TEST_F(Rig, BumpsUpTwiceAndComesBack) {
    camera->ShakeCameOnYAxis(8, .2f);
    std::string heights;
    for (int i = 0; i < 12; ++i) {
        Frame();
        heights += camera->yTargetOffset > 1 ? '^' : camera->yTargetOffset > .3f ? '-' : '_';
    }
    EXPECT_EQ(heights.substr(0, 9), "^--___--^");
    EXPECT_EQ(camera->yTargetOffset, 0);
}

TEST_F(Rig, ShakesAroundWhatItFollows) {
    camera->ShakeScreen(5);
    float most = 0;
    for (int i = 0; i < 51; ++i) {
        hero->SetPosition({float(i), 0, 5});
        Frame();
        const float away = (RigPlace() - hero->Position()).Length();
        EXPECT_LT(away, 5.5f - float(i) / 10);
        most = std::max(most, away);
    }
    EXPECT_GT(most, 2);
    Frame();
    EXPECT_FALSE(camera->isShaking());
    EXPECT_LT((RigPlace() - hero->Position()).Length(), .05f);
}

TEST(SmallAnimators, FollowTheClock) {
    auto root = BuildFrom(
        R"(<object size="100 100"> <uiAutoRotation name="turning"/> <object name="text"> <Label/> <EffectTextColor color1="#ff0000" color2="#0000ff"/> </object>
        <InactiveAfterTime name="short"/> <TranslateMoveEx name="drifting" m_power="1" m_reduceTime="2" m_upMove="true"/> </object>)");
    while (std::fmod(Clock::Time(), 2) > .005) Engine::Step(float(std::min(.25, 2 - std::fmod(Clock::Time(), 2))));
    const auto step = [](float seconds) {
        for (int i = 0; i < 10; ++i) Engine::Step(seconds / 10);
    };
    step(.5f);
    EXPECT_NEAR(root->Find("turning")->LocalAngles().z, -90, 2);
    EXPECT_NEAR(root->Find<Label>("text")->Color().b, .5f, .02f);
    step(1);  // one second and a half
    EXPECT_NEAR(root->Find<Label>("text")->Color().b, .5f, .02f);
    step(1.5f);
    const Ref<SceneObject> shown = root->Find("short");
    EXPECT_FALSE(shown->IsActive());
    shown->SetActive(true);
    step(2);
    shown->SetActive(false), shown->SetActive(true);  // begins anew
    step(2);
    EXPECT_TRUE(shown->IsActive());
    step(1.1f);
    EXPECT_FALSE(shown->IsActive());
    const Point rest = root->Find("drifting")->Position();
    step(1);
    EXPECT_EQ(root->Find("drifting")->Position(), rest);  // its power is used up
    root->Destroy();
}

TEST(SmallAnimators, AFlashLightsOneModelForAMoment) {
    auto root = BuildFrom(
        R"(<object> <object name="struck"> <Renderer mesh="models/one"/> <Flash color="#ff0000" seconds="0.2"/> </object> <Renderer name="other" mesh="models/one"/> </object>)");
    const auto glow = [&](const char* name) {
        return root->Find<Renderer>(name)->Materials().at(0)->Color("glow").r * root->Find<Renderer>(name)->Materials().at(0)->Has("glow");
    };
    root->Find("struck")->Call("Flash");
    Engine::Step(.05f);
    EXPECT_GT(glow("struck"), 1);
    EXPECT_EQ(glow("other"), 0);  // though both showed the same material
    Engine::Step(.2f);
    EXPECT_EQ(glow("struck"), 0);
    root->Destroy();
}
