#include "helpers.h"
#include "net/actions/Social.h"

// Offsets and bytes here are those of the protocol, written down by hand: a wrong order in a list of fields would
// read back what it wrote without a complaint.

TEST(Records, HaveTheirSizes) {
    const struct {
        size_t expected, actual;
    } sizes[] = {
        {10, SizeOf<_stItemBase>()},
        {12, SizeOf<_stItem>()},
        {20, SizeOf<_stEquipItem>()},
        {50, SizeOf<_stPet>()},
        {5, SizeOf<_stPetMission>()},
        {13, SizeOf<_stSkill>()},
        {42, SizeOf<_stSkin>()},
        {98, SizeOf<_stAdvanced>()},
        {71, SizeOf<_stRoleRegInfo>()},
        {544, SizeOf<_stRoleSynch>()},
        {2591, SizeOf<_stRoleInfo>()},
        {4357, SizeOf<_stPlayerData>()},
        {46, SizeOf<_stMailHeader>()},
        {302, SizeOf<_stMailInfo>()},
        {85, SizeOf<_stPlatformFriend>()},
        {64, SizeOf<_stMoorBoss>()},
        {58, SizeOf<_stRankPlayerBase>()},
        {32, SizeOf<_stNameInfo>()},
        {324, SizeOf<_stGuildCreateInfo>()},
        {451, SizeOf<_stGuildInfo>()},
        {49, SizeOf<_stGuildApply>()},
        {76, SizeOf<_stGuildBlog>()},
        {40, SizeOf<_stBlog>()},
        {328, SizeOf<_stTalkInfo>()},
    };
    for (size_t i = 0; i < std::size(sizes); ++i) EXPECT_EQ(sizes[i].actual, sizes[i].expected) << "record " << i;
}

template <class T> static void ExpectAt(std::string_view payload, size_t offset, const T& value, const char* name) {
    if constexpr (std::integral<T>) {
        EXPECT_EQ(value, ByteStreamBuff(payload.substr(offset)).Take<T>()) << name << " at " << offset;
    } else {
        for (const auto& item : value) ExpectAt(payload, offset, item, name), offset += sizeof item;
    }
}

