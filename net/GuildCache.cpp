/*
 * Keeps the guild data that the server sends and answers lookups by index or id. TakeGuildList
 * sorts incoming lists into their places by rank type, while single changes come through the Add,
 * Delete and Set methods. Damage entries are built from the member list, so members have to be
 * known before damage is set. Each change of a damage or raid score is followed by a new sort,
 * because ranks are read off the position in the list.
 */
#include "GuildCache.h"
#include "ServerClock.h"
#include "app/ExchangeSort.h"
#include "app/Number.h"
#include "eRankType.h"

namespace game {

static void SortByKey(Records<_stRankPlayerBase>& list) {
    ExchangeSort(list, [](const auto& a, const auto& b) { return a->uKeyValue > b->uKeyValue; });
}

void GuildCache::TakeGuildList(const MSG_INFO_RANK_LIST& message) {
    // A function and not a value, because std::get throws when the variant holds another type:
    // fetched up front, it would fail for members and applications.
    const auto guilds = [&]() -> const Records<_stGuildInfo>& { return std::get<Records<_stGuildInfo>>(message.listRankInfo); };
    switch (message.ucRankType) {
    case eRTGuildSearchResult: _listGuildSearch = guilds(); break;
    case eRTGuildMemberListResult: _listGuildMember = std::get<Records<_stRankPlayerBase>>(message.listRankInfo); break;
    case eRTGuildApplyListResult:
        // Applications are added to those already held, while the other lists replace what was
        // there.
        for (const auto& apply : std::get<Records<_stGuildApply>>(message.listRankInfo)) AddGuildApply(apply);
        break;
    case eRTGuildRaidedRank:
        _listGuildRaidedRank = guilds();
        // The own guild goes in as the same shared record, so a later change of its score shows in
        // both places. The sort below then moves it from the end to its rank.
        if (_myGuildInfo && GetGuildRaidedRankMyRankOrder() == NONE) _listGuildRaidedRank.push_back(_myGuildInfo);
        UpdateGuildRaidedRankSort();
        break;
    case eRTGuildLastWeekPKRank: _listGuildLastWeekPKRank = guilds(); break;
    case eRTGuildPKRoundList:
        if (message.uData1 != NONE) break;
        _uPKRoundIDX = message.uData2;
        // Without a running round uData3 is the time left until the start: 600 at server time 1000
        // gives 1600. During a round it is taken as it stands, as the end of the round, or as the
        // start time when it is NONE.
        if (_uPKRoundIDX == NONE) {
            _uPKStartTime = ServerClock::Instance().GetServerTime() + message.uData3;
            break;
        }
        (message.uData3 == NONE ? _uPKStartTime : _uPKRoundEndTime) = message.uData3;
        // At most three guilds fit. A shorter list fills only the first slots, and the others keep
        // what they held.
        std::copy_n(guilds().begin(), std::min(guilds().size(), _arrPKRoundTargetInfo.size()), _arrPKRoundTargetInfo.begin());
        break;
    }
}

void GuildCache::LeaveGuild() {
    _myGuildInfo = {};
    _listGuildApply.clear();
    _listGuildMember.clear();
}

void GuildCache::Forget() {
    LeaveGuild();
    // Two loops, because the pointers in one braced list must be of one type.
    for (auto* list : {&_listGuildBossDamageRank, &_listGuildMemberRaidedRank}) list->clear();
    for (auto* list : {&_listGuildRaidedRank, &_listGuildLastWeekPKRank, &_listGuildSearch}) list->clear();
    _listGuildBlog.clear();
    _arrPKRoundTargetInfo = {};
}

Shared<_stGuildInfo> GuildCache::GetGuildSearchInfoByIDX(uint idx) const { return ByIndex(_listGuildSearch, idx); }
Shared<_stGuildInfo> GuildCache::GetGuildSearchInfo(uint idGuild) const {
    return ByField(_listGuildSearch, &_stGuildInfo::idGuild, idGuild);
}

Shared<_stGuildApply> GuildCache::GetGuildApplyPlayerInfoByIDX(uint idx) const { return ByIndex(_listGuildApply, idx); }
Shared<_stGuildApply> GuildCache::GetGuildApplyPlayerInfo(uint idPlayer) const {
    return ByField(_listGuildApply, &_stGuildApply::idPlayer, idPlayer);
}
void GuildCache::DeleteGuildApply(uint idTarget) {
    if (idTarget == NONE) _listGuildApply.clear();
    else EraseFirst(_listGuildApply, GetGuildApplyPlayerInfo(idTarget));
}

Shared<_stRankPlayerBase> GuildCache::GetGuildMember(uint idRole) const {
    return ByField(_listGuildMember, &_stRankPlayerBase::idRole, idRole);
}
Shared<_stRankPlayerBase> GuildCache::GetGuildMemberByIDX(uint idx) const { return ByIndex(_listGuildMember, idx); }
void GuildCache::DeleteGuildMember(uint idRole) { EraseFirst(_listGuildMember, GetGuildMember(idRole)); }

Shared<_stRankPlayerBase> GuildCache::RankOfMember(uint idRole, uint uKeyValue) const {
    const Shared<_stRankPlayerBase> member = GetGuildMember(idRole);
    if (!member) return {};
    // A record of its own: damage is written to uKeyValue, here and in AddDamage, and mustn't
    // change that of the member.
    const Shared<_stRankPlayerBase> entry = std::make_shared<_stRankPlayerBase>();
    entry->idRole = member->idRole;
    entry->szName = member->szName;
    entry->ucFace = member->ucFace;
    entry->uLevel = member->uLevel;
    entry->uPower = member->uPower;
    entry->uKeyValue = uKeyValue;
    return entry;
}

void GuildCache::SetDamageRank(Records<_stRankPlayerBase>& list, const List<uint>& pairs) {
    list.clear();
    // The values 7, 500, 9, 800 become role 9 with 800 ahead of role 7 with 500. A last value
    // without a partner is skipped, and so are roles that aren't members.
    for (size_t i = 0; i + 1 < pairs.size(); i += 2)
        if (const auto entry = RankOfMember(pairs[i], pairs[i + 1])) list.push_back(entry);
    SortByKey(list);
}

static bool AddDamage(Records<_stRankPlayerBase>& list, uint idRole, uint uDamage) {
    const Shared<_stRankPlayerBase> entry = ByField(list, &_stRankPlayerBase::idRole, idRole);
    // Widened before adding, so that the sum can't wrap before Limit sees it: 4294967290 + 10
    // would come out as 4 in 32 bits.
    if (entry) entry->uKeyValue = Limit<uint>(uint64_t(entry->uKeyValue) + uDamage);
    return bool(entry);
}

Shared<_stRankPlayerBase> GuildCache::GetGuildBossDamageListByIDX(uint idx) const { return ByIndex(_listGuildBossDamageRank, idx); }
void GuildCache::AddGuildBossDamage(uint idRole, uint uDamage) {
    AddDamage(_listGuildBossDamageRank, idRole, uDamage);
    UpdateGuildBossDamageRankSort();
}
void GuildCache::UpdateGuildBossDamageRankSort() { SortByKey(_listGuildBossDamageRank); }

Shared<_stRankPlayerBase> GuildCache::GetGuildMemberRaidedRankInfoByIDX(uint idx) const { return ByIndex(_listGuildMemberRaidedRank, idx); }
void GuildCache::AddGuildMemberRaided(uint idRole, uint uDamage) {
    // The first damage of a member opens his entry, whereas AddGuildBossDamage only raises entries
    // that are already listed.
    if (!AddDamage(_listGuildMemberRaidedRank, idRole, uDamage))
        if (const auto entry = RankOfMember(idRole, uDamage)) _listGuildMemberRaidedRank.push_back(entry);
    UpdateGuildMemberRaidedRankSort();
}
void GuildCache::UpdateGuildMemberRaidedRankSort() { SortByKey(_listGuildMemberRaidedRank); }

Shared<_stGuildInfo> GuildCache::GetGuildRaidedRankByIDX(uint idx) const { return ByIndex(_listGuildRaidedRank, idx); }
uint GuildCache::GetGuildRaidedRankMyRankOrder() const {
    for (size_t i = 0; _myGuildInfo && i < _listGuildRaidedRank.size(); ++i)
        if (_listGuildRaidedRank[i]->idGuild == _myGuildInfo->idGuild) return uint(i + 1);
    return NONE;
}
void GuildCache::SetGuildRaidedScore(uint idGuild, uint uScore) {
    if (_myGuildInfo && _myGuildInfo->idGuild == idGuild) _myGuildInfo->uRaidedScore = uScore;
    // The list may hold its own record of the own guild, as the server sent it, so both are
    // written. If they are one and the same, the second write changes nothing.
    if (const auto guild = ByField(_listGuildRaidedRank, &_stGuildInfo::idGuild, idGuild)) guild->uRaidedScore = uScore;
    UpdateGuildRaidedRankSort();
}
void GuildCache::UpdateGuildRaidedRankSort() {
    ExchangeSort(_listGuildRaidedRank, [](const auto& a, const auto& b) { return a->uRaidedScore > b->uRaidedScore; });
}

Shared<_stGuildBlog> GuildCache::GetGuildBlogByIdx(uint idx) const { return ByIndex(_listGuildBlog, idx); }
Shared<_stGuildInfo> GuildCache::GetPKRoundTarget(uint idx) const {
    return Has(_arrPKRoundTargetInfo, idx) ? _arrPKRoundTargetInfo[idx] : nullptr;
}

}
