// What lies above the windows, and the change of levels.
#include "actors/IGameWindows.h"
#include "actors/PlayerController.h"
#include "app/GameApplication.h"
#include "data/GameTables.h"
#include "data/Pages.h"
#include "helpers.h"
#include "net/Enumerations.h"
#include "net/SocketManager.h"
#include "net/eMoneyType.h"
#include "requests.h"
#include "ui/framework/guiCloud.h"
#include "ui/framework/guiScreenTip.h"
#include "ui/framework/uiCoinEffect.h"
#include "ui/framework/uiFightValueEffect.h"

namespace game {

struct Overlay : Windows {
    static std::string TakePage() {
        const std::string text = guiManager::GetWnd(eDlgCommon)->Bind("image(Common)/text(Desc)")->GetBelow<Label>()[0]->Text();
        guiManager::HideWnd(eDlgCommon);
        return text;
    }
    // Each test must leave the log empty, so one that provokes a line has to take it itself.
    void TearDown() override {
        guiManager::HideWnd(eDlgScreenTip);
        guiManager::HideWnd(eDlgCommon);
        EXPECT_EQ(TakeLog(), "");
    }
    static Ref<guiScreenTip> Tips() { return guiManager::GetWnd<guiScreenTip>(); }
    static std::string Text(const char* label) { return Tips()->Bind<Label>(label)->Text(); }
    static void Wait(float seconds) {
        // No step is longer than .1 s, so a long wait isn't one leap for fades and timers. What
        // rounding leaves below .001 s isn't stepped.
        for (float left = seconds; left > .001f; left -= .1f) Engine::Step(std::min(left, .1f));
    }
};

TEST_F(Overlay, ShowsABroadcastForAsLongAsTheLastOneAsks) {
    guiManager::ShowTV("news", 1);
    Wait(.8f);
    guiManager::ShowTV("more", 1);
    Wait(.8f);
    EXPECT_TRUE(Tips()->Bind("image(tv)")->IsActive());
    Wait(.3f);
    EXPECT_FALSE(Tips()->Bind("image(tv)")->IsActive());
}

TEST_F(Overlay, NothingHidesTipsOrWhyTheLinkFailed) {
    for (const int phase : {eLoadTypeLevel, eLoadTypeUnknow}) {
        guiManager::Open(eUILoadingType, phase);
        // A later sibling is drawn above an earlier one, so the tips stay readable over the
        // loading screen in both phases.
        EXPECT_LT(guiManager::GetWnd(eUILoadingType)->Object()->SiblingIndex(), Tips()->Object()->SiblingIndex());
    }
    guiManager::ShowWnd(eDlgItemDesc);
    Network::onConnectFailed("404");
    EXPECT_TRUE(guiManager::IsOpen(eDlgCommon) && !guiManager::IsOpen(eUILoadingType) && !guiManager::IsOpen(eDlgItemDesc));
}

// The page with the reason must outlast two reports of the lost link and the game's own attempts
// to close it. The way back is offered once the page is hidden.
TEST_F(Overlay, TellsWhyTheLinkWasLostBeforeItOffersTheWayBack) {
    MakeHero();
    GameKernel::onServerNotice(actionKickFeelTimeOver, "");
    for (int i = 0; i < 2; ++i) {  // the link notices, then the road
        Network::onLinkLost();
        Wait(.5f);
        IGameWindows::Instance().ShowWnd(eDlgCommon, false);  // his fight is over, and nobody has to ask whether he leaves it
        EXPECT_TRUE(guiManager::IsOpen(eDlgCommon) && !guiManager::IsOpen(eDlgReconnect));
    }
    guiManager::HideWnd(eDlgCommon);
    Wait(.5f);
    EXPECT_TRUE(guiManager::IsOpen(eDlgReconnect));
    guiManager::HideWnd(eDlgReconnect);
}

TEST_F(Overlay, MasksTheScreenNoLongerThanNeeded) {
    const Ref<SceneObject> mask = Tips()->Bind("image(loading)");
    guiManager::ShowWnd(eDlgMail);
    Wait(1);
    const std::string below = guiManager::GetWnd(eDlgMail)->GetBelow<Button>(Inactive::Skip)[0]->Object()->Path();
    EXPECT_TRUE(Input::Tap(below));
    guiManager::ShowWnd(eDlgMail);
    Network::onWaiting(true);
    EXPECT_TRUE(mask->IsActive() && Tips()->Bind("text(ServerList)")->IsActive());
    // Longer than the ten seconds after which the mask goes when there is a link, so it is seen
    // not to end without one.
    Wait(12);
    EXPECT_FALSE(Input::Tap(below));  // a fight that began now would end with the old link
    // The refused tap writes this line, and taking it here leaves the log empty for TearDown.
    EXPECT_NE(TakeLog().find("covered by"), std::string::npos);
    guiManager::HideWnd(eDlgMail);
    EXPECT_TRUE(mask->IsActive());  // there is no link yet
    {
        // Lives in this block only. While it does there is a link: the old mask is gone after 1.1
        // s, and a new wait ends between 9.8 and 10.2 s.
        Requests server;
        Wait(1.1f);
        EXPECT_FALSE(mask->IsActive());
        Network::onWaiting(true);
        Wait(9.8f);
        EXPECT_TRUE(mask->IsActive());
        Wait(.4f);
        EXPECT_FALSE(mask->IsActive() || Tips()->IsActive());
    }
    Tips()->ShowNetworkLoading(true);  // who signs in elsewhere and gives up sends no answer
    Wait(9.8f);
    EXPECT_TRUE(mask->IsActive());
    Wait(.4f);
    EXPECT_FALSE(mask->IsActive());
}

static void Close() { EXPECT_TRUE(Input::Tap("Window(ScreenTip)/image(Result)/effect")); }

TEST_F(Overlay, PresentsPetsOneAfterTheOther) {
    Resources::Put("prefabs/Pets/test", R"(<object name="model"> <uiCameraOffset _vecOffset="0 1 2"/> </object>)");
    // These are copies, so the tables keep their own models. The overlay gets their addresses
    // while two of them still have to wait, so they must live until the last is shown.
    PetData pets[3];
    for (uint i = 0; i < 3; ++i) {
        pets[i] = *Tables().GetPetDataByIdx(i);
        pets[i].arrPrefab[0] = "prefabs/Pets/test";
        Tips()->ShowPetSummon(&pets[i]);
    }
    const Ref<SceneObject> stage = GameApplication::Instance()->Find("UI3D (Show)"), layer = stage->Find("Layer1");
    // One model at a time stands on the stage, placed by the camera offset of its template. The
    // first is closed by a tap, the second is left for the hiding below.
    for (const uint i : {0, 1}) {
        EXPECT_EQ(Text("PetName/title"), pets[i].gtName.GetText());
        ASSERT_EQ(layer->ChildCount(), 1);
        EXPECT_EQ(layer->Child(0)->LocalPosition(), (Point{0, 1, 2}));
        EXPECT_EQ(layer->Child(0)->Layer(), "UI3DShow");
        Wait(2);
        EXPECT_EQ(Tips()->Bind("pet")->Alpha(), 1);
        if (i == 0) Close();
    }
    Tips()->HideLoadingMask();  // whatever hides the overlay ends the one that is seen; the next waits
    EXPECT_EQ(layer->ChildCount(), 0);
    EXPECT_FALSE(stage->IsActive());
    // A tip brings the overlay back, and with it the third pet that was waiting.
    guiManager::ShowTip(Green, "later");
    EXPECT_EQ(Text("PetName/title"), pets[2].gtName.GetText());
    Close();
    EXPECT_FALSE(Tips()->Bind("image(Result)")->IsActive());
}

TEST_F(Overlay, SendsCoinsWhereTheyAreCounted) {
    const auto coins = guiManager::GetCoinEffectLayer();
    const auto seen = [&] {
        int count = 0;
        for (int i = 0; i < 20; ++i) count += coins->Find(Format("coin ({0})", {i}))->IsActive();
        return count;
    };
    // Repeated because the number of coins may vary from 6 to 10. As it stays within that after
    // each call, the coins of several effects don't add up.
    for (int i = 0; i < 50; ++i) {
        coins->PlayEffect({300, 900, 0}, eMoneyDiamond);
        EXPECT_TRUE(seen() >= 6 && seen() <= 10) << seen();
    }
    Ref<SceneObject> one;
    for (int i = 0; i < 20 && !one; ++i)
        if (coins->Find(Format("coin ({0})", {i}))->IsActive()) one = coins->Find(Format("coin ({0})", {i}));
    const Point target = coins->Find("target_diamond")->Position();
    // Allows up to 6 s for the flight. The layer hides itself at the end, and the coin that was
    // followed keeps the place it reached.
    for (int i = 0; i < 300 && coins->IsActive(); ++i) Engine::Step(.02f);
    EXPECT_FALSE(coins->IsActive());
    EXPECT_LT((one->Position() - target).Length(), 1);
}

// The second waits its turn: nothing of it is seen at .4 s, while at .7 s it has appeared and the
// first has risen further. By 2.7 s both objects are gone and their references empty.
TEST_F(Overlay, LetsGainsRiseOneAfterTheOther) {
    Wait(3);  // for what other tests gained
    const auto first = guiManager::AddScreenPopTxt("skin/coin", "+1", White, .1f),
               second = guiManager::AddScreenPopTxt("skin/coin", "+2", White, .1f);
    const auto alpha = [](Ref<SceneObject> text) { return text->Find<Label>("text")->Color().a; };
    Wait(.4f);
    EXPECT_GT(alpha(first), 0);
    EXPECT_EQ(alpha(second), 0);
    const float height = first->AnchoredPosition().y;
    Wait(.3f);
    EXPECT_GT(first->AnchoredPosition().y, height);
    EXPECT_GT(alpha(second), 0);
    Wait(2);
    EXPECT_FALSE(first || second);
}

TEST_F(Overlay, ComesAsACloudBetweenTwoLevels) {
    MakeHero();
    guiManager::ShowWnd(eUICloud);
    const auto cloud = guiManager::GetWnd<guiCloud>();
    const Ref<Image> image = cloud->Bind("ImageBG");
    cloud->ShowEffectAndEnterNextLevel();
    EXPECT_EQ(image->Color().a, 1);  // he has left none: nothing is seen of the scene without him
    Player::Self()->Controller()->SetWaypointIndex(0);
    cloud->ShowEffectAndEnterNextLevel();
    // Ends with the first step that shows the cloud, at alpha .1. Each further step of .05 s adds
    // .1, so i / 10 is expected from 2 on, and the cloud is full after half a second.
    for (int i = 0; i < 100 && image->Color().a == 0; ++i) Engine::Step(.05f);  // the hero runs off first
    for (int i = 2; i <= 10; ++i) {
        Engine::Step(.05f);
        EXPECT_NEAR(image->Color().a, i / 10.f, .001f);
    }
    cloud->ShowEffectAndEnterNextLevel();  // begins anew
    EXPECT_EQ(image->Color().a, 0);
    for (int i = 0; i < 200 && cloud->IsActive(); ++i) Engine::Step(.05f);
    EXPECT_FALSE(cloud->IsActive());
    EXPECT_TRUE(guiManager::IsOpen(eUIFight));
    guiManager::HideWnd(eUIFight);

    const auto map = GameMapManager::Instance();
    // He fights elsewhere, or leaves.
    const std::function<void()> meanwhile[] = {[&] { map->_bInCopymap = true; }, [&] { map->_bInCopymap = false, map->DestoryPlayer(); }};
    // The order matters, as the second case takes back the flag that the first one set. In both
    // the cloud goes away without opening the fight window.
    for (const auto& call : meanwhile) {
        guiManager::Open(eUICloud);
        Wait(.3f);
        call();
        Wait(2);
        EXPECT_FALSE(cloud->IsActive() || guiManager::IsOpen(eUIFight));
    }
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(Overlay, CountsDownToMaintenance) {
    // Each beat brings a server time, and the 1.1 s after it let the countdown take it up.
    const auto setClock = [](uint time) {
        MSG_INFO_FEEL beat;
        beat.uTime = time;
        GameKernel::Instance().OnMsgCallback(MSG_FEEL, beat);
        Wait(1.1f);
    };
    setClock(1000);
    GameKernel::Instance().SetServerUpdate(10);
    EXPECT_EQ(TakePage(), guiManager::GetGameText(183, 10));
    const std::string atFirst = Text("text(ServerUpdate)");
    setClock(1200);
    EXPECT_NE(Text("text(ServerUpdate)"), atFirst);
    guiManager::HideWnd(eDlgScreenTip);  // it goes on all the same
    EXPECT_TRUE(Ends([&] { setClock(1300), Wait(1); }));

    // Without an announced time, and later after a reconnect, even a clock that leaps ahead ends
    // nothing.
    GameKernel::Instance().SetServerUpdate(0);  // no time was announced
    EXPECT_FALSE(Ends([&] { setClock(2000), Wait(1); }));
    GameKernel::Instance().SetServerUpdate(10);
    GameKernel::Instance().OnReconnectBegin();  // the server is back
    EXPECT_FALSE(Ends([&] { setClock(3000), Wait(1); }));
}

}
