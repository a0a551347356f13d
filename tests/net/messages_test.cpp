/*
 * Checks the wire format of the messages in both directions. Requests are written with Buff and
 * compared byte for byte, while server messages are put together by hand from Hex, Wide and Action
 * and read with Debuff. ReadRequest and Answer are the server's side of the same formats and are
 * used for round trips. The payloads give record sizes as plain numbers, so a changed field shows
 * up as a failing test.
 */
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/actions/Gear.h"
#include "net/actions/Guild.h"
#include "net/actions/Market.h"
#include "net/actions/Road.h"
#include "net/actions/Social.h"

template <class M> static M Read(std::string_view payload) {
    M message;
    message.Debuff(payload);
    return message;
}
// The head of an action takes 18 bytes: a 16-bit code and four words. Extra data follows right
// after it.
static std::string Action(uint16_t code, uint idRole, uint data1, uint data2, uint data3) {
    ByteStreamBuff stream;
    stream.Write_uShort(code);
    for (const uint word : {idRole, data1, data2, data3}) stream.Write_uInt(word);
    return stream.ToArray();
}

TEST(Messages, LoginByteForByte) {
    MSG_INFO_CONNECT login;
    login.szAccount = "tester";
    login.szPassword = "secret";
    login.szSession = Wide("s1", 64);
    login.idServer = 258;
    login.szSNSKEY = "PSTXSI_UVJ";
    login.szLan = "English";
    // Texts have fixed widths and numbers are little-endian, so server 258 is written as 02 01 00
    // 00. The parts add up to the 302 bytes checked below.
    const std::string expected = Wide("tester", 130) + Wide("secret", 32) + Wide("s1", 64) + Hex("02 01 00 00  7B 3B 34 01") +
                                 Wide("PSTXSI_UVJ", 32) + Wide("English", 32) + Hex("00 00 00 00");
    EXPECT_EQ(expected.size(), 302u);
    EXPECT_EQ(login.Buff().ToArray(), expected);

    MSG_INFO_CONNECT received;
    received.ReadRequest(expected);
    EXPECT_EQ(received.idServer, 258u);
    EXPECT_EQ(Read<MSG_INFO_CONNECT_RESPONSE>(Wide("s1", 64)).szSession, Wide("s1", 64));
}

TEST(Messages, RequestsByteForByte) {
    MSG_INFO_ACTION action;
    action.usAction = actionItemSell;
    action.idRole = 1;
    action.uData1 = 3;
    action.uData2 = 4;
    action.uData3 = 5;
    const std::string header = Hex("28 00  01 00 00 00  03 00 00 00  04 00 00 00  05 00 00 00");
    EXPECT_EQ(action.Buff().ToArray(), header);
    EXPECT_EQ(action.Buff({7, 9, 11}).ToArray(), header + Hex("07 00 00 00  09 00 00 00  0B 00 00 00"));
    EXPECT_EQ(action.Buff2("text", 8).ToArray(), header + Wide("text", 8));
    MSG_INFO_ACTION received;
    received.ReadRequest(action.Buff({7, 9, 11}).ToArray());
    EXPECT_EQ(received.listUInt, (List<uint>{7, 9, 11}));

    action.usAction = actionGuildCreate;
    _stGuildCreateInfo guild;
    // Eight letters too long for its field: the name is cut to 32 and fills it without a closing
    // zero.
    guild.szName = std::string(40, 'n');
    guild.szDesc = "motto";
    guild.uJoinStep = 2;
    EXPECT_EQ(action.Buff3(guild).ToArray().substr(18), std::string(32, 'n') + Wide("motto", 256) + Wide("", 32) + Hex("02 00 00 00"));
    received.ReadRequest(action.Buff3(guild).ToArray());
    EXPECT_EQ(received.stGuildCreateInfo.szDesc, "motto");

    MSG_INFO_ROLE role;
    role.uAction = eSelectRole;
    role.stRoleRegInfo.idRole = 7;
    EXPECT_EQ(role.Buff().ToArray(), Hex("01 00 00 00  07 00 00 00") + Wide("", 67));

    MSG_INFO_MAIL mail;
    mail.ucAction = actionC2SMailDelete;
    mail.idMailUnionAmount = 9;
    EXPECT_EQ(mail.Buff().ToArray(), Hex("04  09 00 00 00"));

    MSG_INFO_TALK talk;
    talk.ucChannel = eCCWorldGobal;
    // Talk takes its text from the first line of the list, so an empty list throws.
    EXPECT_THROW(talk.Buff(), std::out_of_range);
    talk.listTalkInfo.push_back(std::make_shared<_stTalkInfo>());
    talk.listTalkInfo[0]->szContext = "hello";
    EXPECT_EQ(talk.Buff().ToArray(), Hex("04") + Wide("", 12 + 4 + 4 + 32 + 32) + Wide("hello", 256));
}

