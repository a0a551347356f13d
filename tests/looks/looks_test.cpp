// Draws the windows, and what all of them are made of. The pictures lie in BUILD/pictures; none may lack anything.
#include "../ui/helpers.h"
#include "../ui/mails.h"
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
        if (!display) display = Display::Open("Looks", 1080, 1920);
        Windows::SetUpTestSuite();
    }
    static void TearDownTestSuite() { display.reset(); }

    static void Draw(const std::string& name) {
        for (int i = 0; i < 20; ++i) display->Frame(.02f);
        const Operation picture = Screen::Capture(BUILD "/pictures/" + name + ".png");
        display->Frame(.02f);
        EXPECT_FALSE(picture.Failed());
        EXPECT_EQ(TakeLog(), "") << name;
    }
};

TEST_F(Looks, Widgets) {
    for (const std::string page : {"widgets_1", "widgets_2"}) {
        const auto widgets = Resources::Load<Template>(page)->Instantiate();
        if (const Ref<TextField> field = widgets->FindBelow("focused")) field->Focus();
        Draw(page);
        widgets->Destroy();
    }
}

TEST_F(Looks, Mail) {
    MakeHero();
    guiManager::ShowWnd(eDlgMail);
    Draw("mail_empty");
    AddMails();
    Draw("mail");
    guiManager::HideWnd(eDlgMail);
}

}
