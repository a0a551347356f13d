// What happens in a guild, told to its members.
#include "Answers.h"
#include "app/AudioManager.h"
#include "net/actions/Guild.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

using M = MSG_INFO_WACTION;

static bool IsMe(uint idRole) { return Hero() && Hero()->GetRoleId() == idRole; }

static void Leave() {
    Hero()->GetPlayerData()->idGuild = 0;
    Hero()->GetPlayerData()->szGuildName.clear();
    Kernel().LeaveGuild();
}

static void OnAccepted(M& m) {
    if (!Hero()) return;
    if (!IsMe(m.idRole)) {
        Kernel().DeleteGuildApply(m.idRole);
        return Kernel().AddGuildMember(m.stRoleCommon);
    }
    Hero()->GetPlayerData()->idGuild = m.uData2;
    Tables().ClearGuildApplyRecord();
    Server().Request_World_Action(actionGuildWGetInfo, m.uData2);
    Server().Request_World_Action(actionGuildWGetMemList, m.uData2);
}
static void OnMemberLeft(M& m) {
    if (!Kernel().GetGuildMember(m.idRole)) return;
    if (m.uData1 == 1) Kernel().DeleteGuildMember(m.idRole);
    else Leave();
}
static void OnJob(M& m) {  // the key holds his days and contribution, too
    constexpr uint leads = 1'000'000'000;
    if (const auto member = Kernel().GetGuildMember(m.idRole)) member->uKeyValue = member->uKeyValue % leads + (m.uData1 == 1 ? leads : 0);
}

static void OnBossHit(M& m) {
    if (const auto guild = Kernel().GetGuildInfo()) guild->uGuildBossLev = m.uData2, guild->uGuildBossHP = m.uData3;
    Kernel().AddGuildBossDamage(m.idRole, m.uData1);
    Kernel().UpdateGuildBossDamageRankSort();
}
static void OnRaid(M& m) {
    Kernel().AddGuildMemberRaided(m.idRole, m.uData2);
    Kernel().SetGuildRaidedScore(m.uData1, m.uData3);
    Kernel().UpdateGuildMemberRaidedRankSort();
    Kernel().UpdateGuildRaidedRankSort();
}
static void OnGifts(M& m) {
    if (!Hero()) return;
    _stPlayerData& player = *Hero()->GetPlayerData();
    player.uGuildGetGifts = m.uData1, player.uGuildGetDiamondGifts = m.uData2, player.uGuildGetSuperGifts = m.uData3;
}

static void OnCreated(MSG_INFO_ACTION& m) {
    if (!m.uData3) return;  // its name is taken, or none
    AudioManager::Play(AudioUI, "ui_event_tip");
    Kernel().SetGuildInfo(m.stGuildInfo);
    Kernel().AddGuildMember(std::make_shared<_stRankPlayerBase>(Hero()->GetRankPlayerCommonInfo(eRTRankMax)));
}

// Its boss and its raids are no fights to be seen: what was granted is over at once.
template <uint Finish> static void OnGranted(MSG_INFO_ACTION&) {
    constexpr uint damage = 10'000;
    Server().Request_Action(Finish, damage);
}

static void SetGuild(auto change) {
    if (const auto guild = Kernel().GetGuildInfo()) change(*guild);
}

static const Answers own{
    {actionGuildCreate, nullptr, {}, OnCreated},
    {actionGuildKillBoss, nullptr, {}, OnGranted<actionGuildKillBossFinish>},
    {actionGuildRaided, nullptr, {}, OnGranted<actionGuildRaidedFinish>},
    {actionGuildMine, "ui_coin", {}, [](auto& m) { guiManager::AddMoneyTypeScreenPopTxt(eMoneyCoin, m.uData1, 0); }},
};
static const Answers guild{[] {
    const std::pair<uint, void (*)(M&)> answers[] = {
        {actionGuildWSetAdmin, OnJob}, {actionGuildWApplyAccept, OnAccepted}, {actionGuildWKickMember, OnMemberLeft}, {actionGuildKillBossFinish, OnBossHit},
        {actionGuildRaidedFinish, OnRaid}, {actionGuildMobai, OnGifts},
        {actionGuildWBreak, [](M&) { if (Hero()) Leave(); }},
        {actionGuildWApplyReject, [](M& m) { Kernel().DeleteGuildApply(m.idRole); }},
        {actionGuildWApplyAcceptFailed, [](M& m) { Kernel().DeleteGuildApply(m.idRole); }},
        {actionGuildWSetNotify, [](M& m) { SetGuild([&](auto& guild) { guild.szDesc = m.szText; }); }},
        {actionGuildWSetJoinSetting, [](M& m) { SetGuild([&](auto& guild) { guild.uJoinStep = m.uData1; }); }},
        {actionGuildWGetInfo, [](M& m) { if (Hero() && m.stGuildInfo->idGuild == Hero()->GetPlayerData()->idGuild) Kernel().SetGuildInfo(m.stGuildInfo); }},
        {actionGuildWApplyJoin, [](M& m) { if (Kernel().GetGuildInfo()) Kernel().AddGuildApply(m.stGuildApply); }},
        {actionGuildWLevelExp, [](M& m) { SetGuild([&](auto& guild) { guild.ucLevel = uint8_t(m.uData1), guild.uExp = m.uData2; }); }},
        {actionGuildWKillBossRank, [](M& m) { Kernel().SetGuildBossDamageRank(std::get<List<uint>>(m.listData)); }},
        {actionGuildMine, [](M& m) { SetGuild([&](auto& guild) { guild.uMineLev = m.uData1, guild.uMineUpgradeLeaveTimes = m.uData2; }); }},
        {actionGuildOurRaidedRank, [](M& m) { Kernel().SetGuildMemberRaidedRank(std::get<List<uint>>(m.listData)); }},
        {actionGuildWPKRound123, [](M& m) { Kernel().SetPKRound(m.uData1, m.uData2); }},
        {actionGuildWPKChallenge, [](M& m) { Server().Request_World_Action(actionGuildWPKChallengeFinish, 1, m.stRoleInfo->idRole); }},
        {actionGuildWPKChallengeFinish, [](M& m) { if (m.uData2 == 1) SetGuild([&](auto& guild) { ++guild.arrWin[m.uData1]; }); }},
        {actionGuildWPKResult, [](M&) { Kernel().EndPK(); }},
        {actionGuildBlog, [](M& m) { Kernel().SetGuildBlog(std::get<Records<_stGuildBlog>>(m.listData)); }},
    };
    for (const auto& [action, call] : answers) GameKernel::worldActions.Set(action, call);
}};

}
