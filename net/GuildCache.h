/*
 * Holds the own guild, its members and applications, the damage and raid ranks, search results and
 * the state of the guild battle. The getters hand out shared records, so a caller who keeps one
 * sees later changes to it, but not its replacement by a newly received list. Amounts go together
 * with the ByIDX getters, and an index is good only until its list is changed or sorted again.
 */
#pragma once
// The own guild with its members, and what is known of others. Records are those received; answers change them in place.
#include "Messages.h"
#include "ServerState.h"

namespace game {

class GuildCache : public Area<GuildCache> {
public:
    void TakeGuildList(const MSG_INFO_RANK_LIST& message);

    Shared<_stGuildInfo> GetGuildInfo() const { return _myGuildInfo; }
    // Replaces the guild alone; members and applications stay until LeaveGuild or their own
    // messages change them.
    void SetGuildInfo(Shared<_stGuildInfo> info) { _myGuildInfo = std::move(info); }
    void LeaveGuild();  // with it go members and applications

    uint GetGuildSearchListAmount() const { return uint(_listGuildSearch.size()); }
    Shared<_stGuildInfo> GetGuildSearchInfoByIDX(uint idx) const;
    Shared<_stGuildInfo> GetGuildSearchInfo(uint idGuild) const;

    uint GetGuildApplyAmount() const { return uint(_listGuildApply.size()); }
    Shared<_stGuildApply> GetGuildApplyPlayerInfoByIDX(uint idx) const;
    Shared<_stGuildApply> GetGuildApplyPlayerInfo(uint idPlayer) const;
    // Doesn't look for an earlier one of the same player. Deletion by id takes away a single
    // entry, so a double would outlast it.
    void AddGuildApply(Shared<_stGuildApply> apply) { _listGuildApply.push_back(std::move(apply)); }
    void DeleteGuildApply(uint idTarget);  // NONE: all of them

    uint GetGuildMemberAmount() const { return uint(_listGuildMember.size()); }
    Shared<_stRankPlayerBase> GetGuildMember(uint idRole) const;
    Shared<_stRankPlayerBase> GetGuildMemberByIDX(uint idx) const;
    void AddGuildMember(Shared<_stRankPlayerBase> member) { _listGuildMember.push_back(std::move(member)); }
    void DeleteGuildMember(uint idRole);

    // Damage of members to the guild's boss, and in raids. Lists from the server are pairs of role and damage.
    uint GetGuildBossDamageListAmount() const { return uint(_listGuildBossDamageRank.size()); }
    Shared<_stRankPlayerBase> GetGuildBossDamageListByIDX(uint idx) const;
    // Call it when the members are known: names, faces and levels come from their list, and roles
    // not found there are dropped.
    void SetGuildBossDamageRank(const List<uint>& pairs) { SetDamageRank(_listGuildBossDamageRank, pairs); }
    void AddGuildBossDamage(uint idRole, uint uDamage);
    void UpdateGuildBossDamageRankSort();
    uint GetGuildMemberRaidedRankListAmount() const { return uint(_listGuildMemberRaidedRank.size()); }
    Shared<_stRankPlayerBase> GetGuildMemberRaidedRankInfoByIDX(uint idx) const;
    void SetGuildMemberRaidedRank(const List<uint>& pairs) { SetDamageRank(_listGuildMemberRaidedRank, pairs); }
    void AddGuildMemberRaided(uint idRole, uint uDamage);
    void UpdateGuildMemberRaidedRankSort();

    uint GetGuildRaidedRankListAmount() const { return uint(_listGuildRaidedRank.size()); }
    Shared<_stGuildInfo> GetGuildRaidedRankByIDX(uint idx) const;
    uint GetGuildRaidedRankMyRankOrder() const;  // from 1; NONE: not among them
    void SetGuildRaidedScore(uint idGuild, uint uScore);
    void UpdateGuildRaidedRankSort();
    // Refers to the list itself and not to a copy, so its contents change with the next message of
    // that rank.
    const Records<_stGuildInfo>& GetGuildLastWeekPKRank() const { return _listGuildLastWeekPKRank; }

    uint GetGuildBlogCount() const { return uint(_listGuildBlog.size()); }
    Shared<_stGuildBlog> GetGuildBlogByIdx(uint idx) const;
    void SetGuildBlog(Records<_stGuildBlog> lines) { _listGuildBlog = std::move(lines); }

    // The battle of guilds; times are the server's
    uint GetPKRoundIDX() const { return _uPKRoundIDX; }  // NONE: no round is running
    uint GetPKRoundEndTime() const { return _uPKRoundEndTime; }
    uint GetPKStartTime() const { return _uPKStartTime; }
    Shared<_stGuildInfo> GetPKRoundTarget(uint idx) const;
    void SetPKRound(uint uRoundIDX, uint uEndTime) { _uPKRoundIDX = uRoundIDX, _uPKRoundEndTime = uEndTime; }
    // Clears the round and both times, but leaves the targets, which GetPKRoundTarget still
    // returns.
    void EndPK() { SetPKRound(NONE, 0), _uPKStartTime = 0; }

private:
    void Forget() override;
    void SetDamageRank(Records<_stRankPlayerBase>& list, const List<uint>& pairs);
    Shared<_stRankPlayerBase> RankOfMember(uint idRole, uint uKeyValue) const;  // none: he is no member

    Shared<_stGuildInfo> _myGuildInfo;
    // All three share one record type, but uKeyValue is damage only in the last two, whose entries
    // are separate copies of member data.
    Records<_stRankPlayerBase> _listGuildMember, _listGuildBossDamageRank, _listGuildMemberRaidedRank;
    Records<_stGuildApply> _listGuildApply;
    Records<_stGuildInfo> _listGuildRaidedRank, _listGuildLastWeekPKRank, _listGuildSearch;
    Records<_stGuildBlog> _listGuildBlog;
    uint _uPKRoundIDX = 3, _uPKRoundEndTime = 0, _uPKStartTime = 0;
    // Slots are null until a round list fills them, so a valid index may still yield no guild.
    Fixed<Shared<_stGuildInfo>, 3> _arrPKRoundTargetInfo;
};

}
