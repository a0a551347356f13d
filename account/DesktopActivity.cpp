/*
 * Answers by name the calls that a phone's activity would take, using the clipboard and green tips
 * in the account window where a phone would open another app.
 */
#include "DesktopActivity.h"
#include "app/Format.h"
#include "app/Settings.h"
#include "data/DataManager.h"
#include "engine/device.h"
#include "guiQVAccount.h"
#include "ui/framework/guiManager.h"

namespace game {

static void Tell(const std::string& text) { guiManager::GetWnd<guiQVAccount>()->ShowTips(text, Green); }

static void AskToQuit() {  // the second press quits
    constexpr double patience = 2;
    // Starting two seconds before zero makes a press right at the start count as the first.
    // Presses at 10 and 11.5 quit; at 10 and 12 the second only asks again.
    static double pressed = -patience;
    if (Clock::RealTime() - pressed < patience) return Application::Quit();
    pressed = Clock::RealTime();
    Tell(Tables().GetGameTextByORG("再按一次退出游戏"));
}

static void ShowGroup() {  // there is no app that could open it
    const std::string number = Settings::Text("group.id");
    Clipboard::SetText(number, false);
    Tell(Format(Tables().GetGameTextByORG("玩家群号{0}已复制"), {number}));
}

static void Share(const std::string& text) {  // by whatever the player likes
    Clipboard::SetText(text, false);
    Tell(Tables().GetGameTextByORG("邀请已复制，发给朋友吧"));
    // Nobody reports back from a clipboard, so the share counts as finished at once; ChannelBridge
    // listens for this name and enters the reward.
    HostActivity::Tell("OnSharedFinishCallback", "");
}

void StartDesktopActivity() {
    HostActivity::Answer("getMarketUrl", [](auto&) { return Settings::Text("page.market"); });
    // Share returns nothing, so the comma supplies the empty answer. Only the text is used; the
    // picture's path, sent behind it, is not.
    HostActivity::Answer("UCQVShared", [](auto& texts) { return Share(texts.at(0)), ""; });
    HostActivity::Answer("IsPlatformLoginSupport", [](auto& texts) { return texts.at(0) == "GUEST" ? "1" : ""; });
    HostActivity::Answer("UCQuitApp", [](auto&) { return AskToQuit(), ""; });
    HostActivity::Answer("UCOnekeyQQGrounp", [](auto&) { return ShowGroup(), ""; });
}

}
