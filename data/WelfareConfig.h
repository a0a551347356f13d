/*
 * Holds plain values that Read fills in one pass; before that the numbers are 0 and the lists
 * empty.
 */
#pragma once
// Settings of the daily gifts: logins, time online, luck tree, cards, funds and the dice board.
#include "Table.h"

namespace game {

struct WelfareConfig {
    uint uLoginRewardLevelStep = 0, idLoginRewardBegin = 0;
    // Array sizes here are part of the table's layout: Read fills every element, so another size
    // shifts the values that follow.
    std::array<uint, 4> arrContinueLoginLevelStep{};
    uint idContinueRewardBegin = 0;
    uint uPerdayLoginRewardServerKeepDay = 0;
    std::array<uint, 3> arrPerdayLoginServerReward{}, arrPerdayLoginNormalReward{};
    std::array<uint, 5> arrOnlineTime{};
    uint idOnlineRewardDroptableBegin = 0;

    uint uLuckTreeFreeTimesPerdayNormal = 0, uLuckTreeFreeTimesPerdayMonthCard = 0, uLuckTreePerdayTimesLimit = 0;
    uint uLuckTreeCostDiamonds = 0, uLuckTreeTimesStep = 0, uLuckTreeStepAddDiamonds = 0;
    std::vector<uint> vecLuckTreeRewardCoin;
    uint uLuckTreeGiftboxLoopTimes = 0, idLuckTreeGiftboxDroptableBegin = 0;

    uint uEquipPackageSuperCardSize = 0;
    float fSweepFightMonthCardAddon = 0, fSweepFightSuperCardAddon = 0, fOfflineIdleMonthCardAddon = 0, fOfflineIdleSuperCardAddon = 0;

    std::array<uint, 8> arrLoginFundGetLoginDay{}, arrLoginFundDroptableID{};
    std::array<uint, 14> arrMapFundGetMapLev{}, arrMapFundDroptableID{};

    static constexpr uint DiceSquares = 26;  // of one board
    uint uDiceDiamond = 0;
    // Both lists are read with the same count, and one index serves both.
    std::vector<uint> vecDiceLoopStep, vecDiceLoopRewardDroptable;
    // This is the number the table states; the lists can be shorter if its cells end early.
    uint uDiceRewardConfigLoops = 0;  // number of boards
    // Square 3 of board 2, both from 0, is entry 2 * 26 + 3 = 55 in either list.
    std::vector<uint> vecDiceReward, vecDiceRewardAmount;  // board after board

    void Read(const CsvReader& table);
};

}
