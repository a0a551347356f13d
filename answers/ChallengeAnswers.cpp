// Bosses, trials, dungeons, arenas, the expedition and the underworld: what is heard and seen when something came of them.
#include "Answers.h"
#include "RewardAnswers.h"
#include "actors/Duels.h"
#include "app/AudioManager.h"
#include "net/BossCache.h"
#include "net/GameKernel.h"
#include "net/RankCache.h"
#include "net/Robots.h"
#include "net/SocialCache.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/actions/Road.h"
#include "net/eMoneyType.h"
#include "net/eRankType.h"
#include "ui/challenge/guiPvp.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiCommonShow.h"
#include "ui/framework/guiManager.h"
#include "ui/screen/guiFight.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

// What a won fight has brought lies in a chest.
static void ShowSpoils(MSG_INFO_ACTION& m, uint idTitle) {
    // Inside a copy the window opens even when nothing was won; outside it an empty list is
    // dropped.
    if (m.arrItemList.empty() && !GameMapManager::Instance()->IsInGameCopy()) return;  // told once more after a lost link: he has had it
    GameKernel::Instance().listWon = m.arrItemList;
    guiManager::Open(eDlgCommonShow, eResultSpoils, idTitle, Game_Activity);
}
static void OnWon(MSG_INFO_ACTION& m) { ShowSpoils(m, 164); }
static void OnFieldBossEnd(MSG_INFO_ACTION& m) { ShowSpoils(m, 290); }
static void OnWorldBossEnd(MSG_INFO_ACTION& m) { ShowSpoils(m, m.idRole ? 290 : 289); }  // for the last blow, or for taking part

static void OnSweep(MSG_INFO_ACTION& m) {
    // Coins are dressed up as an item, with the amount in the first random attribute, so that
    // TellItem can announce them. An amount of 0 is not announced, and neither is an experience of
    // 0.
    _stEquipItem coins;
    coins.idData = eMoneyCoin;
    coins.arrRandomAttr[0] = m.uData2;
    if (m.uData2) TellItem(coins, .2f);
    if (m.uData1) guiManager::AddScreenPopTxt("icon/exp", guiManager::GetGameText(292) + " +" + std::to_string(m.uData1), White, .2f);
    guiManager::Open(eDlgCommon, eCommonSweepFight, true);
}

static void OnExpedition(MSG_INFO_ACTION& m) { SocialCache::Instance().SetExpeditionScore(m.uData1); }

static void OnOpponents(MSG_INFO_ACTION& m) {
    // Empty places among the targets are skipped. OnArena later takes its opponent from this pool.
    for (const auto& opponent : m.arrPVPTarget)
        if (opponent) SocialCache::Instance().AddPlayerInfoPool(opponent);
}

static void OnUnderworld(MSG_INFO_ACTION&) {
    for (const uint id : Me()->arrUnderWorldTodayTarget) SocialCache::Instance().AskForPlayer(id);
}

static void OnArenaEnd(MSG_INFO_ACTION& m) {
    // The account has the new rank by now, so the old one must come from the standing kept from
    // before.
    const Standing before = GetStandingBefore();
    const auto orLast = [](uint rank) { return rank ? rank : UNRANKED; };  // who had none comes from behind the last one
    const uint best = orLast(before.uBestRank);
    RankCache::Instance().UpdateRankListInfo(eRTPVPRank, Me()->idRole, m.uData2);
    // The gain counts against his best rank, not his last. With a best of 40, a win that leads to
    // 25 gains 15, and one that leads to 45 gains 0. The comparison also keeps the unsigned
    // subtraction from wrapping.
    guiManager::GetWnd<guiCommonShow>()->ShowArenaResult({.isWon = m.idRole != 0,
        .oldRank = orLast(before.uRank),
        .rankMaxGain = m.idRole && m.uData2 < best ? best - m.uData2 : 0,
        .diamonds = m.uData3,
        .items = m.arrItemList});
}
static void OnWorldPvpEnd(MSG_INFO_ACTION& m) {
    RankCache::Instance().UpdateRankListInfo(eRTWPVPRank, Me()->idRole, m.uData2);
    // No ranks are passed here, unlike in the arena.
    guiManager::GetWnd<guiCommonShow>()->ShowArenaResult({.isWon = m.idRole != 0, .isWorld = true, .items = m.arrItemList});
}

