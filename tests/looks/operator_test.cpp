// What the operator offers beside the game.
#include "account/guiCooActivity.h"
#include "account/guiQVAd.h"
#include "app/ChannelInterface.h"
#include "app/StoredAccount.h"
#include "data/Pages.h"
#include "looks.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "net/ServerList.h"
#include "net/eMyRoleMask.h"
#include "server/web/PracticeWeb.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include <thread>

namespace game {

TEST_F(Looks, OperatorsActivities) {
    // Declared before the web server that is given it, and so destroyed after it.
    Accounts accounts;
    PracticeWeb web(accounts, 0, 1);
    accounts.Add("tester01", "practice");
    accounts.AddDevice("tester01", StoredAccount::GetUUID());
    StoredAccount::SaveAccount("tester01", "practice");
    // Requests go to the practice server in this process, so the address must be set before the
    // first of them.
    StoredAccount::SetUrlRoot(web.Root());
    StoredAccount::SetAnti(0);
    HostActivity::Answer("getMarketUrl", [](auto&) { return "https://example.com/mistridge"; });
    ServerList::Instance().SetNotice("欢迎来到雾岭 · Welcome to Mistridge\n\n新的烽火已经点燃，带上火种，沿山路出发吧。");
    MakeHero();
    _stPlayerData& data = *Hero()->GetPlayerData();
    data.idRole = 10001, data.uMapLevel = 28, data.uLevel = 31, data.uPower = 18250, data.uDiamonds = 4210, data.uSharedTimes = 7,
    data.uSharedRewardStep = 1;
    // The account gets the same numbers as the hero's record, so that the web and the game tell
    // one story.
    accounts.SetRoles("tester01", {{1, data.uLevel, "凌风", data.idRole, 1, data.uMapLevel, data.uPower}});
    accounts.Add("friend", "practice");
    accounts.SetRoles("friend", {{1, 22, "Ada", 10002, 2, 20, 9000}});
    accounts.Once("friend", "10002 came with 10001");
    // Answers come in real time while the game runs on its own clock, so each round steps the game
    // by .02 and sleeps 5 milliseconds. That makes at least 50 seconds before it gives up. A
    // timeout fails the expectation, but the test goes on. The condition is called once more at
    // the end and must bear repetition.
    const auto until = [](const std::function<bool()>& isSo) {
        for (int i = 0; i < 10000 && !isSo(); ++i) Engine::Step(.02f), std::this_thread::sleep_for(std::chrono::milliseconds(5));
        EXPECT_TRUE(isSo());
    };
    MSG_INFO_FEEL clock;
    // Gives the game a fixed server time instead of that of the machine.
    clock.uTime = 1'800'000'000;
    GameKernel::Instance().OnMsgCallback(MSG_FEEL, clock);
    TakeLog();
    for (const uint language : {2, 1}) {
        SwitchLanguage(language);
        const std::string end = language == 1 ? "_en" : "";
        const auto wnd = guiManager::GetWnd<guiCooActivity>();
        wnd->RequestOnLogin();
        // The window is shown only when the answer to the login request has brought this score.
        until([&] { return wnd->GetForusScores() == 270; });
        guiManager::ShowWnd(eDlgCooAcitivy);
        for (int tab = 0; tab < 5; ++tab) {
            wnd->Bind<uiTabs>("Tab Menu")->Select(tab);
            Draw("operator_tab_" + std::to_string(tab) + end);
        }
        guiCooActivity::SetFlag(eRecommendGetReward);
        for (int tab = 0; tab < 3; ++tab) {
            wnd->Bind<uiTabs>("Tab Menu (Other)")->Select(tab);
            wnd->UpdateUIInfo();
            Draw("operator_other_" + std::to_string(tab) + end);
        }
        // The flags are emptied so that the next language does not begin with what this pass left
        // in them.
        data.uMyFlag = 0;
        guiManager::HideWnd(eDlgCooAcitivy);
        guiManager::Open(eDlgSnsActivity, eSnsExpeditionTeam);
        // The list gets its children only when the answer is there, so an empty one means waiting.
        until([&] { return guiManager::GetWnd(eDlgSnsActivity)->Bind("List")->ChildCount() > 0; });
        Draw("operator_team" + end);
        guiManager::HideWnd(eDlgSnsActivity);
        const auto ads = guiManager::GetWnd<guiQVAd>();
        // A stored value outlives the pass, so it is removed before the next advert is asked for.
        Preferences::Delete("VELK_AD_TODAY");
        if (!ads->IsAdReady()) ads->RequestAD();
        until([&] { return ads->IsAdReady(); });
        ChannelInterface::Instance()->ShowRewardVideo();
        Draw("operator_advert" + end);
        ads->OnClickClose();
    }
    // This setting is static, while the web server ends with the test. It must not go on pointing
    // there.
    StoredAccount::SetUrlRoot("");
    GameMapManager::Instance()->DestoryPlayer();
}

}