TEST(Records, AccountHasItsFieldsAtTheirOffsets) {
    std::string payload(4357, '\0');
    std::mt19937 random(1);
    for (char& byte : payload) byte = char(random());
    payload.replace(7, 32, Wide("阿丽", 32));
    payload.replace(39, 32, Wide("PSTXSI_UVJ", 32));
    payload.replace(615, 32, Wide("Thirty-two letters fill a guild!", 32));

    _stPlayerData account;
    ByteStreamBuff stream(payload);
    account.Debuff(stream);
    EXPECT_EQ(stream.Left(), 0u);
    EXPECT_EQ(account.szName, "阿丽");
    EXPECT_EQ(account.szSNSKey, Wide("PSTXSI_UVJ", 32));
    EXPECT_EQ(account.szGuildName, "Thirty-two letters fill a guild!");
#define AT(offset, field) ExpectAt(payload, offset, account.field, #field)
    AT(0, idRole);
    AT(4, ucFace);
    AT(5, ucProfession);
    AT(6, ucHead);
    AT(71, uLevel);
    AT(75, uMapLevel);
    AT(79, idTitle);
    AT(83, uCredit);
    AT(87, uPower);
    AT(91, arrAdvancedViewId);
    AT(544, uLastOnlineTime);
    AT(548, ucVipLevel);
    AT(549, idSuitMaster);
    AT(553, idStrengthenMaster);
    AT(555, idGemMaster);
    AT(557, idRefineMaster);
    AT(559, uWPVPScore);
    AT(563, usWPVPWin);
    AT(565, usWPVPLost);
    AT(567, uPVPRank);
    AT(571, usPVPRankMax);
    AT(573, uPVPWin);
    AT(577, uPVPLost);
    AT(581, idGuild);
    AT(585, ucGuildJob);
    AT(586, uGuildTotalScore);
    AT(590, ucGuildTodayBossTimes);
    AT(591, uGuildTodayBossDamage);
    AT(595, uExepditionMaxScore);
    AT(599, uGuildRaidedDamage);
    AT(603, arrFaceBits);
    AT(647, arrEquipStrength);
    AT(659, arrEquipRefine);
    AT(671, arrEquipGem);
    AT(2591, uDiamonds);
    AT(2595, uCoin);
    AT(2599, uMaxPower);
    AT(2603, uExpeditionCoin);
    AT(2607, uPvpCoin);
    AT(2611, uScore);
    AT(2615, uGuildScore);
    AT(2619, uIAPDoubleMask);
    AT(2623, uHunterScore);
    AT(2627, uWorldBossMaxDamage);
    AT(2631, usDice);
    AT(2633, usWorldBossAddPowerTimes);
    AT(2635, ucTodayAdRewardTimes);
    AT(2636, ucGuildTodayFreeGiftTimes);
    AT(2637, ucGuildTodayFreeMineTimes);
    AT(2638, ucGuildTodayDiamondMineTimes);
    AT(2639, ucGuildTodayFreeKillBossTimes);
    AT(2640, ucGuildTodayDiamondKillBossTimes);
    AT(2641, ucGuildTodayFreeRaidedTimes);
    AT(2642, uGuildMineTotalTimes);
    AT(2646, uGuildKillBossTotalTimes);
    AT(2650, uGuildGetGifts);
    AT(2654, uGuildGiftsGetStep);
    AT(2658, uGuildGetDiamondGifts);
    AT(2662, uGuildDiamondGiftsGetStep);
    AT(2666, uGuildGetSuperGifts);
    AT(2670, uGuildSuperGiftsGetStep);
    AT(2674, uExp);
    AT(2678, usEquipPkgExtendSize);
    AT(2680, uCMLKillMonster);
    AT(2684, usTodayPVPBuyTimes);
    AT(2686, usTodayWPVPBuyTimes);
    AT(2688, usTodaySweepTimes);
    AT(2690, usTodayLuckTreeTime);
    AT(2692, ucLuckyTreeTodayRewardGetStep);
    AT(2693, arrDayMissionData);
    AT(2739, uDayMissionFlag);
    AT(2743, idMainLineMission);
    AT(2745, ucDayMissionStep);
    AT(2746, uContinueLoginDays);
    AT(2750, uContinueLoginDayRewardStep);
    AT(2754, uLoginDays);
    AT(2758, uLoginDayRewardStep);
    AT(2802, arrAchievementData);
    AT(2994, arrAchievementStep);
    AT(3042, usEquipSaveAmount);
    AT(3044, usItemSaveAmount);
    AT(3046, uGameTime);
    AT(3050, uLastXPModeTime);
    AT(3054, uItemSpawnID);
    AT(3058, usTodayBlessTimes);
    AT(3060, arrLastFreeRouletteTime);
    AT(3084, arrRouletteTimes);
    AT(3096, uVipRewardStep);
    AT(3100, uVipGiftBoxFlag);
    AT(3104, uVipPoints);
    AT(3108, uTotalIAP);
    AT(3112, uMyFlag);
    AT(3116, ucDiceLoopTimes);
    AT(3117, ucDiceStep);
    AT(3118, ucDiceLoopRewardStep);
    AT(3119, usTrialTodayTimes);
    AT(3121, usTrialStep);
    AT(3123, arrMaterialCopymapTodayTimes);
    AT(3141, arrMaterialCopymapStars);
    AT(3150, arrMaterialCopymapChallengeTimes);
    AT(3168, uMaterialCurrentPassFlag);
    AT(3172, ucExpeditionTodayStep);
    AT(3173, ucExpeditionTodayStepRewardGet);
    AT(3174, uExpeditionTodayScore);
    AT(3178, uExpeditionTodayHPLeave);
    AT(3182, uMonthCardExpireTime);
    AT(3186, uMonthCardDayRewardLastTime);
    AT(3190, uSuperCardTime);
    AT(3194, uSuperCardDayRewardLastTime);
    AT(3198, arrTodayShopRecords);
    AT(3398, uShopLastReflashTime);
    AT(3402, arrMysteryShopBuyFlag);
    AT(3411, arrMysteryShopItems);
    AT(3447, uGiftBoxBuyFlag);
    AT(3451, uTodayOnlineTime);
    AT(3455, ucTodayOnlineRewardStep);
    AT(3456, ucTodayPerdayFreeGiftboxGotFlag);
    AT(3457, ucFundMapRewardStep);
    AT(3458, ucFundLoginDayRewardStep);
    AT(3459, ucFundPetRewardStep);
    AT(3460, ucFundFreeRewardStep);
    AT(3461, ucContinuePerdayIAPRewardGetMask);
    AT(3462, uLastIdleRewardTime);
    AT(3466, arrEquipRefineBreak);
    AT(3478, arrEquipRefineFailed);
    AT(3490, usCreditExpTodayTimes);
    AT(3492, usCreditItemTodayTimes);
    AT(3494, usSuperCreditItemTodayTimes);
    AT(3496, idPetMaxPower);
    AT(3497, uPetTotalPower);
    AT(3501, uWingTotalPower);
    AT(3505, uMountTotalPower);
    AT(3509, uWeaponTotalPower);
    AT(3513, uClothTotalPower);
    AT(3517, uHeadTotalPower);
    AT(3521, arrPVPTarget);
    AT(3533, usPVPTickets);
    AT(3535, uPVPReflashTargetLastTime);
    AT(3539, uPVPRewardMask);
    AT(3543, usWPVPWinContinue);
    AT(3545, usWPVPTickets);
    AT(3547, uWPVPLastTicketAddTime);
    AT(3551, uBossMeetNextTime);
    AT(3555, uBossMeetPassTime);
    AT(3559, idBossMeetBoss);
    AT(3563, ucBossMeetTodayTimes);
    AT(3564, uMoorBossChallengeTickets);
    AT(3568, uMoorBossLastTicketAddTime);
    AT(3572, arrBossPersonalTodayTime);
    AT(3672, ucBossWorldTodayTime);
    AT(3673, ucPerdayLoginGetRewardFlag);
    AT(3674, uTodayIAPValue);
    AT(3678, uTodayIAPDiamond);
    AT(3682, arrZeroGiftboxBuyTime);
    AT(3702, arrSpecialActivity);
    AT(3822, arrSpecialActivityRewardGetMask);
    AT(3852, uRoleCreateTime);
    AT(3856, uTodayShoppingVipPointTimes);
    AT(3860, uTodayShoppingIAPTimes);
    AT(3864, uTodayShoppingDiceTimes);
    AT(3868, uTodayShoppingMarketTimes);
    AT(3872, uTodayShoppingRouleeteTimes);
    AT(3876, uSharedTimes);
    AT(3880, uSharedRewardStep);
    AT(3884, uLastIdleEquipmentTime);
    AT(3888, uMoorBossTicketsTodayBuyTimes);
    AT(3892, arrTrialTowerTodayStep);
    AT(3895, uGodEquipmentRewardMask);
    AT(3899, ucUnderWorldTodayType);
    AT(3900, ucUnderWorldTodayStep);
    AT(3901, arrUnderWorldTodayTarget);
    AT(3937, uUnderWorldTypeUnlock);
    AT(3941, arrSpinQualityLimit);
    AT(3957, ucTodayFriendGiftGot);
    AT(3958, ucTodayMirrorSNSTimes);
    AT(3959, ucDungeonType);
    AT(3960, ucDungeonLevel);
    AT(3961, arrDungeonStatusMask);
    AT(3973, arrDungeonBlock);
    AT(4013, arrDungeonBlockMask);
    AT(4053, ucPasscardLoop);
    AT(4054, uPasscardIAPStepMask);
    AT(4058, uPasscardFreeStepMask);
    AT(4062, uPasscardScore);
    AT(4066, uPerdayFreeGiftMask);
    AT(4070, arrPerdayIAPLeaveTimes);
    AT(4073, idConditionLimitLastLegendPet);
    AT(4077, arrConditionLimitGiftboxId);
    AT(4117, arrConditionLimitGiftboxExpireTime);
    AT(4157, ucLoginFundLoopIndex);
    AT(4158, ucMapFundLoopIndex);
    AT(4159, ucPetFundLoopIndex);
    AT(4160, arrSpecialDiscountShopLimit);
    AT(4180, ucStoryMissionStep);
    AT(4181, ucStoryMisionLine);
    AT(4182, ucChapterStep);
    AT(4183, uChapterSubMissionGetFlag);
    AT(4187, arrChapterSubMissionData);
    AT(4239, ucUPPetSpinSSSRTimes);
    AT(4240, arrGhostChestAmount);
    AT(4252, uGhostChestScores);
    AT(4256, uGhostChestGetRewardStep);
    AT(4260, uChatLockTime);
    AT(4264, ucCampaignSupplyGotStep);
    AT(4265, arrTemp);
    // Records inside: the last field of the first and the first field of the last
    AT(94 + 40, arrSkin[0]->arrLevel[19]);
    AT(94 + 4 * 42, arrSkin[4]->idSkinInstall);
    AT(304 + 6, arrEquip[0][0]->uExpireTime);
    AT(304 + 6 * 20, arrEquip[1][0]->idItem);
    AT(304 + 11 * 20, arrEquip[1][5]->idItem);
    AT(719 + 11, arrSkill[0]->arrRuneLevel[3]);
    AT(719 + 5 * 13 + 3, arrSkill[5]->usLevel);
    AT(797 + 46, arrPet[0]->uVariationExp);
    AT(797 + 29 * 50, arrPet[29]->id);
    AT(2297 + 14, arrAdvanced[0]->arrSkillLev);
    AT(2297 + 2 * 98, arrAdvanced[2]->usLevel);
    AT(2297 + 2 * 98 + 78, arrAdvanced[2]->arrEquip[3]->idItem);
    AT(2762 + 7 * 5 + 1, arrPetMission[7]->uMissionFinishTime);
#undef AT

    ByteStreamBuff written, created;
    account.BuffAll(written);
    EXPECT_EQ(written.ToArray(), payload);
    account.Buff(created);  // what creates a role
    EXPECT_EQ(created.ToArray(), payload.substr(0, 71));
}

