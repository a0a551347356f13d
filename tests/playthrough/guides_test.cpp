// The hand leads a newcomer through all that opens on his way.
#include "Gamer.h"
#include "Newcomer.h"
#include "actors/Pet.h"
#include "actors/Player.h"
#include "data/Pages.h"
#include "data/RouletteConfig.h"
#include "engine/device.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/screen/guiHelp.h"

using namespace game;

static constexpr auto s_hand = "Window(Help)/Button(Hand)";

// Clears away what may cover the hand. Each window is touched only if it is there, so with nothing
// open this merely waits a tenth of a second and can be called in a loop.
static void CloseWindows(Gamer& gamer) {
    constexpr auto companion = "Window(ScreenTip)/image(Result)/effect";  // a new one is presented
    if (Gamer::Sees(companion)) Input::Tap(companion);
    if (guiManager::IsOpen(eDlgCommonShow)) guiManager::GetWnd(eDlgCommonShow)->OnClickClose();
    gamer.Wait(.1);
}

static void TapTheHand(Gamer& gamer, const std::string& name) {
    gamer.Until("the hand of " + name, [&] {
        if (!Gamer::Sees(s_hand)) CloseWindows(gamer);
        // The tap is tried only while the hand is seen, and the wait ends only when the tap
        // reports success.
        return Gamer::Sees(s_hand) && Input::Tap(s_hand);
    });
}

// Lets the newcomer play on until a guide begins. One Newcomer lives through the whole loop, so
// whatever it remembers lasts from turn to turn.
static void PlayUntilTheHandComes(Gamer& gamer) {
    const auto guide = guiManager::GetWnd<guiHelp>();
    const double begin = Clock::RealTime();
    for (Newcomer newcomer; !guide->IsGuiding();) {
        // A failed ASSERT leaves just this function, which is why it returns void. The limit is
        // 900 seconds of real time.
        ASSERT_LT(Clock::RealTime(), begin + 900) << "no hand for a quarter of an hour";
        // Remembered before the pause: if the level rises during those three seconds, a hand may
        // be on its way, and the turn is skipped.
        const uint mapLevel = Hero()->GetPlayerData()->uMapLevel;
        CloseWindows(gamer);
        gamer.Wait(3);
        // Who does nothing that a hand is about to show.
        if (mapLevel == Hero()->GetPlayerData()->uMapLevel && !guide->IsGuiding()) newcomer.Turn();
    }
}

static void ExpectACompanionInTheFight(Gamer& gamer) {
    gamer.Until("a companion in the team", [] { return Hero()->GetFightingPets().size() == 1; });
    // The first wait makes sure that there is a companion at index 0. This one wants him active in
    // the scene and with at least one attack done.
    gamer.Until("the companion fights",
        [] { return Hero()->GetFightingPets()[0]->transform()->IsActiveInTree() && Hero()->GetFightingPets()[0]->GetNormalAttackNum(); });
}

static void ExpectToRideWhatIsSeen(Gamer& gamer) {
    guiManager::Open(eDlgAdvanced, 0);
    gamer.Wait(.5);
    EXPECT_FALSE(Gamer::Sees("Dialog(Advanced)/Button(SetView)"));
    guiManager::HideAllSystemWnd();
}

// One guide from its first hand to its end. The test taps once for each entry of opens and expects
// that window, then calls then, which does nothing unless a scene brings its own check.
struct GuideScene {
    const char* name;
    uint mapLevel;                      // on which it comes
    std::vector<eUIGameWndType> opens;  // by one tap of the hand each
    void (*then)(Gamer&) = [](Gamer&) {};
};

TEST(Playthrough, TheHandLeadsThroughAllThatOpens) {
    // The order is that of the road, so levels may repeat but not fall: companion and ten both
    // come on level 3, one after the other. A window listed twice, as for the mount, stands for
    // two taps within it.
    const std::vector<GuideScene> scenes = {{"boss", 1, {eDlgLevelBoss}},
        {"companion", 3, {eUIFight, eDlgRoulette, eDlgCommonShow, eDlgPet, eDlgPetBattle, eUIFight}, ExpectACompanionInTheFight},
        {"ten", 3, {eUIFight, eDlgRoulette, eDlgCommonShow}}, {"story", 5, {eDlgStoryMisson}},
        {"mount", 6, {eDlgAdvanced, eDlgAdvanced}, ExpectToRideWhatIsSeen}, {"sweep", 7, {eDlgCommon}},
        {"errands", 9, {eUIFight, eDlgDungeon, eDlgPetMission, eDlgPetSelect}}};
    Device device(Device::Off);
    device.Play([&](Gamer& gamer) {
        gamer.server.newcomers = [](_stPlayerData& player) {
            const auto candles = std::make_shared<_stItem>();
            // Raised before use, so the item gets a number not given out yet: a counter at 5 makes
            // item 6 and stays at 6.
            candles->idItem = ++player.uItemSpawnID;
            candles->idData = Tables().GetRouletteConfig().idPetSpinTicket;
            candles->usOverlay = 12;
            player.vecBackpackItem.push_back(candles);
        };
        gamer.EnterAsNewcomer();
        for (const GuideScene& scene : scenes) {
            PlayUntilTheHandComes(gamer);
            EXPECT_EQ(Hero()->GetPlayerData()->uMapLevel, scene.mapLevel) << scene.name;
            for (size_t step = 0; step < scene.opens.size(); step++) {
                // Name and step together tell the pictures apart: the boss scene makes
                // guides_boss0.
                const std::string name = scene.name + std::to_string(step);
                TapTheHand(gamer, name);
                gamer.Until(name, [&] { return guiManager::IsOpen(scene.opens[step]); });
                gamer.Picture("guides_" + name);
            }
            // The guide has to be over and the road in front again before the scene's own check
            // and the search for the next hand.
            gamer.Until("the end of the guide", [] { return !guiManager::IsOpen(eDlgHelp); });
            guiManager::HideAllSystemWnd();
            guiManager::Open(eUIFight, eFightRoad);
            scene.then(gamer);
        }
    });
}
