#include "Client.h"
#include "account/DesktopActivity.h"
#include "actors/Player.h"
#include "answers/Answers.h"
#include "app/GameApplication.h"
#include "app/uiLogo.h"
#include "data/DataManager.h"
#include "engine/device.h"
#include "net/GameKernel.h"
#include "net/Network.h"
#include "net/SocketManager.h"
#include "ui/framework/guiManager.h"
#if __has_include(<malloc.h>)
#include <malloc.h>
#endif

namespace game {

// What lower floors report and upper ones do. The answers to single requests stand in answers/.
static void Connect() {
    GameApplication::onStep.Connect([] {  // in a boundary each: a bad message does not stop the kernel's clock
        if (const auto network = Network::Instance()) network->Process();
    });
    GameApplication::onStep.Connect([] { GameKernel::Instance().Process(); });
    GameApplication::onLongAbsence.Connect([] {
        if (!GameKernel::Instance().HasHero()) return;
        SocketManager::Instance().Close();
        guiManager::ShowWnd(eDlgReconnect);
    });
    GameApplication::onEnterNextLevel.Connect([] {
        if (const auto hero = Player::Self()) Network::Instance()->Request_Action_EnterNextMapLevel(hero->GetRoleId());
    });
    GameApplication::onEnd.Connect([] { SocketManager::Instance().Close(); });

    uiLogo::onShown.Connect([] { Tables().StartLoading(); });
    DataManager::onPackageOpen.Connect([] { guiManager::Instance()->Initialize(); });
    DataManager::onPackageDamaged.Connect([] { guiManager::Instance()->Bind<uiLogo>("LOGO")->ShowDamage(); });
    DataManager::onLoaded.Connect([] { guiManager::Instance()->SwitchLanguage(); });
    DataManager::onSwitchLanguage.Connect([] { guiManager::Instance()->SwitchLanguage(); });
    Preferences::onFailure = [] { guiManager::ShowTip(Red, Tables().GetGameTextByORG("存储空间不足，请清理手机，否则账号和设置会丢失")); };
    Answers::Connect();
    if (Application::Platform() != "Android") StartDesktopActivity();
}

Client::Client(const std::string& folder) {
#ifdef M_MMAP_THRESHOLD
    mallopt(M_MMAP_THRESHOLD, 1 << 18);  // forgotten pictures go back to the system, or they leave holes that nothing fits into
    mallopt(M_TRIM_THRESHOLD, 1 << 23);  // but not what each frame takes and gives
#endif
    Application::SetName("mistridge");
    Resources::SetFolder(folder + "/resources");
    Resources::AddFolder(folder + "/art");
    DataManager::programFolder = folder;
    _display = Display::Open("雾岭誓约 Oath of Mistridge", 1080, 1920);
    Resources::Load<Template>("start")->Instantiate();
    Connect();
}

Client::~Client() { Scenes::At(0)->DestroyChildren(); }

bool Client::Frame(float seconds) {
    if (_display) return _display->Frame(seconds);
    Engine::Step(seconds < 0 ? .02f : seconds);
    return Application::IsRunning();
}

}