// The common way into a granted fight. It closes the window the request came from, settles a
// search for an opponent that is still due, and then starts the battle, or leaves it to that
// window's Restart while the hero is in a copy.
static void Fight(const Battle& battle, eUIGameWndType from) {
    guiManager::HideWnd(from);
    // A search whose turn came in between was never asked.
    if (const auto duels = guiManager::GetWnd<guiPvp>(); duels->IsOpponentDue()) duels->OnWPvpRequestCallback(true);
    // A lost link has given his ticket back.
    const auto later = [=, hero = Player::Self()] {
        // Goes through Fight from the top, so if he is in a copy again by then, the battle is put
        // off once more.
        if (hero) Fight(battle, from);
    };
    // He began another fight before the answer came.
    if (GameMapManager::Instance()->IsInGameCopy()) guiManager::GetWnd(from)->Restart("granted", 1, later);
    else GameActivityManager::Instance()->Start(battle);
}

// Who may not fight reads why.
static void Refuse(uint idText) { guiManager::ShowTip(Red, guiManager::GetGameText(idText)); }

static void OnWorldBoss(MSG_INFO_ACTION& m) {
    // uData1 is the health the boss has left, and the battle starts with it. At 0 the boss is
    // dead: the player is told so, and the cached health is set to match.
    if (m.uData1) return Fight(WorldBossBattle(m.uData1), eDlgBoss);
    Refuse(295);
    BossCache::Instance().SetWorldBossHP(0);
}
static void OnWorldPvp(MSG_INFO_ACTION& m) {
    // The search is answered before Fight, whatever the result, so that the window learns of a
    // failure too.
    guiManager::GetWnd<guiPvp>()->OnWPvpRequestCallback(m.uData2);
    // Neither 0 nor NONE brings an opponent, so both end here without a fight.
    if (m.uData2 && m.uData2 != NONE) Fight(Duel(SimulationRobotData(m.stRoleInfo), true), eDlgPVP);
}
// idRole carries the boss's id here, and the battle takes its health from the cache. An id of 0 is
// a refusal, told only outside a copy; an unknown id other than 0 is passed over silently.
static void OnFieldBoss(MSG_INFO_ACTION& m) {
    const auto boss = BossCache::Instance().GetMoorBoss(m.idRole);
    if (boss) Fight(FieldBossBattle(m.idRole, boss->uHp), eDlgBoss);
    else if (!m.idRole && !GameMapManager::Instance()->IsInGameCopy()) Refuse(296);
}
static void OnFieldDuel(MSG_INFO_ACTION& m) {
    // Both a missing record and one with a role id of 0 mean that there is nobody to fight.
    if (!m.stRoleInfo || !m.stRoleInfo->idRole) Refuse(296);
    else Fight(FieldDuel(m.stRoleInfo, m.uData2, m.uData3), eDlgBoss);
}
static void OnArena(MSG_INFO_ACTION& m) {
    // Or it was decided at once.
    if (!m.uData2) Fight(Duel(SimulationRobotData(SocialCache::Instance().GetPlayerInfoFromPool(m.idRole)), false), eDlgPVP);
}

// Requests that were granted lead through Fight into a battle, and the finish actions show what
// came of it. actionWorldBossKill is also connected as a world message, where it updates the boss
// for everybody; here it ends the hero's own fight.
static const Answers challenges{
    {actionWorldBossWantKill, nullptr, OnWorldBoss},
    {actionWPVPChallengeReq, nullptr, OnWorldPvp},
    {actionMoorBossWantKill, nullptr, OnFieldBoss},
    {actionMoorBossChallenge, nullptr, OnFieldDuel},
    {actionSweepFight, nullptr, OnSweep},
    {actionTrialChallengeFinish, nullptr, OnWon},
    {actionExpeditionChallengeFinish, nullptr, OnExpedition},
    {actionWorldBossKill, nullptr, OnWorldBossEnd},
    {actionWorldBossAddPower, "ui_event_tip", [](auto&) { guiManager::GetWnd<guiFight>()->OnWorldBossAddPower(); }},
    {actionMaterialCopymapChallenge, nullptr, OnWon},
    {actionWPVPChallengeFinish, nullptr, OnWorldPvpEnd},
    {actionPVPChallenge, nullptr, OnArena},
    {actionPVPReflashReq, nullptr, OnOpponents},
    {actionPVPChallengeFinish, nullptr, OnArenaEnd},
    {actionMoorBossKillFinish, nullptr, OnFieldBossEnd},
    {actionMoorBossChallengeFinish, nullptr, OnFieldBossEnd},
    {actionGetTrialTowerReward, nullptr, OnWon},
    {actionUnderworldSelectType, nullptr, OnUnderworld},
    {actionUnderworldGetReward, nullptr, OnWon},
};

}
