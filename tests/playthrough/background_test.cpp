// A phone puts the program away and brings it back at any moment, perhaps in another network.
#include "Gamer.h"
#include "engine/device.h"
#include "engine/widgets.h"
#include "ui/framework/Hero.h"
#include "ui/framework/guiManager.h"
#include <SDL.h>
#include <ctime>
#include <png.h>

using namespace game;

static void Tell(uint32_t type) {
    SDL_Event event{};
    event.type = type;
    SDL_PushEvent(&event);
}

static void PutAway(Gamer& gamer, const std::string& moment) {
    SCOPED_TRACE(moment);
    Tell(SDL_APP_WILLENTERBACKGROUND), Tell(SDL_APP_DIDENTERBACKGROUND);
    EXPECT_TRUE(Engine::IsPaused());  // the system may not wait for another frame
    const unsigned frame = Clock::Frame();
    const double start = Clock::RealTime();
    const Operation picture = Screen::Capture("/dev/null");
    // Once the pictures are there that were on their way.
    gamer.Until(
        "the processor to rest",
        [&] {
            const std::clock_t before = std::clock();
            gamer.Wait(.5);
            return std::clock() - before < CLOCKS_PER_SEC / 10;
        },
        20);
    EXPECT_LE(Clock::Frame() - frame, 12 * (Clock::RealTime() - start) + 1);
    EXPECT_FALSE(picture.IsDone());  // nothing was drawn

    SDL_Window* window = SDL_GL_GetCurrentWindow();  // another program needed its memory and that of the graphics card
    SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
    SDL_GL_CreateContext(window);
    Tell(SDL_APP_LOWMEMORY);
    Tell(SDL_APP_WILLENTERFOREGROUND), Tell(SDL_APP_DIDENTERFOREGROUND), Tell(SDL_RENDER_DEVICE_RESET);
    gamer.Wait(.1);
    EXPECT_FALSE(Engine::IsPaused());
    gamer.Picture("background_" + moment);
}

using Pixels = std::vector<png_byte>;

static Pixels Look(Gamer& gamer) {
    const std::string file = Application::DataFolder() + "look.png";
    gamer.Wait(1);
    const Operation picture = Screen::Capture(file);
    gamer.Until("a picture", [&] { return picture.IsDone(); });
    png_image image{nullptr, PNG_IMAGE_VERSION, 0, 0, 0, 0, 0, 0, {}};
    png_image_begin_read_from_file(&image, file.c_str());
    image.format = PNG_FORMAT_GRAY;
    Pixels pixels(PNG_IMAGE_SIZE(image));
    EXPECT_TRUE(png_image_finish_read(&image, nullptr, pixels.data(), 0, nullptr));
    return pixels;
}
static bool IsSame(const Pixels& one, const Pixels& other) {
    int different = 0;
    for (size_t i = 0; i < one.size(); ++i) different += std::abs(one[i] - other.at(i)) > 16;
    return different < 1000;  // pictures lie at other places of their textures: an edge may be rounded otherwise
}
static Pixels LookAtStill(Gamer& gamer) {  // once the window has opened
    Pixels seen = Look(gamer);
    gamer.Until("a still picture", [&] {
        const Pixels last = std::exchange(seen, Look(gamer));
        return IsSame(last, seen);
    });
    return seen;
}

static void Fight(Gamer& gamer) {
    const uint coins = Hero()->GetCoin();
    gamer.Until("a fight", [=] { return Hero()->GetCoin() > coins; });
}

TEST(Playthrough, WhoPutsThePhoneAwayGoesOnWhereHeWas) {
    Device device;
    device.Play([](Gamer& gamer) {
        // A new level, which would be told over the window, is far.
        gamer.server.newcomers = [](_stPlayerData& hero) { hero.uLevel = 10; };
        gamer.See("LOGO");
        PutAway(gamer, "1_logo");
        gamer.See("Window(Loading)");
        PutAway(gamer, "2_loading");
        gamer.EnterAsNewcomer();
        gamer.Until("the first enemies", [] { return bool(Hero()->GetAttackTarget()); });
        PutAway(gamer, "3_fight");
        Fight(gamer);

        guiManager::ShowWnd(eDlgMail);  // in which nothing moves
        const Pixels before = LookAtStill(gamer);
        PutAway(gamer, "4_window");
        EXPECT_TRUE(guiManager::IsOpen(eDlgMail));
        EXPECT_TRUE(IsSame(before, LookAtStill(gamer)));
        guiManager::HideWnd(eDlgMail);
        Fight(gamer);

        gamer.server.Sessions().at(0)->connection.Close();  // another network
        PutAway(gamer, "5_lost_link");
        gamer.See("Dialog(Reconnect)");
        PutAway(gamer, "6_dialog");
        gamer.Tap("Dialog(Reconnect)/Button (Confrim)");
        PutAway(gamer, "7_way_back");
        gamer.StandOnTheRoad();
        Fight(gamer);
        gamer.Picture("background_8_another_network");
    });
}
