/*
 * Lays out what is known of a role as a chain of four records, from the few fields that create one
 * to the full account of the player. Each record inherits the one before and adds its own fields,
 * so code written for a lesser record also takes a greater one. Debuff fills a record from a
 * stream, and Buff or BuffAll writes it. Records inside are shared pointers that start as none, so
 * MakeRecords must run before a record built by hand is used. A field added, moved or widened here
 * changes the wire, and SIZE must change with it.
 */
#pragma once
// What the link tells of a role, each record with more than the one before. Fields stand in the order of the wire, SIZE is their bytes
// there.
#include "ItemRecords.h"

namespace game {

struct _stRoleRegInfo {  // what a role is created with
    // The id and the three bytes take 7, which leaves 64 bytes for the two strings together. They
    // have a fixed room there, however long the text in memory is.
    static constexpr size_t SIZE = 71;
    // Ids 1 to 9999 belong to robots, see IsRobot; 10000 is the first that a player can have.
    uint idRole = 0;  // 0: to be created
    uint8_t ucFace = 0, ucProfession = 0, ucHead = 0;
    std::string szName, szSNSKey;

    // Only the destructor is virtual. The readers and writers of a derived record hide those of
    // its base, so the type of the pointer or reference decides which one runs.
    virtual ~_stRoleRegInfo() = default;
    void Debuff(ByteStreamBuff& stream);
    void Buff(ByteStreamBuff& stream) const;
};

struct _stRoleSynch : _stRoleRegInfo {  // an entry of the role list
    // Counts the inherited 71 bytes too, so 473 are added here.
    static constexpr size_t SIZE = 544;
    uint uLevel = 0, uMapLevel = 0, idTitle = 0, uCredit = 0;
    uint uPower = 0;  // fight value
    // The braces matter for lists of numbers: without them a local record would start with
    // indeterminate values. Lists of Shared need none, as their entries start as none.
    Fixed<uint8_t, 3> arrAdvancedViewId{};  // the shown step of mount, wing and weapon
    Fixed<Shared<_stSkin>, 5> arrSkin;      // by eSkinType
    // The set comes first, then the position: arrEquip[0][5] is the last piece of the normal set.
    // For robots the uExpireTime of the first five pieces in that set is no time but the source of
    // their pets' passive skills.
    Fixed<Fixed<Shared<_stEquipItem>, 6>, 2> arrEquip;  // the normal and the red set

    void Debuff(ByteStreamBuff& stream);
    void BuffAll(ByteStreamBuff& stream) const;  // as the server sends it; Buff writes what creates a role
    // Needed before the first access to a skin or a piece of gear in a new record, since -> on a
    // missing one throws.
    void MakeRecords();  // blank ones wherever a record inside is missing
};

struct _stRoleInfo : _stRoleSynch {  // any player
    // The 544 bytes of the role list entry and 2047 more.
    static constexpr size_t SIZE = 2591;
    uint uLastOnlineTime = 0;
    uint8_t ucVipLevel = 0;
    uint idSuitMaster = 0;
    uint16_t idStrengthenMaster = 0, idGemMaster = 0, idRefineMaster = 0;
    uint uWPVPScore = 0;
    uint16_t usWPVPWin = 0, usWPVPLost = 0;
    // A smaller number is a better rank; the draw of robots' pets relies on this.
    uint uPVPRank = 0;
    uint16_t usPVPRankMax = 0;
    uint uPVPWin = 0, uPVPLost = 0;
    uint idGuild = 0;  // 0: none
    uint8_t ucGuildJob = 0;
    uint uGuildTotalScore = 0;
    uint8_t ucGuildTodayBossTimes = 0;
    uint uGuildTodayBossDamage = 0, uExepditionMaxScore = 0, uGuildRaidedDamage = 0;
    // A kind has 32 bits and so has room for 32 portraits at most.
    Fixed<uint, 3> arrFaceBits{};  // owned portraits, a set of bits for each kind
    std::string szGuildName;
    Fixed<uint16_t, 6> arrEquipStrength{}, arrEquipRefine{};  // by position
    // arrEquipGem[2][3] is the fourth hole of the third position; 24 values in all.
    Fixed<Fixed<uint16_t, 4>, 6> arrEquipGem{};               // by position and hole
    // SimulationRobotData copies just the first three, and the others stay as MakeRecords left
    // them.
    Fixed<Shared<_stSkill>, 6> arrSkill;                      // in the order of the profession's skills
    // Robots use the first three slots, where ucPositionFlag is the slot's index plus 1.
    Fixed<Shared<_stPet>, 30> arrPet;
    // The order is that of arrAdvancedViewId, so one index serves both lists.
    Fixed<Shared<_stAdvanced>, 3> arrAdvanced;  // mount, wing, weapon

