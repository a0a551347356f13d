/*
 * Checks that the network records have the protocol's lengths, keep their fields at the right
 * offsets and come out of reading and writing unchanged. A whole account is read from one payload
 * of pseudo-random bytes and compared in two ways: plain fields through the list in
 * account_fields.h, nested records through offsets counted by hand. Smaller records go through
 * ReadBack, which reads hand-written bytes, writes them again and returns the record for closer
 * checks. The last tests cover a count that is too large, nested records not made yet and the
 * arithmetic of levels.
 */
#include "../account_fields.h"
#include "helpers.h"
#include "net/actions/Social.h"

// Offsets and bytes here are those of the protocol, written down by hand: a wrong order in a list of fields would
// read back what it wrote without a complaint.

TEST(Records, HaveTheirSizes) {
    // The totals can be checked by hand: an item is its base of 10 bytes and a 16-bit count, a
    // mail is its header and a text of 256, 46 + 256 = 302. In the account, 544 is where the
    // equipment ends (304 + 12 * 20) and 2591 where the advanced records end (2297 + 3 * 98).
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
    // The number in a failure is the place in the table counted from 0: "record 3" is _stPet.
    for (size_t i = 0; i < std::size(sizes); ++i) EXPECT_EQ(sizes[i].actual, sizes[i].expected) << "record " << i;
}

// Arrays are walked by recursion down to single integers, so arrays of arrays work too. Nested
// records hang on pointers and can't pass through here; they are checked field by field with AT.
template <class T> static void ExpectAt(std::string_view payload, size_t offset, const T& value, const char* name) {
    if constexpr (std::integral<T>) {
        EXPECT_EQ(value, ByteStreamBuff(payload.substr(offset)).Take<T>()) << name << " at " << offset;
    } else {
        // The item is compared at the old offset before the step: three 16-bit items from 10 on
        // are read at 10, 12 and 14. The step is the size in memory, which for integers is also
        // the size in the payload.
        for (const auto& item : value) ExpectAt(payload, offset, item, name), offset += sizeof item;
    }
}

TEST(Records, AccountHasItsFieldsAtTheirOffsets) {
    std::string payload(4357, '\0');
    // The fixed seed gives the same bytes at every run, so a failure can be repeated. Zeros would
    // not do: two swapped fields of the same width would still look right.
    std::mt19937 random(1);
    for (char& byte : payload) byte = char(random());
    // Random bytes make no text that would be written back as it came, since broken UTF-8 is
    // replaced on reading and a zero ends a name. So the three texts get real content, padded to
    // their 32 bytes.
    payload.replace(7, 32, Wide("阿丽", 32));
    payload.replace(39, 32, Wide("PSTXSI_UVJ", 32));
    payload.replace(615, 32, Wide("Thirty-two letters fill a guild!", 32));

    _stPlayerData account;
    ByteStreamBuff stream(payload);
    account.Debuff(stream);
    EXPECT_EQ(stream.Left(), 0u);
    EXPECT_EQ(account.szName, "阿丽");
    // Unlike the name, the key keeps its padding, so what is expected here is the full 32 bytes.
    EXPECT_EQ(account.szSNSKey, Wide("PSTXSI_UVJ", 32));
    // This name fills its field to the last byte: no zero ends it, and the read has to stop at the
    // width.
    EXPECT_EQ(account.szGuildName, "Thirty-two letters fill a guild!");
    // 96 + 210 + 240 + 78 + 1500 + 294 + 40 = 2458, so the listed fields have to bring the other
    // 1899 of the 4357 bytes.
    size_t listed = 3 * 32 + 5 * 42 + 12 * 20 + 6 * 13 + 30 * 50 + 3 * 98 + 8 * 5;  // names, and records inside
    VisitAccountFields([&](const char* name, size_t offset, auto field) {
        ExpectAt(payload, offset, account.*field, name);
        listed += sizeof(account.*field);
    });
    // A field absent from the list would simply go unchecked; the sum is what notices it.
    EXPECT_EQ(listed, payload.size()) << "a field is missing in account_fields.h";
// A macro, because the failure message shall show the field as it is written here.
#define AT(offset, field) ExpectAt(payload, offset, account.field, #field)
    // Records inside: the last field of the first and the first field of the last
    AT(94 + 40, arrSkin[0]->arrLevel[19]);
    AT(94 + 4 * 42, arrSkin[4]->idSkinInstall);
    AT(304 + 6, arrEquip[0][0]->uExpireTime);
    // Equipment lies row after row, two rows of six: [1][0] is the seventh record, at 424, and
    // [1][5] the twelfth, at 524.
    AT(304 + 6 * 20, arrEquip[1][0]->idItem);
    AT(304 + 11 * 20, arrEquip[1][5]->idItem);
    AT(719 + 11, arrSkill[0]->arrRuneLevel[3]);
    AT(719 + 5 * 13 + 3, arrSkill[5]->usLevel);
    AT(797 + 46, arrPet[0]->uVariationExp);
    AT(797 + 29 * 50, arrPet[29]->id);
    AT(2297 + 14, arrAdvanced[0]->arrSkillLev);
    AT(2297 + 2 * 98, arrAdvanced[2]->usLevel);
    // Four equipment records of 20 bytes close the 98 of an advanced one, so they begin at 98 - 80
    // = 18 and the last of them at 18 + 60 = 78.
    AT(2297 + 2 * 98 + 78, arrAdvanced[2]->arrEquip[3]->idItem);
    AT(2762 + 7 * 5 + 1, arrPetMission[7]->uMissionFinishTime);
#undef AT

    // The two writers differ in reach: BuffAll gives back the whole account, Buff stops after the
    // key, at 39 + 32 = 71.
    ByteStreamBuff written, created;
    account.BuffAll(written);
    EXPECT_EQ(written.ToArray(), payload);
    account.Buff(created);  // what creates a role
    EXPECT_EQ(created.ToArray(), payload.substr(0, 71));
}

// Proves both directions at once. Left() must be 0, or the record is shorter than the protocol's;
// comparing the written bytes covers the fields that the caller doesn't look at.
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
    // The overlay number has no bytes of its own: 07 00 is the first of the five random
    // attributes.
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
    // The key packs several numbers into decimal digits: in 1'030'012'345 the 3 is the days and
    // the lowest digits, 12'345, are the score.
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
    // Two groups of three numbers stand near the end, 1 2 3 and 4 5 6. The 4 shows that the
    // targets are the second group.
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
    // 65537 is 0x10001, of which 16 bits keep 1. So one item of 12 bytes is read and the second
    // stays in the stream.
    account.Debuff_III(stream, 65537);
    EXPECT_EQ(account.vecBackpackItem.size(), 1u);
    EXPECT_EQ(account.usItemSaveAmount, 1);
    EXPECT_EQ(stream.Left(), 12u);
}

// A new account has no nested records, and reaching through a missing one throws. MakeRecords
// fills the gaps, also inside the records it makes, and leaves alone what is there: the 5 set
// before it must survive.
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

// Levels count from 1: with 10 to a step, level 10 is the tenth star of step 1 and level 11 the
// first star of step 2. Level 0 has neither step nor stars, and 0 per step must not divide: it
// stays on step 1 with the level as its stars.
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
