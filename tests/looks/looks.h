#pragma once
// Draws windows. The pictures lie in BUILD/pictures; none may lack anything.
#include "../ui/helpers.h"
#include "engine/render/display.h"
#include <filesystem>

namespace game {

struct Looks : Windows {
    static inline std::unique_ptr<Display> display;
    static void SetUpTestSuite() {
        Resources::SetFolder(SOURCE "/package/resources");
        Resources::AddFolder(ART);
        Resources::AddFolder(SOURCE "/tests/looks");
        std::filesystem::create_directories(BUILD "/pictures");
        const char* height = std::getenv("HEIGHT");  // of another phone
        if (!display) display = Display::Open("Looks", 1080, height ? std::stoi(height) : 1920);
        Windows::SetUpTestSuite();
    }
    static void TearDownTestSuite() { display.reset(); }

    static void Draw(const std::string& name, int frames = 20) {
        for (int i = 0; i < frames; ++i) display->Frame(.02f);
        const Operation picture = Screen::Capture(BUILD "/pictures/" + name + ".png");
        display->Frame(.02f);
        EXPECT_FALSE(picture.Failed());
        EXPECT_EQ(TakeLog(), "") << name;
    }
};

}
