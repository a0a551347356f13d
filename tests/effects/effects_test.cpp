// Plays the effects in a fight as the player sees it. With EFFECTS=tests/effects/effects.txt BUILD/pictures/effects gets a strip of each.
#include "engine/TopDownCamera.h"
#include "engine/animator.h"
#include "engine/engine.h"
#include "engine/particles.h"
#include "engine/render/display.h"
#include "engine/scene.h"
#include "engine/tween.h"
#include "engine/widgets.h"
#include "tests/folders.h"
#include <cmath>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <iostream>
#include <png.h>
#include <sstream>

using namespace engine;

namespace {

// The pictures are spread over Moments - 1 gaps, so Moments must be at least 2.
constexpr int Width = 1080, Height = 1920, Moments = 8;

// Each Add fills the next place from the left, and there is room for Moments of them, so Add must
// not be called more often. A side may be no larger than Width, or the limits that keep the square
// on the screen would cross.
class Strip {  // moments side by side, each a square of the screen, or all of it
public:
    explicit Strip(int side) : _width(side ? side : Width), _height(side ? side : Height), _pixels(size_t(_width) * _height * Moments * 3) {}
    void Add(const std::string& path, Point middle) {
        png_image image{nullptr, PNG_IMAGE_VERSION, 0, 0, 0, 0, 0, 0, {}};
        png_image_begin_read_from_file(&image, path.c_str());
        // The format is set between the two reading calls: the first fills in the file's own
        // format, and both the buffer's size and the second call go by this one.
        image.format = PNG_FORMAT_RGB;
        std::vector<png_byte> pixels(PNG_IMAGE_SIZE(image));
        png_image_finish_read(&image, nullptr, pixels.data(), 0, nullptr);
        // The point counts from the bottom of the screen, the picture's rows from the top. With
        // side 480 and the middle at (100, 960), left would be -140 and becomes 0, and top is 1920
        // - 960 - 240 = 720.
        const int left = std::clamp(int(middle.x) - _width / 2, 0, Width - _width), top = std::clamp(Height - int(middle.y) - _height / 2, 0, Height - _height);
        // A row of the strip is Moments squares long. With side 480, row 1 of the third picture
        // starts at pixel (8 + 2) * 480 = 4800 of the strip.
        for (int y = 0; y < _height; ++y)
            std::copy_n(&pixels[(size_t(top + y) * Width + left) * 3], _width * 3, &_pixels[(size_t(y) * Moments + _count) * _width * 3]);
        ++_count;
    }
    void Write(const std::string& path) const {
        png_image image{nullptr, PNG_IMAGE_VERSION, png_uint_32(_width * Moments), png_uint_32(_height), PNG_FORMAT_RGB, 0, 0, 0, {}};
        png_image_write_to_file(&image, path.c_str(), 0, _pixels.data(), 0, nullptr);
    }

private:
    int _width, _height, _count = 0;
    std::vector<png_byte> _pixels;
};

void ShowNumber(Ref<SceneObject> whom, const std::string& text, bool isCritical) {
    // The style becomes the element's name in the template below. A critical hit goes before the
    // sign of the number.
    const std::string style = isCritical ? "critical" : text[0] == '-' ? "hurt" : "hit";
    Resources::Put("fightNumber", "<object> <" + style + " name='text' text='" + text + "'/> </object>");
    const Ref<SceneObject> number = Resources::Load<Template>("fightNumber")->Instantiate(whom);
    number->SetPosition(whom->Position() + Point{isCritical ? 1.5f : 0, 6.5f, 0});
    const Ref<SceneObject> label = number->Find("text");
    label->SetLocalScale(.01f);
    // The label starts tiny, jumps beyond its size within 0.1 s and settles at 1 in the next 0.1
    // s. Only numbers that aren't critical rise as well.
    Sequence(label->Get<Label>()).Add(Tween::Scale(label, isCritical ? 2 : 1.6f, .1f)).Add(Tween::Scale(label, 1, .1f));
    if (!isCritical) Tween::MoveLocal(number, Up * 9, .8f, Axis::Y).Ease(Ease::OutQuint);
}

void Dissolve(Ref<SceneObject> whom) {
    const Ref<Renderer> body = whom->GetBelow<Renderer>().at(0);
    // The body gets a copy of its own, because the tween changes the number "dissolve" and would
    // otherwise change it for all users of the shared material.
    const Ref<Material> own = Resources::Load<Material>("fxDissolve")->Copy(body);
    body->SetMaterials({own});
    Tween::Number(body, 0, 1, 2, [=](float part) { own->SetNumber("dissolve", part); });
}

void Dash(Ref<SceneObject> whom, float time) {  // twelve metres in 0.15 s, an after-image every 0.05
    // The way leads from x = -6 to 6: after 0.075 s, half the time, it is at 0.
    whom->SetPosition({-6 + 12 * Fraction(time / .15f), 0, 0});
    whom->SetAngles({0, 90, 0});
    // Time is a sum of 0.01 steps and drifts a little. Rounding finds step 5 even at 0.0499, where
    // cutting off would give 4 and lose the image.
    if (time > .2f || int(std::lround(time * 100)) % 5) return;
    // The image hangs on the parent, not on the runner, so it stays behind. Its meshes are baked
    // in the pose of this moment and don't move on with the animation.
    const Ref<SceneObject> image = Resources::Load<Template>("ghost")->Instantiate(whom->Parent());
    for (const Ref<Renderer>& model : whom->GetBelow<Renderer>()) {
        const Ref<SceneObject> part = SceneObject::Create("part", image);
        part->SetPosition(model->Object()->Position()), part->SetRotation(model->Object()->Rotation()), part->SetLocalScale(3);
        part->Add<Renderer>()->SetMesh(model->BakePose());
        part->Get<Renderer>()->SetMaterials({Resources::Load<Material>("fxGhost")});
    }
}

void Film(Ref<SceneObject> boss, float time) {  // the way of the entrance's camera: one second, then it stays
    const Ref<SceneObject> stations = boss->Find("stations") ? Ref<SceneObject>(boss->Find("stations")) : Resources::Load<Template>("boss_camera")->Instantiate(boss);
    const bool isFirst = time < .8f;
    const Ref<SceneObject> from = stations->Child(isFirst ? 0 : 1), to = stations->Child(isFirst ? 1 : 2);
    // The first leg takes 0.8 s from station 0 to 1, the second 0.2 s from 1 to 2. At 0.9 s the
    // camera is (0.9 - 0.8) / 0.2, or half way, along the second. The order of the children is
    // therefore fixed.
    const float way = isFirst ? time / .8f : (time - .8f) / .2f;
    stations->Find("camera")->SetPosition(Lerp(from->Position(), to->Position(), way));
    stations->Find("camera")->SetRotation(Slerp(from->Rotation(), to->Rotation(), way));
}

// The display is opened once for all tests and is empty where none can be had, in which case they
// skip. Complaints add up over the whole suite, so one made in the first test fails the second
// too.
struct Effects : testing::Test {
    static inline std::unique_ptr<Display> display;
    static inline int complaints = 0;
    static void SetUpTestSuite() {
        Log::Listen([](Log::Kind kind, std::string_view text, std::string_view) { if (kind != Log::Kind::Info) ++complaints, std::cout << text << "\n"; });
        Resources::SetFolder(InSource("package/resources"));
        Resources::AddFolder(InArt());
        Resources::AddFolder(InSource("tests/effects"));
        Quality::Select(3);
        display = Display::Open("Effects", Width, Height);
    }
    static void TearDownTestSuite() { display.reset(); }
};

TEST_F(Effects, AllCanBeSeen) {
    if (!display) GTEST_SKIP() << "no display";
    const Ref<SceneObject> fight = Resources::Load<Template>("fight")->Instantiate();
    // The list is the folder itself, so a new effect is tested without an entry here.
    for (const auto& file : std::filesystem::directory_iterator(InSource("package/resources/fx"))) {
        const std::string name = file.path().stem();
        const Ref<SceneObject> effect = Resources::Load<Template>("fx/" + name)->Instantiate(fight->Find("hero"));
        // 0.15 s pass so that particles can be born. One living particle in any of the effect's
        // clouds is enough.
        for (int i = 0; i < 3; ++i) Engine::Step(.05f);
        display->Frame(.05f);
        bool isSeen = false;
        for (const Ref<Particles>& cloud : effect->GetBelow<Particles>()) isSeen |= !cloud->Live().empty();
        EXPECT_TRUE(isSeen) << name;
        effect->Destroy();
    }
    fight->Destroy();
    EXPECT_EQ(complaints, 0);
}

TEST_F(Effects, Strips) {  // for the eye
    if (!display || !std::getenv("EFFECTS")) GTEST_SKIP() << "EFFECTS names no list, such as tests/effects/effects.txt";
    const std::string folder = InBuild("pictures/effects/");
    std::filesystem::create_directories(folder);
    std::ifstream list(std::getenv("EFFECTS"));
    ASSERT_TRUE(list);
    for (std::string line; std::getline(list, line);) {
        if (line.empty() || line[0] == '#') continue;
        std::istringstream in(line);
        std::string name, at;
        // A line may end early, and what it leaves out keeps these values. Both from and seconds
        // are points in time, so the strip ends at seconds and doesn't last that long from its
        // start.
        float seconds = 1, high = 0, from = 0;
        int side = 480;
        in >> name >> at >> high >> from >> seconds >> side;
        const Ref<SceneObject> fight = Resources::Load<Template>("fight")->Instantiate();
        // The fight runs for 0.6 s before any action is set off.
        for (int i = 0; i < 30; ++i) Engine::Step(.02f);
        const auto find = [&](const std::string& fighter) -> Ref<SceneObject> { return fight->FindBelow(fighter); };
        const Ref<SceneObject> whom = find(at);
        std::string who, trigger, number;
        Ref<SceneObject> dissolving, dashing, entering, numbered;
        // The rest of the line is pairs of a fighter and an action. Dash and Enter are carried out
        // before each step and Dissolve and numbers wait for the effect, while any other word
        // triggers the fighter's animators at once.
        while (in >> who >> trigger) {
            if (trigger == "Dissolve") dissolving = find(who);
            else if (trigger == "Dash") dashing = find(who);
            else if (trigger == "Enter") entering = find(who), entering->SetActive(true), fight->Find("others")->SetActive(false);
            else if (trigger[0] == '-' || std::isdigit(trigger[0])) number = trigger, numbered = find(who);
            else for (auto& animator : find(who)->GetBelow<Animator>()) animator->SetTrigger(trigger);
        }
        float time = 0;
        Ref<SceneObject> effect;
        Strip strip(side);
        // This point stays fixed while the fighter moves. It lies higher with a number, which
        // appears 6.5 above the fighter.
        const Point middle = whom->Position() + Up * (numbered ? 5 : 3);
        const auto go = [&](float to) {
            // The small margin absorbs the drift of added hundredths, which could otherwise cost
            // one step too many.
            while (time < to - .001f) {
                // Negative time is a lead-in: with from = -0.3 the fighters move for about 30
                // steps before the effect starts.
                if (!effect && time >= 0) {
                    const auto source = Resources::Load<Template>("fx/" + name);
                    // On the hero the effect hangs on the fighter and goes along with him.
                    // Elsewhere it is placed at the fighter's spot and stays there.
                    if (at == "hero") effect = source->Instantiate(whom), effect->SetLocalPosition(Up * high);
                    else effect = source->Instantiate(whom->Position() + Up * high, whom->Rotation());
                    if (numbered) ShowNumber(numbered, number, name == "hit_critical");
                    if (dissolving) Dissolve(dissolving);
                }
                if (dashing) Dash(dashing, time);
                if (entering) Film(entering, time);
                Engine::Step(.01f), time += .01f;
            }
        };
        time = from;
        for (int i = 0; i < Moments; ++i) {
            // From 0 to 1 the pictures are 1/7 s apart and the last is taken at 1. Without a
            // lead-in the first would come before any step and show no effect, so it gets 0.011,
            // enough for one step.
            go(from + (seconds - from) * float(i) / (Moments - 1) + (i || from < 0 ? 0 : .011f));
            const std::string path = folder + name + ".png";
            // The capture is carried out by the next frame, so its result is checked and the file
            // read only after that. The frame gets 0 as its time, as go alone moves the clock.
            const Operation done = Screen::Capture(path);
            display->Frame(0);
            EXPECT_FALSE(done.Failed());
            // The camera may have moved since the last picture, so the point is projected anew
            // each time.
            strip.Add(path, Camera::Main()->ToScreen(middle));
        }
        // Each moment was written to this same path, and the strip now replaces the last of them.
        strip.Write(folder + name + ".png");
        effect->Destroy();
        fight->Destroy();
    }
    EXPECT_EQ(complaints, 0);
}

}
