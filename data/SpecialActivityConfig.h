#pragma once
// Events that last for days: in the opening period of a server, then in a rotation of four weeks.
#include "PvpConfig.h"

namespace game {

enum eSpecialActivityType {
    eSUATPetFeelMaterial,
    eSUATPetFriendValue,
    eSUATPetUpgradeStarMaterial,
    eSUATPetWakeupMatreial,
    eSUATPetRoulette,
    eSUATPetRateSRUPDouble,
    eSUATPetMissionStar3,
    eSUATPetMissionStar4,
    eSUATPetMissionStar5,
    eSUATPetMissionStar6,
    eSUATAdvancedMountFeel,
    eSUATAdvancedWingFeel,
    eSUATAdvancedWeaponFeel,
    eSUATIAP,
    eSUATDiamondConsume,
    eSUATDiscountShop,
    eSUATContinueIAP,
    eSUATTotalIAP,
    eSUATBless,
    eSUATMoorBossTime,
    eSUATPVPTimes,
    eSUATWPVPTimes,
    eSUATLevel,
    eSUATMapLevel,
    eSUATPetStar3Amount,
    eSUATPetStar4Amount,
    eSUATPetStar5Amount,
    eSUATPetStar6Amount,
    eSUATPetStar7Amount,
    eSUATFightValue,
    eSUATMax
};

struct SpecialActivityData {
    uint uNewServerOrNewPlayerFlag = 0;
    uint uWeekMod = 0, uWeekDay = 0;  // 4: every week; 7: every day
    uint uActivityType = 0;
    GameText gtTitle, gtDesc, gtStepDesc;
    uint uStep = 0;
    std::array<uint, 7> arrStepConditionData{}, arrStepReward{};

    void Read(Cells& row);
};

struct SpecialActivityConfig {
    std::vector<SpecialActivityData> vecSpecialActivityData;
    uint uNewServerFlag = 0, uNewServerDays = 0;  // 1: the opening period counts the server's days, else the player's
    uint uIAPRankLimitDiamond = 0;
    std::vector<RangeData> vecIAPRankRewardRange;
    std::array<std::vector<uint>, 7> vecListIAPRankRewardDroptable;
    uint uDiamondConsumeRankLimitDiamond = 0;
    std::vector<RangeData> vecDiamondConsumeRankRewardRange;
    std::vector<uint> vecDiamondConsumeRankRewardDroptable;
    uint uContinueIAPGiftboxDayLimit = 0;
    std::array<uint, 3> arrContinueIAPPerdayLimitCondition{}, arrContinueIAPPerdayReward{};
    uint idContinueIAPSuitView = 0, uContinueIAPSuitPower = 0;

    void Read(const CsvReader& table);
    bool IsNewServerDays(uint uPlayerDays, uint uServerDays) const {
        return (uNewServerFlag == 1 ? uServerDays : uPlayerDays) < uNewServerDays;
    }
    // The variant of a kind that runs now; uOpenWeeks as GameKernel counts them.
    Row<const SpecialActivityData> GetSpecialActivityData(uint type, uint uServerDays, uint uPlayerDays, uint uWeekday, bool bBless,
        uint uOpenWeeks) const;
};

}