    void Debuff(ByteStreamBuff& stream);
    void BuffAll(ByteStreamBuff& stream) const;
    // Hides the one of _stRoleSynch. Called through a reference to that base, it would not run,
    // and skills, pets and advanced steps could stay none.
    void MakeRecords();
};

struct _stPlayerData : _stRoleInfo {  // the account of the player
    // The inherited 2591 bytes and 1766 of the account itself. The bags vary in length and cannot
    // be part of a constant.
    static constexpr size_t SIZE = 4357;
    uint uDiamonds = 0, uCoin = 0, uMaxPower = 0, uExpeditionCoin = 0, uPvpCoin = 0, uScore = 0, uGuildScore = 0;
    uint uIAPDoubleMask = 0, uHunterScore = 0, uWorldBossMaxDamage = 0;
    // The narrow types here and below are those of the wire. A uint16_t wraps to 0 after 65535 and
    // a uint8_t after 255, so check the range before counting one up locally.
    uint16_t usDice = 0, usWorldBossAddPowerTimes = 0;
    uint8_t ucTodayAdRewardTimes = 0, ucGuildTodayFreeGiftTimes = 0, ucGuildTodayFreeMineTimes = 0;
    uint8_t ucGuildTodayDiamondMineTimes = 0, ucGuildTodayFreeKillBossTimes = 0, ucGuildTodayDiamondKillBossTimes = 0;
    uint8_t ucGuildTodayFreeRaidedTimes = 0;
    uint uGuildMineTotalTimes = 0, uGuildKillBossTotalTimes = 0, uGuildGetGifts = 0, uGuildGiftsGetStep = 0;
    uint uGuildGetDiamondGifts = 0, uGuildDiamondGiftsGetStep = 0, uGuildGetSuperGifts = 0, uGuildSuperGiftsGetStep = 0, uExp = 0;
    uint16_t usEquipPkgExtendSize = 0;
    uint uCMLKillMonster = 0;
    uint16_t usTodayPVPBuyTimes = 0, usTodayWPVPBuyTimes = 0, usTodaySweepTimes = 0, usTodayLuckTreeTime = 0;
    uint8_t ucLuckyTreeTodayRewardGetStep = 0;
    Fixed<uint16_t, 23> arrDayMissionData{};
    uint uDayMissionFlag = 0;
    uint16_t idMainLineMission = 0;
    uint8_t ucDayMissionStep = 0;
    uint uContinueLoginDays = 0, uContinueLoginDayRewardStep = 0, uLoginDays = 0, uLoginDayRewardStep = 0;
    Fixed<Shared<_stPetMission>, 8> arrPetMission;
    Fixed<uint, 48> arrAchievementData{};
    Fixed<uint8_t, 48> arrAchievementStep{};
    uint16_t usEquipSaveAmount = 0, usItemSaveAmount = 0;
    uint uGameTime = 0, uLastXPModeTime = 0, uItemSpawnID = 0;
    uint16_t usTodayBlessTimes = 0;
    Fixed<uint, 6> arrLastFreeRouletteTime{};
    Fixed<uint16_t, 6> arrRouletteTimes{};
    uint uVipRewardStep = 0, uVipGiftBoxFlag = 0, uVipPoints = 0, uTotalIAP = 0, uMyFlag = 0;
    uint8_t ucDiceLoopTimes = 0, ucDiceStep = 0, ucDiceLoopRewardStep = 0;
    uint16_t usTrialTodayTimes = 0, usTrialStep = 0;
    Fixed<uint16_t, 9> arrMaterialCopymapTodayTimes{};
    Fixed<uint8_t, 9> arrMaterialCopymapStars{};
    Fixed<uint16_t, 9> arrMaterialCopymapChallengeTimes{};
    uint uMaterialCurrentPassFlag = 0;
    uint8_t ucExpeditionTodayStep = 0, ucExpeditionTodayStepRewardGet = 0;
    uint uExpeditionTodayScore = 0, uExpeditionTodayHPLeave = 0, uMonthCardExpireTime = 0, uMonthCardDayRewardLastTime = 0;
    uint uSuperCardTime = 0, uSuperCardDayRewardLastTime = 0;
    Fixed<uint16_t, 100> arrTodayShopRecords{};
    uint uShopLastReflashTime = 0;
    Fixed<uint8_t, 9> arrMysteryShopBuyFlag{};
    Fixed<uint, 9> arrMysteryShopItems{};
    uint uGiftBoxBuyFlag = 0, uTodayOnlineTime = 0;
    uint8_t ucTodayOnlineRewardStep = 0, ucTodayPerdayFreeGiftboxGotFlag = 0, ucFundMapRewardStep = 0, ucFundLoginDayRewardStep = 0;
    uint8_t ucFundPetRewardStep = 0, ucFundFreeRewardStep = 0, ucContinuePerdayIAPRewardGetMask = 0;
    uint uLastIdleRewardTime = 0;
    Fixed<uint16_t, 6> arrEquipRefineBreak{}, arrEquipRefineFailed{};
    uint16_t usCreditExpTodayTimes = 0, usCreditItemTodayTimes = 0, usSuperCreditItemTodayTimes = 0;
    uint8_t idPetMaxPower = 0;
    uint uPetTotalPower = 0, uWingTotalPower = 0, uMountTotalPower = 0, uWeaponTotalPower = 0, uClothTotalPower = 0;
    uint uHeadTotalPower = 0;
    Fixed<uint, 3> arrPVPTarget{};
    uint16_t usPVPTickets = 0;
    uint uPVPReflashTargetLastTime = 0, uPVPRewardMask = 0;
    uint16_t usWPVPWinContinue = 0, usWPVPTickets = 0;
    uint uWPVPLastTicketAddTime = 0, uBossMeetNextTime = 0, uBossMeetPassTime = 0, idBossMeetBoss = 0;
    uint8_t ucBossMeetTodayTimes = 0;
    uint uMoorBossChallengeTickets = 0, uMoorBossLastTicketAddTime = 0;
    Fixed<uint8_t, 100> arrBossPersonalTodayTime{};
    uint8_t ucBossWorldTodayTime = 0, ucPerdayLoginGetRewardFlag = 0;
    uint uTodayIAPValue = 0, uTodayIAPDiamond = 0;
    Fixed<uint, 5> arrZeroGiftboxBuyTime{};
    Fixed<uint, 30> arrSpecialActivity{};
    Fixed<uint8_t, 30> arrSpecialActivityRewardGetMask{};
    uint uRoleCreateTime = 0, uTodayShoppingVipPointTimes = 0, uTodayShoppingIAPTimes = 0, uTodayShoppingDiceTimes = 0;
    uint uTodayShoppingMarketTimes = 0, uTodayShoppingRouleeteTimes = 0, uSharedTimes = 0, uSharedRewardStep = 0;
    uint uLastIdleEquipmentTime = 0, uMoorBossTicketsTodayBuyTimes = 0;
    Fixed<uint8_t, 3> arrTrialTowerTodayStep{};
    uint uGodEquipmentRewardMask = 0;
    uint8_t ucUnderWorldTodayType = 0, ucUnderWorldTodayStep = 0;
    Fixed<uint, 9> arrUnderWorldTodayTarget{};
    uint uUnderWorldTypeUnlock = 0;
    Fixed<uint, 4> arrSpinQualityLimit{};
    uint8_t ucTodayFriendGiftGot = 0, ucTodayMirrorSNSTimes = 0, ucDungeonType = 0, ucDungeonLevel = 0;
    Fixed<uint, 3> arrDungeonStatusMask{};
    Fixed<Fixed<uint8_t, 5>, 8> arrDungeonBlock{}, arrDungeonBlockMask{};
    uint8_t ucPasscardLoop = 0;
    uint uPasscardIAPStepMask = 0, uPasscardFreeStepMask = 0, uPasscardScore = 0, uPerdayFreeGiftMask = 0;
    Fixed<uint8_t, 3> arrPerdayIAPLeaveTimes{};
    uint idConditionLimitLastLegendPet = 0;
    Fixed<uint, 10> arrConditionLimitGiftboxId{}, arrConditionLimitGiftboxExpireTime{};
    uint8_t ucLoginFundLoopIndex = 0, ucMapFundLoopIndex = 0, ucPetFundLoopIndex = 0;
    Fixed<uint8_t, 20> arrSpecialDiscountShopLimit{};
    uint8_t ucStoryMissionStep = 0, ucStoryMisionLine = 0, ucChapterStep = 0;
    uint uChapterSubMissionGetFlag = 0;
    Fixed<uint, 13> arrChapterSubMissionData{};
    uint8_t ucUPPetSpinSSSRTimes = 0;
    Fixed<uint, 3> arrGhostChestAmount{};
    uint uGhostChestScores = 0, uGhostChestGetRewardStep = 0, uChatLockTime = 0;
    uint8_t ucCampaignSupplyGotStep = 0;
    // These 92 bytes have their place in the wire order like the other fields, so they cannot be
    // dropped on this side alone.
    Fixed<uint, 23> arrTemp{};

    // The bags follow the account in messages of their own.
    Records<_stEquipItem> vecEquipBackpackItem;
    Records<_stItem> vecBackpackItem;

    void Debuff(ByteStreamBuff& stream);
    // The length of a bag is not in the account record, so the caller has to pass the amount.
    void Debuff_II(ByteStreamBuff& stream, uint amount);   // the equipment bag
    void Debuff_III(ByteStreamBuff& stream, uint amount);  // the item bag
    void BuffAll(ByteStreamBuff& stream) const;            // without the bags
    void MakeRecords();
};

}
