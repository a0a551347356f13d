// What happens in a guild, told to its members.
#include "Answers.h"
#include "app/AudioManager.h"
#include "net/GameKernel.h"
#include "net/GuildCache.h"
#include "net/actions/Guild.h"
#include "net/eMoneyType.h"
#include "net/eRankType.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"

namespace game {

using M = MSG_INFO_WACTION;

static bool IsMe(uint idRole) { return Me() && Me()->idRole == idRole; }

// Ends the hero's membership in both places that hold it, the account and the guild cache. It
// needs a loaded account.
static void Leave() {
    Me()->idGuild = 0;
    Me()->szGuildName.clear();
    GuildCache::Instance().LeaveGuild();
}

static void OnAccepted(M& m) {
    if (!Me()) return;
    // Somebody else was accepted: his application goes, and he joins the list of members.
    if (!IsMe(m.idRole)) {
        GuildCache::Instance().DeleteGuildApply(m.idRole);
        return GuildCache::Instance().AddGuildMember(m.stRoleCommon);
    }
    // Must be set before the requests below, because the answer with the guild's data is taken
    // only if its id equals this one.
    Me()->idGuild = m.uData2;
    Tables().ClearGuildApplyRecord();
    Server().Request_World_Action(actionGuildWGetInfo, m.uData2);
    Server().Request_World_Action(actionGuildWGetMemList, m.uData2);
}
static void OnMemberLeft(M& m) {
    // News of somebody who is not in the list changes nothing.
    if (!GuildCache::Instance().GetGuildMember(m.idRole)) return;
    // With 1 just that member is removed. Any other value means that the hero himself is out, and
    // the whole guild is dropped.
    if (m.uData1 == 1) GuildCache::Instance().DeleteGuildMember(m.idRole);
    else Leave();
}
static void OnJob(M& m) {  // the key holds his days and contribution, too
    constexpr uint leads = 1'000'000'000;
    // The leader's mark is a billion on top of the rest. Promoting 12,345 gives 1,000,012,345, and
    // taking the rank away gives 12,345 again. The remainder is taken first, so a repeated message
    // does not add the mark twice.
    if (const auto member = GuildCache::Instance().GetGuildMember(m.idRole))
        member->uKeyValue = member->uKeyValue % leads + (m.uData1 == 1 ? leads : 0);
}

static void OnBossHit(M& m) {
    // Without loaded guild data the level and health are skipped, but the damage is still counted.
    if (const auto guild = GuildCache::Instance().GetGuildInfo()) {
        guild->uGuildBossLev = m.uData2;
        guild->uGuildBossHP = m.uData3;
    }
    GuildCache::Instance().AddGuildBossDamage(m.idRole, m.uData1);
    // The order depends on the damage just added, so the sorting comes last.
    GuildCache::Instance().UpdateGuildBossDamageRankSort();
}
static void OnRaid(M& m) {
    GuildCache::Instance().AddGuildMemberRaided(m.idRole, m.uData2);
    GuildCache::Instance().SetGuildRaidedScore(m.uData1, m.uData3);
    // Both rankings are sorted after the member's and the guild's scores have been entered.
    GuildCache::Instance().UpdateGuildMemberRaidedRankSort();
    GuildCache::Instance().UpdateGuildRaidedRankSort();
}
static void OnGifts(M& m) {
    if (!Me()) return;
    _stPlayerData& player = *Me();
    player.uGuildGetGifts = m.uData1;
    player.uGuildGetDiamondGifts = m.uData2;
    player.uGuildGetSuperGifts = m.uData3;
}

static void OnCreated(MSG_INFO_ACTION& m) {
    if (!m.uData3) return;  // its name is taken, or none
    AudioManager::Play(AudioUI, "ui_event_tip");
    GuildCache::Instance().SetGuildInfo(m.stGuildInfo);
    // The founder is entered from the hero's own data, since no member list is requested here as
    // it is in OnAccepted.
    GuildCache::Instance().AddGuildMember(std::make_shared<_stRankPlayerBase>(Hero()->GetRankPlayerCommonInfo(eRTRankMax)));
}

// Its boss and its raids are no fights to be seen: what was granted is over at once.
template <uint Finish> static void OnGranted(MSG_INFO_ACTION&) {
    // A fixed damage is reported as soon as the attempt is granted. The result comes back as a
    // world message under the same finish action and is entered by OnBossHit or OnRaid.
    constexpr uint damage = 10'000;
    Server().Request_Action(Finish, damage);
}

// Changes the cached guild in place, and does nothing while there is none.
static void SetGuild(auto change) {
    if (const auto guild = GuildCache::Instance().GetGuildInfo()) change(*guild);
}

// Answers to the hero's own requests. actionGuildMine stands in both tables: here it shows the
// coins he got, and below it updates the mine's level and remaining upgrades for the guild.
static const Answers own{
    {actionGuildCreate, nullptr, OnCreated},
    {actionGuildKillBoss, nullptr, OnGranted<actionGuildKillBossFinish>},
    {actionGuildRaided, nullptr, OnGranted<actionGuildRaidedFinish>},
    {actionGuildMine, "ui_coin", [](auto& m) { guiManager::AddMoneyTypeScreenPopTxt(eMoneyCoin, m.uData1, 0); }},
};
// These come through worldActions, so they are connected by hand rather than by the list form
// above.
static const Answers guild{[] {
    const std::pair<uint, void (*)(M&)> answers[] = {
        {actionGuildWSetAdmin, OnJob},
        {actionGuildWApplyAccept, OnAccepted},
        {actionGuildWKickMember, OnMemberLeft},
        {actionGuildKillBossFinish, OnBossHit},
        {actionGuildRaidedFinish, OnRaid},
        {actionGuildMobai, OnGifts},
        {actionGuildWBreak,
            [](M&) {
                if (Me()) Leave();
            }},
        {actionGuildWApplyReject, [](M& m) { GuildCache::Instance().DeleteGuildApply(m.idRole); }},
        {actionGuildWApplyAcceptFailed, [](M& m) { GuildCache::Instance().DeleteGuildApply(m.idRole); }},
        {actionGuildWSetNotify, [](M& m) { SetGuild([&](auto& guild) { guild.szDesc = m.szText; }); }},
        {actionGuildWSetJoinSetting, [](M& m) { SetGuild([&](auto& guild) { guild.uJoinStep = m.uData1; }); }},
        {actionGuildWGetInfo,
            [](M& m) {
                // Data of another guild is ignored, and so is an answer that comes after he has
                // left.
                if (Me() && m.stGuildInfo->idGuild == Me()->idGuild) GuildCache::Instance().SetGuildInfo(m.stGuildInfo);
            }},
        {actionGuildWApplyJoin,
            [](M& m) {
                // Applications matter only to somebody whose guild is loaded.
                if (GuildCache::Instance().GetGuildInfo()) GuildCache::Instance().AddGuildApply(m.stGuildApply);
            }},
        {actionGuildWLevelExp, [](M& m) { SetGuild([&](auto& guild) { guild.ucLevel = uint8_t(m.uData1), guild.uExp = m.uData2; }); }},
        {actionGuildWKillBossRank, [](M& m) { GuildCache::Instance().SetGuildBossDamageRank(std::get<List<uint>>(m.listData)); }},
        {actionGuildMine, [](M& m) { SetGuild([&](auto& guild) { guild.uMineLev = m.uData1, guild.uMineUpgradeLeaveTimes = m.uData2; }); }},
        {actionGuildOurRaidedRank, [](M& m) { GuildCache::Instance().SetGuildMemberRaidedRank(std::get<List<uint>>(m.listData)); }},
        {actionGuildWPKRound123, [](M& m) { GuildCache::Instance().SetPKRound(m.uData1, m.uData2); }},
        {actionGuildWPKChallenge, [](M& m) { Server().Request_World_Action(actionGuildWPKChallengeFinish, 1, m.stRoleInfo->idRole); }},
        {actionGuildWPKChallengeFinish,
            [](M& m) {
                // Only a won duel counts, and uData1 chooses the counter to raise.
                if (m.uData2 == 1) SetGuild([&](auto& guild) { ++guild.arrWin[m.uData1]; });
            }},
        {actionGuildWPKResult, [](M&) { GuildCache::Instance().EndPK(); }},
        {actionGuildBlog, [](M& m) { GuildCache::Instance().SetGuildBlog(std::get<Records<_stGuildBlog>>(m.listData)); }},
    };
    for (const auto& [action, call] : answers) GameKernel::worldActions.Set(action, call);
}};

}