TEST(Messages, ExtrasFollowTheAction) {
    // Twenty bytes: id 1, the 16-bit idData E9 03, which is 1001, and further on the 2 that
    // GetOverlayNum returns. The totals are the numbers 1 to 11, so uLev, the first, is 1 and
    // uPasscardScore, the last, is 11.
    const std::string
        item = Hex("01 00 00 00  E9 03  00 00 00 00  02 00 00 00 00 00 00 00 00 00"),
        totals = Hex(
            "01 00 00 00  02 00 00 00  03 00 00 00  04 00 00 00  05 00 00 00  06 00 00 00  07 00 00 00  08 00 00 00  09 00 00 00  0A 00 00 00  0B 00 00 00");
    const auto bought = Read<MSG_INFO_ACTION>(Action(50, 0, 2, 0, 0) + item + item + totals);
    EXPECT_EQ(bought.arrItemList.size(), 2u);
    EXPECT_EQ(bought.arrItemList[1]->GetOverlayNum(), 2u);
    EXPECT_EQ(bought.uLev, 1u);
    EXPECT_EQ(bought.uPasscardScore, 11u);
    // For code 50 the totals are required, so a payload that ends after the items throws.
    EXPECT_THROW(Read<MSG_INFO_ACTION>(Action(50, 0, 2, 0, 0) + item + item), EndOfStream);

    EXPECT_EQ(Read<MSG_INFO_ACTION>(Action(53, 0, 1, 0, 0) + item).arrItemList.size(), 1u);  // without totals
    // Here uData1 is a length in bytes, and 10 bytes hold two whole words. For code 98 below it is
    // the number of words.
    EXPECT_EQ(Read<MSG_INFO_ACTION>(Action(51, 0, 10, 0, 0) + Hex("07 00 00 00  08 00 00 00")).listUInt, (List<uint>{7, 8}));  // bytes
    EXPECT_EQ(Read<MSG_INFO_ACTION>(Action(98, 0, 1, 0, 0) + Hex("07 00 00 00")).listUInt, (List<uint>{7}));
    EXPECT_FALSE(Read<MSG_INFO_ACTION>(Action(131, 2, 0, 0, 0)).stGuildInfo);
    EXPECT_TRUE(Read<MSG_INFO_ACTION>(Action(131, 0, 0, 0, 1) + Wide("", 451)).stGuildInfo);
    // Looks at the last pet of the last target, which is right only if all three records are read
    // at their full length.
    EXPECT_EQ(Read<MSG_INFO_ACTION>(Action(126, 0, 0, 0, 0) + Wide("", 3 * 2591)).arrPVPTarget[2]->arrPet[29]->id, 0);
    EXPECT_EQ(Read<MSG_INFO_ACTION>(Action(10, 0, 0, 0, 0) + Wide("notice", 256)).szContext, "notice");
    // This action has its count in uData2, not in uData1.
    EXPECT_EQ(Read<MSG_INFO_ACTION>(Action(15, 0, 0, 1, 0) + item).stPlayerData->vecEquipBackpackItem[0]->idData, 1001u);
    // No extra data is read for this code, so the 5 is not taken as a count.
    EXPECT_TRUE(Read<MSG_INFO_ACTION>(Action(400, 0, 5, 5, 5)).arrItemList.empty());

    EXPECT_FALSE(Read<MSG_INFO_WACTION>(Action(176, 0, 0, 0, 0)).stRoleInfo);
    EXPECT_TRUE(Read<MSG_INFO_WACTION>(Action(176, 1, 0, 0, 0) + Wide("", 2591)).stRoleInfo);
    EXPECT_EQ(Read<MSG_INFO_WACTION>(Action(138, 0, 5, 0, 0) + "motto").szText, "motto");
    EXPECT_EQ(std::get<Records<_stMoorBoss>>(Read<MSG_INFO_WACTION>(Action(201, 0, 2, 0, 0) + Wide("", 128)).listData).size(), 2u);
    EXPECT_EQ(std::get<List<uint>>(Read<MSG_INFO_WACTION>(Action(149, 0, 0, 2, 0) + Hex("07 00 00 00  08 00 00 00")).listData),
        (List<uint>{7, 8}));
    EXPECT_EQ(std::get<Records<_stRankPlayerBase>>(Read<MSG_INFO_WACTION>(Action(197, 0, 1, 0, 0) + Wide("", 58)).listData).size(), 1u);
    // The same count as above but no record behind it, which this action accepts.
    EXPECT_NO_THROW(Read<MSG_INFO_WACTION>(Action(197, 0, 1, 0, 0)));

    // The members are roles 5 and 6 with scores 10 and 20, and the scores follow after both
    // members.
    const auto group = Read<MSG_INFO_WACTION>(Action(105, 0, 2, 1, 0) + Wide("\5", 58) + Wide("\6", 58) + Hex("0A 00 00 00  14 00 00 00"))
                           .stExpeditionGroup;
    EXPECT_EQ(group->ucRobotFlag, 1u);
    EXPECT_EQ(group->vecScores, (List<uint>{10, 20}));
    // Role 5 is ranked by the 20 given and not by its stored 10, and comes first although role 6
    // has 20 too. Role 7 is no member, and its 5 puts it behind both.
    EXPECT_EQ(group->GetMyRank(5, 20), 1u);
    EXPECT_EQ(group->GetMyRank(7, 5), 3u);
}

