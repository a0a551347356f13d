/*
 * Shows an account name and its password on a page of the common dialog, and copies both to the
 * clipboard. Opening stores the two texts first, since the toggle and the copy button read them
 * later.
 */
#include "uiAccountTip.h"
#include "Managers.h"
#include "app/Settings.h"
#include "engine/device.h"

namespace game {

static Registered<uiAccountTip> registered;

void uiAccountTip::OnLoad() {
    Bind<Button>("Button (Close)")->OnClick(Close);
    Bind<Button>("Button(Copy)")->OnClick([this] { OnClickAccountCopy(); });
    Bind<Button>("Button(Show)")->OnClick([this] { ShowPassword(!_bShown); });
}

void uiAccountTip::ShowAccountTip(std::string account, std::string password) {
    Open();
    _szAccount = std::move(account);
    _szPassword = std::move(password);
    _txtAccountName->FormatFill(Label::Escape(_szAccount));
    // Each opening starts masked, even if the password was visible the last time.
    ShowPassword(false);
}

void uiAccountTip::ShowPassword(bool bShow) {
    _bShown = bShow;
    // The mask is the same for every password, so it doesn't tell the length.
    _txtAccountPassword->FormatFill(bShow ? Label::Escape(_szPassword) : "••••••••");
}

void uiAccountTip::OnClickAccountCopy() {
    const bool isChinese = Tables().IsChinese();
    const std::string text = isChinese ? "账号:{0}    密码:{1}    邮箱:{2} QQ群:{3}" : "Account:{0}    Password:{1}    Email:{2}";
    // The values go out unescaped, unlike those in the labels. The English text has no {3}, so the
    // group appears only in the Chinese one.
    Clipboard::SetText(Format(text, {_szAccount, _szPassword, Settings::Text("link.supportMail"), Settings::Text("group.id")}), true);
    guiManager::ShowTip(Green, Tables().GetGameTextByORG("复制成功!"));
}

}
