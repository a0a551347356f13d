// Ranks, the arena, the world's duels and the underworld: what is shown, and what is asked of the server.
#include "actors/Duels.h"
#include "data/Pages.h"
#include "data/PvpConfig.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/RankCache.h"
#include "net/SocialCache.h"
#include "net/actions/Challenges.h"
#include "net/actions/Duels.h"
#include "net/eRankType.h"
#include "requests.h"
#include "server/Rivals.h"
#include "ui/challenge/guiPvp.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiCommonShow.h"
#include "world/GameMapManager.h"

namespace game {

// Checks what the rank, arena, world duel and underworld windows show and which requests they
// send. Each test sets fields of the hero's player data or the server clock, drives the windows
// with taps and engine steps, then compares the text of what was sent. Take gives back what has
// gone out since the last Take, so a test empties it before the step it wants to judge. The
// windows, caches and kernel are singletons shared by all tests, which is why the constructor
// resets them and the destructor puts them away.
struct DuelWindows : Windows {
    Requests requests;
    Shared<_stPlayerData> me;

    // The reconnect comes first because it makes the rank cache forget when it last asked, so a
    // list asked for by one test can't silence the next. The final Takes drop whatever the setup
    // itself has sent or logged.
    DuelWindows() {
        GameKernel::Instance().OnReconnectBegin();
        MakeHero();
        me = Hero()->GetPlayerData();
        me->idRole = 20000, me->uLevel = 60, me->uMapLevel = 40;
        // The rivals must be in the pool as well as in the target list, since tests fetch them
        // from the pool by these ids. With i = 0 the id is the 1000900 seen in the requests below.
        for (uint i = 0; i < 3; ++i)
            SocialCache::Instance().AddPlayerInfoPool(GetRival(900 + i)), me->arrPVPTarget[i] = FIRST_RIVAL + 900 + i;
        me->usPVPTickets = me->usWPVPTickets = 3;
        Clock(1'800'000'000);
        requests.Take(), requests.TakeWorld(), TakeLog();
    }
    // The boss flag is cleared because one test sets it, and it would otherwise end the searches
    // of later tests.
    ~DuelWindows() override {
        GameMapManager::Instance()->SetReady4Boss(false);
        for (const auto window : {eDlgPVP, eDlgCommon, eDlgRank, eDlgUnderworld}) guiManager::HideWnd(window);
    }
    // Sets the server's time the way the server does, by a message through the kernel, so whatever
    // reads that clock sees the change.
    static void Clock(uint time) {
        MSG_INFO_FEEL message;
        message.uTime = time;
        GameKernel::Instance().OnMsgCallback(MSG_FEEL, message);
    }
    static bool Sees(eUIGameWndType window, std::string_view path) { return guiManager::GetWnd(window)->Bind(path)->IsActiveInTree(); }
    static std::string Read(eUIGameWndType window, std::string_view path) { return guiManager::GetWnd(window)->Bind<Label>(path)->Text(); }
    static bool Tap(std::string_view path) { return Input::Tap(path); }
    // Moves time on in tenths, so that timers and animations pass through many frames instead of
    // one long one. Run(.5f) makes five steps.
    static void Run(float seconds) {
        for (float t = 0; t < seconds; t += .1f) Engine::Step(.1f);
    }
};

// The hour counts from the last request, forced or not, and must be exceeded, not just reached.
TEST_F(DuelWindows, AListIsAskedForOnceAnHour) {
    // The forced request at 3600 starts a new hour: 7200 is exactly 3600 later and stays silent,
    // 7201 asks. The last row sets the clock back to 100, before the last request, and that asks
    // as well.
    for (const auto& [after, isForced, isAsked] : {std::tuple(0u, false, true), {3600u, false, false}, {3600u, true, true},
             {7200u, false, false}, {7201u, false, true}, {100u, false, true}}) {
        Clock(1'800'000'000 + after);
        RankCache::Instance().AskForRanks(eRTPetRank, isForced);
        EXPECT_EQ(requests.TakeWorld(), isAsked ? "175: 2" : "") << after;
    }
    // The clock still stands where the last request was made, so only the reconnect can explain
    // that the list is asked for again.
    GameKernel::Instance().OnReconnectBegin();
    RankCache::Instance().AskForRanks(eRTPetRank);
    EXPECT_NE(requests.TakeWorld(), "");
}

// A rank card carries a power of its own. If it differs from that in the pooled record, the record
// is out of date and is asked for again.
TEST_F(DuelWindows, RanksShowAPlayerAsHeIsNow) {
    for (const uint gain : {0u, 500u}) {  // since his record came
        const auto known = GetRival(1);
        // Both rounds start from the same pooled record, so the gain on the card is the only
        // difference between them.
        SocialCache::Instance().AddPlayerInfoPool(known);
        MSG_INFO_RANK_LIST message;
        message.ucRankType = eRTPowerRank;
        const auto card = message.listRankInfo.emplace<Records<_stRankPlayerBase>>().emplace_back(GetRivalCard(1));
        card->uPower = known->uPower + gain;
        RankCache::Instance().TakeRankList(message);
        guiManager::ShowWnd(eDlgRank);
        // Several updates while no answer has come: the request must not be repeated with each
        // one.
        for (int i = 0; i < 3; ++i) guiManager::GetWnd(eDlgRank)->UpdateUIInfo();
        const std::string asked = requests.TakeWorld(), record = "176: " + std::to_string(card->idRole);
        EXPECT_EQ(asked.find(record) != asked.npos, gain > 0) << asked;
        // The first and the last place found are the same if the request occurs once, and also if
        // it is missing, when both are npos.
        EXPECT_EQ(asked.find(record), asked.rfind(record)) << asked;  // once
        guiManager::HideWnd(eDlgRank);
    }
}

// Follows one rival through both buttons: Challenge leads to a fight and closes the window, while
// Kill settles the duel without one and leaves it open.
TEST_F(DuelWindows, TheArenaFightsOnlyWhomItMust) {
    guiManager::Open(eDlgPVP, ePvpArena);
    EXPECT_EQ(requests.Take(), "126: 0 0 0, 0");
    guiManager::ShowWnd(eDlgPVP);
    EXPECT_EQ(requests.Take(), "");  // the same three still stand there
    Run(.5f);
    const auto target = SocialCache::Instance().GetPlayerInfoFromPool(me->arrPVPTarget[0]);
    const uint power = Hero()->GetCurrentPower();
    // The border is half of the hero's power. With 1000, a rival of 500 can be killed at once and
    // one of 501 must be fought. The stronger case comes last because the taps below need the
    // Challenge button.
    for (const auto& [his, isFight] : {std::pair(power / 2, false), {power / 2 + 1, true}}) {
        target->uPower = his;
        guiManager::GetWnd(eDlgPVP)->UpdateUIInfo();
        EXPECT_EQ(Sees(eDlgPVP, "Target (0)/Button(Challenge)"), isFight) << his;
        EXPECT_EQ(Sees(eDlgPVP, "Target (0)/Button(Kill)"), !isFight) << his;
    }
    // Without a ticket the button still takes the tap, but nothing is sent.
    me->usPVPTickets = 0;
    EXPECT_TRUE(Tap("Dialog(PVP)/Target (0)/Button(Challenge)"));
    EXPECT_EQ(requests.Take(), "");
    me->usPVPTickets = 1;
    EXPECT_TRUE(Tap("Dialog(PVP)/Target (0)/Button(Challenge)"));
    EXPECT_EQ(requests.Take(), "127: 1000900 0 0, 0");
    EXPECT_FALSE(guiManager::IsOpen(eDlgPVP));

    // Makes the first rival one to be killed while the second still has to be fought, so both
    // kinds of button are tried while the challenge waits for its answer.
    target->uPower = 0;
    guiManager::ShowWnd(eDlgPVP);
    Run(.5f);
    for (const char* other : {"Dialog(PVP)/Target (0)/Button(Kill)", "Dialog(PVP)/Target (1)/Button(Challenge)"}) {
        EXPECT_TRUE(Tap(other));
        EXPECT_EQ(requests.Take(), "") << other;  // the duel is still to be granted
    }
    // No answer is ever given here, yet after this wait the next duel can be asked for.
    Run(5);
    EXPECT_TRUE(Tap("Dialog(PVP)/Target (0)/Button(Kill)"));
    // Two requests run together in the text: "127: 1000900 1 0, 0" and then "128: 1000900 1 0, 0".
    // The 1 after the id sets a kill apart from a challenge, which has 0 there.
    EXPECT_EQ(requests.Take(), "127: 1000900 1 0, 0128: 1000900 1 0, 0");
    EXPECT_TRUE(guiManager::IsOpen(eDlgPVP));
}

// UNRANKED is a stored value that must be shown as a text in all three places, not as a number.
TEST_F(DuelWindows, WhoHasFoughtWithoutWinningAPlaceIsUnranked) {
    const std::string unranked = guiManager::GetGameText(163);
    me->uPVPRank = UNRANKED;
    guiManager::Open(eDlgPVP, ePvpArena);
    EXPECT_EQ(Read(eDlgPVP, "text(MyRank)"), unranked);
    guiManager::Open(eDlgCommon, eCommonRank, eRTPVPRank);
    EXPECT_EQ(Read(eDlgCommon, "uiRankCell(ME)/text(Rank)"), unranked);
    guiManager::GetWnd<guiCommonShow>()->ShowArenaResult({.oldRank = UNRANKED});
    EXPECT_NE(Read(eDlgCommonShow, "image(PVPResult)/text(Rank)").find(unranked), std::string::npos);
    // The fixture's destructor doesn't hide this window, so the test has to.
    guiManager::HideWnd(eDlgCommonShow);
}

// A duel, a search and a boss compete here. While the duel waits for its answer, neither of the
// others may send its request.
TEST_F(DuelWindows, OneFightIsAskedForAtATime) {
    guiManager::Open(eDlgPVP, ePvpWorld);
    Run(.5f);
    EXPECT_TRUE(Tap("Dialog(PVP)/Button(Go)"));
    requests.Take();
    Server().Request_Action(actionPVPChallenge, 7);
    Run(7);  // the search is over before its answer comes
    Server().Request_Action(actionWorldBossWantKill);
    // Only the duel went out. The search's 121 and the boss's 114 are both missing, although the
    // search has run its time.
    EXPECT_EQ(requests.Take(), "127: 7 0 0, 0");
    EXPECT_TRUE(Sees(eDlgPVP, "Button(Cancel)"));
    MSG_INFO_ACTION granted = ActionHeader{actionPVPChallenge, 7, 2};
    GameKernel::Instance().OnMsgCallback(MSG_ACTION, granted);
    // This looks at the button's own state and not at the whole tree, so the check doesn't depend
    // on whether the window is still open.
    EXPECT_FALSE(guiManager::GetWnd(eDlgPVP)->Bind("Button(Cancel)")->IsActive());
    // The same request that was held back above goes through once the duel has been answered.
    Server().Request_Action(actionWorldBossWantKill);
    EXPECT_EQ(requests.Take(), "114: 0 0 0, 0");
}

// Three searches: one is cancelled, one is interrupted by hiding the window and then completed,
// and one is ended by a boss.
TEST_F(DuelWindows, ASearchAsksOnceAtItsEnd) {
    guiManager::Open(eDlgPVP, ePvpWorld);
    Run(.5f);
    requests.Take();
    EXPECT_TRUE(Tap("Dialog(PVP)/Button(Go)"));
    Run(1);
    EXPECT_EQ(requests.Take(), "");
    EXPECT_TRUE(Tap("Dialog(PVP)/Button(Cancel)"));
    // With the second before the cancel this makes seven, as long as the later run that does send
    // the request.
    Run(6);
    EXPECT_EQ(requests.Take(), "");

    EXPECT_TRUE(Tap("Dialog(PVP)/Button(Go)"));
    guiManager::HideWnd(eDlgPVP);
    Run(7);
    EXPECT_EQ(requests.Take(), "");  // it waits for the window
    guiManager::ShowWnd(eDlgPVP);
    Run(7);
    EXPECT_EQ(requests.Take(), "121: 0 0 0, 0");
    EXPECT_TRUE(Sees(eDlgPVP, "Button(Cancel)"));
    // An answer with NONE for an opponent ends the wait: Go comes back and the tickets are still
    // the three of the fixture.
    MSG_INFO_ACTION closed = ActionHeader{actionWPVPChallengeReq, 0, 0, NONE};
    GameKernel::Instance().OnMsgCallback(MSG_ACTION, closed);
    EXPECT_TRUE(Sees(eDlgPVP, "Button(Go)"));
    EXPECT_EQ(me->usWPVPTickets, 3);

    EXPECT_TRUE(Tap("Dialog(PVP)/Button(Go)"));
    guiManager::HideWnd(eDlgPVP);
    GameMapManager::Instance()->SetReady4Boss(true);  // a boss comes before it is over
    guiManager::ShowWnd(eDlgPVP);
    // Drops what showing the window may have sent, so that the check below is about the search
    // alone.
    requests.Take();
    Run(7);
    EXPECT_EQ(requests.Take(), "");
    EXPECT_TRUE(Sees(eDlgPVP, "Button(Go)"));
}

// While a search runs, an arena rival can be challenged but not killed. Once the search has ended
// and waits for its answer, neither is possible.
TEST_F(DuelWindows, WhoLooksForAnOpponentWinsNothingAtOnce) {
    const auto target = SocialCache::Instance().GetPlayerInfoFromPool(me->arrPVPTarget[0]);
    // Power 0 brings up Kill and the rival's first power brings up Challenge. That power is copied
    // when the lambda is made, so it survives the changes made here. What the page sends on being
    // shown is dropped, and only the tap's request is returned.
    const auto ask = [&, power = target->uPower](bool isKill) {
        target->uPower = isKill ? 0 : power;
        guiManager::GetWnd(eDlgPVP)->ShowPage(ePvpArena, 0, 0);
        guiManager::GetWnd(eDlgPVP)->UpdateUIInfo();
        Run(.4f);  // the other button lay there
        requests.Take();
        EXPECT_TRUE(Tap(isKill ? "Dialog(PVP)/Target (0)/Button(Kill)" : "Dialog(PVP)/Target (0)/Button(Challenge)"));
        return requests.Take();
    };
    const auto search = [](float seconds) {
        guiManager::Open(eDlgPVP, ePvpWorld);
        Run(.5f);
        EXPECT_TRUE(Tap("Dialog(PVP)/Button(Go)"));
        Run(seconds);
    };
    search(.5f);
    EXPECT_EQ(ask(true), "");
    EXPECT_EQ(ask(false), "127: 1000900 0 0, 0");
    EXPECT_FALSE(guiManager::IsOpen(eDlgPVP));

    guiManager::GetWnd<guiPvp>()->OnWPvpRequestCallback(1);
    search(7);  // its answer is due, and only one of two duels can be fought
    EXPECT_EQ(ask(true), "");
    EXPECT_EQ(ask(false), "");
    EXPECT_TRUE(guiManager::IsOpen(eDlgPVP));
}

// The power in the player data is stale on purpose, and the row must show what the hero last
// worked out.
TEST_F(DuelWindows, HisOwnLineTellsHisStrengthOfNow) {
    me->uPower = 0;  // at his last login
    guiManager::Open(eDlgCommon, eCommonRank, eRTPVPRank);
    // Without this, a value of 0 would equal the stale one and the comparison would prove nothing.
    ASSERT_GT(Hero()->GetLasttimeCalculateFightValue(), 0u);
    EXPECT_EQ(Read(eDlgCommon, "uiRankCell(ME)/text(Value)"), std::to_string(Hero()->GetLasttimeCalculateFightValue()));
}

// Mask 1 has the lowest bit set, which marks step 0 as claimed. A smaller rank is better: a best
// of 80 meets a condition of 100 but not one of 50.
TEST_F(DuelWindows, BestRanksAreClaimedOnce) {
    me->usPVPRankMax = 80, me->uPVPRewardMask = 1;
    guiManager::Open(eDlgCommon, eCommonRankReward, eDlgPVP);
    Run(.5f);
    const auto rows = guiManager::GetWnd(eDlgCommon)->Bind("image(RankReward)/List")->Children();
    const auto& ranks = Tables().GetPvpConfig().vecRankMaxRewardRankCondition;
    ASSERT_EQ(rows.size(), ranks.size());
    // The rows run against the table. With five ranks, row 0 is step 4 and row 4 is step 0.
    for (size_t i = 0; i < ranks.size(); ++i) {  // the best rank first
        const size_t step = ranks.size() - 1 - i;
        const Ref<Button> get = rows[i]->Bind("Button(Get)");
        EXPECT_EQ(get->IsActive(), step != 0) << step;  // the first was taken
        EXPECT_TRUE(!get->IsActive() || get->IsInteractable() == (ranks[step] >= 80)) << step;
    }
    // The last row but one is step 1, the first still to be claimed, and the request carries that
    // step.
    rows[rows.size() - 2]->Bind<Button>("Button(Get)")->Click();
    EXPECT_EQ(requests.Take(), "129: 1 0 0, 0");
}

// First the choice of a type, then the last steps of the day: a rival at 8, the boss at 9, nothing
// more at 10.
TEST_F(DuelWindows, TheUnderworldGoesFromTheChoiceToTheBoss) {
    guiManager::ShowWnd(eDlgUnderworld);
    me->uUnderWorldTypeUnlock = 0;
    guiManager::GetWnd(eDlgUnderworld)->UpdateUIInfo();
    EXPECT_FALSE(Sees(eDlgUnderworld, "Cell (0)/lock"));
    EXPECT_TRUE(Sees(eDlgUnderworld, "Cell (1)/lock"));
    Run(.5f);
    // A locked cell takes the tap but opens no question.
    EXPECT_TRUE(Tap("Dialog(Underworld)/Cell (1)"));
    EXPECT_FALSE(guiManager::IsOpen(eDlgCommon));
    EXPECT_TRUE(Tap("Dialog(Underworld)/Cell (0)"));
    Run(.5f);
    EXPECT_TRUE(Tap("Dialog(Common)/Button (Confrim2)"));
    // The cells count from 0 and the request from 1, so Cell (0) asks for type 1.
    EXPECT_EQ(requests.Take(), "224: 1 0 0, 0");

    me->ucUnderWorldTodayType = 1;
    // Every place holds the same rival, so the name expected doesn't depend on which place the
    // step reads.
    me->arrUnderWorldTodayTarget.fill(FIRST_RIVAL + 901);
    // The rival's name is expected escaped because a player chose it, while the monster's comes
    // from the tables as it is.
    for (const auto& [step, name, isOver] : {std::tuple(8, Label::Escape(GetRival(901)->szName), false),
             {9, Tables().GetMonsterData(4401)->GetName(), false}, {10, Tables().GetMonsterData(4401)->GetName(), true}}) {
        me->ucUnderWorldTodayStep = uint8_t(step);
        guiManager::GetWnd(eDlgUnderworld)->UpdateUIInfo();
        EXPECT_EQ(Read(eDlgUnderworld, "text(Target)"), name) << step;
        EXPECT_EQ(Sees(eDlgUnderworld, "Button(Challenge)"), !isOver) << step;
        EXPECT_EQ(Sees(eDlgUnderworld, "Button(Reflash)"), step < 9) << step;
        EXPECT_EQ(Sees(eDlgUnderworld, "finish"), isOver) << step;
    }
    EXPECT_FALSE(guiManager::GetWnd(eDlgUnderworld)->IsRedPointLogic(0));
}

}
