/*
 * Tests the parts that a running game leans on: tables by number, events, graphic quality, the
 * beat of the application and the layers of sound. The later tests work on state that outlives a
 * single test, such as stored preferences, static events and objects in the scene, so they clean
 * up behind themselves.
 */
#include "../run_folder.h"
#include "app/AudioManager.h"
#include "app/ByNumber.h"
#include "app/GameApplication.h"
#include "engine/device.h"
#include "engine/scene.h"
#include <gtest/gtest.h>

using namespace game;

TEST(ByNumber, EndsTheProgramWhenANumberIsGivenTwice) {
    ByNumber<int> rules{"rules"};
    rules.Add(7, 1);
    rules.Add(8, 1);
    // The death happens in a child process, so this program goes on. Numbers 7 and 8 share the
    // value 1 without complaint: only the number has to be unique.
    EXPECT_DEATH(rules.Add(7, 2), "two rules have the number 7");
}

// The first listener destroys the object during the call with 2, and that object's own listener
// must already be silent in the same call. So 1 gives "1" and "10", 2 gives just "20", and 3 gives
// "30".
TEST(Events, EndWithWhoHearsThem) {
    const Ref<SceneObject> object = SceneObject::Create("one"), other = SceneObject::Create("other");
    std::string heard;
    Event<int> event;
    event.Connect([&](int value) {
        if (value == 2) object->Destroy();
    });
    event.Connect(object->Add<Light>(), [&](int value) { heard += std::to_string(value); });
    event.Connect(other->Add<Light>(), [&](int value) { heard += std::to_string(10 * value); });
    for (const int value : {1, 2, 3}) event(value);
    EXPECT_EQ(heard, "1102030");
    other->Destroy();
}

class Root : public testing::Test {
protected:
    Root() {
        // Lets the sound run on a machine without a sound device.
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Application::SetDataFolder(RunFolder());
        for (const char* name : {"a", "b", "c", "d", "e", "f", "musiclogin"}) Resources::Put(std::string("audio/") + name + ".wav", "none");
    }
    // Stored settings would otherwise reach the next test.
    ~Root() override { Preferences::DeleteAll(); }
    static constexpr const char* Graphic = "QVGAME_ZELPH_SETTING_GRAPHIC";
};

// A stored 0 selects Low and 1 Medium; 3 is no known setting and leaves the quality alone.
// Lowering stops at the bottom: a stored -1 stays -1.
TEST_F(Root, SelectsAndLowersTheStoredQuality) {
    const auto selected = [](int stored) {
        Preferences::SetInt(Graphic, stored);
        GameApplication::SettingGraphicQuality();
        return Quality::Names()[Quality::Index()];
    };
    Quality::Select(0);
    GameApplication::SettingGraphicQuality();
    EXPECT_EQ(Quality::Names()[Quality::Index()], "High");  // at first
    GameApplication::SetGraphicMoreLow();
    EXPECT_EQ(Preferences::Int(Graphic), 1);
    EXPECT_EQ(Quality::Names()[Quality::Index()], "Medium");
    EXPECT_EQ(selected(0), "Low");
    EXPECT_EQ(selected(3), "Low");   // as it was
    EXPECT_EQ(selected(-1), "Low");
    GameApplication::SetGraphicMoreLow();
    EXPECT_EQ(Preferences::Int(Graphic), -1);
}

