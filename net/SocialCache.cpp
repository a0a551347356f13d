/*
 * Holds what the client knows of other people: friends, chat lines, records of players, the
 * expedition group and the roulette entries. Message callbacks fill the friends and the chat and
 * then signal the listeners, while the getters hand out the shared records themselves, or none
 * where nothing fits. A change to such a record is therefore seen by whoever holds it.
 */
#include "SocialCache.h"
#include "GameKernel.h"
#include "Network.h"
#include "actions/Social.h"
#include "app/ExchangeSort.h"

namespace game {

constexpr size_t CHAT_LINES = 200;

// Friends

void SocialCache::OnMsgCallback_FriendList(const MSG_INFO_FRIEND_LIST& message) {
    for (const Shared<_stPlatformFriend>& one : message.listFriends) {
        // Deleting first keeps one entry for each role and moves a known friend to the end. For a
        // stranger GetFriend gives none, and nothing is erased.
        DeleteFriend(one->idRole);  // an old invitation of his may still stand there
        _listFriends.push_back(one);
    }
    onFriends();
}

Shared<_stPlatformFriend> SocialCache::GetFriend(uint idRole) const { return ByField(_listFriends, &_stPlatformFriend::idRole, idRole); }
uint SocialCache::GetFriendAmount(uint ucSNS) const {
    return uint(std::ranges::count_if(_listFriends, [&](const auto& one) { return one->ucSNS == ucSNS; }));
}
Shared<_stPlatformFriend> SocialCache::GetFriendByIdx(uint ucSNS, uint idx) const {
    // idx counts only friends of the given ucSNS, because it is lowered only after the first test
    // holds. With ucSNS 1, 0, 1 in the list, index 1 of kind 1 is the third entry.
    for (const Shared<_stPlatformFriend>& one : _listFriends)
        if (one->ucSNS == ucSNS && !idx--) return one;
    return {};
}
void SocialCache::DeleteFriend(uint idRole) { EraseFirst(_listFriends, GetFriend(idRole)); }
Shared<_stRankPlayerBase> SocialCache::GetFriendSearchPlayerInfoByIdx(uint idx) const { return ByIndex(_listFriendSearchResult, idx); }

// Chat

void SocialCache::OnMsgCallback_Talk(const MSG_INFO_TALK& message) {
    if (!GameKernel::Instance().HasHero()) return;
    Records<_stTalkInfo>& lines = _arrChatList[message.ucChannel];
    lines.insert(lines.end(), message.listTalkInfo.begin(), message.listTalkInfo.end());
    if (lines.size() > CHAT_LINES) lines.erase(lines.begin());
    // Lines of the guild board are stored like others but raise no onTalk.
    if (message.ucChannel != eCCGuildBBS) onTalk(message);
}
Shared<_stTalkInfo> SocialCache::GetChatInfoByIDX(uint channel, uint idx) const {
    return Has(_arrChatList, channel) ? ByIndex(_arrChatList[channel], idx) : nullptr;
}
void SocialCache::RemoveChatByTalkerId(uint idTalker) {
    // Only the text is emptied. The lines stay in place, so the indexes used by GetChatInfoByIDX
    // do not shift.
    for (const auto& lines : _arrChatList)
        for (const Shared<_stTalkInfo>& line : lines)
            if (line->idTalker == idTalker) line->szContext.clear();
}

// Records of other players

void SocialCache::AddPlayerInfoPool(Shared<_stRoleInfo> info) {
    // One record for each role: a newer one takes the place of the old in the pool, but whoever
    // still holds the old one keeps it unchanged. The info passed in must not be none.
    const auto known = std::ranges::find_if(listPlayerInfoPool, [&](const auto& one) { return one->idRole == info->idRole; });
    if (known == listPlayerInfoPool.end()) listPlayerInfoPool.push_back(std::move(info));
    else *known = std::move(info);
}
Shared<_stRoleInfo> SocialCache::GetPlayerInfoFromPool(uint idRole) const {
    const Shared<_stPlayerData> hero = GameKernel::Instance().GetHeroData();
    // The hero's own account goes before any pool entry with his id, so callers see his current
    // values.
    if (hero && hero->idRole == idRole) return hero;
    return ByField(listPlayerInfoPool, &_stRoleInfo::idRole, idRole);
}
void SocialCache::AskForPlayer(uint idRole) const {
    // Role 0 and players already known cause no request, so a pooled record is not refreshed from
    // here.
    if (idRole && !GetPlayerInfoFromPool(idRole)) Network::Instance()->Request_World_Action(actionWRequestPlayerInfo, idRole);
}

// Expedition

void SocialCache::SetExpeditionGroup(Shared<_stExpeditionGroup> group) {
    _expeditionGroup = std::move(group);
    UpdateExpeditionSort();
}
void SocialCache::SetExpeditionScore(uint score) {
    const Shared<_stPlayerData> hero = GameKernel::Instance().GetHeroData();
    if (!_expeditionGroup || !hero) return;
    // Members and scores are parallel lists, tied by index alone; a hero who is not in the group
    // changes no score.
    for (size_t i = 0; i < _expeditionGroup->vecMember.size(); ++i)
        if (_expeditionGroup->vecMember[i]->idRole == hero->idRole) _expeditionGroup->vecScores[i] = score;
    UpdateExpeditionSort();
}
void SocialCache::UpdateExpeditionSort() {
    if (!_expeditionGroup) return;
    // The names bind by position, so they depend on the order of the fields in _stExpeditionGroup.
    auto& [isRobot, members, scores] = *_expeditionGroup;
    std::vector<std::pair<uint, Shared<_stRankPlayerBase>>> entries;
    for (size_t i = 0; i < members.size(); ++i) entries.emplace_back(scores[i], members[i]);
    ExchangeSort(entries, [](const auto& a, const auto& b) { return a.first > b.first; });
    // Each score travels with its member, highest first: 5, 9, 7 of A, B, C become 9, 7, 5 of B,
    // C, A. The group is rewritten in place, so its other holders see the new order.
    for (size_t i = 0; i < entries.size(); ++i) std::tie(scores[i], members[i]) = entries[i];
}

static uint Lowest(const Records<_stRankPlayerBase>& members, uint _stRankPlayerBase::* value) {  // a 0 gives way to whoever follows
    // 0 also means that nothing is found yet: 0, 50, 30 goes through 50 to 30, and an empty group
    // gives 0.
    uint lowest = 0;
    for (const Shared<_stRankPlayerBase>& member : members)
        if (lowest == 0 || (*member).*value < lowest) lowest = (*member).*value;
    return lowest;
}
// Call it only while a group is set, since -> throws on none; the level below falls back to the
// hero instead.
uint SocialCache::GetLowestFightValueOfExpedition() const { return Lowest(_expeditionGroup->vecMember, &_stRankPlayerBase::uPower); }
uint SocialCache::GetLowestLevelValueOfExpedition() const {
    if (_expeditionGroup) return Lowest(_expeditionGroup->vecMember, &_stRankPlayerBase::uLevel);
    const Shared<_stPlayerData> hero = GameKernel::Instance().GetHeroData();
    return hero ? hero->uLevel : 0;
}

Shared<_stBlog> SocialCache::GetBlogByIdx(uint type, int idx) const {
    return Has(_arrListRouletteBlog, type) ? ByIndex(_arrListRouletteBlog[type], idx) : nullptr;
}

void SocialCache::Forget() {
    // The pool of players, the friend search result and the roulette entries are left as they are.
    _listFriends.clear();
    _arrChatList = {};
    _expeditionGroup = {};
}

}
