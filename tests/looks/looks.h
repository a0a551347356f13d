#pragma once
// Draws windows. The pictures lie in BUILD/pictures; none may lack anything. In the environment SIZE=1080x2400 is another screen, NOTCH=90
// one that is covered at its upper edge, LANGUAGE=1 (3) English (traditional) in place of simplified Chinese.
#include "../ui/helpers.h"
#include "engine/render/display.h"
#include "tests/folders.h"
#include <filesystem>

namespace game {

struct Notched : Host {
    Margins SafeArea() override { return {std::atoi(std::getenv("NOTCH")), 48}; }  // and by the bar for gestures below
};

struct Looks : Windows {
    static inline std::unique_ptr<Display> display;
    static void SetUpTestSuite() {
        Resources::SetFolder(InSource("package/resources"));
        Resources::AddFolder(InArt());
        Resources::AddFolder(InSource("tests/looks"));
        std::filesystem::create_directories(InBuild("pictures"));
        int width = 1080, height = 1920;
        if (const char* size = std::getenv("SIZE")) std::sscanf(size, "%dx%d", &width, &height);
        if (std::getenv("NOTCH")) Host::Use(std::make_unique<Notched>());
        if (!display) display = Display::Open("Looks", width, height);
        Windows::SetUpTestSuite();
    }
    static void TearDownTestSuite() { display.reset(); }
    void SetUp() override {
        guiManager::HideWnd(eDlgReconnect);
        SwitchLanguage(2);
    }
    static void SwitchLanguage(uint language) {
        const char* wanted = std::getenv("LANGUAGE");
        if (wanted && language == 2) language = uint(std::atoi(wanted));
        Tables().SwitchLanguage(language);
        guiManager::Instance()->SwitchLanguage();
    }

    static void Draw(const std::string& name, int frames = 20) {
        for (int i = 0; i < frames; ++i) Engine::Step(.02f);
        for (int i = 0; i < 2; ++i) display->Frame(0);  // with its pictures
        const Operation picture = Screen::Capture(InBuild("pictures/") + name + ".png");
        display->Frame(0);
        EXPECT_FALSE(picture.Failed());
        EXPECT_EQ(TakeLog(), "") << name;
    }
};

}
