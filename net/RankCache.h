#pragma once
// The ranks of players, one list for each eRankType up to 15. The largest key comes first, in the arena the smallest.
#include "Messages.h"
#include "ServerState.h"
#include "app/Event.h"

namespace game {

class RankCache : public Area<RankCache> {
public:
    void AskForRanks(uint type, bool isNow = false);  // once an hour, else at once
    void AskForNewRanks();  // of a new day or week, as far as he has seen the old ones
    void RenewRanks(uint type, uint idRole);  // he has won a place there: whoever looks next sees him
    void TakeRankList(const MSG_INFO_RANK_LIST& message);
    void UpdateRankListInfo(uint type, uint idRole, uint uKeyValue);  // of a player who is in the list
    uint GetRankListCnt(uint type) const { return Has(_arrRankList, type) ? uint(_arrRankList[type].size()) : 0; }
    Shared<_stRankPlayerBase> GetRankMemberByIdx(uint type, uint idx) const;
    Shared<_stRankPlayerBase> GetRankMemberById(uint type, uint id) const;
    uint GetMyRankInRankList(uint type) const;  // from 1; NONE: not among them

private:
    void Forget() override { _arrRankList = {}, _arrAsked = {}; }
    Fixed<Records<_stRankPlayerBase>, 16> _arrRankList;
    std::array<uint, 16> _arrAsked{};  // when
};

}
