/*
 * Keeps the rank lists, asks the server for them sparingly and answers where a player stands.
 * _arrAsked holds the server time of the last request for a type, with 0 meaning that none counts;
 * TakeRankList fills the list when the answer arrives.
 */
#include "RankCache.h"
#include "GameKernel.h"
#include "Network.h"
#include "ServerClock.h"
#include "actions/Social.h"
#include "app/Calendar.h"
#include "app/ExchangeSort.h"
#include "eRankType.h"

namespace game {

void RankCache::AskForRanks(uint type, bool isNow) {
    const uint now = ServerClock::Instance().GetServerTime();
    // A request exactly an hour old still counts as fresh; with 0 stored the difference is huge
    // and the request goes out.
    if (!isNow && now - At(_arrAsked, type) <= Calendar::Hour) return;
    _arrAsked[type] = now;
    Network::Instance()->Request_World_Action(actionWRankList, type);
}

void RankCache::RenewRanks(uint type, uint idRole) {
    if (GetRankMemberById(type, idRole) || !_arrAsked[type]) return;
    const Shared<_stPlayerData> hero = GameKernel::Instance().GetHeroData();
    // For the hero the list is fetched at once; for another player the time is set to 0, so the
    // next look asks anew.
    if (hero && hero->idRole == idRole) AskForRanks(type, true);
    else _arrAsked[type] = 0;
}

void RankCache::AskForNewRanks() {
    for (const uint type : {eRTWPVPRank, eRTWorldBossRank, eRTTodayIAPDiamondRank, eRTTodayConsumeDiamondRank, eRTRankWPVPRankPreweek})
        if (_arrAsked[type]) AskForRanks(type, true);
}

void RankCache::TakeRankList(const MSG_INFO_RANK_LIST& message) {
    const uint type = message.ucRankType;
    if (type > eRTRankMax) return;
    Records<_stRankPlayerBase>& list = _arrRankList[type];
    list = std::get<Records<_stRankPlayerBase>>(message.listRankInfo);
    if (type == eRTWorldBossRank && !list.empty()) list.erase(list.begin());  // who killed it last
    const Shared<_stPlayerData> hero = GameKernel::Instance().GetHeroData();
    // In the arena list the key is the place itself, so the hero's entry is brought in line with
    // his own data.
    if (type == eRTPVPRank && hero) UpdateRankListInfo(type, hero->idRole, hero->uPVPRank);
}

void RankCache::UpdateRankListInfo(uint type, uint idRole, uint uKeyValue) {
    const Shared<_stRankPlayerBase> player = GetRankMemberById(type, idRole);
    if (!player) return;
    player->uKeyValue = uKeyValue;
    // Keys 900, 700, 500 with the last raised to 800 become 900, 800, 700; in the arena smaller
    // keys go first.
    ExchangeSort(_arrRankList[type],
        [&](const auto& a, const auto& b) { return type == eRTPVPRank ? a->uKeyValue < b->uKeyValue : a->uKeyValue > b->uKeyValue; });
}

Shared<_stRankPlayerBase> RankCache::GetRankMemberByIdx(uint type, uint idx) const {
    return Has(_arrRankList, type) ? ByIndex(_arrRankList[type], idx) : nullptr;
}
Shared<_stRankPlayerBase> RankCache::GetRankMemberById(uint type, uint id) const {
    return Has(_arrRankList, type) ? ByField(_arrRankList[type], &_stRankPlayerBase::idRole, id) : nullptr;
}

uint RankCache::GetMyRankInRankList(uint type) const {
    const Shared<_stPlayerData> hero = GameKernel::Instance().GetHeroData();
    if (!hero) return NONE;
    // The arena place comes from the hero's data, so it is known even when he isn't in the list.
    if (type == eRTPVPRank) return hero->uPVPRank;
    for (uint i = 0; i < GetRankListCnt(type); ++i)
        if (_arrRankList[type][i]->idRole == hero->idRole) return i + 1;
    return NONE;
}

}
