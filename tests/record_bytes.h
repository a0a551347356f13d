#pragma once
// An account as one text, so that the client's can be held against the server's. What only one of them counts is left out.
#include "actors/Account.h"
#include "net/ByteStreamBuff.h"

namespace game {

inline std::string Bytes(const Account& account, bool isOrderKept = true) {  // else loot that the server learns of later may lie elsewhere
    account.Pack();
    _stPlayerData data = *account.GetPlayerData();
    data.uItemSpawnID = data.uGameTime = data.uTodayOnlineTime = data.uPower = data.uMaxPower = 0;  // what only the server counts
    data.arrEquipRefineFailed = {}, data.uBossMeetNextTime = 0, data.ucBossMeetTodayTimes = 0;
    data.uPVPReflashTargetLastTime = 0, data.arrLastFreeRouletteTime = {};  // a second may pass on the way
    for (auto& line : data.arrPetMission) line = std::make_shared<_stPetMission>(line->idMission, std::min(line->uMissionFinishTime, 1u));
    data.uLastXPModeTime = data.uCMLKillMonster = 0, data.arrConditionLimitGiftboxExpireTime = {};
    data.uLastOnlineTime = 0, data.usEquipSaveAmount = data.usItemSaveAmount = 0;
    if (!isOrderKept) {
        std::ranges::sort(data.vecEquipBackpackItem, {}, [](const auto& item) { return item->idItem; });
        // A stack has the number of what came first.
        for (auto& item : data.vecBackpackItem) item = std::make_shared<std::decay_t<decltype(*item)>>(*item), item->idItem = 0;
        std::ranges::sort(data.vecBackpackItem, {}, [](const auto& item) { return std::pair(item->idData, item->usOverlay); });
    }
    ByteStreamBuff stream;
    data.BuffAll(stream);
    for (const auto& item : data.vecEquipBackpackItem) item->Buff(stream);
    for (const auto& item : data.vecBackpackItem) item->Buff(stream);
    return stream.ToArray();
}

}
