/*
 * Gathers what the arena pages show as the window opens: ranks, the players set as targets and a
 * refreshed arena page. Later it takes the answer to a WPVP request.
 */
#include "guiPvp.h"
#include "app/ChannelInterface.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "net/RankCache.h"
#include "net/SocialCache.h"
#include "net/eRankType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "uiArenaPage.h"

namespace game {

static Registered<guiPvp> registered;

void guiPvp::Show() {
    uiPagesWnd::Show();
    if (ChannelInterface::IsStrictChannel()) Bind<Image>("versus")->SetSprite("ui2/Img_4_119_");
    RankCache::Instance().AskForRanks(eRTPVPRank);
    // These ranks are asked for only once that mode is open.
    if (guiManager::CheckSystemOpen(eLTWPVP, false)) RankCache::Instance().AskForRanks(eRTWPVPRank);
    if (!Me()) return;
    for (const uint id : Me()->arrPVPTarget) SocialCache::Instance().AskForPlayer(id);
    GetPage<uiArenaPage>()->OnClickPVPReflash();
}

// Asked about the window as a whole, the arena page alone decides.
bool guiPvp::IsRedPointLogic(uint index) { return uiPagesWnd::IsRedPointLogic(index == AnyRedPoint ? uint(ePvpArena) : index); }

void guiPvp::OnWPvpRequestCallback(uint uResultFlag) {
    // 0 and NONE each have their own tip; any other result is silent. The button is refreshed in
    // every case.
    if (!uResultFlag || uResultFlag == NONE) guiManager::ShowTip(Red, guiManager::GetGameText(uResultFlag ? 313 : 297));
    _world->ShowWPvpChallengeBtn();
}

}
