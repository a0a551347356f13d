#pragma once
// Which list a message of ranks holds.
#include <cstdint>

namespace game {

enum eRankType : uint8_t {
    eRTPowerRank,
    eRTLevelRank,
    eRTPetRank,
    eRTWingRank,
    eRTMountRank,
    eRTWeaponRank,
    eRTClothRank,
    eRTHeadRank,
    eRTMapLevelRank,
    eRTWPVPRank,
    eRTPVPRank,
    eRTHunterRank,
    eRTWorldBossRank,
    eRTTodayIAPDiamondRank,
    eRTTodayConsumeDiamondRank,
    eRTRankMax = 15,
    eRTRankWPVPRankPreweek = 15,  // the last of the players' ranks
    // Lists of a guild or an expedition
    eRTGuildBossDamageRank,
    eRTGuildSearchResult,
    eRTGuildMemberListResult,
    eRTGuildApplyListResult,
    eRTGuildRaidedRank,
    eRTGuildLastWeekPKRank,
    eRTGuildPKRoundList,
    eRTGuildPKDetail,
    eRTExpedition,
};

}
