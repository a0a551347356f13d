// The scenes for those who build the game: each opens without a complaint, and its buttons do what they say.
#include "../ui/helpers.h"
#include "engine/animator.h"
#include "engine/scene.h"
#include "engine/terrain.h"
#include "tests/folders.h"
#include "workshop/views/LineRenderer.h"

using namespace game;

namespace {

// Opens a scene of the workshop on top of the windows' setup. Open remembers the name, and the
// destructor unloads that scene and demands an empty log, so each test also fails on a complaint
// it did not look for itself.
struct Workshop : Windows {
    static void SetUpTestSuite() {
        // The folder is added before the base sets up, so its resources can already be found then.
        // What the setup logs is dropped, as only the scenes are judged.
        Resources::AddFolder(InSource("workshop"));
        Windows::SetUpTestSuite();
        TakeLog();
    }
    void Open(const std::string& name) {
        _scene = name;
        Scenes::Load(name);
        Wait(.2f);
    }
    ~Workshop() override {
        Scenes::Unload(_scene);
        Wait(.1f);
        EXPECT_EQ(TakeLog(), "");
    }
    static void Wait(float seconds) {
        // Time passes in small frames instead of one long step, so movement and timers run as they
        // would in play. Rounding of the sum may add a frame.
        for (float time = 0; time < seconds; time += .02f) Engine::Step(.02f);
    }
    static void Tap(const std::string& button) {
        // The path starts at View, so this reaches the buttons of the scene only. Windows need
        // their full path, as in the lambda of TheLookOfALevelIsTuned.
        EXPECT_TRUE(Input::Tap("View/" + button)) << button;
        Wait(.06f);
    }
    static std::string Read(const std::string& label) { return Ref<Label>(Scenes::FindActive("View")->Bind(label))->Text(); }
    std::string _scene;
};

TEST_F(Workshop, ModelsDoWhatTheirButtonsSay) {
    Open("models");
    // Run plays walk for kind 0 but run for kind 1. Kind 2 has no rows: its models are only paged
    // through.
    const struct {
        int kind;
        const char *button, *clip;
    } cases[] = {
        {0, "Walk", "walk"},
        {0, "Idle1", "idle"},
        {0, "Idle2", "idle2"},
        {0, "Run", "walk"},
        {0, "Attack2", "attack2"},
        {0, "Dunt", "thump"},
        {0, "Skill1", "skill1"},
        {0, "Sing", "sing"},
        {0, "Idle1", "idle"},
        {0, "HitNormal", "hit"},
        {0, "Idle1", "idle"},
        {0, "HitDunt", "hitDunt"},
        {0, "Dead", "die"},
        {1, "Run", "run"},
        {1, "Idle", "idle"},
        {1, "Skill", "skill"},
        {1, "Sing", "sing"},
    };
    // Looked up anew for each check, since Next and the toggles change the model on the turntable.
    const auto animator = [] { return Scenes::FindActive("Turntable")->GetBelow<Animator>().at(0); };
    std::string first[3];
    for (int kind = 0; kind < 3; ++kind) {
        // Kind 0 is shown when the scene opens, so it needs no toggle.
        if (kind) Tap("Toggle" + std::to_string(kind));
        first[kind] = Read("text(Name)");
        int count = 0;
        do {
            for (const auto& c : cases) {
                if (c.kind != kind) continue;
                Tap((kind ? "PetControll/" : "MonsterControll/") + std::string(c.button));
                EXPECT_EQ(animator()->CurrentClip()->Name(), c.clip) << Read("text(Name)") << ", " << c.button;
            }
            // Pages on until the first name comes round again. That last page is not counted, so
            // seven models give 6, the least that passes. The limit of 100 ends the loop if the
            // first name never returns.
            Tap("Next");
        } while (Read("text(Name)") != first[kind] && ++count < 100);
        EXPECT_GT(count, 5);
        // The loop ended on the first model, so one step back must wrap round to another name.
        Tap("Prev");
        EXPECT_NE(Read("text(Name)"), first[kind]);
    }
}

TEST_F(Workshop, ShapesHaveTheirPointsAndVanish) {
    Open("paths");
    const Ref<SceneObject> runner = Scenes::FindActive("Runner");
    const Point start = runner->Position();
    Wait(1);
    // About 15 units in one second, with 2 to spare for the frames.
    EXPECT_NEAR((runner->Position() - start).Length(), 15, 2);
    Tap("OnClickReturn");
    Wait(3);
    EXPECT_LT((runner->Position() - start).Length(), 5) << "straight back, not along the way";
    Tap("OnClickRun");
    Wait(1);
    Tap("OnClickStop");
    const Point stopped = runner->Position();
    Wait(.5f);
    // Shows that the runner had moved at all. Otherwise a runner that never started would pass the
    // check that it stands still after the stop.
    EXPECT_GT((stopped - start).Length(), 5);
    EXPECT_EQ(runner->Position(), stopped);
    const auto fan = BuildFrom("<LineRenderer_Fan name='f' active='false' position='1 0 0'> <Polyline/> </LineRenderer_Fan>");
    // Four parts over 90 degrees make five points on the arc, 22.5 degrees apart, and with the
    // same point at both ends that is seven. The arc starts 45 degrees to the left: x is 1 - 2 *
    // sin 45, z is 2 * cos 45. Its middle, points[3], lies straight ahead at z 2. The 1 in x is
    // the position of the object, so the points are in world space.
    fan->Get<LineRenderer_Fan>()->ShowFan(90, 2, 4);
    const auto points = fan->Get<Polyline>()->Points();
    ASSERT_EQ(points.size(), 7u);
    EXPECT_EQ(points[0], points[6]);
    EXPECT_NEAR((points[1] - Point{1 - std::sqrt(2.f), 0, std::sqrt(2.f)}).Length(), 0, 1e-4f);
    EXPECT_NEAR((points[3] - Point{1, 0, 2}).Length(), 0, 1e-4f);
    Wait(2);
    // Shown again 2 seconds after the first time, and gone within 1.1 seconds.
    fan->Get<LineRenderer_Fan>()->ShowFan(90, 2, 4);
    Wait(1.1f);
    EXPECT_FALSE(fan->IsActive()) << "each showing ends by itself";
    fan->Destroy();
    // Nothing is compared here. The buttons must be found, and the destructor sees whether they
    // logged anything.
    for (const char* shape : {"OnClickCircle", "OnClickFan", "OnClickRect"}) Tap(shape);
}

TEST_F(Workshop, TheLookOfALevelIsTuned) {
    Open("paths");
    const auto ground = BuildFrom("<Terrain name='Terrain'/>");
    guiManager::ShowWnd(eUIFight);
    Wait(.1f);
    const auto tap = [](const std::string& path) {
        EXPECT_TRUE(Input::Tap(path)) << path;
        Wait(.04f);
    };
    tap("Window(Fight)/btnShowSet");
    ASSERT_TRUE(guiManager::IsOpen(eUITestSet));
    // Quality and fog are global, so both are returned to what they were: the first by Select, the
    // second by another tap.
    const int quality = Quality::Index();
    for (const auto& [name, index] : {std::pair("btnUltra", 5), {"btnVeryLow", 0}, {"btnMedium", 2}}) {
        tap(std::string("Window(TestSet)/") + name);
        EXPECT_EQ(Quality::Index(), index);
    }
    Quality::Select(quality);
    const bool hadFog = Fog::isOn;
    tap("Window(TestSet)/btnFog");
    EXPECT_NE(Fog::isOn, hadFog);
    tap("Window(TestSet)/btnFog");
    tap("Window(TestSet)/btnDrawTerrain");
    EXPECT_FALSE(ground->Get<Terrain>()->IsDrawn());
    // One move of the slider must reach both the grass of the terrain and the text beside it.
    guiManager::GetWnd(eUITestSet)->Bind<Slider>("sliderWind/Slider")->SetValue(.25f);
    EXPECT_EQ(ground->Get<Terrain>()->growth.windStrength, .25f);
    EXPECT_EQ(guiManager::GetWnd(eUITestSet)->Bind<Label>("sliderWind/text")->Text(), "Wind of Grass:0.25");
    tap("Window(TestSet)/btnTerrain");
    EXPECT_FALSE(ground->IsActive());
    tap("Window(TestSet)/btnTerrain");
    EXPECT_TRUE(ground->IsActive()) << "found again while it is hidden";
    tap("Window(Fight)/btnShowSet");
    EXPECT_FALSE(guiManager::IsOpen(eUITestSet));
    guiManager::HideWnd(eUIFight);
    ground->Destroy();
}

TEST_F(Workshop, ABossIsMadeHurtAndHealed) {
    Open("skills");
    // Types a number into the field and presses the button, as a user would. An empty field makes
    // no boss.
    const auto enter = [](const char* id) {
        Ref<TextField>(Scenes::FindActive("View")->Bind("Input(Boss)"))->SetText(id);
        Tap("OnClickBoss");
    };
    enter("");
    EXPECT_FALSE(GameMapManager::Instance()->GetNearestTarget(Player::Self()));
    enter("3003");
    Tap("OnClickFight");
    const Ref<Role> boss = GameMapManager::Instance()->GetNearestTarget(Player::Self());
    ASSERT_TRUE(boss);
    EXPECT_EQ(boss->GetAttackTarget(), Ref<Role>(Player::Self()));
    const Ref<Slider> slider = Scenes::FindActive("View")->Bind("Slider(BossHP)/Slider");
    // The slider counts in percent. After 30, the step to 100 shows that HP can rise again, and 0
    // comes last because it kills. The check allows 1 for rounding to whole HP.
    for (const float percent : {30.f, 100.f, 0.f}) {
        slider->SetValue(percent);
        Tap("OnClickSetBossHP");
        EXPECT_NEAR(float(boss->GetHp()), percent / 100 * float(boss->GetMaxHp()), 1) << percent;
    }
    Tap("OnClickSetBossHP");  // 0 HP is dead
    // The first boss is dead and no longer a target, so the burning needs a new one.
    enter("3003");
    const Ref<Role> burnt = GameMapManager::Instance()->GetNearestTarget(Player::Self());
    const int whole = burnt->GetHp();
    Tap("OnClickBurn");
    // Longer than the four seconds of burning, so all eight half seconds have struck. The loss
    // must lie between 700 and 800.
    Wait(6);
    EXPECT_NEAR(whole - burnt->GetHp(), 750, 50) << "each half second of its four";
    enter("1");  // no such monster
    // No target is left at all, so the burnt boss is gone too.
    EXPECT_FALSE(GameMapManager::Instance()->GetNearestTarget(Player::Self()));
    Tap("CleanAllMonsters");
    EXPECT_EQ(Player::Self()->GetPosition(), Point{});
}

}
