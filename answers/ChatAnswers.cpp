/*
 * Passes chat events on to the interface: a new line refreshes the windows and alerts the fight
 * screen, and an answered complaint removes that talker's chat from the cache.
 */
#include "Answers.h"
#include "net/GameKernel.h"
#include "net/SocialCache.h"
#include "net/actions/Social.h"
#include "ui/framework/guiManager.h"
#include "ui/screen/guiFight.h"

namespace game {

static void OnTalk(const MSG_INFO_TALK& message) {
    if (message.ucChannel == eCCGuildBBS) return;  // no tab shows it
    // The windows are refreshed soon rather than at once, unlike for friends and rankings.
    guiManager::UpdateWndsSoon();
    guiManager::GetWnd<guiFight>()->ShowNewChat();
}

static void OnComplain(MSG_INFO_WACTION& message) { SocialCache::Instance().RemoveChatByTalkerId(message.idRole); }

static const Answers chat{[] {
    SocialCache::onTalk.Connect(OnTalk);
    GameKernel::worldActions.Set(actionComplainPlayerTalk, OnComplain);
}};

}
