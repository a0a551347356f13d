// The window in which fights end and rewards arrive.
#include "data/MissionData.h"
#include "data/PetConfig.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/actions/Missions.h"
#include "requests.h"
#include "ui/framework/guiCommonShow.h"

namespace game {

// Members are made before the constructor's body runs, so the link of Requests stands before
// MakeHero. The window outlives a test, which is why the destructor hides it.
struct Results : Windows {
    Requests requests;
    Ref<guiCommonShow> wnd = guiManager::GetWnd<guiCommonShow>();
    Results() { MakeHero(); }
    ~Results() override { guiManager::HideWnd(eDlgCommonShow); }

    // The .01 keeps rounding from adding a step: .25 makes five steps of .05, even if their sum
    // falls a little short.
    static void Pass(float seconds) {
        for (float t = 0; t < seconds - .01f; t += .05f) Engine::Step(.05f);
    }
    // Replaces the list from which the window takes what was won. The first random attribute holds
    // how many there are, here one of each.
    static void Win(std::initializer_list<uint> items) {
        auto& won = GameKernel::Instance().listWon;
        won.clear();
        for (const uint id : items) {
            won.push_back(std::make_shared<_stEquipItem>());
            won.back()->idData = id;
            won.back()->arrRandomAttr[0] = 1;
        }
    }
    // Counts just the visible buttons that are item slots, since a page may have other buttons
    // too.
    int Seen(const char* page) {  // things that have turned up
        int seen = 0;
        for (auto& slot : wnd->Find(page)->GetBelow<Button>(Inactive::Skip)) seen += slot->Object()->Name() == "uiEquipSlot";
        return seen;
    }
    bool Sees(const char* page) { return wnd->IsActive() && wnd->Find(page)->IsActive(); }
    static void TapBeside() { Input::Tap(Point{20, 20}); }
};

// Things turn up one by one: one of four after .25 seconds, all four after .95. Only then does the
// tap close the page.
TEST_F(Results, TurnUpOneAfterTheOther) {
    Win({1, 2, 21201, 21202});
    guiManager::Open(eDlgCommonShow, eResultWon, 217);
    EXPECT_EQ(Seen("image(Reward)"), 0);
    Pass(.25f);
    EXPECT_EQ(Seen("image(Reward)"), 1);
    Pass(.7f);
    EXPECT_EQ(Seen("image(Reward)"), 4);
    TapBeside();
    EXPECT_FALSE(wnd->IsActive());
    // The list is cut to its first 3, 2 and 4 entries in turn. Things 1, 21201 and 21202 make one
    // heap each, while 31045 comes three times and keeps three slots: 1 + 3 + 1 + 1 = 6.
    for (const int things : {3, 2, 4}) {  // of letters that are emptied together: one heap of each, but every piece of gear
        Win({1, 31045, 21201, 21202});
        GameKernel::Instance().listWon.resize(size_t(things));
        guiManager::Open(eDlgCommonShow, eResultWon, 217);
        Pass(.25f);
    }
    Pass(1.5f);
    EXPECT_EQ(Seen("image(Reward)"), 6);
    // Thing 1 has come three times already, so this one raises its heap to 4 and adds no slot.
    Win({1});  // a mission that is done by it pays a moment later
    guiManager::Open(eDlgCommonShow, eResultWon, 217);
    Pass(.25f);
    EXPECT_EQ(Seen("image(Reward)"), 6);
    EXPECT_EQ(wnd->Find("image(Reward)")->GetBelow<Button>(Inactive::Skip)[0]->Bind<Label>("text(overlay)")->Text(), "4");
    TapBeside();
    guiManager::Open(eDlgCommonShow, eResultWon, 217);  // nothing was won
    EXPECT_FALSE(wnd->IsActive());
}

// Winning pieces asks the server for the companion only if the bag holds enough of them, and the
// request must survive an early tap as well as a page that is hidden before its turn.
TEST_F(Results, TheLastPieceCallsItsCompanion) {
    const auto pet = Tables().GetPetDataByIdx(0);
    const auto pieces = std::make_shared<_stEquipItem>();
    pieces->idData = pet->idPieces;
    // Exactly as many as a companion of this quality needs.
    pieces->arrRandomAttr[0] = Tables().GetPetConfig().GetPetSummonNeedPieceAmount(pet->uQuality);
    Win({pet->idPieces});
    guiManager::Open(eDlgCommonShow, eResultWon, 217);
    Pass(.5f);
    // The piece was won but nothing lies in the bag yet, so nothing may be asked.
    EXPECT_EQ(requests.Take(), "");
    Player::Self()->AddItem(pieces);
    Win({21201, pet->idPieces});
    guiManager::Open(eDlgCommonShow, eResultWon, 217);
    TapBeside();  // at once: nothing is lost
    Pass(1);
    EXPECT_EQ(requests.Take(), Format("57: 0 0 0, {0}", {pet->id}));

    // The expedition's result is open first, so the reward has to queue. The pieces still lie in
    // the bag, as Requests only records what is asked, and so the same request is due again.
    guiManager::Open(eDlgCommonShow, eResultExpedition, 10, 20);
    Win({pet->idPieces});
    guiManager::Open(eDlgCommonShow, eResultWon, 217);  // waits behind it
    Pass(2);
    guiManager::HideWnd(eDlgCommonShow);  // as the road does when it goes on
    EXPECT_EQ(requests.Take(), Format("57: 0 0 0, {0}", {pet->id}));
}

// A tap beside the chest must not close the page while it is unopened. Once tapped, it shows both
// things within a second and the page closes by itself about two seconds later. Left alone, it
// opens without a tap.
TEST_F(Results, AChestOpensBeforeItsPageCloses) {
    Win({1, 2});
    guiManager::Open(eDlgCommonShow, eResultSpoils, 164, Game_NormalBoss);
    Pass(.5f);
    TapBeside();
    EXPECT_TRUE(Sees("image(Win)"));
    EXPECT_TRUE(Input::Tap("Dialog(CommonShow)/Button(Treasure Box)"));
    Pass(1);
    EXPECT_EQ(Seen("image(Win)"), 2);
    Pass(2.1f);
    EXPECT_FALSE(wnd->IsActive());  // the road goes on

    Win({1});
    guiManager::Open(eDlgCommonShow, eResultSpoils, 164, Game_Activity);
    Pass(7);
    EXPECT_TRUE(Sees("image(Win)"));  // opened by itself
    EXPECT_EQ(Seen("image(Win)"), 1);
    TapBeside();
    EXPECT_FALSE(wnd->IsActive());
}

// A defeat is closed by its button and not by a tap beside it. The arena's result does accept such
// a tap, but not yet after one second; after 2.1 it does.
TEST_F(Results, WhoLostReadsIt) {
    guiManager::Open(eDlgCommonShow, eResultLost, 0, Game_Activity);
    Pass(.5f);
    TapBeside();
    EXPECT_TRUE(Sees("image(Lost)"));
    EXPECT_TRUE(Input::Tap("Dialog(CommonShow)/Button(OK)"));
    EXPECT_FALSE(wnd->IsActive());

    wnd->ShowArenaResult({.isWon = true, .oldRank = 9});
    Pass(1);
    TapBeside();
    EXPECT_TRUE(Sees("image(PVPResult)"));
    Pass(1.1f);
    TapBeside();
    EXPECT_FALSE(wnd->IsActive());
}

// Notices of power or mastery are laid over other pages and go by themselves. They must neither
// catch taps meant for the page below nor close it, and a page for a new level takes precedence
// over them.
TEST_F(Results, NoticesLeaveOtherPagesOpen) {
    const auto change = [&] { return wnd->Find("image(PowerChange)")->Bind<Label>("text(Change)")->Text(); };
    guiManager::ShowWnd(eDlgMail);
    guiManager::Open(eDlgCommonShow, eResultPower, 100, 130);
    EXPECT_EQ(change(), "+30");
    Pass(.5f);
    EXPECT_TRUE(Input::Tap("Dialog(Mail)/Button(Close)"));  // through it
    Pass(1.1f);
    EXPECT_FALSE(wnd->IsActive());

    Win({1});
    // Two notices come over an open reward. After 3.1 seconds both are gone and the reward is
    // still there.
    guiManager::Open(eDlgCommonShow, eResultWon, 217);
    guiManager::Open(eDlgCommonShow, eResultPower, 130, 90);
    guiManager::Open(eDlgCommonShow, eResultMaster, 201);
    EXPECT_EQ(change(), "-40");
    Pass(3.1f);
    EXPECT_TRUE(Sees("image(Reward)"));
    EXPECT_FALSE(Sees("image(PowerChange)") || Sees("image(Master)"));

    TapBeside();
    guiManager::Open(eDlgCommonShow, eResultPower, 90, 130);
    guiManager::Open(eDlgCommonShow, eResultLevelUp);
    EXPECT_FALSE(Sees("image(PowerChange)"));  // it would lie over the title
    guiManager::Open(eDlgCommonShow, eResultPower, 90, 130);
    EXPECT_FALSE(Sees("image(PowerChange)"));  // the page tells it
    // Asked for while the level's page is open, this notice waits until that page has gone; the
    // change of power is dropped instead.
    guiManager::Open(eDlgCommonShow, eResultMaster, 201);
    guiManager::Open(eDlgCommonShow, eResultPower, 90, 130);
    EXPECT_TRUE(Sees("image(UpgradeResult)") && !Sees("image(Master)"));
    Pass(3.1f);
    EXPECT_TRUE(Sees("image(Master)"));  // after it
    // The other way round the notice gives way at once and does not return: when the level's page
    // ends, the window closes.
    guiManager::Open(eDlgCommonShow, eResultLevelUp);
    EXPECT_FALSE(Sees("image(Master)"));
    Pass(3.1f);
    EXPECT_FALSE(wnd->IsActive());
}

// The spoils come first whether they were opened before or after the level. In the first round the
// level and a notice are already asked for when the spoils arrive; in the second the spoils lead.
TEST_F(Results, ALevelThatComesWithARewardIsSeenAfterIt) {
    const auto win = [&] {
        Win({1});
        guiManager::Open(eDlgCommonShow, eResultSpoils, 164, Game_NormalBoss);
    };
    for (const bool isFirst : {true, false}) {
        if (!isFirst) win();
        guiManager::Open(eDlgCommonShow, eResultLevelUp);
        if (isFirst) guiManager::Open(eDlgCommonShow, eResultMaster, 201), win();
        // After 5.8 seconds the chest's page is still up, after 10.8 the level has taken its
        // place.
        Pass(5.8f);
        EXPECT_TRUE(Sees("image(Win)") && !Sees("image(UpgradeResult)"));
        Pass(5);  // the chest closes by itself
        EXPECT_TRUE(!Sees("image(Win)") && Sees("image(UpgradeResult)"));
        TapBeside();
        // Only the first round has asked for the notice, so only there does it follow the level.
        EXPECT_EQ(Sees("image(Master)"), isFirst);
        Pass(3.1f);
        EXPECT_FALSE(wnd->IsActive());
    }
}

TEST_F(Results, OfAFightAreSeenBeforeWhatAMissionPaysForIt) {
    // Comes in as a message from the server and not through Open, so the way from the answer to
    // the window is tested too.
    const auto pay = [] {
        MSG_INFO_ACTION message = ActionHeader{actionGetDayMissionReward, 0, 1, eMTExpedition, 1};
        message.arrItemList.push_back(Item::New(21201)->GetInfo());
        GameKernel::Instance().OnMsgCallback(MSG_ACTION, message);
    };
    const auto sees = [](const char* page) { return guiManager::GetWnd(eDlgCommonShow)->Find(page)->IsActiveInTree(); };
    guiManager::Open(eDlgCommonShow, eResultExpedition, 10, 20);
    pay();
    EXPECT_TRUE(sees("image(Expedition)") && !sees("image(Reward)"));
    // Closing the first page must lead on to the waiting reward instead of closing the window.
    wnd->OnClickClose();
    EXPECT_TRUE(!sees("image(Expedition)") && sees("image(Reward)"));
    guiManager::HideWnd(eDlgCommonShow);
}

}
