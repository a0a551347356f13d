#pragma once
// The player's account name and password, to be kept somewhere safe.
#include "languageSwitch.h"
#include "uiCommonPage.h"

namespace game {

class uiAccountTip : public uiCommonPage {
public:
    void ShowAccountTip(std::string account, std::string password);

private:
    void ShowPage(uint, uint) override {}
    void OnLoad() override;
    void ShowPassword(bool bShow);
    void OnClickAccountCopy();

    std::string _szAccount, _szPassword;
    bool _bShown = false;
    Ref<languageSwitch> _txtAccountName = Bind("text(AccountName)"), _txtAccountPassword = Bind("text(AccountPassword)");
};

}
