// From the first frame to the chosen role.
#include "actors/Account.h"
#include "app/Encoding.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "net/Enumerations.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/actions/Growth.h"
#include "net/actions/Link.h"
#include "net/eMyRoleMask.h"
#include "server/PracticeServer.h"

namespace game {

constexpr uint PROTOCOL = 20200315;
constexpr size_t MOST_ROLES = 8, MOST_NAME = 32;

static std::string UpToZero(const std::string& text) { return text.substr(0, text.find('\0')); }

static void SendRoleList(Session& session) {
    MSG_INFO_ROLELIST message;
    for (const StoredRole* role : session.server.RolesOf(session)) message._arrInfo.push_back(role->data);
    message.uAmount = uint(message._arrInfo.size());
    session.Send(MSG_ROLELIST, message);
}

static void OnConnect(Session& session, std::string_view payload) {
    if (!session.account.empty()) return;
    MSG_INFO_CONNECT request;
    request.ReadRequest(payload);
    const std::string account = UpToZero(request.szAccount);
    if (request.uProtocolVersion != PROTOCOL) return session.Kick(actionKickErrorNetVersion);
    if (UpToZero(request.szSession) != session.key) return session.Kick(actionKickDisconnect);
    if (!session.server.Players().IsGood(account, UpToZero(request.szPassword))) return session.Kick(actionLoginErrorPWD);
    for (Session* other : session.server.Sessions())
        if (other != &session && other->account == account) other->Kick(actionKickOtherLogin);
    session.account = account;
    session.connection.Stay();
    session.idServer = request.idServer;
    session.language = UpToZero(request.szLan);
    SendRoleList(session);
}

static bool IsGoodName(Session& session, const std::string& name) {
    const bool isPlain = std::ranges::none_of(name, [](char c) { return uint8_t(c) < ' ' || c == '<' || c == '>' || c == 127; });
    const bool isText = name.find("\uFFFD") == name.npos;
    if (name.empty() || !isPlain || !isText || name.front() == ' ' || name.back() == ' ') {
        session.SendTip("这个名字不能使用");
    } else if (DataManager::Instance()->CheckBadName(name)) {
        session.SendTip("名字含有违禁词");
    } else if (session.server.Roles().HasName(session.idServer, name)) {
        session.SendTip("名字已被使用");
    } else {
        return true;
    }
    return false;
}

static void OnChangeName(Session& session, const MSG_INFO_ACTION& request) {
    _stPlayerData& player = session.Player();
    const std::string name = UpToZero(request.stNameInfo.szName);
    const uint price = player.uMyFlag & Bit(eChangeNameFlag) ? 500 : 0;  // the first time is free
    if (player.uDiamonds < price || !IsGoodName(session, name)) return;
    player.szName = name;
    MSG_INFO_ACTION answer = ActionHeader{actionChangeName, 0, player.uDiamonds - price};
    session.Answer(std::move(answer));
}

static void AddRole(Session& session, const _stRoleRegInfo& wish, uint8_t profession, const std::string& suffix) {
    const auto player = std::make_shared<_stPlayerData>();
    player->MakeRecords();
    static_cast<_stRoleRegInfo&>(*player) = wish;
    player->ucProfession = profession;
    player->ucFace = uint8_t(3 * profession - 2);  // the portrait that his profession has from the start
    player->szName = std::string(ShortenUtf8(wish.szName, MOST_NAME - suffix.size())) + suffix;
    player->uRoleCreateTime = player->uLastOnlineTime = session.server.Now();
    for (const FeatureCalls& feature : Feature::All())
        if (feature.newRole) feature.newRole(*player);
    if (session.server.newcomers) session.server.newcomers(*player);
    MeasurePower(*player);
    session.server.Roles().Add(session.account, session.idServer, player);
}

// The first creation gives one hero of each profession, since the client makes the first one only.
static void NewRole(Session& session, const _stRoleRegInfo& wish) {
    const size_t roles = session.server.RolesOf(session).size();
    if (roles >= MOST_ROLES) return session.SendTip("角色数量已达上限");
    if (!IsGoodName(session, wish.szName)) return;
    AddRole(session, wish, 1, "");
    if (roles == 0) {
        AddRole(session, wish, 2, " II");
        AddRole(session, wish, 3, " III");
    }
    session.server.ListRoles(session.account);
    SendRoleList(session);
}

static void SendAccount(Session& session) {
    const Shared<_stPlayerData> player = session.role->data;
    MSG_INFO_ACTION message;
    message.stPlayerData = player;
    const auto send = [&](uint action, size_t amount, uint uData3) {
        static_cast<ActionHeader&>(message) = {uint16_t(action), player->idRole, 0, uint(amount), uData3};
        session.Send(MSG_ACTION, message);
    };
    send(actionRoleEnterMapI, 0, session.server.world.born);
    send(actionRoleEnterMapII, player->vecEquipBackpackItem.size(), session.server.TopPower());
    send(actionRoleEnterMapIII, player->vecBackpackItem.size(), 0);
}

// A fight whose end was never told has cost nothing.
static void ReturnTicket(StoredRole& role) {
    _stPlayerData& player = *role.data;
    switch (role.fight.usAction) {
    case actionPVPChallenge: player.usPVPTickets++; break;
    case actionWPVPChallengeReq: player.usWPVPTickets++; break;
    case actionMoorBossWantKill: case actionMoorBossChallenge: player.uMoorBossChallengeTickets++; break;
    case actionWorldBossWantKill: player.ucBossWorldTodayTime -= player.ucBossWorldTodayTime != 0; break;
    }
}

static void OnRole(Session& session, std::string_view payload) {
    MSG_INFO_ROLE request;
    request.ReadRequest(payload);
    if (session.account.empty() || session.role) return;
    if (request.uAction == eNewRole) return NewRole(session, request.stRoleRegInfo);
    if (request.uAction != eSelectRole) return;
    for (StoredRole* role : session.server.RolesOf(session))
        if (role->data->idRole == request.stRoleRegInfo.idRole) session.role = role;
    if (!session.role) return session.SendTip("角色不存在");
    session.server.Open(*session.role);
    ReturnTicket(*session.role);
    for (const FeatureCalls& feature : Feature::All())
        if (feature.arrive) feature.arrive(session);
    session.role->fight = {};
    session.role->lastDay.clear();
    session.Hero().Pack();
    SendAccount(session);
    session.isPlaying = true;
    for (const FeatureCalls& feature : Feature::All())
        if (feature.enter) feature.enter(session);
}

static void OnTick(Session& session) {
    session.Player().uGameTime++;
    session.Player().uTodayOnlineTime++;
}

static const Feature login{{.actions = {{actionChangeName, OnChangeName}}, .messages = {{MSG_CONNECT, OnConnect}, {MSG_ROLE, OnRole}}, .tick = OnTick}};

}
