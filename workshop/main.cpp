// Opens a scene of the folder "scenes" beside this file, or a road of the game, over the game's own resources and tables.
#include "data/DataManager.h"
#include "data/MapLevelData.h"
#include "engine/device.h"
#include "engine/render/display.h"
#include "engine/widgets.h"
#include "ui/framework/guiManager.h"
#include "views/Road.h"
#include "world/GameMapManager.h"
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <iostream>

using namespace game;

static std::unique_ptr<Display> s_display;
static float s_step = -1;  // seconds a frame; below 0: by the clock

static bool Frame() {
    TellTime();
    return s_display->Frame(s_step);
}

static void Tap(std::string_view button) {  // "View/Button", or "View/Field=what is written there"
    const size_t end = std::min(button.find('='), button.size());
    Input::Tap(button.substr(0, end));
    if (end == button.size()) return;
    TextField::Type(button.substr(end + 1));
    TextField::Leave();
}

static uint FirstLevel(const std::string& road) {  // in the light that the environment names
    const char* light = std::getenv("LIGHT");
    for (uint level = 1; const auto row = Tables().GetMapLevelData(level); ++level)
        if (GameMapManager::GenerateSceneName(row->idScene, row->idArea) == road && row->idEnvSet == uint(light ? std::atoi(light) : 0))
            return level;
    return 1;
}

int main(int count, char** values) {
    if (count < 2) return std::cerr << "usage: workshop SCENE [PICTURE SECONDS [BUTTON...]]\n", 2;
    const std::string scene = values[1];
    const std::string folder = Application::GameFolder();
    Application::SetName("mistridge-workshop");
    Resources::SetFolder(folder + "/resources");
    Resources::AddFolder(folder + "/art");
    Resources::AddFolder(SOURCE "/workshop");
    if (!Resources::Has<Template>("scenes/" + scene)) return std::cerr << "there is no scene " << scene << "\n", 2;
    DataManager::programFolder = folder;
    int width = 1080, height = 1920;
    if (const char* size = std::getenv("SIZE")) std::sscanf(size, "%dx%d", &width, &height);
    s_display = Display::Open("Workshop", width, height);
    if (!s_display) return 1;
    if (count > 3) s_step = .02f;  // a picture is the same on each machine

    StartGame(Frame);
    if (Resources::Has<Template>("Levels/" + scene)) {
        const auto hero = TestHero();
        hero->uMapLevel = FirstLevel(scene);
        OpenRoad(scene, hero, Frame);
    } else Scenes::Load(scene);
    // On a road, with the window TestSet.
    if (!std::filesystem::exists(SOURCE "/workshop/scenes/" + scene + ".xml")) guiManager::ShowWnd(eUIFight);

    const int last = count > 3 ? int(50 * std::atof(values[3])) : -1;
    for (int frame = 0; Frame() && (last < 0 || frame < last + 2); ++frame) {
        if (const int button = frame / 20 + 3; frame % 20 == 0 && button > 3 && button < count) Tap(values[button]);
        if (frame == last) Screen::Capture(values[2]);
    }
    Scenes::At(0)->DestroyChildren();
    s_display.reset();
}