TEST(Messages, RankListsHoldWhatTheirKindSays) {
    // A kind byte, three data words, a count of 1 and then the record. The kind decides the type
    // of the list, and std::get throws if it holds another.
    const auto list = [](const char* kind, size_t size) {
        return Read<MSG_INFO_RANK_LIST>(Hex(kind) + Wide("", 12) + Hex("01 00 00 00") + Wide("", size)).listRankInfo;
    };
    EXPECT_EQ(std::get<Records<_stRankPlayerBase>>(list("00", 58)).size(), 1u);
    EXPECT_EQ(std::get<Records<_stGuildInfo>>(list("11", 451)).size(), 1u);
    EXPECT_EQ(std::get<Records<_stGuildApply>>(list("13", 49)).size(), 1u);
    EXPECT_EQ(std::get<Records<_stRankPlayerBase>>(list("17", 58)).size(), 1u);
    EXPECT_THROW(list("00", 20), EndOfStream);
}

TEST(Messages, ListsWithTheirCountInFront) {
    // A friend takes 85 bytes, with the kind in the first and the role id after it.
    const auto friends =
        Read<MSG_INFO_FRIEND_LIST>(Hex("01  03 00 00 00") + Wide(Hex("00 05"), 85) + Wide(Hex("00 06"), 85) + Wide(Hex("00 07"), 85));
    EXPECT_EQ(friends.listFriends.size(), 3u);
    EXPECT_EQ(friends.listFriends[1]->idRole, 6u);
    EXPECT_EQ(Read<MSG_INFO_ROLELIST>(Hex("01 00 00 00  07") + Wide("", 543))._arrInfo[0]->idRole, 7u);
    // The first byte decides how a mail goes on: a list of headers for 1, the id and text of a
    // single mail for 2.
    EXPECT_TRUE(Read<MSG_INFO_MAIL>(Hex("00  00 00 00 00")).listMailHeader.empty());
    EXPECT_EQ(Read<MSG_INFO_MAIL>(Hex("01  01 00 00 00  09") + Wide("", 45)).listMailHeader[0]->idMail, 9u);
    EXPECT_EQ(Read<MSG_INFO_MAIL>(Hex("02  09 00 00 00") + Wide("text", 256)).szContext, "text");
    EXPECT_EQ(Read<MSG_INFO_TALK>(Hex("02  01 00 00 00") + Wide("", 8 + 328)).listTalkInfo.size(), 1u);
}

