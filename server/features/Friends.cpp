// Friends, who asks to be one, and whom he has asked. Rivals accept after a while, and two of them invite him on his second day.
// Each friend gets a gift a day, which rivals return at once.
#include "net/Enumerations.h"
#include "net/actions/Social.h"
#include "server/Loot.h"
#include "server/Mail.h"
#include "server/Rivals.h"
#include "server/World.h"

namespace game {

// Keeps the friend entries of the stored roles. A bond between two players is two entries, one in
// each list, while a rival has none of his own, so his side is played here. The handlers in the
// table at the end check the entry's ucSNS, then change it through Add, Befriend and Forget, which
// also tell the owner if he has a session. On entering, the list is trimmed first, then refreshed
// and sent whole; after that only changes go out. In an entry uLastGiftTime belongs to the gift he
// gave, ucFlag counts those waiting for him.
constexpr Refusal FULL{"好友列表已满"};
constexpr uint LETTER_OF_GIFT = 8031;  // a drop table
constexpr int MOST_FRIENDS = 100;     // with those whom he has asked
constexpr size_t MOST_ENTRIES = 300;  // with those who ask him

// Stored roles are looked up before rivals. Rival numbers start one above FIRST_RIVAL: FIRST_RIVAL
// + 1 is card 1, FIRST_RIVAL + RIVALS the last, and FIRST_RIVAL itself is nobody.
static Shared<_stRankPlayerBase> FindPlayer(PracticeServer& server, uint idRole) {  // none: nobody has that number
    if (const StoredRole* hero = server.Roles().Find(idRole)) return CardOf(*hero->data);
    return idRole > FIRST_RIVAL && idRole <= FIRST_RIVAL + RIVALS ? GetRivalCard(idRole - FIRST_RIVAL) : nullptr;
}

static bool IsHere(PracticeServer& server, uint idRole) { return idRole > FIRST_RIVAL || server.SessionOf(idRole); }  // rivals always are

static Shared<_stPlatformFriend> FriendOf(StoredRole& role, uint idRole) {
    return ByField(role.friends, &_stPlatformFriend::idRole, idRole);
}

// Copies just what others see of a player. ucSNS, ucFlag and uLastGiftTime stay as they are, so an
// old entry can be refreshed without losing its state or its gifts.
static void Describe(PracticeServer& server, _stPlatformFriend& entry, const _stRankPlayerBase& card) {
    entry.idRole = card.idRole;
    entry.szName = card.szName;
    entry.ucFace = card.ucFace;
    entry.ucOnline = IsHere(server, card.idRole);
    entry.uPower = card.uPower;
    entry.ucVipLevel = card.ucVipLevel;
    entry.usLevel = uint16_t(card.uLevel);
}

// Sends nothing for an empty list or a role without a session; who is away gets the whole list
// from OnEnter.
static void Tell(PracticeServer& server, const StoredRole& role, Records<_stPlatformFriend> friends, bool isNew) {
    Session* session = server.SessionOf(role.data->idRole);
    if (friends.empty() || !session) return;
    MSG_INFO_FRIEND_LIST message;
    message.ucNewAddFlag = isNew;
    // Counted before the move below, which empties the list.
    message.uAmount = uint(friends.size());
    message.listFriends = std::move(friends);
    session->Send(MSG_FRIENDLIST, message);
}

static void Tell(PracticeServer& server, const StoredRole& role, uint action, uint idFriend) {
    const MSG_INFO_WACTION message = ActionHeader{uint16_t(action), 0, idFriend};
    if (Session* session = server.SessionOf(role.data->idRole)) session->Send(MSG_WACTION, message);
}

// Invitations he hasn't answered don't count, so strangers can't fill his list. With 99 friends
// and asked ones there is room for one more, with 100 there isn't.
static bool HasRoom(const StoredRole& role) {
    return std::ranges::count_if(role.friends, [](const auto& entry) { return entry->ucSNS != eFriendSNSInvite; }) < MOST_FRIENDS;
}

// Takes the entry out of one list only; ForgetEachOther does both sides. Without an entry nothing
// happens, which lets OnLeave call it for every role.
static void Forget(PracticeServer& server, StoredRole& role, uint idFriend) {
    const auto entry = FriendOf(role, idFriend);
    if (!entry) return;
    const uint today = _stPlatformFriend::GiftDay(server.Now());
    // Notes of earlier days no longer hold back a gift, so they go, and role.gifts doesn't grow
    // with each lost friend.
    std::erase_if(role.gifts, [today](const auto& gift) { return _stPlatformFriend::GiftDay(gift.second) != today; });
    // Or a new friendship would bring another one.
    if (_stPlatformFriend::GiftDay(entry->uLastGiftTime) == today) role.gifts[idFriend] = entry->uLastGiftTime;
    // One letter for each gift not yet taken: a ucFlag of 3 sends three. It has to come before the
    // entry is erased, for the count is kept there.
    for (; entry->ucFlag; --entry->ucFlag) SendMail(server, role, eMailFriendGift, LETTER_OF_GIFT);  // what he has given still comes
    std::erase(role.friends, entry);
    Tell(server, role, actionC2WFriendDelete, idFriend);
}
static void ForgetEachOther(PracticeServer& server, StoredRole& role, uint idFriend) {
    Forget(server, role, idFriend);
    if (StoredRole* other = server.Roles().Find(idFriend)) Forget(server, *other, role.data->idRole);
}

// All of them have to fit into one message: who has asked and got no answer leaves, the oldest first.
static void MakeRoom(PracticeServer& server, StoredRole& role) {
    // Invitations go first, and requests he has sent only if that wasn't enough; confirmed friends
    // are never dropped here. With 302 entries, one of them an invitation, that one leaves and
    // then the oldest request, which makes 300.
    for (const eFriendSNSFlag relation : {eFriendSNSInvite, eFriendSNSAdd})
        for (auto at = role.friends.begin(); role.friends.size() > MOST_ENTRIES && at != role.friends.end();) {
            // Forgetting erases from the very list being walked, so the iterator is no longer
            // valid and the search starts over.
            if ((*at)->ucSNS != relation) ++at;
            else ForgetEachOther(server, role, (*at)->idRole), at = role.friends.begin();
        }
}

// An existing entry stays untouched whatever its relation, so asking twice neither doubles it nor
// turns a friend back into a request.
static void Add(PracticeServer& server, StoredRole& role, const _stRankPlayerBase& card, eFriendSNSFlag relation) {
    if (FriendOf(role, card.idRole)) return;
    const auto entry = role.friends.emplace_back(std::make_shared<_stPlatformFriend>());
    entry->ucSNS = relation;
    // Takes back the time that Forget has noted, so deleting and adding somebody again doesn't
    // allow a second gift that day.
    if (const auto gift = role.gifts.find(card.idRole); gift != role.gifts.end()) entry->uLastGiftTime = gift->second;
    Describe(server, *entry, card);
    // The new entry is told before MakeRoom, whose deletions may follow at once; the other way
    // round the window could be told to delete what it hasn't got yet.
    Tell(server, role, {entry}, true);
    MakeRoom(server, role);
}

// Confirms one side only; callers do the other if it is a stored role.
static void Befriend(PracticeServer& server, StoredRole& role, uint idFriend) {
    const auto entry = FriendOf(role, idFriend);
    if (!entry) return;
    entry->ucSNS = eFriendSNSTogether;
    Tell(server, role, actionW2CFriendInviteOk, idFriend);
}

static void OnSearch(Session& session, const MSG_INFO_WACTION& request) {  // by his number
    MSG_INFO_WACTION message;
    Records<_stRankPlayerBase> found;
    if (const auto card = FindPlayer(session.server, request.uData1)) found.push_back(card);
    // Only the header part is assigned here. Its last value is the number of cards, 0 or 1, so a
    // search without a result is answered too.
    static_cast<ActionHeader&>(message) = {actionWCPlayerSearch, 0, uint(found.size())};
    message.listData = std::move(found);
    session.Send(MSG_WACTION, message);
}

static void OnAccept(Session& session, const MSG_INFO_WACTION& request) {
    const auto entry = FriendOf(*session.role, request.uData1);
    Require(entry && entry->ucSNS == eFriendSNSInvite);
    // Deleting the entry and sending it again as new puts the window back to an open invitation;
    // the entry itself hasn't changed.
    if (!HasRoom(*session.role)) {  // his window shows them as friends already
        Tell(session.server, *session.role, actionC2WFriendDelete, entry->idRole);
        Tell(session.server, *session.role, {entry}, true);
        throw FULL;
    }
    Befriend(session.server, *session.role, entry->idRole);
    // The other's room isn't checked: his request has counted in HasRoom since he sent it. A rival
    // has no stored role, so nothing is left to do for him.
    if (StoredRole* other = session.server.Roles().Find(entry->idRole)) Befriend(session.server, *other, session.Player().idRole);
}

static void OnAdd(Session& session, const MSG_INFO_WACTION& request) {
    const uint idMe = session.Player().idRole;
    const auto card = FindPlayer(session.server, request.uData1);
    Require(card && card->idRole != idMe, {"找不到这位玩家"});
    // Each has asked the other.
    if (const auto entry = FriendOf(*session.role, card->idRole); entry && entry->ucSNS == eFriendSNSInvite)
        return OnAccept(session, request);
    // Comes after the case of mutual asking, since OnAccept makes its own check and has to repair
    // the window when it fails.
    Require(HasRoom(*session.role), FULL);
    Add(session.server, *session.role, *card, eFriendSNSAdd);
    if (StoredRole* other = session.server.Roles().Find(card->idRole))
        Add(session.server, *other, *CardOf(session.Player()), eFriendSNSInvite);
}

// The relation isn't asked, so this also declines an invitation or takes back a request.
static void OnDelete(Session& session, const MSG_INFO_WACTION& request) { ForgetEachOther(session.server, *session.role, request.uData1); }

static void OnLeave(PracticeServer& server, const StoredRole& gone) {
    for (StoredRole& role : server.Roles().ChangeAll()) Forget(server, role, gone.data->idRole);
}

static void OnSendGift(Session& session, const MSG_INFO_WACTION& request) {
    const auto entry = FriendOf(*session.role, request.uData1);
    // Compares days, not hours: a gift late on one day and another early on the next are both
    // allowed.
    Require(entry && entry->ucSNS == eFriendSNSTogether && entry->GiftDay(entry->uLastGiftTime) != entry->GiftDay(session.server.Now()));
    entry->uLastGiftTime = session.server.Now();
    StoredRole* other = session.server.Roles().Find(entry->idRole);
    // To a stored role the gift goes from the player to him. For a rival the roles are turned
    // round: the rival is the giver and the player the taker, which is the gift in return.
    const uint idGiver = other ? session.Player().idRole : entry->idRole;
    StoredRole& taker = other ? *other : *session.role;
    const auto gift = FriendOf(taker, idGiver);
    if (!gift) return;
    Raise(gift->ucFlag, 1);  // those of earlier days wait, too
    Tell(session.server, taker, actionW2CFriendGiftNotify, idGiver);
}

static void OnTakeGift(Session& session, const MSG_INFO_WACTION& request) {
    const auto entry = FriendOf(*session.role, request.uData1);
    const auto food = Tables().GetPetFriendlyItem(0);
    Require(entry && entry->ucFlag && food);
    // The exchange empties the counter and gives its old value as the amount, so three waiting
    // gifts come as three pieces in one go.
    session.SendGift({MakeItem(session.Player(), food->id, std::exchange(entry->ucFlag, 0))});
}

static void OnTick(Session& session) {
    constexpr uint seconds = 60;  // until a rival accepts, on average
    for (const auto& entry : session.role->friends) {
        const bool isHere = IsHere(session.server, entry->idRole);
        // The old state is replaced as it is compared, so a friend's coming or going is told once
        // and not at each tick.
        if (std::exchange(entry->ucOnline, uint8_t(isHere)) != isHere)
            Tell(session.server, *session.role, isHere ? actionW2CFriendOnlineNotify : actionW2CFriendOfflineNotify, entry->idRole);
        // Only rivals are accepted for here; a stored role has to answer himself. Befriend changes
        // the entry in place, so the loop over the list stays valid.
        if (entry->ucSNS == eFriendSNSAdd && entry->idRole > FIRST_RIVAL && Chance(1, seconds))
            Befriend(session.server, *session.role, entry->idRole);
    }
}

static void OnEnter(Session& session) {
    StoredRole& role = *session.role;
    // Entries whose player no longer exists must go first, for the next line dereferences the card
    // of each one left.
    std::erase_if(role.friends, [&](const auto& entry) { return !FindPlayer(session.server, entry->idRole); });
    for (const auto& entry : role.friends) Describe(session.server, *entry, *FindPlayer(session.server, entry->idRole));
    Tell(session.server, role, role.friends, false);
}

static void OnNewDay(Session& session, bool) {
    if (session.Player().uLoginDays != 1 || !session.Player().uPower) return;
    // Held at RIVALS - 1 so that place + 1 is still a rival: if the nearest is the last one, he
    // and the one before him invite.
    const uint place = std::min(NearestRival(session.Player().uPower), RIVALS - 1);
    for (const uint one : {place, place + 1}) Add(session.server, *session.role, *GetRivalCard(one), eFriendSNSInvite);
}

// actionW2CFriendInviteOk goes both ways: from the client it accepts an invitation, from Befriend
// it tells that a friendship is made.
static const Feature friends{
    {.worldActions = {{actionWCPlayerSearch, OnSearch}, {actionC2WFriendFriendAdd, OnAdd}, {actionW2CFriendInviteOk, OnAccept},
         {actionC2WFriendDelete, OnDelete}, {actionW2CFriendSendGift, OnSendGift}, {actionC2WFrienRecieveGift, OnTakeGift}},
        .arrive = [](Session& session) { MakeRoom(session.server, *session.role); },
        .enter = OnEnter,
        .newDay = OnNewDay,
        .leave = OnLeave,
        .tick = OnTick}};

}
