// The frame that every action passes, from the server's answer to the floor of the answers.
#include "actors/Account.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/actions/Challenges.h"
#include "net/actions/Growth.h"
#include "net/actions/Guild.h"
#include "net/actions/Link.h"
#include "net/actions/Market.h"
#include "server/Loot.h"

// Handlers and the onActionDone signal write into one list in the order they run, and Receive
// hands that list out. A test can thus compare both what was called and in which order.
struct ActionsTest : ClientTest {
    // Static because the connected signal handler lives on after the fixture object that was there
    // when it was made.
    static inline std::vector<std::string> s_done;
    static void Note(std::string what) { s_done.push_back(std::move(what)); }
    void SetUp() override {
        // Connected once for the program; a connection per test would note each finished action
        // several times.
        static const bool connected = [] {
            GameKernel::onActionDone.Connect([](bool attributes) { Note(attributes ? "done" : "world done"); });
            return true;
        }();
        EXPECT_TRUE(connected);
        Enter();
        // The login itself sends this request. Waiting for it and then receiving once with nothing
        // to send lets the welcome pass, and its notes are dropped with the unused result.
        ASSERT_TRUE(Within(5, [&] { return server->Count(MSG_WACTION, actionWCMoorBossInfo) > 0; }));
        Receive([](Session&) {});  // the rest of the welcome
        TakeLog();
    }
    // Lets the server send something, then a tip with the text "end" as a mark behind it. The
    // number of notices has to grow as well, because the last notice of the previous call is an
    // "end" too. Returning the notes empties them for the next call.
    std::vector<std::string> Receive(std::function<void(Session&)> send) {
        const size_t before = s_seen.notices.size();
        send(Here());
        Here().SendTip("end");  // a notice is no action of its own
        EXPECT_TRUE(Within(5, [&] { return s_seen.notices.size() > before && s_seen.notices.back().second == "end"; }));
        return std::exchange(s_done, {});
    }
    using Lines = std::vector<std::string>;
};

TEST_F(ActionsTest, AHandlerGetsTheRewardAndTheHeroIsRefreshed) {
    ReadRows("cfg/item", 37, {"21201,2,0,0,0,0,0,0,0,0,0,0,0,0,0,0,9999"});
    GameKernel::actions.Set(actionShopBuy, [](MSG_INFO_ACTION& m) {
        Note(Format("bought {0} of {1}, {2} coins, {3} diamonds, {4}",
            {m.arrItemList[0]->GetOverlayNum(), m.arrItemList[0]->idData, m.uCoin, m.uDiamond, m.uData2}));
    });
    const uint coins = Here().Player().uCoin;
    // Shows what the message carries: uCoin is the gain of 7, while uDiamond is the whole amount
    // the server holds, here the 33 set just before. The words of the header, such as uData2,
    // arrive unchanged. "done" comes second, so the refresh follows the handler.
    EXPECT_EQ(Receive([](Session& session) {
        session.Player().uDiamonds = 33;
        session.SendReward(actionShopBuy, {MakeItem(session.Player(), 21201, 5)}, 7, {.uData2 = 9});
    }),
        (Lines{"bought 5 of 21201, 7 coins, 33 diamonds, 9", "done"}));
    // Sending the reward has also booked it on the server: 7 coins more and five pieces in the
    // bag.
    EXPECT_EQ(Here().Player().uCoin, coins + 7);
    EXPECT_EQ(Here().role->account->GetBackpack().QueryItemAmount(21201), 5u);
    EXPECT_EQ(Kernel().GetLastMsgAction(), uint(actionServerMessageTip));
}

TEST_F(ActionsTest, UnknownAndEarlyOnes) {
    // The last argument lets this handler run without a hero; the fifth row relies on it.
    GameKernel::actions.Set(actionLevelUpgrade, [](MSG_INFO_ACTION& m) { Note("level " + std::to_string(m.uData1)); }, true);
    // Each row gives whether there is a hero, the action, the notes expected and the log expected.
    // With a hero an action without a handler is logged and still counts as done; without one it
    // is logged as an error and nothing is done.
    const std::tuple<bool, uint, Lines, const char*> cases[] = {
        {true, actionLevelUpgrade, {"level 2", "done"}, ""},
        {true, actionChangeFace, {"done"}, "OnMsgCallback_Action CMD1102 ACTION198\n"},  // a request without an answer
        {true, 240, {"done"}, "OnMsgCallback_Action CMD1102 ACTION240\n"},
        {true, actionKickFeelTimeOver, {}, ""},
        {false, actionLevelUpgrade, {"level 2"}, ""},
        {false, actionChangeFace, {}, "OnMsgCallback_Action ERROR198\n"},
        {false, actionKickFeelTimeOver, {}, ""},
    };
    for (const auto& [hasHero, action, done, log] : cases) {
        s_seen.hasHero = hasHero;
        TakeLog();
        EXPECT_EQ(Receive([action = action](Session& session) { session.SendAction(action, 0, 2); }), done) << action;
        EXPECT_EQ(TakeLog(), log);
    }
    // The two rows with this action leave no note and no log line, but each arrives as a notice
    // with an empty text.
    EXPECT_EQ(std::ranges::count(s_seen.notices, std::pair(uint(actionKickFeelTimeOver), std::string())), 2);
}

TEST_F(ActionsTest, WorldActionsNeedNoHero) {
    // Builds a sender for Receive. It captures by value, because the parameters are gone when the
    // returned function runs.
    const auto send = [](uint action, uint uData1) {
        return [=](Session& session) {
            MSG_INFO_WACTION message;
            message.usAction = uint16_t(action);
            message.uData1 = uData1;
            session.Send(MSG_WACTION, message);
        };
    };
    GameKernel::worldActions.Set(actionGuildWLevelExp, [](MSG_INFO_WACTION& m) { Note("guild level " + std::to_string(m.uData1)); });
    EXPECT_EQ(Receive(send(actionGuildWLevelExp, 3)), (Lines{"guild level 3", "world done"}));
    // Without a hero the handler is still called, but the closing "world done" is missing.
    s_seen.hasHero = false;
    EXPECT_EQ(Receive(send(actionGuildWLevelExp, 4)), Lines{"guild level 4"});
    Receive(send(actionServerUpdate, 15));
    EXPECT_EQ(Kernel().GetServerUpdateNeedMinutes(), 15u);
    // The announcement says 15 minutes, yet the time until leaving is about 300 seconds and not
    // 900. The tolerance of 2 covers the time that passes until the check.
    EXPECT_NEAR(Kernel().GetServerUpdateForceExitLeaveSeconds(), 300, 2);
}
