#pragma once
// The windows over the game's own tables, with a hero made by hand. There is no link; who wants one has requests.h.
#include "../run_folder.h"
#include "actors/Player.h"
#include "answers/Answers.h"
#include "app/Settings.h"
#include "data/DataManager.h"
#include "engine/device.h"
#include "net/Enumerations.h"
#include "net/GameKernel.h"
#include "net/Network.h"
#include "net/ServerClock.h"
#include "net/SocketManager.h"
#include "net/actions/Link.h"
#include "tests/folders.h"
#include "ui/framework/guiManager.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

namespace game {

inline Ref<SceneObject> BuildFrom(const std::string& xml) {
    static int number = 0;
    const std::string path = "built" + std::to_string(++number);
    Resources::Put(path, xml);
    return Resources::Load<Template>(path)->Instantiate();
}

struct Windows : testing::Test {
    static inline std::string log;
    static inline bool isWebAsked = false;
    static std::string TakeLog() { return std::exchange(log, {}); }

    Windows() {  // each test finds the windows as they are at the start of the program, and nobody's state
        SocketManager::Instance().Close();
        GameActivityManager::Instance()->End();
        GameMapManager::Instance()->DestoryPlayer();
        GameKernel::Instance().ForgetPlayer();
        ServerClock::ReleaseInstance();
        Preferences::DeleteAll();
        Preferences::SetInt("LanguageCode", 2);
        guiManager::MakeAnew();
        TakeLog();
    }

    static void SetUpTestSuite() {
        static bool isReady = false;
        if (std::exchange(isReady, true)) return;
        Log::Listen([](Log::Kind kind, std::string_view text, auto) {
            if (text.starts_with("Request Finished")) isWebAsked = true;  // there is none here
            else if (kind != Log::Kind::Info) (log += text) += '\n';
        });
        Application::SetDataFolder(RunFolder());
        Clock::Pass(0);  // time goes by the frames, however many others run here
        Preferences::SetInt("LanguageCode", 2);  // before the tables are read
        Resources::SetFolder(InSource("package/resources"));
        Resources::AddFolder(InArt());
        Settings::Set("web.global", "http://127.0.0.1:1");  // where nobody listens, whatever runs on this machine
        setenv("SDL_AUDIODRIVER", "none", 1);  // no thread of its own, whose locks a copy of the program would never get
        DataManager::programFolder = InBuild("game");
        Resources::Load<Template>("start")->Instantiate();
        Tables().StartLoading();
        while (Tables().IsLoading()) Engine::Step(.02f);
        guiManager::Instance()->Initialize();
        Answers::Connect();
        guiManager::HideWnd(eUILoadingType);
        guiManager::ShowWnd(eUILoginType);  // asks the web once, which ends in a dialog
        while (!isWebAsked) Engine::Step(.02f);
        for (const auto window : {eUILoginType, eUIQVAccountType}) guiManager::HideWnd(window);
        Engine::Step(1);
    }

    static bool Ends(const std::function<void()>& call) {  // the program; tried in a copy of it
        Preferences::SaveNow();  // or the copy waits for a thread that it hasn't got
        const pid_t copy = fork();
        if (!copy) {
            call();
            Engine::Step(.02f);
            _exit(Application::IsRunning());
        }
        int status = 0;
        waitpid(copy, &status, 0);
        return WIFEXITED(status) && !WEXITSTATUS(status);
    }

    static void MakeHero() {
        auto data = std::make_shared<_stPlayerData>();
        data->szName = "凌<#ff0000>风";
        data->MakeRecords();
        data->uLevel = 30;
        data->uShopLastReflashTime = data->uMoorBossLastTicketAddTime = NONE;  // he doesn't ask by himself
        GameMapManager::Instance()->CreateSelfPlayer(data);
        MSG_INFO_ACTION record;
        record.usAction = actionRoleEnterMapI;
        record.stPlayerData = Player::Self()->GetPlayerData();
        GameKernel::Instance().OnMsgCallback(MSG_ACTION, record);
        Player::Self()->GetBackpack().SetOpenSize(50);
        Player::Self()->GetEquipBackpack().SetOpenSize(50);
    }
};

}
