/*
 * Gives the guild features their wire codes, one unbroken run from 131 to 165, and registers the
 * four whose answers carry rewards. A code added to the feature has to come from outside this run,
 * since its neighbours on both sides belong to duels and friends.
 */
#pragma once
// Guilds: members, their boss, raids and battles.
#include "net/eActionFlag.h"

namespace game {

constexpr eActionFlag actionGuildCreate{131}, actionGuildWSetLeader{132}, actionGuildWSetAdmin{133}, actionGuildWBreak{134},
    actionGuildWApplyAccept{135}, actionGuildWApplyReject{136}, actionGuildWKickMember{137}, actionGuildWSetNotify{138},
    actionGuildWSetJoinSetting{139}, actionGuildWSearch{140}, actionGuildWSearchAuto{141}, actionGuildWGetInfo{142},
    actionGuildWApplyJoin{143}, actionGuildWGetMemList{144}, actionGuildWGetApplyList{145}, actionGuildWLevelExp{146},
    actionGuildKillBoss{147}, actionGuildKillBossFinish{148}, actionGuildWKillBossRank{149}, actionGuildMobai{150},
    actionGUildMobaiGetReward{151}, actionGuildMine{152}, actionGuildRaided{153}, actionGuildRaidedFinish{154}, actionGuildWRaidedRank{155},
    actionGuildWLastWeekPKRank{156}, actionGuildOurRaidedRank{157}, actionGuildWPKRound123{158}, actionGuildWPKChallenge{159},
    actionGuildWPKChallengeFinish{160}, actionGuildWApplyAcceptFailed{161}, actionGuildWPKResult{162}, actionGuildBBS{163},
    actionGuildBlog{164}, actionGuildBBSCostDiamond{165};

// For the boss and the raid the code of the finish is listed, not the one that starts the fight.
inline const Rewards guildRewards{actionGuildKillBossFinish, actionGuildMobai, actionGUildMobaiGetReward, actionGuildRaidedFinish};

}