TEST(Messages, RoundOfTheMap) {
    // Each list has its count in front. After five words come two areas: the first has one spawn,
    // monster 33 (hex 21) with 50 exp (hex 32) and one item, and the second has none.
    const auto round = Read<MSG_INFO_ROUND>(Hex("02 00 00 00  05 00 00 00  03 00 00 00  04 00 00 00  0A 00 00 00  02 00 00 00"  // two areas
                                                "01 00 00 00  21 00 00 00  64 00 00 00  32 00 00 00  01 00 00 00"  // a monster with an item
                                                "01 00 00 00  E9 03  00 00 00 00  02 00 00 00 00 00 00 00 00 00"
                                                "00 00 00 00"));
    EXPECT_EQ(round.stRoundInfo->uType, uint(eRTBossLevel));
    EXPECT_EQ(round.stRoundInfo->uSpawnTime, 10u);
    const auto& spawn = round.stRoundInfo->listAreaInfo[0]->listSpawnInfo[0];
    EXPECT_EQ(spawn->idMonster, 33u);
    EXPECT_EQ(spawn->uExp, 50u);
    EXPECT_EQ(spawn->listItemData[0]->idData, 1001u);
    EXPECT_TRUE(round.stRoundInfo->listAreaInfo[1]->listSpawnInfo.empty());
}

TEST(Messages, AnswersReadBackWhatTheyHold) {
    MSG_INFO_WACTION news;
    news.usAction = actionC2WRouletteBlog;
    news.uData1 = 1;
    news.listData = Records<_stBlog>{std::make_shared<_stBlog>()};
    std::get<Records<_stBlog>>(news.listData)[0]->szName = "Ann";
    EXPECT_EQ(std::get<Records<_stBlog>>(Read<MSG_INFO_WACTION>(news.Answer().ToArray()).listData)[0]->szName, "Ann");
    // The count says 2 but the list holds one record. Answer throws instead of writing a message
    // that could not be read back.
    news.uData1 = 2;
    EXPECT_THROW(news.Answer(), std::length_error);
}

// A huge count has to end in EndOfStream as soon as the data runs out, without room being set
// aside for it first.
TEST(Messages, AbsurdCountsTakeNoMemory) {
    const std::string most = Hex("FF FF FF FF");
    EXPECT_THROW(Read<MSG_INFO_ROLELIST>(most), EndOfStream);
    EXPECT_THROW(Read<MSG_INFO_FRIEND_LIST>(Hex("00") + most), EndOfStream);
    EXPECT_THROW(Read<MSG_INFO_ACTION>(Action(50, 0, ~0u, 0, 0)), EndOfStream);
    EXPECT_THROW(Read<MSG_INFO_WACTION>(Action(212, 0, ~0u, 0, 0)), EndOfStream);
    EXPECT_THROW(Read<MSG_INFO_ROUND>(Wide("", 20) + most), EndOfStream);
    EXPECT_EQ(Read<MSG_INFO_WACTION>(Action(138, 0, ~0u, 0, 0) + "motto").szText, "motto");
}