TEST_F(Root, KeepsTheBeatAndNoticesALongAbsence) {
    int steps = 0, ends = 0;
    // Connected first on purpose, since its exception must not keep the next listener from its
    // turn.
    GameApplication::onStep.Connect([] { throw std::runtime_error("a bad message"); });
    GameApplication::onStep.Connect([&] { ++steps; });
    GameApplication::onEnd.Connect([&] { ++ends; });
    const auto object = SceneObject::Create("root");
    SceneObject::Create("Main Camera", object);
    const Ref<GameApplication> root = object->Add<GameApplication>();
    // A second application beats as well, so three fixed steps make six calls, but Instance stays
    // with the first.
    SceneObject::Create("another")->Add<GameApplication>();
    EXPECT_EQ(GameApplication::Instance(), root);
    EXPECT_EQ(root->GetMainCamera()->Name(), "Main Camera");
    Engine::Step(Clock::FixedDelta() * 3);
    EXPECT_EQ(steps, 6);  // of both, whatever others do
    // An absence is long above 500, not at 500, and an earlier time of 0 counts as none.
    EXPECT_FALSE(GameApplication::IsLongAbsence(1000, 1500) || GameApplication::IsLongAbsence(0, 1500));
    EXPECT_TRUE(GameApplication::IsLongAbsence(1000, 1501));

    // The calls add up: 30 in all does not lock yet, 30.1 does. Losing and regaining the focus
    // lifts the lock.
    GameApplication::UpdateLastKillLevelMonsterPassTime(30);
    EXPECT_FALSE(GameApplication::IsLock());
    GameApplication::UpdateLastKillLevelMonsterPassTime(.1f);
    EXPECT_TRUE(GameApplication::IsLock());
    Engine::SetFocus(false), Engine::SetFocus(true);
    EXPECT_FALSE(GameApplication::IsLock());
    GameApplication::ReleaseInstance();
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(GameApplication::Instance());
    Scenes::At(0)->DestroyChildren();
    // Both events are static, and their listeners hold references to the locals of this test,
    // which are gone once it returns.
    GameApplication::onStep = {}, GameApplication::onEnd = {};
}

TEST_F(Root, PlaysSoundsByLayer) {
    const auto sources = [] { return Scenes::FindActive("AudioPlayer")->GetBelow<SoundSource>(); };
    const auto names = [&](size_t from, size_t to) {
        std::string all;
        for (size_t i = from; i < to; ++i) all += sources()[i]->Clip() ? sources()[i]->Clip()->Name() : "-";
        return all;
    };
    // Calls Create again before it reads, because that is where changed settings are taken up.
    // Source 0 plays music, source 9 is the last of the windows.
    const auto volumes = [&] {
        AudioManager::Create();
        return std::pair(sources()[0]->Volume(), sources()[9]->Volume());
    };
    AudioManager::PlayUI("a");  // nothing before Create
    EXPECT_EQ(volumes(), std::pair(.6f, .8f));
    EXPECT_EQ(sources().size(), 10u);  // music, running, five effects, three of the windows
    // One at the same time is heard once.
    for (const char* name : {"a", "a", "b", "", "c", "d", "a", "e", "f"}) AudioManager::PlayEffect(name);
    // A repeated "a" and the empty name take no source. Then a, b, c, d and e fill the five, and f
    // goes back to the first, in place of a.
    EXPECT_EQ(names(2, 7), "fbcde");
    for (const char* name : {"a", "b", "c", "d"}) AudioManager::PlayUI(name);
    // The windows have their own ring of three, so the fourth sound replaces the first.
    EXPECT_EQ(names(7, 10), "dbc");
    AudioManager::PlayMusic("a");
    EXPECT_EQ(names(0, 2), "a-");
    AudioManager::PlayMusic("b");
    EXPECT_EQ(names(0, 1), "b");

    Preferences::SetFloat("QVGAME_ZELPH_SETTING_MUSIC", .3f), Preferences::SetFloat("QVGAME_ZELPH_SETTING_SOUND", .5f);
    // Three of the four settings are stored now, and the defaults still hold. With the fourth all
    // of them count: music is switched off and gives 0, sound gives .5.
    Preferences::SetInt("QVGAME_ZELPH_SETTING_MUSIC_ON", 0);
    EXPECT_EQ(volumes(), std::pair(.6f, .8f));  // only all four count
    Preferences::SetInt("QVGAME_ZELPH_SETTING_SOUND_ON", 1);
    EXPECT_EQ(volumes(), std::pair(0.f, .5f));
    AudioManager::Destroy();
    Scenes::At(0)->DestroyChildren();
}