template <class T> static T ReadBack(const std::string& bytes) {  // and written again the same
    T record;
    ByteStreamBuff stream(bytes), written;
    record.Debuff(stream);
    EXPECT_EQ(stream.Left(), 0u);
    record.Buff(written);
    EXPECT_EQ(written.ToArray(), bytes);
    return record;
}

TEST(Records, AreWhatTheProtocolSays) {
    const auto item = ReadBack<_stEquipItem>(Hex("01 00 00 00  E9 03  0D 0C 0B 0A  07 00 02 00 03 00 04 00 FF FF"));
    EXPECT_EQ(item.idItem, 1u);
    EXPECT_EQ(item.idData, 1001u);
    EXPECT_EQ(item.uExpireTime, 0x0A0B0C0Du);
    EXPECT_EQ(item.GetOverlayNum(), 7u);
    EXPECT_EQ(item.arrRandomAttr[4], 65535u);

    EXPECT_EQ(ReadBack<_stItem>(Hex("01 00 00 00  E9 03  00 00 00 00  63 00")).usOverlay, 99);

    const auto pet = ReadBack<_stPet>(Hex("11 02 00 15  2C 01  04 00 00 00  05 00  06  07 00 00 00  08  01 00 02 00 03 00 04 00 05 00  "
                                          "0A 00 14 00 1E 00 28 00 32 00  09  0A  0B  0C 00 00 00  0D  0E 00 00 00"));
    EXPECT_EQ(pet.id, 17);
    EXPECT_EQ(pet.usLevel, 300);
    EXPECT_EQ(pet.arrPassiveSkillLev[4], 5);
    EXPECT_EQ(pet.arrPassiveSkillBreak[4], 50u);
    EXPECT_EQ(pet.ucVariationLev, 13);

    const auto skill = ReadBack<_stSkill>(Hex("10 27  02  05 00  01 00 02 00 03 00 04 00"));
    EXPECT_EQ(skill.idSkill, 10000u);
    EXPECT_EQ(skill.ucInstall, 2u);
    EXPECT_EQ(skill.usLevel, 5);

    const auto mail = ReadBack<_stMailInfo>(Hex("07 00 00 00  10 00 00 00  0B  01  21 00 00 00") + Wide("title", 32) + Wide("text", 256));
    EXPECT_EQ(mail.ucType, 11);
    EXPECT_EQ(mail.ucFlag, eMFRead);
    EXPECT_EQ(mail.idDropTable, 33u);
    EXPECT_EQ(mail.szContext, "text");

    const auto friendOfMine = ReadBack<_stPlatformFriend>(
        Hex("63  05 00 00 00") + Wide("Ann", 32) + Wide("key", 32) + Hex("01 02 02 00 01  08 00 00 00  09 00 00 00  03  1E 00"));
    EXPECT_EQ(friendOfMine.ucSNS, eFriendSNSTogether);
    EXPECT_EQ(friendOfMine.uPower, 9u);
    EXPECT_EQ(friendOfMine.usLevel, 30);

    const auto boss =
        ReadBack<_stMoorBoss>(Hex("01 00 00 00  02 00 00 00  03 00 00 00  04 00 00 00  05 00 00 00  06 00 00 00  07 00 00 00") +
                              Wide("owner", 32) + Hex("00 00 00 00"));
    EXPECT_EQ(boss.uHp, 3u);
    EXPECT_EQ(boss.uRewardTime, 7u);

    const auto member = ReadBack<_stRankPlayerBase>(
        Hex("05 00 00 00") + Wide("Ann", 32) + Hex("01 02  1E 00 00 00  09 00 00 00  B9 BD 64 3D  00 00 00 00  00 00 00 00"));
    EXPECT_EQ(member.uKeyValue, 1'030'012'345u);
    EXPECT_EQ(member.GetJob(), 1u);
    EXPECT_EQ(member.GetGuildMemberOnlinePassDay(), 3u);
    EXPECT_EQ(member.GetGuildScore(), 12'345u);

    const auto guild = ReadBack<_stGuildInfo>(
        Hex("09 00 00 00  02  03 00 00 00  04 00 00 00") + Wide("guild", 32) + Wide("founder", 32) + Wide("leader", 32) +
        Wide("English", 32) + Wide("motto", 256) +
        Hex("01 00 00 00  02 00 00 00  03 00 00 00  04 00 00 00  05 00 00 00  "
            "06 00 00 00  07  01 00 00 00 02 00 00 00 03 00 00 00  04 00 00 00 05 00 00 00 06 00 00 00  08 00 00 00  32"));
    EXPECT_EQ(guild.szNameLeader, "leader");
    EXPECT_EQ(guild.uRaidedScore, 6u);
    EXPECT_EQ(guild.arrTarget[0], 4u);
    EXPECT_EQ(guild.ucMemCnt, 50);

    const auto applicant = ReadBack<_stGuildApply>(Hex("05 00 00 00") + Wide("Ann", 32) + Hex("01  02 00 00 00  03 00 00 00  04 00 00 00"));
    EXPECT_EQ(applicant.uLev, 3u);

    const auto line = ReadBack<_stGuildBlog>(Hex("01 00 00 00  02 00 00 00  03 00 00 00") + Wide("who", 32) + Wide("whom", 32));
    EXPECT_EQ(line.szTagName, "whom");

    const auto talk = ReadBack<_stTalkInfo>(Hex("01 00 00 00  02 00 00 00") + Wide("English", 32) + Wide("Ann", 32) + Wide("hello", 256));
    EXPECT_EQ(talk.idTarget, 2u);
    EXPECT_EQ(talk.szTalker, "Ann");
}

TEST(Records, BagsKeepTheirCountTo16Bits) {
    const std::string items(Hex("01 00 00 00  02 00  00 00 00 00  03 00") + Hex("04 00 00 00  05 00  00 00 00 00  06 00"));
    _stPlayerData account;
    ByteStreamBuff stream(items);
    account.Debuff_III(stream, 65537);
    EXPECT_EQ(account.vecBackpackItem.size(), 1u);
    EXPECT_EQ(account.usItemSaveAmount, 1);
    EXPECT_EQ(stream.Left(), 12u);
}

TEST(Records, MakeWhatIsMissingInside) {
    _stPlayerData account;
    EXPECT_THROW(account.arrPet[0]->id = 1, std::exception);
    account.arrEquip[1][2] = std::make_shared<_stEquipItem>();
    account.arrEquip[1][2]->idItem = 5;
    account.MakeRecords();
    account.arrAdvanced[2]->arrEquip[3]->idItem = 6;
    EXPECT_EQ(account.arrEquip[1][2]->idItem, 5u);
    EXPECT_THROW(account.arrPet[30], std::out_of_range);
}

TEST(Records, StepsAndStarsOfAnAdvance) {
    const struct {
        uint16_t level;
        uint perStep, step, stars;
    } cases[] = {{1, 10, 1, 1}, {10, 10, 1, 10}, {11, 10, 2, 1}, {7, 0, 1, 7}, {0, 10, 0, 0}};
    for (const auto& c : cases) {
        _stAdvanced line;
        line.usLevel = c.level;
        EXPECT_EQ(line.GetStepLev(c.perStep), c.step);
        EXPECT_EQ(line.GetStars(c.perStep), c.stars);
    }
}
