// From the first frame to the chosen role.
#include "actors/Account.h"
#include "actors/Trades.h"
#include "app/Encoding.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "net/Enumerations.h"
#include "net/actions/Growth.h"
#include "net/actions/Link.h"
#include "server/Loot.h"
#include "server/Rivals.h"

namespace game {

// Leads a session from its first frame to a role in play, and makes and renames roles. OnConnect
// checks the client and sets session.account, without which OnRole does nothing. OnRole then
// either creates roles and sends the list again, or picks one of the account's own, lets the
// features prepare it, sends the account and sets isPlaying. From then on session.role stays
// chosen and further choices are ignored.
constexpr uint PROTOCOL = 20200315;
// MOST_NAME includes the suffix that NewRole appends; MOST_PLAYERS counts sessions of other
// accounts that have logged in.
constexpr size_t MOST_ROLES = 8, MOST_NAME = 32, MOST_PLAYERS = 200;

// Text without a zero is returned whole, since find then gives npos.
static std::string UpToZero(const std::string& text) { return text.substr(0, text.find('\0')); }

static void SendRoleList(Session& session) {
    MSG_INFO_ROLELIST message;
    for (const StoredRole* role : session.server.RolesOf(session)) message._arrInfo.push_back(role->data);
    message.uAmount = uint(message._arrInfo.size());
    session.Send(MSG_ROLELIST, message);
}

static void OnConnect(Session& session, std::string_view payload) {
    // A session logs in once; a second request is dropped without an answer.
    if (!session.account.empty()) return;
    MSG_INFO_CONNECT request;
    request.ReadRequest(payload);
    const std::string account = UpToZero(request.szAccount);
    if (request.uProtocolVersion != PROTOCOL) return session.Kick(actionKickErrorNetVersion);
    if (UpToZero(request.szSession) != session.key) return session.Kick(actionKickDisconnect);
    if (!session.server.Players().IsGood(account, UpToZero(request.szPassword))) return session.Kick(actionLoginErrorPWD);
    const auto sessions = session.server.Sessions();
    // Sessions of the same account aren't counted, as they are about to be replaced. With 199
    // others he gets in, with 200 he has to wait, whether or not he is already here.
    if (std::ranges::count_if(sessions, [&](const Session* other) { return !other->account.empty() && other->account != account; }) >=
        long(MOST_PLAYERS))
        return session.Kick(actionKickWaitingMoment);
    // Comes after all the checks, so a failed login doesn't throw out the one who is playing.
    for (Session* other : sessions)
        if (other != &session && other->account == account) other->Kick(actionKickOtherLogin);
    session.account = account;
    session.connection.Stay();
    session.idServer = request.idServer;
    session.language = UpToZero(request.szLan);
    SendRoleList(session);
}

// Marks that aren't seen, or are seen as part of their neighbour, and spaces of another kind: with them two names look the same.
static bool IsUnseen(char16_t c) {
    // Both ends belong to a range. The test sees single UTF-16 units, so a character beyond 0xFFFF
    // is judged by its halves: 0xDB40 is the first half of U+E0000 to U+E03FF and bars them all.
    static constexpr std::pair<char16_t, char16_t> ranges[] = {{0x7F, 0xA0}, {0xAD, 0xAD}, {0x300, 0x36F}, {0x61C, 0x61C}, {0x115F, 0x1160},
        {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x2000, 0x200F}, {0x2028, 0x202F}, {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000},
        {0x3164, 0x3164}, {0xDB40, 0xDB40}, {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFF}};
    return c < ' ' || std::ranges::any_of(ranges, [c](const auto& range) { return c >= range.first && c <= range.second; });
}

static bool IsPlain(const std::string& name) {
    const std::string units = ToUtf16(name);
    // Two bytes make a unit, the low one first: 00 30 is 0x3000. The casts to uint8_t keep bytes
    // above 0x7F from being taken as negative.
    for (size_t i = 0; i < units.size(); i += 2)
        if (IsUnseen(char16_t(uint8_t(units[i]) | uint8_t(units[i + 1]) << 8))) return false;
    // front and back need at least one character, so the caller has to rule out an empty name
    // first.
    return name.find_first_of("<>") == name.npos && name.find("  ") == name.npos && name.front() != ' ' && name.back() != ' ';
}

// Tells the player the first reason that applies and returns false. Names are compared within the
// session's idServer, and with those of the rivals.
static bool IsGoodName(Session& session, const std::string& name) {
    if (name.empty() || !IsPlain(name)) {
        session.SendTip("这个名字不能使用");
    } else if (Tables().CheckBadName(name)) {
        session.SendTip("名字含有违禁词");
    } else if (session.server.Roles().HasName(session.idServer, name) || IsNameOfRival(name)) {
        session.SendTip("名字已被使用");
    } else {
        return true;
    }
    return false;
}

static void OnChangeName(Session& session, const MSG_INFO_ACTION& request) {
    _stPlayerData& player = session.Player();
    const std::string name = UpToZero(request.stNameInfo.szName);
    const uint price = GetRenamePrice(player);
    // The price is checked first, and too few diamonds end it without a tip; a bad name has its
    // tip from IsGoodName.
    if (player.uDiamonds < price || !IsGoodName(session, name)) return;
    player.szName = name;
    MSG_INFO_ACTION answer = ActionHeader{actionChangeName, 0, player.uDiamonds - price};
    session.Answer(std::move(answer));
}

static void AddRole(Session& session, const _stRoleRegInfo& wish, uint8_t profession, const std::string& name) {
    const auto player = std::make_shared<_stPlayerData>();
    player->MakeRecords();
    // Overwrites the whole registration part with what the client sent, so profession, face and
    // name have to be set after it.
    static_cast<_stRoleRegInfo&>(*player) = wish;
    player->ucProfession = profession;
    player->ucFace = FaceOf(profession);
    player->szName = name;
    player->uRoleCreateTime = player->uLastOnlineTime = session.server.Now();
    // The features give the new role its start before its power is measured; measured earlier, it
    // would miss what they add.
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
    std::vector<std::string> names;
    // The first name is always made, the others only for an account without roles: "Abc" brings
    // "Abc", "Abc II" and "Abc III". The suffix takes its bytes from the limit, so " III" leaves
    // 28 for the name.
    for (const std::string suffix : {"", " II", " III"})
        if (names.empty() || roles == 0) names.push_back(std::string(ShortenUtf8(wish.szName, MOST_NAME - suffix.size())) + suffix);
    // All names are checked before a role is made, so a refused one doesn't leave half a set
    // behind.
    if (!std::ranges::all_of(names, [&](const std::string& name) { return IsGoodName(session, name); })) return;
    // Professions count from 1, in the order of the names.
    for (uint8_t i = 0; i < names.size(); i++) AddRole(session, wish, i + 1, names[i]);
    session.server.ListRoles(session.account);
    SendRoleList(session);
}

static void SendAccount(Session& session) {
    const Shared<_stPlayerData> player = session.role->data;
    MSG_INFO_ACTION message;
    message.stPlayerData = player;
    // The three messages share one body with the same player data; only the header is filled anew
    // for each.
    const auto send = [&](uint action, size_t amount, uint uData3) {
        static_cast<ActionHeader&>(message) = {uint16_t(action), player->idRole, 0, uint(amount), uData3};
        session.Send(MSG_ACTION, message);
    };
    send(actionRoleEnterMapI, 0, session.server.world.born);
    send(actionRoleEnterMapII, player->vecEquipBackpackItem.size(), session.server.TopPower());
    send(actionRoleEnterMapIII, player->vecBackpackItem.size(), 0);
}

static void OnRole(Session& session, std::string_view payload) {
    MSG_INFO_ROLE request;
    request.ReadRequest(payload);
    if (session.account.empty() || session.role) return;
    if (request.uAction == eNewRole) return NewRole(session, request.stRoleRegInfo);
    if (request.uAction != eSelectRole) return;
    // Only roles of this session's account are searched, so the number of somebody else's role
    // ends in the tip below.
    for (StoredRole* role : session.server.RolesOf(session))
        if (role->data->idRole == request.stRoleRegInfo.idRole) session.role = role;
    if (!session.role) return session.SendTip("角色不存在");
    session.server.Open(*session.role);
    session.role->fights.OnLogin(session.Player());
    // These calls may still change the role, so they run before Pack and SendAccount, and the
    // client gets the result. What a feature sends by itself belongs into enter, when the client
    // has the account.
    for (const FeatureCalls& feature : Feature::All())
        if (feature.arrive) feature.arrive(session);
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

static const Feature login{
    {.actions = {{actionChangeName, OnChangeName}}, .messages = {{MSG_CONNECT, OnConnect}, {MSG_ROLE, OnRole}}, .tick = OnTick}};

}
