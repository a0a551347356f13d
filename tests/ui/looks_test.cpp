// Looks of heroes and companions, and portraits: the buttons mean what is seen.
#include "app/GameApplication.h"
#include "data/PetConfig.h"
#include "data/SkinConfig.h"
#include "engine/widgets.h"
#include "helpers.h"
#include "requests.h"
#include "ui/framework/uiTabs.h"

namespace game {

struct Choices : Windows {
    Requests requests;
    Shared<_stPlayerData> hero;
    Choices() {
        MakeHero();
        hero = Player::Self()->GetPlayerData();
        hero->uLevel = hero->uMapLevel = 60;
    }
    ~Choices() override { guiManager::HideAllSystemWnd(); }
    void OwnAll(uint stars) {  // companions, whichever the window has chosen
        // The record at index i gets the id i + 1, so ids begin at 1 while the array begins at 0.
        // All are set alike, and a test needn't know which companion the window shows.
        for (uint i = 0; i < Tables().GetPetDataAmount(); ++i)
            hero->arrPet[i]->id = uint8_t(i + 1), hero->arrPet[i]->usLevel = 1, hero->arrPet[i]->ucStarLev = uint8_t(stars);
    }
    static Ref<SceneObject> Part(eUIGameWndType window, std::string_view path) { return guiManager::GetWnd(window)->Bind(path); }
    // Select only changes the tab; the half second after it lets the window follow before a test
    // reads its parts.
    static void Turn(eUIGameWndType window, int tab) {
        Part(window, "Tab Menu")->Get<uiTabs>()->Select(tab);
        Engine::Step(.5f);
    }
};

TEST_F(Choices, OfOneTabAreNotThoseOfAnother) {
    constexpr uint onlyMount = 6;  // wings have no look of this number
    const auto wings = Tables().GetSkinData(eSkinWing, 0);
    // If wings had a look of this number too, a choice carried over from the mounts would go
    // unnoticed.
    ASSERT_FALSE(Tables().GetSkinData(eSkinWing, onlyMount));
    // He holds 500 pieces for either look, so a lack of pieces can't be what stops a request.
    for (const uint id : {Tables().GetSkinData(eSkinMount, onlyMount)->idPiece, wings->idPiece})
        Player::Self()->GetBackpack().AddItem(id, 500, 0, true);
    guiManager::Open(eDlgSkin, eSkinMount);
    Engine::Step(.5f);
    // Chooses the fourth entry among the mounts. After the turn to the wings, the raise has to be
    // asked for their own first look instead.
    Part(eDlgSkin, "List")->GetBelow<Button>().at(3)->Click();
    Turn(eDlgSkin, 3);
    Part(eDlgSkin, "growth/Button(Raise)")->Get<Button>()->Click();
    EXPECT_EQ(requests.Take(), "87: 1 0 0, 0");
}

TEST_F(Choices, AnEmptyTabOffersNothing) {
    guiManager::ShowWnd(eDlgFace);
    // Gives one sign for each part in the order listed: "-++" means no empty notice, but a
    // portrait and its growth; "+--" means the notice alone.
    const auto seen = [] {
        std::string parts;
        for (const char* part : {"image(Empty)", "portrait", "growth"}) parts += Part(eDlgFace, part)->IsActive() ? "+" : "-";
        return parts;
    };
    EXPECT_EQ(seen(), "-++");
    Turn(eDlgFace, 2);
    EXPECT_EQ(seen(), "+--");
}

TEST_F(Choices, ACompanionKeepsItsLookUntilAnotherIsUsed) {
    OwnAll(4);
    guiManager::Open(eDlgPet, 0);
    Engine::Step(.5f);
    // The last child of the layer is taken as the model on show, and its name tells one look from
    // another.
    const auto model = [] { return GameApplication::Instance()->Find<SceneObject>("UI3D/Layer0")->Children().back()->Name(); };
    const std::string own = model();
    EXPECT_TRUE(Input::Tap("Dialog(Pet)/Button(Look)"));
    Part(eDlgPet, "Layer(Look)/looks")->GetBelow<Button>()[2]->Click();
    Engine::Step(.1f);
    EXPECT_NE(model(), own);
    // The layer is itself a button, and a click on it closes the choice without using the look.
    // The model tried on must then give way to the companion's own.
    Part(eDlgPet, "Layer(Look)")->Get<Button>()->Click();
    Engine::Step(.1f);
    EXPECT_FALSE(Part(eDlgPet, "Layer(Look)")->IsActive());
    EXPECT_EQ(model(), own);
}

TEST_F(Choices, BloodAndVariationAreLockedUntilTheirStars) {
    // With 4 stars both buttons show their lock, with PetConfig::Stars neither does. The window is
    // opened again for each number, so it has to read the stars anew.
    for (const uint stars : {4u, PetConfig::Stars}) {
        OwnAll(stars);
        guiManager::Open(eDlgPet, 0);
        Turn(eDlgPet, 2);
        for (const char* button : {"Button(Blood)", "Button(Variation)"})
            EXPECT_EQ(Part(eDlgPet, button)->Find("lock")->IsActive(), stars == 4) << button << stars;
    }
}

}
