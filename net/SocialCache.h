#pragma once
// Other players: friends, chat, whose records were asked for, the expedition's group, who won what.
#include "Messages.h"
#include "ServerState.h"
#include "actions/Social.h"
#include "app/Event.h"

namespace game {

class SocialCache : public Area<SocialCache> {
public:
    void OnMsgCallback_FriendList(const MSG_INFO_FRIEND_LIST& message);
    static inline Event<> onFriends;  // some were added
    Shared<_stPlatformFriend> GetFriend(uint idRole) const;
    uint GetFriendAmount(uint ucSNS) const;  // of an eFriendSNSFlag
    Shared<_stPlatformFriend> GetFriendByIdx(uint ucSNS, uint idx) const;
    void DeleteFriend(uint idRole);
    uint GetFriendSearchResultAmount() const { return uint(_listFriendSearchResult.size()); }
    Shared<_stRankPlayerBase> GetFriendSearchPlayerInfoByIdx(uint idx) const;
    void SetFriendSearchResult(Records<_stRankPlayerBase> players) { _listFriendSearchResult = std::move(players); }

    void OnMsgCallback_Talk(const MSG_INFO_TALK& message);
    uint GetChatListAmount(uint channel) const { return Has(_arrChatList, channel) ? uint(_arrChatList[channel].size()) : 0; }
    Shared<_stTalkInfo> GetChatInfoByIDX(uint channel, uint idx) const;
    void RemoveChatByTalkerId(uint idTalker);  // his lines stay, without a text
    static inline Event<const MSG_INFO_TALK&> onTalk;

    void ForgetPlayers() { listPlayerInfoPool.clear(); }  // another server has others of the same numbers
    void AddPlayerInfoPool(Shared<_stRoleInfo> info);
    Shared<_stRoleInfo> GetPlayerInfoFromPool(uint idRole) const;  // the hero too
    void AskForPlayer(uint idRole) const;                          // the server, unless his record is in the pool

    Shared<_stExpeditionGroup> GetExpeditionGroup() const { return _expeditionGroup; }
    void SetExpeditionGroup(Shared<_stExpeditionGroup> group);
    void SetExpeditionScore(uint score);  // the hero's
    void UpdateExpeditionSort();
    uint GetLowestFightValueOfExpedition() const;
    uint GetLowestLevelValueOfExpedition() const;

    // By wheel.
    uint GetBlogAmount(uint type) const { return Has(_arrListRouletteBlog, type) ? uint(_arrListRouletteBlog[type].size()) : 0; }
    Shared<_stBlog> GetBlogByIdx(uint type, int idx) const;
    void SetBlog(uint type, Records<_stBlog> lines) { _arrListRouletteBlog[type] = std::move(lines); }

private:
    void Forget() override;
    Records<_stPlatformFriend> _listFriends;
    Records<_stRankPlayerBase> _listFriendSearchResult;
    Fixed<Records<_stTalkInfo>, eCCMAX> _arrChatList;
    Records<_stRoleInfo> listPlayerInfoPool;
    Shared<_stExpeditionGroup> _expeditionGroup;
    Fixed<Records<_stBlog>, 6> _arrListRouletteBlog;
};

}
