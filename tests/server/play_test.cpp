#include "helpers.h"

TEST_F(ClientTest, LogsInMakesAHeroPlaysRoundsAndComesBack) {
    Enter();
    EXPECT_EQ(Kernel().GetRoleListAmount(), 3u);
    EXPECT_EQ(Kernel().GetPlayerData()->szName, "Brand");
    EXPECT_EQ(s_seen.entered, 1);
    EXPECT_FALSE(s_seen.isWaiting);
    EXPECT_NEAR(Kernel().GetServerTime(), server->Now(), 2);

    // All monsters of a round fall; the next one comes.
    const uint first = Kernel().GetGameRoundSpawnTime();
    const uint coins = Here().Player().uCoin;
    while (const auto area = Kernel().GetCurrentRoundAreaInfo()) {
        for (uint i = 0; i < area->listSpawnInfo.size(); i++) Kernel().OnKillAreaMonster(i);
        Kernel().FinishCurrentRoundIDX(false);
    }
    ASSERT_TRUE(Within(5, [&] { return Kernel().GetGameRoundSpawnTime() != first; })) << s_log;
    EXPECT_GT(Here().Player().uCoin, coins);

    // The line breaks in the middle of a frame.
    server->ScriptAction(MSG_ACTION, actionIdelSNS, [](Session& session) {
        session.connection.CutNext(7);
        session.SendTip("a", "b");
    });
    Net().Request_Action(actionIdelSNS);
    ASSERT_TRUE(Within(5, [] { return s_seen.lost > 0; }));
    EXPECT_FALSE(SocketManager::Instance().IsConnected());

    const uint second = Kernel().GetGameRoundSpawnTime();
    Net().AutoReconnect();
    ASSERT_TRUE(Within(5, [&] { return Kernel().GetGameRoundSpawnTime() != second; })) << s_log;
    EXPECT_EQ(s_seen.entered, 2);
    EXPECT_EQ(s_seen.roleLists, 2);  // none for the reconnect: a hero was selected at once
    EXPECT_EQ(s_seen.lost, 1);
}
