// The button that calls the boss of the level: how hard he will be, and whose kin wins. Beside it the way out of a fight that stands still.
#include "app/GameApplication.h"
#include "app/Pace.h"
#include "data/MapLevelData.h"
#include "data/Pages.h"
#include "data/Race.h"
#include "net/SocketManager.h"
#include "ui/framework/Hero.h"
#include "uiScreenPart.h"

namespace game {

class uiLevelBoss : public uiScreenPart {
    void OnLoad() override {
        _btnFightBoss->OnClick([] { guiManager::Open(eDlgLevelBoss, eLevelBossOfMap); });
        _btnLockEvent->OnClick([this] { OnClickLockEvent(); });
    }

    void OnFrame() override {  // of one frame in twenty: some ten minutes until the way out shows
        if (Each(.33)) GameApplication::UpdateLastKillLevelMonsterPassTime(Clock::Delta());
    }
    void OnRefresh() override {
        _btnLockEvent->SetActive(GameApplication::IsLock());
        const auto hero = Hero();
        const auto level = hero ? Tables().GetMapLevelData(hero->GetPlayerData()->uMapLevel) : nullptr;
        _btnFightBoss->SetActive(level && !World()->Ready4Boss());
        _tfOffers->SetActive(!World()->Ready4Boss());  // his life stands there
        if (!level) return;
        const uint kin = level->arrMonster[MapLevelData::eMLIBoss].uRace;
        const uint power = level->GetLevelLimitPower(hero->GetRace(), hero->GetRaceComp()), own = hero->GetLasttimeCalculateFightValue();
        const uint hardness = float(own) >= 1.2f * float(power) ? 0 : own < power ? 2 : 1;
        ShowPicture(0, guiManager::GetFightBossImg(0, hardness));
        ShowPicture(1, kin ? guiManager::GetFightBossImg(1, kin) : nullptr);
        ShowPicture(2, guiManager::GetFightBossImg(2, Tables().IsChinese()));
        ShowPicture(3, IsRaceBeating(hero->GetRace(), kin) ? guiManager::GetFightBossImg(3, hero->GetRaceComp()) : nullptr);
    }
    void ShowPicture(size_t i, Ref<Sprite> sprite) {
        _arrFightBossImg.at(i)->SetSprite(sprite);
        if (!i) _tfEffect->Get<Image>()->SetSprite(sprite);  // its name doesn't pulse, or it is seen twice
    }

    void OnClickLockEvent() {
        GameApplication::ClearLastKillLevelMonsterPassTime();
        SocketManager::Instance().Close();
        After(5, &uiLevelBoss::LockEventReconnect);
        _btnLockEvent->SetActive(false);
    }
    void LockEventReconnect() {
        if (SocketManager::Instance().IsConnected() || !Me()) return;  // he was faster, or has left the game
        guiManager::HideWnd(eDlgCommon);
        guiManager::HideWnd(eDlgReconnect);
        Server().AutoReconnect();
    }

    Ref<Button> _btnFightBoss = Bind("Button(Boss)"), _btnLockEvent = Bind("Button(lockevent)");
    Ref<SceneObject> _tfEffect = _btnFightBoss->Bind("Effect");
    std::vector<Ref<Image>> _arrFightBossImg{_btnFightBoss->Get<Image>(), _btnFightBoss->Bind("image (R)"),
        _btnFightBoss->Bind("image (T)"), _btnFightBoss->Bind("image (V)")};
    Ref<SceneObject> _tfOffers = Bind("Grid Menu(Tip)");
};

static Registered<uiLevelBoss> registered;

}
