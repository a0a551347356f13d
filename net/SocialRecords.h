#pragma once
// Mail, friends, ranks, guilds, bosses and chat as the link carries them. Fields stand in the order of the wire, SIZE is their bytes there.
#include "ItemRecords.h"
#include "app/Calendar.h"

namespace game {

struct _stMailHeader {
    static constexpr size_t SIZE = 46;
    static constexpr uint LIFE = 30 * Calendar::Day;  // seconds that a letter stays
    static constexpr size_t MOST = 100;  // that a box holds; when it is full those with nothing to give leave sooner
    uint idMail = 0, uCreateTime = 0;
    uint8_t ucType = 0;  // eMailType
    uint8_t ucFlag = 0;  // eMailFlag
    uint idDropTable = 0;  // what is attached
    std::string szTitle;

    bool isDynamicContext() const;  // the server sends the text, when asked
    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stMailInfo : _stMailHeader {
    static constexpr size_t SIZE = 302;
    std::string szContext;
    bool isAsked = false;  // for its text, by the client

    void Set(const _stMailHeader& header) { static_cast<_stMailHeader&>(*this) = header; }
    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stPlatformUser {
    uint8_t _none_ = 0;
};

struct _stPlatformFriend : _stPlatformUser {
    static constexpr size_t SIZE = 85;
    uint idRole = 0;
    std::string szName, szSNSKey;
    uint8_t ucProfession = 0, ucFace = 0;
    uint8_t ucSNS = 0;  // eFriendSNSFlag
    uint8_t ucFlag = 0, ucOnline = 0;
    uint uLastGiftTime = 0, uPower = 0;  // when he was given one last
    uint8_t ucVipLevel = 0;
    uint16_t usLevel = 0;
    static constexpr uint GiftDay(uint time) { return time / Calendar::Day; }  // he may be given one a day of UTC

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stMoorBoss {  // a field boss
    static constexpr size_t SIZE = 64;
    uint idBossMoor = 0, uSpawnTime = 0, uHp = 0;
    uint idOwner = 0;  // 0: none
    uint uOwnerTime = 0, uChallengeTime = 0, uRewardTime = 0;
    std::string szName;
    uint pVoid = 0;

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stRankPlayerBase {  // an entry of a rank or member list
    static constexpr size_t SIZE = 58;
    uint idRole = 0;
    std::string szName;
    uint8_t ucFace = 0, ucVipLevel = 0;
    uint uLevel = 0, uPower = 0;
    uint uKeyValue = 0;  // what the list is ordered by
    uint uKeyExt1 = 0, uKeyExt2 = 0;

    // The key of guild members holds three numbers: their job (0 to 2), days since they were online, contribution.
    uint GetJob() const { return uKeyValue <= 999'999'999 ? 0 : uKeyValue < 2'000'000'000 ? 1 : 2; }
    uint GetGuildMemberOnlinePassDay() const { return uKeyValue % 1'000'000'000 / 10'000'000; }
    uint GetGuildScore() const { return uKeyValue % 10'000'000; }
    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stExpeditionGroup {  // of today
    uint ucRobotFlag = 0;
    Records<_stRankPlayerBase> vecMember;
    List<uint> vecScores;  // by member

    uint GetMyRank(uint idRole, uint uScore) const;
    void Debuff(ByteStreamBuff& stream, uint amount);
};

struct _stNameInfo {  // a role's new name
    static constexpr size_t SIZE = 32;
    std::string szName;

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stGuildCreateInfo {
    static constexpr size_t SIZE = 324;
    std::string szName, szDesc, szLan;
    uint uJoinStep = 0;

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stGuildInfo {
    static constexpr size_t SIZE = 451;
    uint idGuild = 0;
    uint8_t ucLevel = 0;
    uint uExp = 0, uTime = 0;
    std::string szName, szNameCreater, szNameLeader, szLan, szDesc;
    uint uJoinStep = 0;
    uint uMineLev = 0, uMineUpgradeLeaveTimes = 0;
    uint uGuildBossLev = 0, uGuildBossHP = 0, uRaidedScore = 0;
    uint8_t ucLastWeekPKRank = 0;
    Fixed<uint, 3> arrWin{}, arrTarget{};  // by round of the guild battle
    uint uPower = 0;
    uint8_t ucMemCnt = 0;

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stGuildApply {  // somebody wants to join
    static constexpr size_t SIZE = 49;
    uint idPlayer = 0;
    std::string szName;
    uint8_t ucFace = 0;
    uint uPower = 0, uLev = 0, uTime = 0;

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stGuildBlog {  // a line of the guild's log
    static constexpr size_t SIZE = 76;
    uint uOption = 0, uData = 0, uTime = 0;
    std::string szOptionName, szTagName;

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stBlog {  // somebody won something: uData2 of the item uData1
    static constexpr size_t SIZE = 40;
    std::string szName;
    uint uData1 = 0, uData2 = 0;

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stTalkInfo {  // a line of chat
    static constexpr size_t SIZE = 328;
    uint idTalker = 0, idTarget = 0;
    std::string szLan, szTalker, szContext;

    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

}
