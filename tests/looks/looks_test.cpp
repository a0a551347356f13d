// Draws what every window is made of, and says what is missing. The pictures lie in BUILD/pictures.
#include "engine/assets.h"
#include "engine/engine.h"
#include "engine/render/display.h"
#include "engine/widgets.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

static std::string s_log;

static void Capture(const std::string& name) {
    static const auto display = [] {
        Log::Listen([](auto, std::string_view text, auto) { (s_log += text) += '\n'; });
        Resources::SetFolder(SOURCE "/package/resources");
        Resources::AddFolder(ART);
        Resources::AddFolder(SOURCE "/tests/looks");
        std::filesystem::create_directories(BUILD "/pictures");
        return Display::Open("Looks", 1080, 1920);
    }();
    for (int i = 0; i < 20; ++i) display->Frame(.02f);
    const Operation picture = Screen::Capture(BUILD "/pictures/" + name + ".png");
    display->Frame(.02f);
    EXPECT_FALSE(picture.Failed());
}

TEST(Looks, Widgets) {
    for (const std::string page : {"widgets_1", "widgets_2"}) {
        Capture("nothing");
        const auto widgets = Resources::Load<Template>(page)->Instantiate();
        widgets->FindBelow("focused").operator Ref<TextField>()->Focus();
        Capture(page);
        widgets->Destroy();
    }
    EXPECT_EQ(s_log, "");
}
