#include "DesktopActivity.h"
#include "data/DataManager.h"
#include "engine/device.h"
#include "ui/framework/guiManager.h"

namespace game {

static void AskToQuit() {  // the second press quits
    constexpr double patience = 2;
    static double pressed = -patience;
    if (Clock::RealTime() - pressed < patience) return Application::Quit();
    pressed = Clock::RealTime();
    guiManager::ShowTip(Green, DataManager::Instance()->GetGameTextByORG("再按一次退出游戏"));
}

void StartDesktopActivity() {
    HostActivity::Answer("IsPlatformLoginSupport", [](auto& texts) { return texts.at(0) == "GUEST" ? "1" : ""; });
    HostActivity::Answer("UCQuitApp", [](auto&) { return AskToQuit(), ""; });
}

}
