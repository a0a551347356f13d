#pragma once
// What the hero's camp gathered while he was away.
#include "Trades.h"

namespace game {

class Account;
struct MSG_INFO_ACTION;

constexpr uint CAMP_EARNS_FROM = 21;  // stage, which texts name
bool DoesCampEarn(const _stRoleInfo& hero);

struct IdleReport {
    uint minutes = 0;                                   // that count
    bool isFull = false;                                // the camp holds no more
    Income base = {}, monthCard = {}, superCard = {}, lowPower = {}, total = {};  // lowPower: for whom the best are far ahead of
};
IdleReport GetIdleReport(const _stPlayerData& account, uint uMapLevel, uint seconds, uint now, uint uPower, uint uTopAveragePower);

// What the answer 184 does to his account, once its window shows it: things, dice and coins as they are, experience by the report.
IdleReport TakeIdleReward(Account& account, const MSG_INFO_ACTION& message, uint uPower, uint uTopAveragePower);

}
