/*
 * Runs the client against a practice server in the same process, from the login over rounds and
 * broken links to the third boss. GameRounds on the client's side tells what fell and takes in the
 * next round, while the server pays; so the tests act through GameRounds, wait with Within until
 * its spawn time has changed, and read the coins from the server's player. Whoever waits for such
 * a change must read the old spawn time first. What the client noticed is counted in s_seen, which
 * the tests share with their helpers.
 */
#include "actors/Account.h"
#include "data/SkinConfig.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/GameRounds.h"
#include "net/MailCache.h"
#include "net/ServerClock.h"
#include "net/actions/Road.h"
#include "net/eMoneyType.h"
#include "server/Rounds.h"

TEST_F(ClientTest, LogsInMakesAHeroPlaysRoundsAndComesBack) {
    Enter();
    EXPECT_EQ(Kernel().GetRoleListAmount(), 3u);
    EXPECT_EQ(Kernel().GetPlayerData()->szName, "Brand");
    EXPECT_EQ(s_seen.entered, 1);
    EXPECT_FALSE(s_seen.isWaiting);
    EXPECT_NEAR(ServerClock::Instance().GetServerTime(), server->Now(), 2);
    const std::string log = TakeLog();
    EXPECT_NE(log.find("服务器发来了怪物数据"), std::string::npos);

    // All monsters of a round fall; the next one comes.
    const uint first = GameRounds::Instance().GetGameRoundSpawnTime();
    const uint coins = Here().Player().uCoin;
    // Fells the monsters of an area by their index and moves on with GoOn; the loop ends when no
    // area is left, and the next round has to come from the server.
    const auto playRound = [&] {
        while (const auto area = GameRounds::Instance().GetCurrentRoundAreaInfo()) {
            for (uint i = 0; i < area->listSpawnInfo.size(); i++) GameRounds::Instance().OnKillAreaMonster(i);
            GameRounds::Instance().GoOn();
        }
    };
    playRound();
    ASSERT_TRUE(Within(5, [&] { return GameRounds::Instance().GetGameRoundSpawnTime() != first; })) << s_log;
    EXPECT_GT(Here().Player().uCoin, coins);
    EXPECT_EQ(TakeLog().find("服务器发来了怪物数据"), std::string::npos);  // said once

    // The line breaks in the middle of a frame.
    server->ScriptAction(MSG_ACTION, actionIdelSNS, [](Session& session) {
        session.connection.CutNext(7);
        session.SendTip("b");
    });
    Net().Request_Action(actionIdelSNS);
    ASSERT_TRUE(Within(5, [] { return s_seen.lost > 0; }));
    EXPECT_FALSE(SocketManager::Instance().IsConnected());

    const uint second = GameRounds::Instance().GetGameRoundSpawnTime(), idRole = Kernel().GetPlayerData()->idRole;
    // With the link down the coins are read from the store of roles, since Here() needs a session.
    const uint coinsBefore = server->Roles().Find(idRole)->data->uCoin;
    playRound();  // told when he is back
    Tables().SaveLastRoleID(4711);  // he was on another server, too
    Net().AutoReconnect();
    ASSERT_TRUE(Within(5, [&] { return GameRounds::Instance().GetGameRoundSpawnTime() != second; })) << s_log;
    EXPECT_TRUE(Within(5, [&] { return Here().Player().uCoin > coinsBefore; }));
    EXPECT_EQ(s_seen.entered, 2);
    EXPECT_EQ(s_seen.roleLists, 2);  // none for the reconnect: a hero was selected at once
    EXPECT_EQ(s_seen.lost, 1);
}

TEST_F(ClientTest, WhatFellWhileTheLinkWasLostIsToldUntilTheServerKnows) {
    Enter();
    const uint idRole = Kernel().GetPlayerData()->idRole, coins = Here().Player().uCoin;
    SendRound(Here(), eRTSurvival);
    // The survival round just sent is already among the earlier ones, and kills told of it later
    // must still be paid.
    const Shared<_stRoundInfo> survival = Here().role->earlier.back();
    uint won = 0;
    Here().connection.Close();
    // The first loss comes from Close above, the second and third from the script that closes the
    // link when the kills are told. In the third turn there is no script, and the telling gets
    // through. However often a kill was told by then, it may be paid once: the sum at the end has
    // to be exact.
    for (int times = 1; times <= 3; times++) {
        ASSERT_TRUE(Within(5, [&] { return s_seen.lost == times; }));
        if (times == 1) {
            GameRounds::Instance().untold.TellSurvival({0, 1, survival->uSpawnTime});
            won += survival->listAreaInfo[0]->listSpawnInfo[0]->uCoin;
        }
        const auto area = GameRounds::Instance().GetCurrentRoundAreaInfo();
        for (uint i = 0; i < area->listSpawnInfo.size(); i++)
            GameRounds::Instance().OnKillAreaMonster(i), won += area->listSpawnInfo[i]->uCoin;
        // It is lost on the way.
        if (times < 3) server->ScriptAction(MSG_ACTION, actionC2SFinishRound, [](Session& session) { session.connection.Close(); });
        Net().AutoReconnect();
    }
    EXPECT_TRUE(Within(5, [&] { return server->Roles().Find(idRole)->data->uCoin == coins + won; }))
        << server->Roles().Find(idRole)->data->uCoin << " of " << coins + won;
}

