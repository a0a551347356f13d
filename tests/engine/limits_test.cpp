/*
 * Tries the engine at its edges: references to nothing, a clip at speed 0, a time that is no
 * number, ground without size. Most tests build a small object, let some steps pass and look at
 * what is left, then destroy the object so that it doesn't run on in the next test. Careless
 * serves them as a component that can own timers and tweens and counts its calls.
 */
#include "engine/animator.h"
#include "engine/describe.h"
#include "engine/navigation.h"
#include "engine/particles.h"
#include "engine/scene.h"
#include "engine/tween.h"
#include "engine/widgets.h"
#include "helpers.h"
#include <cmath>

using namespace engine;

namespace {

struct Careless : Component {
    int blows = 0;
    // There is no such object while the component is built, so this stays empty and the
    // constructor then calls through it.
    Ref<Label> none = Find("none");
    Careless() { none->SetActive(false); }
    // The name given here is the one a clip's event uses in its call attribute.
    static void Describe(Class& c) { c.Operation("OnBlow", &Careless::OnBlow); }
    void OnBlow() { ++blows; }
};
Registered<Careless> s_careless;

}

TEST(Limits, WhatIsNotThereChangesNothing) {
    const auto object = BuildFrom("<object><Careless/></object>");
    EXPECT_TRUE(object->IsActive());  // and not switched off in place of the missing label
    EXPECT_FALSE(Scenes::Named(""));
    const auto material = Material::Create("", object);
    Tween::Fade(material, 0, .1f);
    Tween::Stop(Ref<SceneObject>());
    // The step is longer than the fade, so alpha must have reached 0. It would not if stopping the
    // tweens of nothing had stopped this one.
    Engine::Step(.2f);
    EXPECT_EQ(material->Color().a, 0);
    object->Destroy();
}

TEST(Limits, LinesAreCountedInWideTextToo) {
    // These two bytes mark UTF-16 with the low byte first, so add puts a zero behind each plain
    // character.
    std::string wide = "\xff\xfe";
    const auto add = [&](std::string_view text) {
        for (const char c : text) (wide += c) += '\0';
    };
    add("<object>\n");
    // The 400 characters take 800 bytes here and 1200 in UTF-8, so a position in one form doesn't
    // fit the other.
    for (int i = 0; i < 400; ++i) wide += "\x2d\x4e";  // three bytes each in UTF-8
    add("<nothing/></object>");
    TakeLog();
    BuildFrom(wide)->Destroy();
    EXPECT_TRUE(TakeLog().ends_with("unknown element <nothing>\n"));
}

TEST(Limits, AStandingClipWaitsWithItsEvents) {
    Resources::Put("still.xml",
        "<set entry='blow'><clip name='blow' length='1'><event time='0' call='OnBlow'/></clip><state name='blow'/></set>");
    const auto object = BuildFrom("<object><Careless/><Animator set='still'/></object>");
    object->Get<Animator>()->SetSpeed(0);
    for (int i = 0; i < 5; ++i) Engine::Step(.1f);
    EXPECT_EQ(object->Get<Careless>()->blows, 0);
    object->Get<Animator>()->SetSpeed(1);
    for (int i = 0; i < 5; ++i) Engine::Step(.1f);
    EXPECT_EQ(object->Get<Careless>()->blows, 1);
    object->Destroy();
}

TEST(Limits, ATimerOfNoNumberHoldsUpNoOther) {
    const auto owner = SceneObject::Create("owner")->Add<Careless>();
    std::string ran;
    // NAN compares false with every number, so it has no place in an order by time. The timer is
    // expected to run at once, before b.
    owner->After("a", NAN, [&] { ran += 'a'; });
    owner->After("b", 0, [&] { ran += 'b'; });
    owner->After("c", .1f, [&] { ran += 'c'; });
    Engine::Step(.2f);
    EXPECT_EQ(ran, "abc");
    owner->Object()->Destroy();
}

TEST(Limits, StoppedParticlesBearNoMore) {
    const auto object = BuildFrom("<object><Particles burst='5' plays='false' rate='1'/></object>");
    const auto particles = object->Get<Particles>();
    particles->Play();
    // The burst of 5 is still due here, as no step has passed since Play. Stop must cancel it.
    particles->Stop();
    Engine::Step(.01f);
    EXPECT_TRUE(particles->Live().empty());
    object->Destroy();
}

TEST(Limits, SequencesTakeRunningTweensOver) {  // while the tweens are run
    const auto owner = SceneObject::Create("owner")->Add<Careless>();
    std::vector<Tween> others;
    // The list is taken by reference, because it is filled only after this tween is made. The
    // callback then regroups 40 tweens while the engine is going through them.
    Tween::Scale(owner->Object(), 2, .01f).Then([&] {
        Sequence sequence(owner);
        for (const Tween& other : others) sequence.Add(other);
    });
    for (int i = 0; i < 40; ++i) others.push_back(Tween::MoveLocal(owner->Object(), {1, 0, 0}, .01f));
    for (int i = 0; i < 50; ++i) Engine::Step(.1f);
    EXPECT_EQ(owner->Object()->LocalPosition(), Point(1, 0, 0));
    owner->Object()->Destroy();
}

TEST(Limits, GroundWithoutExtentIsNoneAndIsMissed) {
    const auto object = BuildFrom(
        "<object><BoxCollider name='ground' size='10 1 10' walkable='true' scale='0'/> <NavAgent name='a'/> <NavAgent name='b'/></object>");
    EXPECT_FALSE(NavMesh::Nearest({}, 1));
    TakeLog();
    // Six calls by two agents must leave a single line.
    for (int i = 0; i < 3; ++i)
        for (const Ref<NavAgent>& agent : object->GetBelow<NavAgent>()) agent->SetDestination({1, 0, 0});
    const std::string log = TakeLog();
    // The text before the first slash is cut off, so the comparison doesn't depend on what the
    // root is called.
    EXPECT_EQ(log.substr(log.find('/')), "/a: nothing walkable is there to walk on\n");  // once
    object->Destroy();
}
