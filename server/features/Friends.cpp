// Friends. Rivals accept after a while, and two of them invite him on his second day.
#include "server/Loot.h"
#include "server/Rivals.h"

namespace game {

static Shared<_stPlatformFriend> FriendOf(const _stRankPlayerBase& card, eFriendSNSFlag relation) {
    const auto entry = std::make_shared<_stPlatformFriend>();
    entry->idRole = card.idRole;
    entry->szName = card.szName;
    entry->ucProfession = uint8_t(1 + card.idRole % 3);
    entry->ucFace = card.ucFace;
    entry->ucSNS = uint8_t(relation);
    entry->ucOnline = 1;
    entry->uPower = card.uPower;
    entry->ucVipLevel = card.ucVipLevel;
    entry->usLevel = uint16_t(card.uLevel);
    return entry;
}

static void Tell(Session& session, Records<_stPlatformFriend> friends) {
    MSG_INFO_FRIEND_LIST message;
    message.ucNewAddFlag = 1;
    message.uAmount = uint(friends.size());
    message.listFriends = std::move(friends);
    session.Send(MSG_FRIENDLIST, message);
}

static void Accept(Session& session, uint idRole) {
    MSG_INFO_WACTION message;
    static_cast<ActionHeader&>(message) = {actionW2CFriendInviteOk, 0, idRole};
    session.Send(MSG_WACTION, message);
}

static bool IsRival(uint idRole) { return idRole > FIRST_RIVAL && idRole <= FIRST_RIVAL + RIVALS; }

static void OnSearch(Session& session, const MSG_INFO_WACTION& request) {  // by his number
    MSG_INFO_WACTION message;
    Records<_stRankPlayerBase> found;
    if (IsRival(request.uData1)) found.push_back(GetRivalCard(request.uData1 - FIRST_RIVAL));
    static_cast<ActionHeader&>(message) = {actionWCPlayerSearch, 0, uint(found.size())};
    message.listData = std::move(found);
    session.Send(MSG_WACTION, message);
}

static void OnAdd(Session& session, const MSG_INFO_WACTION& request) {
    Require(IsRival(request.uData1), {"没有找到这位玩家", "Nobody of that name was found"});
    Tell(session, {FriendOf(*GetRivalCard(request.uData1 - FIRST_RIVAL), eFriendSNSAdd)});
    session.invited = {request.uData1, session.server.Now() + Between(20, 90)};
}

static void OnAccept(Session& session, const MSG_INFO_WACTION& request) { Accept(session, request.uData1); }

static void OnTick(Session& session) {
    if (session.invited.first && session.server.Now() >= session.invited.second) Accept(session, std::exchange(session.invited, {}).first);
}

static void OnEnter(Session& session) {
    if (session.Player().uLoginDays != 2 || !session.Player().uPower) return;
    const uint place = std::min(NearestRival(session.Player().uPower), RIVALS - 1);
    Tell(session, {FriendOf(*GetRivalCard(place), eFriendSNSInvite), FriendOf(*GetRivalCard(place + 1), eFriendSNSInvite)});
}

static const Feature friends{{.worldActions = {{actionWCPlayerSearch, OnSearch}, {actionC2WFriendFriendAdd, OnAdd}, {actionW2CFriendInviteOk, OnAccept}}, .enter = OnEnter, .tick = OnTick}};

}
