/*
 * Describes the wire layout of each message once and uses that description for reading and
 * writing. Debuff and ReadRequest run a field list with a FieldReader, Buff and Answer with a
 * FieldWriter; Answer lists are what the server sends, Request lists what the client sends.
 * Messages that look alike both ways have a single Fields list instead. Where the layout depends
 * on an action, kind or amount, those words are handled first and then decide what follows.
 */
#include "Messages.h"
#include "Fields.h"
#include "actions/Challenges.h"
#include "actions/Duels.h"
#include "actions/Gear.h"
#include "actions/Growth.h"
#include "actions/Guild.h"
#include "actions/Link.h"
#include "actions/Market.h"
#include "actions/Missions.h"
#include "actions/Pets.h"
#include "actions/Platform.h"
#include "actions/Road.h"
#include "actions/Social.h"
#include "actions/Welfare.h"
#include "eRankType.h"

namespace game {

// Most messages look the same in both directions.
static void Fields(auto& io, MSG_INFO_CONNECT_RESPONSE& m) { io(Ascii(m.szSession, 64)); }
// The order of the arguments is the order on the wire, in both directions. Moving, adding or
// dropping one shifts everything behind it, so both ends have to change together.
static void Fields(auto& io, MSG_INFO_CONNECT& m) {
    io(Ascii(m.szAccount, 130), Ascii(m.szPassword, 32), Ascii(m.szSession, 64), m.idServer, m.uProtocolVersion, Ascii(m.szSNSKEY, 32),
        Ascii(m.szLan, 32), m.idRoleReconnect);
}
// Two calls, because the arguments of one call are evaluated before it runs: Listed would then be
// built before the amount had been read.
static void Fields(auto& io, MSG_INFO_ROLELIST& m) { io(m.uAmount), io(Listed(m._arrInfo, m.uAmount)); }
static void Fields(auto& io, MSG_INFO_ROLE& m) { io(m.uAction, m.stRoleRegInfo); }
static void Fields(auto& io, MSG_INFO_FEEL& m) { io(m.uTime, m.uFPower); }
static void Fields(auto& io, MSG_INFO_FRIEND_LIST& m) { io(m.ucNewAddFlag, m.uAmount), io(Listed(m.listFriends, m.uAmount)); }
static void Fields(auto& io, _stSpawnInfo& r) { io(r.idMonster, r.uCoin, r.uExp, r.listItemData); }
static void Fields(auto& io, _stAreaInfo& r) { io(r.listSpawnInfo); }
static void Fields(auto& io, MSG_INFO_ROUND& m) {
    _stRoundInfo& round = *m.stRoundInfo;
    io(m.uAction, m.uMapLev, m.idScene, m.idArea, round.uSpawnTime, round.listAreaInfo);
    // The type is not sent a second time; a reader copies it from the action.
    if (io.IsReading) round.uType = m.uAction;
}

// Of all others there are two lists: what the server sends and what the client sends.
static void Answer(auto& io, auto& m) { Fields(io, m); }
// The overloads for MSG_INFO_ACTION, MSG_INFO_WACTION, MSG_INFO_MAIL and MSG_INFO_TALK further
// down are more specialised and win over these two; the other messages land here and need a Fields
// of their own.
static void Request(auto& io, auto& m) { Fields(io, m); }

// Which of its lists a message holds is known once its first fields are read.
template <class L> static auto Chosen(auto& io, auto& lists, size_t count) {
    // Reading starts with a fresh, empty list of the right type. When writing, the sender must
    // already have filled that same type, or std::get throws.
    if (io.IsReading) lists.template emplace<L>();
    return Listed(std::get<L>(lists), count);
}

// constinit has the table ready before any dynamic initialisation, so Rewards objects built at
// start-up in other files can mark it in whatever order they come.
static constinit std::array<bool, actionCommonMax> s_isReward{};
Rewards::Rewards(std::initializer_list<eActionFlag> actions) {
    for (const eActionFlag action : actions) s_isReward[action] = true;
}
bool MSG_INFO_ACTION::IsReward(uint action) { return action < s_isReward.size() && s_isReward[action]; }
bool MSG_INFO_ACTION::IsTakenAsReward() const { return IsReward(usAction) && usAction != actionIdelReward; }

static void Header(auto& io, ActionHeader& m) { io(m.usAction, m.idRole, m.uData1, m.uData2, m.uData3); }

// The reader makes a new account record that holds just the bag, with uData2 as the number of
// entries. The overload is picked by the type of io; the writer below expects the record to be
// there already.
static void Bag(FieldReader& io, MSG_INFO_ACTION& m) {
    m.stPlayerData = std::make_shared<_stPlayerData>();
    if (m.usAction == actionRoleEnterMapII) m.stPlayerData->Debuff_II(io.stream, m.uData2);
    else m.stPlayerData->Debuff_III(io.stream, m.uData2);
}
static void Bag(FieldWriter& io, MSG_INFO_ACTION& m) {
    if (m.usAction == actionRoleEnterMapII) io(Listed(m.stPlayerData->vecEquipBackpackItem, uint16_t(m.uData2)));
    else io(Listed(m.stPlayerData->vecBackpackItem, uint16_t(m.uData2)));
}

static void Answer(auto& io, MSG_INFO_ACTION& m) {
    Header(io, m);
    // Asked before the switch, so an action marked as a reward never reaches a case of its own.
    // With uData1 = 3, three items are followed by the eleven totals.
    if (m.IsReward(m.usAction)) {
        return io(Listed(m.arrItemList, m.uData1), m.uLev, m.uExp, m.uDiamond, m.uCoin, m.uExpeditionCoin, m.uPvpCoin, m.uScore, m.uDice,
            m.uVipLevel, m.uVipPoints, m.uPasscardScore);
    }
    switch (m.usAction) {
    case actionServerMessageTip:
    case actionServerMessageDlg:
    case actionServerMessageUrl: return io(Utf8(m.szContext, 256));
    case actionRoleEnterMapI: return io(m.stPlayerData);
    case actionRoleEnterMapII:
    case actionRoleEnterMapIII: return Bag(io, m);
    // A uData1 of 24 therefore means six numbers.
    case actionShopReflash: return io(Listed(m.listUInt, m.uData1 / 4));  // the word counts bytes
    case actionGM: return io(Listed(m.arrItemList, m.uData1));
    case actionPetUpgradeStar:
    case actionStoryMissionUpdate: return io(Listed(m.listUInt, m.uData1));
    case actionIdelSNS:
    case actionWPVPChallengeReq:
    case actionMoorBossChallenge: return io(m.stRoleInfo);
    case actionPVPReflashReq: return io(m.arrPVPTarget);
    case actionGuildCreate:
        if (m.uData3) io(m.stGuildInfo);
        return;
    // Nine numbers, whatever the header says. An action without a case consists of its header
    // alone.
    case actionUnderworldSelectType: return io(Listed(m.listUInt, 9));
    }
}

static void Request(auto& io, MSG_INFO_ACTION& m) {
    Header(io, m);
    if (!io.IsReading) return;  // Buff2 to Buff4 write what follows
    // Other requests carry plain numbers, or nothing. The loop stops at uData1 or at the end of
    // the payload, whichever comes first: with uData1 = 5 and three numbers behind the header,
    // listUInt gets three.
    if (m.usAction == actionGuildCreate) io(m.stGuildCreateInfo);
    else if (m.usAction == actionChangeName) io(m.stNameInfo);
    else
        while (!io.AtEnd() && m.listUInt.size() < m.uData1) io(m.listUInt.emplace_back());
}

// Buff() without arguments goes through Request and writes the header only; this and its three
// neighbours append the rest to that stream.
ByteStreamBuff MSG_INFO_ACTION::Buff2(std::string_view text, uint width) const {
    ByteStreamBuff stream = Buff();
    stream.Write_UTF8String_FixLen(text, width);
    return stream;
}
// ReadRequest takes no more than uData1 numbers, so a list of three sent with uData1 = 2 loses its
// last one.
ByteStreamBuff MSG_INFO_ACTION::Buff(const List<uint>& listData) const {
    ByteStreamBuff stream = Buff();
    for (const uint value : listData) stream.Write_uInt(value);
    return stream;
}
ByteStreamBuff MSG_INFO_ACTION::Buff3(const _stGuildCreateInfo& info) const {
    ByteStreamBuff stream = Buff();
    info.Buff(stream);
    return stream;
}
ByteStreamBuff MSG_INFO_ACTION::Buff4(const _stNameInfo& info) const {
    ByteStreamBuff stream = Buff();
    info.Buff(stream);
    return stream;
}

// The robot flag travels in the header's second word, not in the body, and is copied from there.
static void Group(FieldReader& io, MSG_INFO_WACTION& m) {
    m.stExpeditionGroup = std::make_shared<_stExpeditionGroup>();
    m.stExpeditionGroup->ucRobotFlag = m.uData2;
    m.stExpeditionGroup->Debuff(io.stream, m.uData1);
}
static void Group(FieldWriter& io, MSG_INFO_WACTION& m) {
    // One count serves both lists: uData1 = 3 means three members, then three scores.
    io(Listed(m.stExpeditionGroup->vecMember, m.uData1), Listed(m.stExpeditionGroup->vecScores, m.uData1));
}

static void Answer(auto& io, MSG_INFO_WACTION& m) {
    Header(io, m);
    switch (m.usAction) {
    case actionServerMessageTip:
    case actionServerMessageDlg:
    case actionServerMessageUrl: return io(Utf8(m.szContext, 256));
    case actionW2CExpeditionList: return Group(io, m);
    case actionHunterC2WKillOneFinish:
    case actionHunterActiveOne:
    case actionWorldBossKill:
    case actionWPVPNewStepBC:
    case actionWPVPTop50BC:
    case actionPVPTopBC:
    case actionGuildWApplyAccept:
    case actionWMoorBossOwnerBC:
    case actionWMoorBossOwnerConfirm:
    case actionWMoorBossChallengeBC:
    case actionTVBC: return io(m.stRoleCommon);
    // Here uData1 is the width of the text; 70000 would be cut to 65535.
    case actionGuildWSetNotify: return io(Utf8(m.szText, std::min(m.uData1, 0xffffu)));  // no frame holds more
    case actionGuildWGetInfo: return io(m.stGuildInfo);
    case actionGuildWApplyJoin: return io(m.stGuildApply);
    case actionGuildWKillBossRank:
    case actionGuildOurRaidedRank: return io(Chosen<List<uint>>(io, m.listData, m.uData2));
    case actionGuildWPKChallenge: return io(m.stRoleInfo);
    case actionGuildBlog: return io(Chosen<Records<_stGuildBlog>>(io, m.listData, m.uData1));
    case actionWRequestPlayerInfo:
        if (m.idRole) io(m.stRoleInfo);
        return;
    case actionWCPlayerSearch:
        // An empty body may come with a uData1 that is not 0. Setting it to 0 makes Chosen read an
        // empty list instead of running past the end.
        if (io.AtEnd()) m.uData1 = 0;  // nobody was found
        return io(Chosen<Records<_stRankPlayerBase>>(io, m.listData, m.uData1));
    case actionWCMoorBossInfo: return io(Chosen<Records<_stMoorBoss>>(io, m.listData, m.uData1));
    case actionC2WRouletteBlog: return io(Chosen<Records<_stBlog>>(io, m.listData, m.uData1));
    }
}

static void Request(auto& io, MSG_INFO_WACTION& m) { Header(io, m); }

ByteStreamBuff MSG_INFO_WACTION::Buff2(std::string_view text, uint width) const {
    ByteStreamBuff stream = Buff();
    stream.Write_UTF8String_FixLen(text, width);
    return stream;
}

static void Request(auto& io, MSG_INFO_MAIL& m) { io(m.ucAction, m.idMailUnionAmount); }
static void Answer(auto& io, MSG_INFO_MAIL& m) {
    // The request's two fields double as the head of the answer; actions other than these three
    // end there.
    Request(io, m);
    if (m.ucAction == actionMailList || m.ucAction == actionMailNew) io(Listed(m.listMailHeader, m.idMailUnionAmount));
    else if (m.ucAction == actionMailGetContext) io(Utf8(m.szContext, 256));
}

static void Fields(auto& io, MSG_INFO_RANK_LIST& m) {
    io(m.ucRankType, m.uData1, m.uData2, m.uData3, m.uAmount);
    switch (m.ucRankType) {
    case eRTGuildSearchResult:
    case eRTGuildRaidedRank:
    case eRTGuildLastWeekPKRank:
    case eRTGuildPKRoundList: return io(Chosen<Records<_stGuildInfo>>(io, m.listRankInfo, m.uAmount));
    case eRTGuildApplyListResult: return io(Chosen<Records<_stGuildApply>>(io, m.listRankInfo, m.uAmount));
    // A kind without a case is read as a list of players, so a new kind with other records needs
    // its own case.
    default: return io(Chosen<Records<_stRankPlayerBase>>(io, m.listRankInfo, m.uAmount));
    }
}

static void Header(auto& io, MSG_INFO_TALK& m) { io(m.ucChannel, m.uData1, m.uData2, m.uData3); }
static void Answer(auto& io, MSG_INFO_TALK& m) {
    Header(io, m);
    io(Listed(m.listTalkInfo, m.uData1));
}
static void Request(auto& io, MSG_INFO_TALK& m) {  // one line, whatever the words say
    Header(io, m);
    // A reader makes room for the one line. A writer must hold at least one already, since element
    // 0 is taken unchecked.
    if (io.IsReading) m.listTalkInfo.resize(1);
    io(m.listTalkInfo[0]);
}

template <class M> void Message<M>::Debuff(std::string_view payload) {
    ByteStreamBuff stream(payload);
    FieldReader io(stream);
    // The game:: is needed because the member Answer hides the free functions. A qualified name
    // finds only overloads declared above this point, so a new special Answer or Request must
    // stand before these templates.
    game::Answer(io, static_cast<M&>(*this));
}
// The field lists take the message as changeable because readers share them. Here the object is
// const, so an assignment in a list must not take effect while writing.
template <class M> ByteStreamBuff Message<M>::Buff() const {
    ByteStreamBuff stream;
    {
        FieldWriter io(stream);  // its last numbers leave with it
        game::Request(io, const_cast<M&>(static_cast<const M&>(*this)));  // only reads it
    }
    return stream;
}
template <class M> ByteStreamBuff Message<M>::Answer() const {
    ByteStreamBuff stream;
    {
        FieldWriter io(stream);  // its last numbers leave with it
        game::Answer(io, const_cast<M&>(static_cast<const M&>(*this)));
    }
    return stream;
}
template <class M> void Message<M>::ReadRequest(std::string_view payload) {
    ByteStreamBuff stream(payload);
    FieldReader io(stream);
    game::Request(io, static_cast<M&>(*this));
}

// The bodies of Message are visible in this file only, so each message class needs its line here;
// without it the program does not link.
template struct Message<MSG_INFO_CONNECT_RESPONSE>;
template struct Message<MSG_INFO_CONNECT>;
template struct Message<MSG_INFO_ROLELIST>;
template struct Message<MSG_INFO_ROLE>;
template struct Message<MSG_INFO_FEEL>;
template struct Message<MSG_INFO_ACTION>;
template struct Message<MSG_INFO_WACTION>;
template struct Message<MSG_INFO_MAIL>;
template struct Message<MSG_INFO_FRIEND_LIST>;
template struct Message<MSG_INFO_RANK_LIST>;
template struct Message<MSG_INFO_TALK>;
template struct Message<MSG_INFO_ROUND>;

}
