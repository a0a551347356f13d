// What the world tells all players: kills, victories, lucky spins, who is there.
#include "Answers.h"
#include "data/AdvancedConfig.h"
#include "data/BossConfig.h"
#include "data/MonsterData.h"
#include "data/PetConfig.h"
#include "data/PvpConfig.h"
#include "net/BossCache.h"
#include "net/GameKernel.h"
#include "net/RankCache.h"
#include "net/SocialCache.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/actions/Growth.h"
#include "net/actions/Market.h"
#include "net/actions/Pets.h"
#include "net/actions/Social.h"
#include "net/eRankType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/pets/guiRoulette.h"
#include "ui/screen/guiFight.h"

namespace game {

using M = MSG_INFO_WACTION;

// Also false while no account is loaded, so callers may ask before login.
static bool IsMe(uint idRole) { return Me() && Me()->idRole == idRole; }
static std::string Name(const std::string& name) { return Label::Escape(name); }  // of another player
static void Tell(uint idText, const auto&... values) { guiManager::ShowTV(guiManager::GetGameText(idText, values...), 5); }

// The arenas and the world's boss

static void OnWorldBossHit(M& m) {
    const _stRankPlayerBase& player = *m.stRoleCommon;
    BossCache::Instance().SetWorldBossHP(m.uData3);
    // No health left means that this blow killed the boss. The comma keeps both calls under the
    // one condition.
    if (!m.uData3) BossCache::Instance().SetWorldBossLastKiller(player.szName), Tell(298, Name(player.szName));
    // uData2 is the damage of this blow, added to the total known so far. A player who is not in
    // the loaded ranking has no total to add to and is passed over.
    if (const auto entry = RankCache::Instance().GetRankMemberById(eRTWorldBossRank, player.idRole))
        RankCache::Instance().UpdateRankListInfo(eRTWorldBossRank, player.idRole, entry->uKeyValue + m.uData2);
    if (IsMe(player.idRole)) RankCache::Instance().AskForRanks(eRTWorldBossRank, true);
    else RankCache::Instance().RenewRanks(eRTWorldBossRank, player.idRole);
}

static void OnNewLeague(M& m) {
    // A league the tables don't know is not announced, but the hero's own ranking is still asked
    // for.
    if (const auto league = Tables().GetWPvpConfig().GetWPVPLevelData(m.uData3))
        Tell(302, Name(m.stRoleCommon->szName), league->gtName.GetText());
    if (IsMe(m.idRole)) RankCache::Instance().AskForRanks(eRTWPVPRank, true);
}
static void OnWorldPvpTop(M& m) {
    // The place announced is uData2, while the ranking is kept by uData3. In OnArenaTop uData2
    // serves for both, since the arena ranks by place.
    Tell(301, Name(m.stRoleCommon->szName), m.uData2);
    RankCache::Instance().RenewRanks(eRTWPVPRank, m.idRole);
    RankCache::Instance().UpdateRankListInfo(eRTWPVPRank, m.idRole, m.uData3);
}
// An arena victory swaps two places. If he rises from 12 to 5, uData2 is 5 and the keys hold 12
// and 5, so left becomes 12: whoever stood at 5 is moved to 12 in the ranking, on the cards of the
// hero's opponents and in the hero's own account.
static void OnArenaTop(M& m) {
    Tell(m.uData3 == 1 ? 299 : 300, Name(m.stRoleCommon->szName), m.uData2);
    RankCache& ranks = RankCache::Instance();
    ranks.RenewRanks(eRTPVPRank, m.idRole);
    const _stRankPlayerBase& who = *m.stRoleCommon;
    // His old place, where whom he has beaten stands now; else the keys may tell of his looks.
    const uint left = who.uKeyExt2 == m.uData2 ? who.uKeyExt1 : 0;
    // With left at 0 the old place is unknown, and nobody is moved. The winner himself is
    // excluded, as he may be listed at the new place already.
    for (uint i = 0; left && i < ranks.GetRankListCnt(eRTPVPRank); ++i)
        if (const auto other = ranks.GetRankMemberByIdx(eRTPVPRank, i); other->uKeyValue == m.uData2 && other->idRole != m.idRole) {
            ranks.UpdateRankListInfo(eRTPVPRank, other->idRole, left);
            break;
        }
    // Comes after the search above, which looks for the loser by the place the winner is now
    // given.
    ranks.UpdateRankListInfo(eRTPVPRank, m.idRole, m.uData2);
    // The ranking is done. What follows concerns the hero's opponents and his own place, so it
    // needs a known old place, an account, and a winner other than the hero, whose own result is
    // handled by OnArenaEnd.
    if (!left || !Me() || IsMe(m.idRole)) return;
    for (const uint id : Me()->arrPVPTarget)  // their cards tell whose place is worth a ticket
        if (const auto one = SocialCache::Instance().GetPlayerInfoFromPool(id)) {
            // The same swap on the cached cards: the winner's gets the new place, and the card
            // that showed this place gets the one he left.
            if (id == m.idRole) one->uPVPRank = m.uData2;
            else if (one->uPVPRank == m.uData2) one->uPVPRank = left;
        }
    // If the hero held the place that was taken, he is the loser and falls back to the winner's
    // old one, in his account and in the ranking alike.
    if (Me()->uPVPRank != m.uData2) return;
    Me()->uPVPRank = left;
    ranks.UpdateRankListInfo(eRTPVPRank, Me()->idRole, left);
}

// Field bosses

static std::string NameOfBoss(uint idBoss) {  // "": there is none
    // Goes from the boss to its monster and takes the name from there. A gap at either step gives
    // the empty string, which the handlers below take as a reason to ignore the message.
    const auto boss = Tables().GetBossConfig().GetBossData(idBoss);
    const auto monster = boss ? Tables().GetMonsterData(boss->idMonsterData) : nullptr;
    return monster ? monster->gtName.GetText() : "";
}

static void OnFieldBossChange(M& m) {
    constexpr uint aMinute = 60;
    const uint now = Now();
    if (const auto boss = BossCache::Instance().GetMoorBoss(m.uData1)) {
        // With uData2 set, just the reward time is stamped. Without it the boss has appeared anew,
        // and its whole record starts over.
        if (m.uData2) {
            boss->uRewardTime = now;
        } else {
            // The reset below wipes the id too, so it is saved first and put back.
            const uint id = boss->idBossMoor;
            *boss = {};
            boss->idBossMoor = id;
            boss->uSpawnTime = now;
            boss->uHp = NONE;
        }
    } else if (uint& asked = BossCache::Instance()._uMoorBossesAskedAt; now > asked + aMinute) {
        // Stamped before the request goes out, so a burst of messages about unknown bosses asks
        // once. Asked at 1000, the next request can go at 1061.
        asked = now;
        Server().Request_World_Action(actionWCMoorBossInfo);
    }
}
static void OnFieldBosses(M& m) { BossCache::Instance().SetMoorBosses(std::get<Records<_stMoorBoss>>(m.listData)); }
static void OnFieldBossTaken(M& m) {  // he attacks it; whoever does so first owns it
    const auto boss = BossCache::Instance().GetMoorBoss(m.uData2);
    if (!boss || NameOfBoss(m.uData2).empty()) return Log::Error("actionWMoorBossOwnerBC Error!");
    const uint now = Now();
    // Must stand before idOwner is set below: the announcement and the owner time belong to a boss
    // that had no owner until now.
    if (!boss->idOwner) Tell(308, Name(m.stRoleCommon->szName), NameOfBoss(m.uData2)), boss->uOwnerTime = now;
    boss->idOwner = m.idRole;
    boss->szName = m.stRoleCommon->szName;
    boss->uChallengeTime = now;
    boss->uHp = m.uData3;
}
static void OnFieldBossLeft(M& m) {
    const auto boss = BossCache::Instance().GetMoorBoss(m.uData2);
    if (!boss || NameOfBoss(m.uData2).empty()) return;
    boss->uChallengeTime = 0;
    boss->uHp = m.uData3;
    // Health left over means that he gave up or lost, none that the boss fell; the two have
    // different texts.
    Tell(m.uData3 ? 307 : 309, Name(m.stRoleCommon->szName), NameOfBoss(m.uData2));
}
static void OnFieldDuel(M& m) {
    const auto boss = BossCache::Instance().GetMoorBoss(m.uData2);
    if (!boss || NameOfBoss(m.uData2).empty()) return;
    // Copied before a won duel overwrites the name, because the announcement at the end still
    // names the former owner.
    const std::string owner = boss->szName;
    boss->uChallengeTime = 0;
    // Set when the challenger has won: he takes over the boss, and his owner time begins now.
    // Otherwise the owner stays, and the duel just ends.
    if (m.uData3) {
        boss->idOwner = m.stRoleCommon->idRole;
        boss->uOwnerTime = Now();
        boss->szName = m.stRoleCommon->szName;
    }
    Tell(m.uData3 ? 311 : 310, Name(m.stRoleCommon->szName), NameOfBoss(m.uData2), Name(owner));
}

// Players

static void OnPlayerInfo(M& m) {
    // A role id of 0 stands for a player who was not found; nothing is put into the pool then.
    if (!m.idRole) return guiManager::ShowTip(Red, guiManager::GetGameText(314));
    SocialCache::Instance().AddPlayerInfoPool(m.stRoleInfo);
}

static void OnPlayersFound(M& m) { SocialCache::Instance().SetFriendSearchResult(std::get<Records<_stRankPlayerBase>>(m.listData)); }
static void OnExpeditionGroup(M& m) {
    SocialCache::Instance().SetExpeditionGroup(m.stExpeditionGroup);
    SocialCache::Instance().UpdateExpeditionSort();
}

// Changes a friend in place. An id that is not among the friends is ignored.
static void SetFriend(uint idRole, auto change) {
    if (const auto one = SocialCache::Instance().GetFriend(idRole)) change(*one);
}

static void OnLuckySpins(M& m) {
    const auto& lines = std::get<Records<_stBlog>>(m.listData);
    SocialCache::Instance().SetBlog(m.uData2, lines);
    const auto screen = guiManager::GetWnd<guiFight>();
    // The message brings the whole list, so the old lines go before the new ones are shown.
    screen->ClearMiniMessage();
    for (const auto& line : lines) screen->ShowMiniMessage(GetBlogString(line, guiManager::GetGameText(348)));
}

static void OnTV(M& m) {
    const std::string name = Name(m.stRoleCommon->szName);
    constexpr uint ofLine = 10000;  // below it the step
    const uint line = m.uData3 / ofLine;
    if (m.uData2 == actionAdvancedFeed && line < eAdvancedTypeMax) Tell(304 + line, name, m.uData3 % ofLine);
    if (m.uData2 != actionPetSummon) return;
    if (const auto pet = Tables().GetPetData(m.uData3)) Tell(303, name, pet->gtName.GetText());
}

// Uses the constructor that takes a function, because the list form connects to
// GameKernel::actions, and these messages arrive through worldActions with another message type.
static const Answers world{[] {
    const std::pair<uint, void (*)(M&)> answers[] = {
        {actionWorldBossKill, OnWorldBossHit},
        {actionWPVPNewStepBC, OnNewLeague},
        {actionWPVPTop50BC, OnWorldPvpTop},
        {actionPVPTopBC, OnArenaTop},
        {actionWMoorBossReviveBC, OnFieldBossChange},
        {actionWMoorBossOwnerBC, OnFieldBossTaken},
        {actionWMoorBossOwnerConfirm, OnFieldBossLeft},
        {actionWMoorBossChallengeBC, OnFieldDuel},
        {actionWRequestPlayerInfo, OnPlayerInfo},
        {actionC2WRouletteBlog, OnLuckySpins},
        {actionTVBC, OnTV},
        {actionW2CExpeditionList, OnExpeditionGroup},
        {actionWCMoorBossInfo, OnFieldBosses},
        {actionWCPlayerSearch, OnPlayersFound},
        {actionW2CFriendInviteOk, [](M& m) { SetFriend(m.uData1, [](auto& one) { one.ucSNS = eFriendSNSTogether; }); }},
        {actionC2WFriendDelete, [](M& m) { SocialCache::Instance().DeleteFriend(m.uData1); }},
        {actionW2CFriendGiftNotify, [](M& m) { SetFriend(m.uData1, [](auto& one) { one.ucFlag = 1; }); }},
        {actionW2CFriendOnlineNotify, [](M& m) { SetFriend(m.uData1, [](auto& one) { one.ucOnline = 1; }); }},
        {actionW2CFriendOfflineNotify, [](M& m) { SetFriend(m.uData1, [](auto& one) { one.ucOnline = 0; }); }},
    };
    for (const auto& [action, call] : answers) GameKernel::worldActions.Set(action, call);
    // Changes in friends and rankings can come without one of the answers above, so the windows
    // are refreshed from these events as well.
    SocialCache::onFriends.Connect(guiManager::UpdateWnds);
    GameKernel::onRank.Connect([](uint) { guiManager::UpdateWnds(); });
}};

}
