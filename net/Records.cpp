/*
 * Describes the stream layout of the game's records and reads, writes and prepares them by it.
 * Each Fields function lists a record's members once, in stream order: run with a FieldReader it
 * fills the record, with a FieldWriter it writes it, and with RecordMaker it creates the records
 * held by pointer. The macros turn these lists into the Debuff, Buff, BuffAll and MakeRecords
 * methods. Reading and writing share one list and so can't drift apart, but a change of order or
 * width has to match the other end of the link.
 */
#include "Fields.h"
#include "RoleRecords.h"
#include "SocialRecords.h"
#include "actions/Social.h"

namespace game {

// Items, pets, skills
static void Fields(auto& io, _stItemBase& r) { io(r.idItem, As<uint16_t>(r.idData), r.uExpireTime); }
// The cast picks the base's Fields; without it the call would choose this same function again and
// never end. The base's members come first in the stream.
static void Fields(auto& io, _stItem& r) { Fields(io, static_cast<_stItemBase&>(r)), io(r.usOverlay); }
// As names the width in the stream: the attributes travel as 16-bit numbers whatever the member's
// type.
static void Fields(auto& io, _stEquipItem& r) { Fields(io, static_cast<_stItemBase&>(r)), io(As<uint16_t>(r.arrRandomAttr)); }
static void Fields(auto& io, _stPet& r) {
    io(r.id, r.ucPositionFlag, r.ucMission, r.ucStarLev, r.usLevel, r.uExp, r.usLevelBreak, r.ucFriendlyLev, r.uFriendlyExp,
        r.ucPVPSoulSkillLev, r.arrPassiveSkillLev, As<uint16_t>(r.arrPassiveSkillBreak), r.ucSkin, r.ucAwakenLev, r.ucBloodFromLev,
        r.uBloodExp, r.ucVariationLev, r.uVariationExp);
}
static void Fields(auto& io, _stPetMission& r) { io(r.idMission, r.uMissionFinishTime); }
static void Fields(auto& io, _stSkill& r) { io(As<uint16_t>(r.idSkill), As<uint8_t>(r.ucInstall), r.usLevel, r.arrRuneLevel); }
static void Fields(auto& io, _stSkin& r) { io(r.idSkinInstall, r.arrLevel); }
static void Fields(auto& io, _stAdvanced& r) { io(r.usLevel, r.uExp, r.idSuitMaster, r.uGrowupEat, r.arrSkillLev, r.arrEquip); }

// Roles
static void Fields(auto& io, _stRoleRegInfo& r) {
    // The size given with a text belongs to the layout, and so does its kind: the name is UTF-8,
    // the key ASCII.
    io(r.idRole, r.ucFace, r.ucProfession, r.ucHead, Utf8(r.szName, 32), Ascii(r.szSNSKey, 32));
}
// The role records build on one another: _stRoleRegInfo, _stRoleSynch, _stRoleInfo, _stPlayerData.
// A field added here therefore moves what follows in the two larger ones as well.
static void Fields(auto& io, _stRoleSynch& r) {
    Fields(io, static_cast<_stRoleRegInfo&>(r));
    io(r.uLevel, r.uMapLevel, r.idTitle, r.uCredit, r.uPower, r.arrAdvancedViewId, r.arrSkin, r.arrEquip);
}
static void Fields(auto& io, _stRoleInfo& r) {
    Fields(io, static_cast<_stRoleSynch&>(r));
    io(r.uLastOnlineTime, r.ucVipLevel, r.idSuitMaster, r.idStrengthenMaster, r.idGemMaster, r.idRefineMaster, r.uWPVPScore, r.usWPVPWin,
        r.usWPVPLost, r.uPVPRank, r.usPVPRankMax, r.uPVPWin, r.uPVPLost, r.idGuild, r.ucGuildJob, r.uGuildTotalScore,
        r.ucGuildTodayBossTimes, r.uGuildTodayBossDamage, r.uExepditionMaxScore, r.uGuildRaidedDamage, r.arrFaceBits,
        Utf8(r.szGuildName, 32), r.arrEquipStrength, r.arrEquipRefine, r.arrEquipGem, r.arrSkill, r.arrPet, r.arrAdvanced);
}
// The two backpacks are not in this list, though their counts are; Debuff_II and Debuff_III read
// the items separately.
static void Fields(auto& io, _stPlayerData& r) {
    Fields(io, static_cast<_stRoleInfo&>(r));
    // The order alone tells which value belongs to which member: leave one out or move it, and the
    // values after it land in the wrong members.
    io(r.uDiamonds, r.uCoin, r.uMaxPower, r.uExpeditionCoin, r.uPvpCoin, r.uScore, r.uGuildScore, r.uIAPDoubleMask, r.uHunterScore,
        r.uWorldBossMaxDamage, r.usDice, r.usWorldBossAddPowerTimes, r.ucTodayAdRewardTimes, r.ucGuildTodayFreeGiftTimes,
        r.ucGuildTodayFreeMineTimes, r.ucGuildTodayDiamondMineTimes, r.ucGuildTodayFreeKillBossTimes, r.ucGuildTodayDiamondKillBossTimes,
        r.ucGuildTodayFreeRaidedTimes, r.uGuildMineTotalTimes, r.uGuildKillBossTotalTimes, r.uGuildGetGifts, r.uGuildGiftsGetStep,
        r.uGuildGetDiamondGifts, r.uGuildDiamondGiftsGetStep, r.uGuildGetSuperGifts, r.uGuildSuperGiftsGetStep, r.uExp,
        r.usEquipPkgExtendSize, r.uCMLKillMonster, r.usTodayPVPBuyTimes, r.usTodayWPVPBuyTimes, r.usTodaySweepTimes, r.usTodayLuckTreeTime,
        r.ucLuckyTreeTodayRewardGetStep, r.arrDayMissionData, r.uDayMissionFlag, r.idMainLineMission, r.ucDayMissionStep,
        r.uContinueLoginDays, r.uContinueLoginDayRewardStep, r.uLoginDays, r.uLoginDayRewardStep, r.arrPetMission, r.arrAchievementData,
        r.arrAchievementStep, r.usEquipSaveAmount, r.usItemSaveAmount, r.uGameTime, r.uLastXPModeTime, r.uItemSpawnID, r.usTodayBlessTimes,
        r.arrLastFreeRouletteTime, r.arrRouletteTimes, r.uVipRewardStep, r.uVipGiftBoxFlag, r.uVipPoints, r.uTotalIAP, r.uMyFlag,
        r.ucDiceLoopTimes, r.ucDiceStep, r.ucDiceLoopRewardStep, r.usTrialTodayTimes, r.usTrialStep, r.arrMaterialCopymapTodayTimes,
        r.arrMaterialCopymapStars, r.arrMaterialCopymapChallengeTimes, r.uMaterialCurrentPassFlag, r.ucExpeditionTodayStep,
        r.ucExpeditionTodayStepRewardGet, r.uExpeditionTodayScore, r.uExpeditionTodayHPLeave, r.uMonthCardExpireTime,
        r.uMonthCardDayRewardLastTime, r.uSuperCardTime, r.uSuperCardDayRewardLastTime, r.arrTodayShopRecords, r.uShopLastReflashTime,
        r.arrMysteryShopBuyFlag, r.arrMysteryShopItems, r.uGiftBoxBuyFlag, r.uTodayOnlineTime, r.ucTodayOnlineRewardStep,
        r.ucTodayPerdayFreeGiftboxGotFlag, r.ucFundMapRewardStep, r.ucFundLoginDayRewardStep, r.ucFundPetRewardStep, r.ucFundFreeRewardStep,
        r.ucContinuePerdayIAPRewardGetMask, r.uLastIdleRewardTime, r.arrEquipRefineBreak, r.arrEquipRefineFailed, r.usCreditExpTodayTimes,
        r.usCreditItemTodayTimes, r.usSuperCreditItemTodayTimes, r.idPetMaxPower, r.uPetTotalPower, r.uWingTotalPower, r.uMountTotalPower,
        r.uWeaponTotalPower, r.uClothTotalPower, r.uHeadTotalPower, r.arrPVPTarget, r.usPVPTickets, r.uPVPReflashTargetLastTime,
        r.uPVPRewardMask, r.usWPVPWinContinue, r.usWPVPTickets, r.uWPVPLastTicketAddTime, r.uBossMeetNextTime, r.uBossMeetPassTime,
        r.idBossMeetBoss, r.ucBossMeetTodayTimes, r.uMoorBossChallengeTickets, r.uMoorBossLastTicketAddTime, r.arrBossPersonalTodayTime,
        r.ucBossWorldTodayTime, r.ucPerdayLoginGetRewardFlag, r.uTodayIAPValue, r.uTodayIAPDiamond, r.arrZeroGiftboxBuyTime,
        r.arrSpecialActivity, r.arrSpecialActivityRewardGetMask, r.uRoleCreateTime, r.uTodayShoppingVipPointTimes, r.uTodayShoppingIAPTimes,
        r.uTodayShoppingDiceTimes, r.uTodayShoppingMarketTimes, r.uTodayShoppingRouleeteTimes, r.uSharedTimes, r.uSharedRewardStep,
        r.uLastIdleEquipmentTime, r.uMoorBossTicketsTodayBuyTimes, r.arrTrialTowerTodayStep, r.uGodEquipmentRewardMask,
        r.ucUnderWorldTodayType, r.ucUnderWorldTodayStep, r.arrUnderWorldTodayTarget, r.uUnderWorldTypeUnlock, r.arrSpinQualityLimit,
        r.ucTodayFriendGiftGot, r.ucTodayMirrorSNSTimes, r.ucDungeonType, r.ucDungeonLevel, r.arrDungeonStatusMask, r.arrDungeonBlock,
        r.arrDungeonBlockMask, r.ucPasscardLoop, r.uPasscardIAPStepMask, r.uPasscardFreeStepMask, r.uPasscardScore, r.uPerdayFreeGiftMask,
        r.arrPerdayIAPLeaveTimes, r.idConditionLimitLastLegendPet, r.arrConditionLimitGiftboxId, r.arrConditionLimitGiftboxExpireTime,
        r.ucLoginFundLoopIndex, r.ucMapFundLoopIndex, r.ucPetFundLoopIndex, r.arrSpecialDiscountShopLimit, r.ucStoryMissionStep,
        r.ucStoryMisionLine, r.ucChapterStep, r.uChapterSubMissionGetFlag, r.arrChapterSubMissionData, r.ucUPPetSpinSSSRTimes,
        r.arrGhostChestAmount, r.uGhostChestScores, r.uGhostChestGetRewardStep, r.uChatLockTime, r.ucCampaignSupplyGotStep, r.arrTemp);
}

// Mail, friends, ranks, guilds, bosses, chat
static void Fields(auto& io, _stMailHeader& r) { io(r.idMail, r.uCreateTime, r.ucType, r.ucFlag, r.idDropTable, Utf8(r.szTitle, 32)); }
static void Fields(auto& io, _stMailInfo& r) { Fields(io, static_cast<_stMailHeader&>(r)), io(Utf8(r.szContext, 256)); }
static void Fields(auto& io, _stPlatformFriend& r) {
    // _none_ holds the first place in the stream and has to stay, or idRole would be read from its
    // bytes.
    io(r._none_, r.idRole, Utf8(r.szName, 32), Ascii(r.szSNSKey, 32), r.ucProfession, r.ucFace, r.ucSNS, r.ucFlag, r.ucOnline,
        r.uLastGiftTime, r.uPower, r.ucVipLevel, r.usLevel);
}
static void Fields(auto& io, _stMoorBoss& r) {
    io(r.idBossMoor, r.uSpawnTime, r.uHp, r.idOwner, r.uOwnerTime, r.uChallengeTime, r.uRewardTime, Utf8(r.szName, 32), r.pVoid);
}
static void Fields(auto& io, _stRankPlayerBase& r) {
    // RankCache sorts by uKeyValue and may overwrite it after reading.
    io(r.idRole, Utf8(r.szName, 32), r.ucFace, r.ucVipLevel, r.uLevel, r.uPower, r.uKeyValue, r.uKeyExt1, r.uKeyExt2);
}
static void Fields(auto& io, _stNameInfo& r) { io(Utf8(r.szName, 32)); }
static void Fields(auto& io, _stGuildCreateInfo& r) { io(Utf8(r.szName, 32), Utf8(r.szDesc, 256), Ascii(r.szLan, 32), r.uJoinStep); }
static void Fields(auto& io, _stGuildInfo& r) {
    // Three names of the same kind and size follow one another: guild, creator and leader.
    // Swapping them would still read without trouble, but show the wrong names.
    io(r.idGuild, r.ucLevel, r.uExp, r.uTime, Utf8(r.szName, 32), Utf8(r.szNameCreater, 32), Utf8(r.szNameLeader, 32), Ascii(r.szLan, 32),
        Utf8(r.szDesc, 256), r.uJoinStep, r.uMineLev, r.uMineUpgradeLeaveTimes, r.uGuildBossLev, r.uGuildBossHP, r.uRaidedScore,
        r.ucLastWeekPKRank, r.arrWin, r.arrTarget, r.uPower, r.ucMemCnt);
}
static void Fields(auto& io, _stGuildApply& r) { io(r.idPlayer, Utf8(r.szName, 32), r.ucFace, r.uPower, r.uLev, r.uTime); }
static void Fields(auto& io, _stGuildBlog& r) { io(r.uOption, r.uData, r.uTime, Utf8(r.szOptionName, 32), Utf8(r.szTagName, 32)); }
static void Fields(auto& io, _stBlog& r) { io(Utf8(r.szName, 32), r.uData1, r.uData2); }
static void Fields(auto& io, _stTalkInfo& r) {
    io(r.idTalker, r.idTarget, Ascii(r.szLan, 32), Utf8(r.szTalker, 32), Utf8(r.szContext, 256));
}

template <class R> static void ReadFields(ByteStreamBuff& stream, R& record) {
    FieldReader io(stream);
    Fields(io, record);
}
template <class R> static void WriteFields(ByteStreamBuff& stream, const R& record) {
    FieldWriter io(stream);
    // Fields takes a plain reference because the same list also serves reading. Therefore a Fields
    // function must not assign to a member itself, or writing would alter a const record.
    Fields(io, const_cast<R&>(record));  // it only looks
}

// Inside the methods *this has the type T itself, so the overload for T is chosen over that of its
// base; a mail header and a full mail thus stay apart.
#define RECORD(T)                                                                                                                          \
    void T::Debuff(ByteStreamBuff& stream) { ReadFields(stream, *this); }                                                                  \
    void T::Buff(ByteStreamBuff& stream) const { WriteFields(stream, *this); }
RECORD(_stItemBase)
RECORD(_stItem)
RECORD(_stEquipItem)
RECORD(_stPet)
RECORD(_stPetMission)
RECORD(_stSkill)
RECORD(_stSkin)
RECORD(_stAdvanced)
RECORD(_stRoleRegInfo)
RECORD(_stMailHeader)
RECORD(_stMailInfo)
RECORD(_stPlatformFriend)
RECORD(_stMoorBoss)
RECORD(_stRankPlayerBase)
RECORD(_stNameInfo)
RECORD(_stGuildCreateInfo)
RECORD(_stGuildInfo)
RECORD(_stGuildApply)
RECORD(_stGuildBlog)
RECORD(_stBlog)
RECORD(_stTalkInfo)
#undef RECORD

namespace {
// A third visitor for the Fields lists beside reader and writer: it touches no stream and creates
// records that are still null, nested ones included.
class RecordMaker {
public:
    // The fold runs from left to right. As named parameters the fields are lvalues, so even the
    // temporaries made by Utf8 and As can bind to the plain references below.
    void operator()(auto&&... fields) { (Make(fields), ...); }

private:
    template <class T> void Make(Shared<T>& record) {
        // An existing record keeps its contents, so a second MakeRecords changes nothing. Going on
        // into the record reaches those it holds in turn.
        if (!record) record = std::make_shared<T>();
        Make(*record);
    }
    template <class T, size_t N> void Make(Fixed<T, N>& array) {
        // Elements are handled by their own kind: pointers get a record, numbers end in the empty
        // overload.
        for (T& item : array) Make(item);
    }
    template <class W, class V> void Make(AsField<W, V>&) {}
    void Make(TextField&) {}
    void Make(std::integral auto&) {}
    // The catch-all takes the rest for records. It loses to the more special overloads above, and
    // a type without a Fields function stops the build here.
    template <class R> void Make(R& record) { Fields(*this, record); }
};
}

// Like RECORD, with BuffAll in place of Buff, and MakeRecords added for the records that roles
// hold by pointer.
#define ROLE(T)                                                                                                                            \
    void T::Debuff(ByteStreamBuff& stream) { ReadFields(stream, *this); }                                                                  \
    void T::BuffAll(ByteStreamBuff& stream) const { WriteFields(stream, *this); }                                                          \
    void T::MakeRecords() { RecordMaker()(*this); }
ROLE(_stRoleSynch)
ROLE(_stRoleInfo)
ROLE(_stPlayerData)
#undef ROLE

void _stPlayerData::Debuff_II(ByteStreamBuff& stream, uint amount) {
    usEquipSaveAmount = uint16_t(amount);
    // The amount comes from the caller, not from this stream, and replaces the count read with the
    // rest of the player.
    FieldReader{stream}(Listed(vecEquipBackpackItem, usEquipSaveAmount));
}
void _stPlayerData::Debuff_III(ByteStreamBuff& stream, uint amount) {
    usItemSaveAmount = uint16_t(amount);
    FieldReader{stream}(Listed(vecBackpackItem, usItemSaveAmount));
}

void _stExpeditionGroup::Debuff(ByteStreamBuff& stream, uint amount) {
    // Two blocks one after the other, not pairs: an amount of 3 means three members, then three
    // scores. Both get the same amount, so entry i of one belongs to entry i of the other.
    FieldReader{stream}(Listed(vecMember, amount), Listed(vecScores, amount));
}

bool _stMailHeader::isDynamicContext() const {
    return ucType == eMailTypeSystem || ucType == eMailCoo || ucType == eMailCooHolidaySmall || ucType == eMailCooHolidayBig;
}

uint _stExpeditionGroup::GetMyRank(uint idRole, uint uScore) const {
    uint rank = 1;
    // Adds one for each other member with a higher score. With 50, 80 and his own older 30 in the
    // list, a uScore of 60 gives rank 2. His stored entry is skipped, and a uScore of 80 would
    // share rank 1, since a tie doesn't count.
    for (size_t i = 0; i < vecMember.size(); ++i) rank += vecMember[i]->idRole != idRole && vecScores[i] > uScore;
    return rank;
}

}