TEST_F(ClientTest, ARoundThatCanNotHaveBeenFoughtPaysNothing) {
    Enter();
    const _stPlayerData& player = Here().Player();
    const uint coins = player.uCoin;
    const auto fall = [&] {  // "and so did all enemies"
        const auto round = Here().role->round;
        // The last index of the round's areas and a mask of all bits claim that nobody is left.
        // The wait ends with another round, whether or not this one was paid.
        Net().Request_Action(actionC2SRelive, uint(round->listAreaInfo.size()) - 1, ~0u);
        return Within(5, [&] { return Here().role->round != round; });
    };
    for (int times = 0; times < 100; times++) ASSERT_TRUE(fall());
    const uint won = player.uCoin - coins;
    // A full round holds 3 * 2 * 6 = 36 coins, so a hundred would bring 3600. Claims made while
    // the clock stands still must stay below 20 rounds, 720 coins; after 300 seconds one more
    // claim pays again.
    EXPECT_LT(won, 20 * 3 * 2 * 6u);  // three waves of two, six coins each
    server->SetClock(server->Now() + 300);
    EXPECT_TRUE(fall());
    EXPECT_GT(player.uCoin - coins, won);
}

// With the tables of the package: a new hero walks to the first boss and past him.
TEST_F(ClientTest, TheRoadLeadsFromBossToBoss) {
    LoadGameTables();
    Enter();
    // Keeps the data of the first login alive for the reference below, whatever the kernel holds
    // after a reconnect.
    const Shared<_stPlayerData> atFirst = Kernel().GetPlayerData();
    const _stPlayerData& player = *atFirst;
    for (const auto& piece : player.arrEquip[0]) EXPECT_TRUE(Tables().GetItemData(piece->idData)) << piece->idData;
    EXPECT_TRUE(Tables().GetAISkillDataById(player.arrSkill[0]->idSkill));
    EXPECT_GT(player.uCoin, 0u);
    EXPECT_GT(player.usEquipPkgExtendSize, 0u);
    EXPECT_EQ(Tables().GetSkinDataById(player.arrSkin[3]->idSkinInstall)->eType, 3u);

    const auto playRound = [&] {
        server->SetClock(server->Now() + 10);  // which a fight would take
        const uint time = GameRounds::Instance().GetGameRoundSpawnTime();
        while (const auto area = GameRounds::Instance().GetCurrentRoundAreaInfo()) {
            const uint idx = GameRounds::Instance().GetCurrentRoundAreaIndex();
            for (uint i = 0; i < area->listSpawnInfo.size(); i++) {
                EXPECT_TRUE(Tables().GetMonsterData(area->listSpawnInfo[i]->idMonster));
                for (const auto& item : area->listSpawnInfo[i]->listItemData) {
                    EXPECT_TRUE(Tables().GetItemData(item->idData)) << item->idData;
                    EXPECT_GT(item->idData, uint(eMoneyPasscardScore));  // no currency, of which the bag would make a thing
                }
                GameRounds::Instance().OnKillAreaMonster(i);
            }
            // The last kill may already have moved the round on; a second step would then skip an
            // area.
            if (GameRounds::Instance().GetCurrentRoundAreaIndex() == idx) GameRounds::Instance().GoOn();
        }
        return time;
    };
    // The levels end in three ways: the first with the link up, the second with the whole boss
    // round played while it is down, the third with the kill told offline and the hero back before
    // the level is over.
    for (uint level = 1; level <= 3; level++) {
        int rounds = 0;
        // Twenty rounds at most, or a count of kills that stays above zero would hang the test.
        while (GameRounds::Instance().GetCurrentLevelMonsterNeedCnt() > 0 && rounds++ < 20) {
            const uint time = playRound();
            ASSERT_TRUE(Within(5, [&] { return GameRounds::Instance().GetGameRoundSpawnTime() != time; })) << s_log;
        }
        const uint time = GameRounds::Instance().GetGameRoundSpawnTime();
        Net().Request_Action_VSBOSS(actionC2SBossLevelVS, player.idRole, 0, 0, time);
        ASSERT_TRUE(Within(5, [&] { return GameRounds::Instance().GetGameRoundSpawnTime() != time; })) << s_log;
        EXPECT_EQ(GameRounds::Instance()._stGameRoundInfo->uType, uint(eRTBossLevel));
        const bool isLost = level > 1;  // the link, while he fights the boss
        if (isLost) Here().connection.Close();
        ASSERT_TRUE(!isLost || Within(5, [] { return s_seen.lost > 0; }));
        s_seen.world.clear();
        if (level == 3) {  // he is back before the level is over
            server->SetClock(server->Now() + 10);
            GameRounds::Instance().TellBossKill();
            GameRounds::Instance().TellKills();  // as every few seconds
        } else {
            playRound();
            EXPECT_EQ(s_seen.world.at(0), "next level");
            EXPECT_EQ(s_seen.world.at(1), "boss 2 left 5 and 100");  // stones, two pieces, coins and experience
        }
        // After a lost link the reconnect alone has to bring the next level; otherwise he asks for
        // it.
        isLost ? Net().AutoReconnect() : Net().Request_Action_EnterNextMapLevel(player.idRole);
        ASSERT_TRUE(Within(5, [&] { return Kernel().GetPlayerData()->uMapLevel == level + 1; })) << s_log;
    }
    const _stPlayerData& kept = Here().Player();
    EXPECT_GT(kept.uLevel, 1u);
    EXPECT_GT(kept.uCoin, player.uCoin);
    EXPECT_TRUE(Within(5, [&] { return MailCache::Instance().GetMailAmount() == 6; }));  // one for each first victory
    EXPECT_GT(Here().role->account->GetBackpack().GetItemAmount() + Here().role->account->GetEquipBackpack().GetItemAmount(), 2u);
}
