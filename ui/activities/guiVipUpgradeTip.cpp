// A new VIP level.
#include "app/AudioManager.h"
#include "data/Pages.h"
#include "data/eLockType.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/languageSwitch.h"

namespace game {

class guiVipUpgradeTip : public uiGameWnd {
public:
    // Without a new level the texts, the sound and the buttons are left alone.
    void ShowPage(int, uint uLevFrom, uint uLevTo) override {
        if (!uLevTo) return;
        Bind<languageSwitch>("text(From)")->FormatFill(uLevFrom);
        Bind<languageSwitch>("text(To)")->FormatFill(uLevTo);
        AudioManager::PlayUI("ui_vip_upgrade");
        // The old level decides: going from 3 to 4 offers only the confirm button, from 4 to 5
        // only the one that leads to the VIP page.
        _btnConfirm->SetActive(uLevFrom <= 3);
        _btnWelfare->SetActive(uLevFrom > 3);
    }

private:
    void OnLoad() override {
        _btnWelfare->OnClick([this] { guiManager::Go({eLTVip, eDlgShop, eShopPageVip}), OnClickClose(); });
    }
    Ref<Button> _btnWelfare = Bind("Button(Welfare)"), _btnConfirm = Bind("Button(Confirm)");
};

static Registered<guiVipUpgradeTip> registered;

}
