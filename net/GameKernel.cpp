/*
 * Routes the server's messages to the caches, the account record and the listeners, and keeps the
 * heartbeat. Login runs through three actions: the first brings the account record, the next two
 * fill in its items, and the last calls EnterGame, whose event lets the hero be made. From then on
 * an answer changes the account first, then runs its table entry, then raises the events. Process
 * counts down to the heartbeat that each MSG_FEEL sets going.
 */
#include "GameKernel.h"
#include "BossCache.h"
#include "Enumerations.h"
#include "GameRounds.h"
#include "GuildCache.h"
#include "MailCache.h"
#include "Network.h"
#include "RankCache.h"
#include "ServerClock.h"
#include "SocialCache.h"
#include "actions/Challenges.h"
#include "actions/Guild.h"
#include "actions/Link.h"
#include "app/AudioManager.h"
#include "app/Calendar.h"
#include "app/ChannelInterface.h"
#include "data/DataManager.h"
#include "data/SpecialActivityConfig.h"
#include <set>

namespace game {

constexpr double HEARTBEAT = 30;       // seconds from the server's heartbeat to the client's
constexpr uint UPDATE_EXIT = 300;      // from the notice of an update to the forced exit

void GameKernel::Process() {
    if (!GameRounds::Instance().IsInGame()) return;
    _fTodayOnlineTime += Clock::FixedDelta();
    ServerClock::Instance().Pass(Clock::FixedDelta());
    if (_fFeelTimeLeave <= 0) return;
    _fFeelTimeLeave -= Clock::FixedDelta();
    // Crossing zero sends one heartbeat; the check above then keeps still until the next MSG_FEEL
    // sets 30 again.
    if (_fFeelTimeLeave <= 0) Feel();
}

void GameKernel::Feel() {
    if (HasHero()) Network::Instance()->Request_Feel(ServerClock::Instance().GetServerTime(false), _hero->CalculateFightValue());
}

void GameKernel::OnReconnectBegin() {
    // State goes first, so that listeners of onReconnect find it already forgotten.
    ServerState::ForgetAll();
    _uServerUpdateMinutes = 0;
    onReconnect();
}

void GameKernel::ForgetPlayer() {
    // A fresh kernel is assigned over this one, which would destroy the hero's state too; the
    // static tables and events aren't touched.
    auto hero = std::move(_hero);
    *this = GameKernel();
    _hero = std::move(hero);
    ServerState::EndAll();
}

void GameKernel::OnNewDay() {
    constexpr uint late = 60;  // by which the own clock may be behind: what begins today would not be seen
    ServerClock& clock = ServerClock::Instance();
    // At 40 seconds before midnight the clock is moved on to midnight. Just past it the end of the
    // day is far off and nothing is changed.
    if (const uint midnight = clock.GetServerTodayEndTime(); midnight - clock.GetServerTime() < late) clock.SetServerTime(midnight);
    _fTodayOnlineTime = 0;
    RankCache::Instance().AskForNewRanks();
    onNewDay();
}

// The casts are to references: a record that isn't of its command's type throws std::bad_cast.
void GameKernel::OnMsgCallback(uint cmd, MSG_INFO& record) {
    switch (cmd) {
    case MSG_ROLELIST: return OnMsgCallback_RoleList(dynamic_cast<MSG_INFO_ROLELIST&>(record));
    case MSG_RANK: return OnMsgCallback_Rank(dynamic_cast<MSG_INFO_RANK_LIST&>(record));
    case MSG_FRIENDLIST: return SocialCache::Instance().OnMsgCallback_FriendList(dynamic_cast<MSG_INFO_FRIEND_LIST&>(record));
    case MSG_MAIL: return MailCache::Instance().OnMsgCallback_Mail(dynamic_cast<MSG_INFO_MAIL&>(record));
    case MSG_TALK: return SocialCache::Instance().OnMsgCallback_Talk(dynamic_cast<MSG_INFO_TALK&>(record));
    case MSG_FEEL: return OnMsgCallback_Feel(dynamic_cast<MSG_INFO_FEEL&>(record));
    case MSG_ACTION: return OnMsgCallback_Action(dynamic_cast<MSG_INFO_ACTION&>(record));
    case MSG_WACTION: return OnMsgCallback_WAction(dynamic_cast<MSG_INFO_WACTION&>(record));
    case MSG_ROUND: return GameRounds::Instance().OnMsgCallback_Round(dynamic_cast<MSG_INFO_ROUND&>(record));
    default: Log::Error("OnMsgCallback CMD" + std::to_string(cmd));
    }
}

void GameKernel::OnMsgCallback_RoleList(const MSG_INFO_ROLELIST& message) {
    GameRounds::Instance().LeaveGame();
    SocialCache::Instance().ForgetPlayers();
    std::set<uint> known;
    // The ids are gathered before the list is replaced: with 3 and 5 known, a list of 3, 5, 9
    // reports 9. When none were known, the first entry counts as new.
    for (const Shared<_stRoleSynch>& role : _listRoleInfo) known.insert(role->idRole);
    _listRoleInfo = message._arrInfo;
    const auto fresh = std::ranges::find_if(_listRoleInfo, [&](const Shared<_stRoleSynch>& role) { return !known.contains(role->idRole); });
    onRoleList(fresh == _listRoleInfo.end() ? 0 : (*fresh)->idRole);
}

void GameKernel::OnMsgCallback_Rank(const MSG_INFO_RANK_LIST& message) {
    RankCache::Instance().TakeRankList(message);
    GuildCache::Instance().TakeGuildList(message);
    BossCache::Instance().TakeWorldBossRank(message);
    // Raised last, so that listeners find the caches filled. TakeWorldBossRank passes over lists
    // of other types by itself.
    onRank(message.ucRankType);
}

void GameKernel::OnMsgCallback_Feel(const MSG_INFO_FEEL& message) {
    _fFeelTimeLeave = HEARTBEAT;
    ServerClock::Instance().SetServerTime(message.uTime);
    _uTopAveragePower = message.uFPower;
}

void GameKernel::OnMsgCallback_Action(MSG_INFO_ACTION& message) {
    const uint action = message.usAction;
    _uLastMsgAction = action;
    GameRounds::Instance().untold.OnAnswer(action);
    const auto fail = [&] { Log::Error("OnMsgCallback_Action ERROR" + std::to_string(action)); };
    if (!_stPlayerInfo && (action == actionRoleEnterMapII || action == actionRoleEnterMapIII)) return fail();
    switch (action) {
    case actionServerMessageTip:
    case actionServerMessageDlg:
    case actionServerMessageUrl:
    case actionReloginFailed: return onServerNotice(action, message.szContext);
    case actionRoleEnterMapI:
        _stPlayerInfo = message.stPlayerData;
        ServerClock::Instance()._uServerBornTime = message.uData3;
        return;
    case actionRoleEnterMapII:
        _stPlayerInfo->vecEquipBackpackItem = message.stPlayerData->vecEquipBackpackItem;
        _uTopAveragePower = message.uData3;
        return;
    case actionRoleEnterMapIII: _stPlayerInfo->vecBackpackItem = message.stPlayerData->vecBackpackItem; return EnterGame();
    }
    // What is left up to actionAccountLock goes out as a notice without text, hero or not.
    if (action <= actionAccountLock) return onServerNotice(action, "");

    const auto* answer = actions.Find(action);
    // Without a hero an answer runs if it was set with isEarly; the rest are logged and dropped.
    if (!HasHero() && !(answer && answer->isEarly)) return fail();
    // The account comes first, so that the answer's function sees the new values. An error is
    // logged when neither knows the action.
    const bool isApplied = HasHero() && _hero->Apply(message);
    if (answer) answer->call(message);
    else if (!isApplied) Log::Error("OnMsgCallback_Action CMD" + std::to_string(MSG_ACTION) + " ACTION" + std::to_string(action));
    if (!HasHero()) return;
    if (MSG_INFO_ACTION::IsReward(action)) onRewardDone(message);
    onActionDone(true);
}

void GameKernel::EnterGame() {
    GameRounds::Instance().OnLogin();
    onEnterGame();
    const Ref<Network> network = Network::Instance();
    if (const uint idGuild = _stPlayerInfo->idGuild) {
        network->Request_World_Action(actionGuildWGetInfo, idGuild);
        network->Request_World_Action(actionGuildWGetMemList, idGuild);
        if (_stPlayerInfo->ucGuildJob) network->Request_World_Action(actionGuildWGetApplyList);
    }
    network->Request_World_Action(actionWCMoorBossInfo);  // its answer tells that all before it has arrived
    _isToldAgain = true;
}

void GameKernel::OnMsgCallback_WAction(MSG_INFO_WACTION& message) {
    const uint action = message.usAction;
    if (action == actionServerUpdate) return SetServerUpdate(message.uData1);
    if (action <= actionReloginFailed) return onServerNotice(action, message.szContext);
    // exchange clears the flag, so a later answer to the same request doesn't report the end of
    // the login again.
    if (action == actionWCMoorBossInfo && std::exchange(_isToldAgain, false)) GameRounds::Instance().untold.OnAllKnown();
    if (const auto* answer = worldActions.Find(action)) answer->call(message);  // with or without a hero
    if (HasHero()) onActionDone(false);
}

void GameKernel::SetServerUpdate(uint uMinutes) {
    // Counted from this notice, whatever uMinutes says; another notice starts the 300 seconds
    // anew.
    _uSevrerUpdateForceExitTimes = ServerClock::Instance().GetServerTime() + UPDATE_EXIT;
    _uServerUpdateMinutes = uMinutes;
    onServerUpdate(uMinutes);
}

Shared<_stRoleSynch> GameKernel::GetRoleInfoInRoleListByIDX(int idx) const { return ByIndex(_listRoleInfo, idx); }
Shared<_stRoleSynch> GameKernel::GetRoleInfo(uint id) const { return ByField(_listRoleInfo, &_stRoleSynch::idRole, id); }

void GameKernel::AddRoleListInfo(Shared<_stRoleSynch> role) {
    if (role) _listRoleInfo.push_back(std::move(role));
}

uint GameKernel::GetPlayerDays() const { return HasHero() ? ServerClock::Instance().GetDaysSince(_stPlayerInfo->uRoleCreateTime) : 0; }

uint GameKernel::GetServerActivityLeaveTime() const {
    const SpecialActivityConfig& config = Tables().GetSpecialActivityConfig();
    const ServerClock& clock = ServerClock::Instance();
    // A flag of 1 counts the server's days, another value the role's; without a hero those are 0,
    // as on the first day.
    const uint days = config.uNewServerFlag == 1 ? clock.GetServerDays() : GetPlayerDays();
    if (days >= config.uNewServerDays) return 0;
    // With 7 days, day 2 and 3600 seconds to midnight: 3600 + 4 * Calendar::Day. The return above
    // keeps the unsigned 7 - 1 - days from going below 0.
    return clock.GetServerTodayEndTime() - clock.GetServerTime() + (config.uNewServerDays - 1 - days) * Calendar::Day;
}

uint GameKernel::GetServerUpdateForceExitLeaveSeconds() const {
    const uint now = ServerClock::Instance().GetServerTime();
    // Compared first, as the unsigned difference would wrap once the time is over.
    return _uSevrerUpdateForceExitTimes > now ? _uSevrerUpdateForceExitTimes - now : 0;
}

}
