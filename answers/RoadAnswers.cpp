// Who else is on the road: other players who come by, and monsters with a bounty on them.
#include "Answers.h"
#include "data/GameConfig.h"
#include "net/BossCache.h"
#include "net/GameKernel.h"
#include "net/actions/Challenges.h"
#include "net/actions/Road.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"

namespace game {

// False as long as there is no hero, so the handlers below may use Me() once it has said yes.
static bool IsMe(uint idRole) { return Me() && Me()->idRole == idRole; }

// Only uData1 of 1 means that the monster is his; then the window goes and the battle starts.
// Otherwise he is told that he came too late.
static void OnBountyTaken(MSG_INFO_WACTION& m) {
    if (m.uData1 != 1) return guiManager::ShowTip(Red, Tables().GetGameTextByORG("没有抢到怪物!"));
    guiManager::HideWnd(eDlgTrial);
    GameActivityManager::Instance()->Start(HunterBattle());
}

static void OnBountyKilled(MSG_INFO_WACTION& m) {
    BossCache::Instance()._uLeaveHunterMonsterAmount = m.uData3;
    if (IsMe(m.stRoleCommon->idRole)) Raise(Me()->uHunterScore, 1);
}

// Everyone sees the tip and the new count of monsters; score and price concern only the one who
// set the bounty.
static void OnBountySet(MSG_INFO_WACTION& m) {
    guiManager::ShowTip(Green, Format(Tables().GetGameTextByORG("{0}发起了怪物悬赏"), {Label::Escape(m.stRoleCommon->szName)}));
    BossCache::Instance()._uLeaveHunterMonsterAmount = m.uData3;
    if (!IsMe(m.idRole)) return;
    const GameConfig& config = Tables().GetGameConfig();
    Raise(Me()->uHunterScore, config.uHunterWiveBuyMyKillAmount);
    // Takes at most what he has, as the number is unsigned: 30 diamonds at a price of 50 leave 0
    // and don't wrap.
    Mine().SetDiamond(Me()->uDiamonds - std::min(Me()->uDiamonds, config.uHunterWiveBuyDiamonds));
}

// The visit needs no show; it is answered at once with a request that finishes it.
static const Answers visitors{{actionIdelSNS, nullptr, [](auto&) { Server().Request_Action(actionIdleSNSFinish); }}};
static const Answers bounties{[] {
    GameKernel::worldActions.Set(actionHunterC2WKillOne, OnBountyTaken);
    GameKernel::worldActions.Set(actionHunterC2WKillOneFinish, OnBountyKilled);
    GameKernel::worldActions.Set(actionHunterActiveOne, OnBountySet);
}};

}
