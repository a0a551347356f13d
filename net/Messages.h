#pragma once
// One class for each command of the link. Debuff reads what the server sent and Buff writes what the client sends;
// a server uses the other two. All of them follow from two lists of fields in Messages.cpp.
#include "RoleRecords.h"
#include "SocialRecords.h"
#include <variant>

namespace game {

struct MSG_INFO {
    virtual ~MSG_INFO() = default;
    virtual void Debuff(std::string_view payload) = 0;  // throws EndOfStream on a short one, ignores what follows
    virtual ByteStreamBuff Buff() const = 0;
    virtual ByteStreamBuff Answer() const = 0;               // what Debuff reads
    virtual void ReadRequest(std::string_view payload) = 0;  // what Buff wrote
};

template <class M> struct Message : MSG_INFO {
    void Debuff(std::string_view payload) override;
    ByteStreamBuff Buff() const override;
    ByteStreamBuff Answer() const override;
    void ReadRequest(std::string_view payload) override;
};

struct MSG_INFO_CONNECT_RESPONSE : Message<MSG_INFO_CONNECT_RESPONSE> {
    std::string szSession;  // 64 letters with its zeros; goes back unchanged
};

struct MSG_INFO_CONNECT : Message<MSG_INFO_CONNECT> {
    std::string szAccount, szPassword, szSession;
    uint idServer = 0;
    uint uProtocolVersion = 20200315;
    std::string szSNSKEY;  // of the platform
    std::string szLan;     // the name of the device's language
    uint idRoleReconnect = 0;
};

struct MSG_INFO_ROLELIST : Message<MSG_INFO_ROLELIST> {
    uint uAmount = 0;  // here and below: the length of the list, which whoever sends it must set
    Records<_stRoleSynch> _arrInfo;
};

struct MSG_INFO_ROLE : Message<MSG_INFO_ROLE> {
    uint uAction = 0;  // eRoleAction
    _stRoleRegInfo stRoleRegInfo;
};

struct MSG_INFO_FEEL : Message<MSG_INFO_FEEL> {  // the heartbeat
    uint uTime = 0;
    uint uFPower = 0;  // the hero's fight value; from the server the average of the best players
};

struct ActionHeader {
    uint16_t usAction = 0;  // eActionFlag
    uint idRole = 0, uData1 = 0, uData2 = 0, uData3 = 0;
};

// What follows the header depends on the action.
struct MSG_INFO_ACTION : Message<MSG_INFO_ACTION>, ActionHeader {
    MSG_INFO_ACTION(const ActionHeader& words = {}) : ActionHeader(words) {}
    std::string szContext;              // 10, 11, 12
    Shared<_stPlayerData> stPlayerData;  // 14 the account; 15, 16 one that holds a bag only
    Records<_stEquipItem> arrItemList;  // rewards and 53
    uint uLev = 0, uExp = 0, uDiamond = 0, uCoin = 0, uExpeditionCoin = 0, uPvpCoin = 0, uScore = 0;  // rewards
    uint uDice = 0, uVipLevel = 0, uVipPoints = 0, uPasscardScore = 0;
    uint uEquipSerm = 0, uGuildScore = 0;  // on no wire
    List<uint> listUInt;                // 51, 58, 98, 224
    Shared<_stRoleInfo> stRoleInfo;      // 103, 121, 208
    Fixed<Shared<_stRoleInfo>, 3> arrPVPTarget;  // 126
    Shared<_stGuildInfo> stGuildInfo;    // 131, when uData3 is not 0

    static bool IsReward(uint action);  // carries items and the new totals of all currencies
    bool IsTakenAsReward() const;       // but for the camp's earnings, which have sums of their own

    // Requests with more than the header
    ByteStreamBuff Buff2(std::string_view text, uint width) const;
    ByteStreamBuff Buff(const List<uint>& listData) const;  // uData1 must be its length
    ByteStreamBuff Buff3(const _stGuildCreateInfo& info) const;
    ByteStreamBuff Buff4(const _stNameInfo& info) const;
    using Message::Buff;

    // What ReadRequest finds behind the header; numbers go to listUInt
    _stGuildCreateInfo stGuildCreateInfo;  // 131
    _stNameInfo stNameInfo;                // 213
};

struct MSG_INFO_WACTION : Message<MSG_INFO_WACTION>, ActionHeader {
    MSG_INFO_WACTION(const ActionHeader& words = {}) : ActionHeader(words) {}
    std::string szContext;                       // 10, 11, 12
    Shared<_stExpeditionGroup> stExpeditionGroup;  // 105
    Shared<_stRankPlayerBase> stRoleCommon;      // 111, 112, 115, 123, 124, 130, 135, 202, 203, 204, 214
    std::string szText;                          // 138
    Shared<_stGuildInfo> stGuildInfo;            // 142
    Shared<_stGuildApply> stGuildApply;          // 143
    Shared<_stRoleInfo> stRoleInfo;              // 159; 176 when idRole is not 0
    // 149, 157 numbers; 164 log; 197 players; 201 field bosses; 212 broadcasts. std::get of another list throws.
    std::variant<List<uint>, Records<_stGuildBlog>, Records<_stRankPlayerBase>, Records<_stMoorBoss>, Records<_stBlog>> listData;

    ByteStreamBuff Buff2(std::string_view text, uint width) const;
};

struct MSG_INFO_MAIL : Message<MSG_INFO_MAIL> {
    uint8_t ucAction = 0;        // eMailAction
    uint idMailUnionAmount = 0;  // a mail; in lists from the server their length
    Records<_stMailHeader> listMailHeader;
    std::string szContext;
};

struct MSG_INFO_FRIEND_LIST : Message<MSG_INFO_FRIEND_LIST> {
    uint8_t ucNewAddFlag = 0;
    uint uAmount = 0;
    Records<_stPlatformFriend> listFriends;
};

struct MSG_INFO_RANK_LIST : Message<MSG_INFO_RANK_LIST> {
    uint8_t ucRankType = 0;  // eRankType
    uint uData1 = 0, uData2 = 0, uData3 = 0, uAmount = 0;
    // Guilds for the kinds 17, 20, 21, 22, applications for 19, players for all others. std::get of another list throws.
    std::variant<Records<_stRankPlayerBase>, Records<_stGuildInfo>, Records<_stGuildApply>> listRankInfo;
};

struct MSG_INFO_TALK : Message<MSG_INFO_TALK> {
    uint8_t ucChannel = 0;  // eChatChannel
    uint uData1 = 0, uData2 = 0, uData3 = 0;  // from the server the first is the number of lines
    Records<_stTalkInfo> listTalkInfo;  // the client sends the first
};

struct _stSpawnInfo {
    static constexpr size_t SIZE = 16;  // and its items
    uint idMonster = 0, uCoin = 0, uExp = 0;
    Records<_stEquipItem> listItemData;  // what it drops
};
struct _stAreaInfo {
    static constexpr size_t SIZE = 4;  // and its monsters
    uint uKillIDXMask = 0;  // the client's own: bit i is spawn i
    Records<_stSpawnInfo> listSpawnInfo;
};
struct _stRoundInfo {
    uint uType = 0;  // eRoundType
    uint uSpawnTime = 0;
    Records<_stAreaInfo> listAreaInfo;
};

struct MSG_INFO_ROUND : Message<MSG_INFO_ROUND> {  // a round of the main map
    uint uAction = 0;  // eRoundType
    uint uMapLev = 0, idScene = 0, idArea = 0;
    Shared<_stRoundInfo> stRoundInfo = std::make_shared<_stRoundInfo>();
};

}
