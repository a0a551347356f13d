// What the camp gathers while he is away, and sweeps that bring the income of hours at once.
#include "actors/Idle.h"
#include "actors/Account.h"
#include "data/DataManager.h"
#include "data/GameConfig.h"
#include "data/MapLevelData.h"
#include "data/ShopData.h"
#include "data/eLockType.h"
#include "net/Enumerations.h"
#include "net/actions/Road.h"
#include "net/eMoneyType.h"
#include "server/Loot.h"
#include "server/PracticeServer.h"

namespace game {

// The window counts records, so each piece has its own. It lays all of them into the bags, whether there is room or not: there is no money
// among them.
static Records<_stEquipItem> GatherThings(Session& session, uint seconds) {
    const auto map = Tables().GetMapLevelData(session.Player().uMapLevel);
    Records<_stEquipItem> things;
    const auto gather = [&](uint idDropTable, uint period) {  // a part of one brings as much of a chance: who often collects loses nothing
        for (uint times = seconds / period + Chance(seconds % period, period); times; times--)
            for (const auto& item : Draw(session.Player(), idDropTable)) {
                const bool isGear = Tables().GetItemData(item->idData)->isEquipment();
                if (item->idData < eMoneyTypeMax) continue;
                if (isGear) things.push_back(item);
                else
                    for (uint piece = item->GetOverlayNum(); piece; piece--) things.push_back(MakeItem(session.Player(), item->idData));
            }
    };
    gather(map->idPer2MinuteDropTable, 120);
    gather(map->idPerHourDropTable, Calendar::Hour);
    return things;
}

static void OnAway(Session& session, const MSG_INFO_ACTION&) {
    _stPlayerData& player = session.Player();
    const uint now = session.server.Now(), away = now - std::min(now, player.uLastIdleRewardTime);
    const auto vip = Tables().GetVipData(player.ucVipLevel);
    Require(vip && Tables().GetMapLevelData(player.uMapLevel) && away >= Tables().GetGameConfig().uOfflineEquipmentProductSec);
    const uint top = session.server.TopPower();
    MSG_INFO_ACTION message;
    message.arrItemList = GatherThings(session, std::min(away, vip->uOfflineTime));
    static_cast<ActionHeader&>(message) = {actionIdelReward, away, uint(message.arrItemList.size()), player.uMapLevel, now};
    message.uLev = player.uLevel;
    message.uExp = player.uExp;
    message.uDiamond = player.uDiamonds;
    message.uCoin = GetIdleReport(player, player.uMapLevel, away, now, player.uPower, top).total.coins;
    message.uDice = player.usDice;
    message.uVipLevel = player.ucVipLevel;
    message.uVipPoints = player.uVipPoints;
    TakeIdleReward(session.Hero(), message, player.uPower, top);
    session.Send(MSG_ACTION, message);
    session.SendLevel();
}

static void OnSweep(Session& session, const MSG_INFO_ACTION& request) {
    session.RequireOpen(eLTSweepFight);
    const _stPlayerData& player = session.Player();
    const Sweep sweep = GetSweep(player, session.server.Now());
    Require(request.uData1 == player.usTodaySweepTimes);  // else it was pressed twice
    Require(sweep.left, NO_TIMES);
    session.RequireDiamonds(sweep.cost);
    const auto sum = [&](uint Income::* part) { return sweep.base.*part + sweep.monthCard.*part + sweep.superCard.*part; };
    session.Answer({actionSweepFight, player.uLevel, sum(&Income::exp), sum(&Income::coins), player.uDiamonds - sweep.cost});
    session.SendLevel();
}

static const Feature idle{{.actions = {{actionIdelReward, OnAway}, {actionSweepFight, OnSweep}}}};

}
