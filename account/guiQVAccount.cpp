/*
 * Leads the player through signing in: ways, terms, own account, phone, legal name, recovery and
 * deletion. Clicks check the typed text and call SignIn or ChannelInterface; SignIn answers by
 * onResult, and OnResult turns each kind into a page, a dialog or a tip line. Pages are exchanged
 * by Open, while the name page, the age page and the dialog lie apart and need closing on their
 * own. The dialog remembers its kind, which decides what its button does.
 */
#include "guiQVAccount.h"
#include "AccountRules.h"
#include "app/AudioManager.h"
#include "app/ChannelInterface.h"
#include "app/Encoding.h"
#include "app/Settings.h"
#include "app/StoredAccount.h"
#include "net/GameKernel.h"
#include "net/ServerList.h"
#include "ui/framework/guiCommonTip.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/uiAccountTip.h"
#include "ui/framework/uiButtonDisable.h"
#include <algorithm>

namespace game {

static Registered<guiQVAccount> registered;

void guiQVAccount::OnLoad() {
    for (const char* platform : {ChannelInterface::APPLE_, ChannelInterface::GOOGLE_, ChannelInterface::WECHAT_,
             ChannelInterface::FACEBOOK_, ChannelInterface::GUEST_})
        for (const auto& row : {_tfMainRow, _tfSmallRow})
            row->Bind<Button>(Format("Button({0})", {platform}))->OnClick([this, platform] { OnClickPlatform(platform); });
    _tfMainRow->Bind<Button>("Button(PHONE)")->OnClick([this] { OnClickPhone(); });
    _tfSmallRow->Bind<Button>("Button(Account)")->OnClick([this] { Open(_tfAccount); });

    _tfAccount->Bind<Button>("Button(Cancel)")->OnClick([this] { ShowPage(1); });
    _tfAccount->Bind<Button>("Button(Login)")->OnClick([this] { OnClickAccountLogin(); });
    _tfAccount->Bind<Button>("Button(Forget)")->OnClick([this] { OnClickForget(); });
    // The same page is reached from two places, and the flag tells which one to go back to.
    _tfForget->Bind<Button>("Button(Cancel)")->OnClick([this] { Open(_bAntiRepeatForget ? _tfAnti : _tfSignIn); });
    _tfForget->Bind<Button>("Button(Get)")->OnClick([this] { OnClickForgetGet(); });
    _tfInfo->Bind<Button>("Button(Show)")->OnClick([this] { OnClickShowAccount(); });
    _tfInfo->Bind<Button>("Button(Unregister)")->OnClick([this] { OnClickUnregister(); });
    _tfInfo->Bind<Button>("Button(Switch)")->OnClick([this] { OnClickSwitch(); });
    _tfInfo->Bind<Button>("Button(Cancel)")->OnClick([this] { OnClickClose(); });

    _btnSMS->OnClick([this] { OnClickSMS(); });
    _btnPhoneOther->OnClick([this] { Open(_tfSignIn); });
    _tfPhone->Bind<Button>("Button(Close)")->OnClick([this] { Open(_tfSignIn); });
    _tfPhone->Bind<Button>("Button(Login)")->OnClick([this] { OnClickPhoneLogin(); });
    // An empty platform means that he only wants to read: agreeing then starts no sign-in.
    for (const auto& page : {_tfSignIn, _tfPhone}) page->Bind<Button>("Button(Terms)")->OnClick([this] { ShowTerms(""); });

    _tfTerms->Bind<Button>("Button(Close)")->OnClick([this] { _tfTerms->SetActive(false); });
    _tfTerms->Bind<Button>("Button(Ok)")->OnClick([this] { OnClickTermsOk(); });
    const auto open = [](const char* cn) { Application::OpenUrl(Settings::Text(ChannelInterface::IsCN() ? cn : "page.terms")); };
    _tfTerms->Bind<Button>("Button(Protocol)")->OnClick([=] { open("page.terms.cn"); });
    _tfTerms->Bind<Button>("Button(Privacy)")->OnClick([=] { open("page.privacy.cn"); });

    _tfAnti->Bind<Button>("Button(Ok)")->OnClick([this] { OnClickRegister(); });
    _tfUnder18->Bind<Button>("Button(Quit)")->OnClick([] { Application::Quit(); });
    _tfDialog->Bind<Button>("Button(Ok)")->OnClick([this] { OnClickTipGo(); });
    for (const auto& page : {_tfSignIn, _tfAccount, _tfForget, _tfInfo, _tfPhone, _tfAnti, _tfDialog})
        page->Bind<Button>("Button(Service)")->OnClick([] { ChannelInterface::OpenService(); });

    Tween::TurnBy(Bind("Loading/ring"), {0, 0, -360}, 2).Ease(Ease::Linear).Loop(Loop::Restart);
    _tfForgetGuestTip->SetActive(false);
    ShowNetworkLoading(false);
    _matTip = _txtTip->OwnMaterial({1, 1, 1, 0});
    // Whoever has agreed before gets the toggles set and out of sight, so no terms page comes
    // between him and the sign-in.
    if (ChannelInterface::IsPrivacyAgreed())
        for (const auto& agree : {_togSignIn, _togPhone}) agree->SetOn(true), agree->SetActive(false);
    SignIn::onBusy.Connect(this, [this](bool isBusy) { ShowNetworkLoading(isBusy); });
    SignIn::onResult.Connect(this, [this](const SignInResult& result) { OnResult(result); });
}

void guiQVAccount::Show() {
    uiGameWnd::Show();
    _txtTerms->SetText(guiManager::GetGameText(9030));
    // The presses counted towards switching or deleting start anew with each showing, and so do
    // the labels that count them down.
    _uAccountSwitchClickTime = _uUnregisterClickTime = 0;
    _txtSwitch->Switch();
    _txtUnregister->Switch();
    // The window opens without a page, so a page has to be opened after ShowWnd, not before.
    HideAll();
}

void guiQVAccount::Hide() {
    uiGameWnd::Hide();
    // A tip shown for less than a second moves to the game's own tip line, where it outlives this
    // window.
    if (_txtTip->IsActive() && _fTipPassTime < 1) guiManager::ShowTip(_txtTip->Color(), _txtTip->Text());  // nobody has read it yet
    for (const auto& old : {_tfDialog, _txtTip->Object()}) old->SetActive(false);  // or the next showing would begin with it
}

// What came of a request

void guiQVAccount::OnResult(const SignInResult& result) {
    switch (result.kind) {
    case SignInResult::Good: return OnSignedIn(result.text);
    case SignInResult::NoService: return ShowCommonDialog(eQVADTLoginRequestServerListError, result.text);
    case SignInResult::NoRegion: return ShowCommonDialog(eQVADRequestRegionUrlError, result.text);
    case SignInResult::Refused: return ShowCommonDialog(eQVADTTip, result.text);
    case SignInResult::Stopped: return ShowCommonDialog(eQVADTServerStopTime, result.text);
    case SignInResult::OldVersion: return ShowCommonDialog(eQVADTLoginNeedUpdateVersion, result.text, result.address);
    case SignInResult::Deleted: return WipeAndQuit();
    case SignInResult::Named: ShowTips(result.text, Green); return OnNamed();
    // The page is changed first, so the dialog then stands over the recovery page to which the
    // player returns.
    case SignInResult::NameTaken: OnAntiRepeatShowForgetWnd(); return ShowCommonDialog(eQVADTTip, result.text);
    // Opens the account page for the recovered name and goes on to the tip.
    case SignInResult::Recovered: Open(_tfAccount); [[fallthrough]];
    case SignInResult::Note: return ShowTips(result.text, Green);
    case SignInResult::Warning: return ShowTips(result.text, Red);
    }
}

// A told text holds a new name and password. The window then stays open until the dialog's button
// has copied them. Age 0 asks for the legal name, 1 to 17 shows the page with the way out, and
// from 18 on the window closes at once if nothing was told.
void guiQVAccount::OnSignedIn(const std::string& told) {
    for (const auto& secret : {_inputPassword, _inputSMS}) secret->SetText("");
    if (!told.empty()) ShowCommonDialog(eQVADTAccountPasswordTip, told);
    const uint age = SignIn::Instance()->GetAge();
    if (!age) ShowAntiRegister();
    else if (age < SignIn::Adult) ShowUnder18Exit();
    else if (told.empty()) OnClickClose();
}

void guiQVAccount::OnNamed() {
    // The name is registered, but a minor still doesn't get in; only an adult has both pages
    // closed and goes on.
    if (SignIn::Instance()->GetAge() < SignIn::Adult) return ShowUnder18Exit();
    CloseAntiRegister();
    OnClickClose();
}

void guiQVAccount::HideAll() {
    // The name page, the age page and the dialog aren't among these, so changing pages can't make
    // them disappear.
    for (const auto& page : {_tfSignIn, _tfAccount, _tfForget, _tfInfo, _tfPhone, _tfTerms}) page->SetActive(false);
}
// The page must be active before UpdateUIInfo, which looks at that to know what to fill.
void guiQVAccount::Open(Ref<SceneObject> page) {
    HideAll();
    page->SetActive(true);
    UpdateUIInfo();
}

bool guiQVAccount::HasPage() const {
    // The busy mask counts as a page from the moment a request starts, even while it is still
    // transparent. The login window hides its controls by this answer.
    return IsActive() && (_tfLoading->IsActive() || std::ranges::any_of(_arrPage, [](auto& page) { return page->IsActive(); }));
}

void guiQVAccount::ShowPage(int page, uint, uint) {
    if (page == 1) Open(ChannelInterface::IsCN() ? _tfPhone : _tfSignIn);
    else if (page == 2) Open(_tfInfo);
}

// Which ways to sign in there are

static bool IsOffered(const std::string& platform) {
    // The guest way is closed in CN, whatever the channel supports.
    if (platform == "GUEST" && ChannelInterface::IsCN()) return false;
    return ChannelInterface::IsPlatformLoginSupport(platform);
}
// The order decides: CN comes before any channel, and a store's channel before the general offer.
// TAPTAP gives WECHAT without asking whether it is supported. With "" there is no large button and
// all that is offered is small.
static std::string GetMainPlatform() {
    if (ChannelInterface::IsCN()) return "PHONE";
    if (ChannelInterface::IsDownloadChannel("IOS")) return "APPLE";
    if (ChannelInterface::IsDownloadChannel("googleplay")) return "GOOGLE";
    if (ChannelInterface::IsDownloadChannel("TAPTAP") || IsOffered("WECHAT")) return "WECHAT";
    return IsOffered("GUEST") ? "GUEST" : "";
}

void guiQVAccount::UpdateUIInfo() {
    if (_tfSignIn->IsActive()) {
        const std::string main = GetMainPlatform();  // has a large button, the others small ones below it
        for (const std::string platform : {"APPLE", "GOOGLE", "WECHAT", "FACEBOOK", "GUEST", "PHONE"}) {
            const std::string name = Format("Button({0})", {platform});
            _tfMainRow->Find(name)->SetActive(platform == main);
            _tfSmallRow->Find(name)->SetActive(platform != main && IsOffered(platform));
        }
    } else if (_tfInfo->IsActive()) {
        std::string account, password;
        StoredAccount::GetAccount(account, password);
        _txtAccountInfo->SetText(Label::Escape(account));
    }
}

void guiQVAccount::OnFrame() {
    // The pages in _arrPage are walked from the top one down: the first active one is seen, those
    // after it get alpha 0. With the mask at .3 the seen page has .7. The flag is raised after the
    // alpha is set, or a page would cover itself.
    bool isCovered = false;  // one page is seen at a time, and none behind the busy mask
    for (const auto& page : _arrPage) {
        page->SetAlpha(isCovered ? 0 : 1 - _tfLoading->Alpha());
        isCovered |= page->IsActive();
    }
    // Three seconds are just the length of the fades and the wait in ShowTips.
    if (_txtTip->IsActive() && (_fTipPassTime += Clock::Delta()) >= 3) _txtTip->SetActive(false);
    _fForgetGetRequestCoolTime = std::max(0.f, _fForgetGetRequestCoolTime - Clock::Delta());
    // What follows belongs to the SMS countdown alone. Other work for each frame has to stand
    // above this line.
    if (_fPhoneLoginGetSMSCoolTime <= 0) return;
    _txtSMS->Get<Label>()->SetText(Format("{0}({1})", {_txtSMS->GetORGTxt(), int(_fPhoneLoginGetSMSCoolTime)}));
    _fPhoneLoginGetSMSCoolTime = std::max(0.f, _fPhoneLoginGetSMSCoolTime - Clock::Delta());
    // std::max stops the time at exactly 0, so this holds in one frame only, and the return above
    // skips the rest from then on.
    if (!_fPhoneLoginGetSMSCoolTime) SetSMSWaiting(false);
}

// Platforms and terms

void guiQVAccount::OnClickPlatform(const std::string& platform) {
    // Without agreement the platform is remembered with the terms, and OnClickTermsOk calls this
    // again once the toggle is on.
    if (_togSignIn->IsOn()) ChannelInterface::Instance()->PlatformLogin(platform);
    else ShowTerms(platform);
}

void guiQVAccount::ShowTerms(const std::string& platform) {
    _szProtocolPlatformCallback = platform;
    _tfTerms->SetActive(true);
}

void guiQVAccount::OnClickTermsOk() {
    _tfTerms->SetActive(false);
    _togSignIn->SetOn(true);
    _togPhone->SetOn(true);
    if (_szProtocolPlatformCallback == "PHONE") {
        // On the phone page the player may have agreed before asking for a code; there is nothing
        // to send until one is typed.
        if (!_inputSMS->Text().empty()) OnClickPhoneLogin();
    } else if (!_szProtocolPlatformCallback.empty()) OnClickPlatform(_szProtocolPlatformCallback);
}

// Own account

void guiQVAccount::OnClickAccountLogin() {
    const std::string account = TypedWord(_inputAccount->Text()), password = Typed(_inputPassword->Text());
    if (account.size() < 6 || password.size() < 8 || !StoredAccount::CanBeSent(account, password))
        return ShowCommonDialog(eQVADTTip, guiManager::GetGameText(9021));
    SignIn::Instance()->Request_LoginAccount("login", account, password);
}

void guiQVAccount::OnClickForget() {
    _bAntiRepeatForget = false;
    _tfForgetGuestTip->SetActive(false);
    Open(_tfForget);
    _btnForgetService->SetActive(ChannelInterface::IsCN());
}

void guiQVAccount::OnClickForgetGet() {
    std::string text = _inputForget->Text();
    std::erase(text, ' ');  // as in "138 0000 0000"
    // Anything that isn't a mail address needs just 11 characters to pass as a phone number. This
    // comes before the waiting time, so a typing error costs no wait.
    if (!IsMailAddress(text) && LengthInUtf16(text) != 11) return ShowCommonDialog(eQVADTTip, guiManager::GetGameText(9014));
    if (_fForgetGetRequestCoolTime > 0) return ShowTips(guiManager::GetGameText(9015), Green);
    SignIn::Instance()->RequestAccountForgetGet(text);
    // Ten seconds start with the request, whatever its answer will be.
    _fForgetGetRequestCoolTime = 10;
}

void guiQVAccount::OnAntiRepeatShowForgetWnd() {
    // Open doesn't close the name page, which would go on lying over the recovery page.
    CloseAntiRegister();
    Open(_tfForget);
    _tfForgetGuestTip->SetActive(true);
    _bAntiRepeatForget = true;
}

void guiQVAccount::OnClickShowAccount() {  // a guest's name and password were made for him, and he needs them on his next phone
    std::string account, password;
    StoredAccount::GetAccount(account, password);
    OnClickClose();  // it would lie over the page
    guiManager::GetWnd<guiCommonTip>()->GetPage<uiAccountTip>()->ShowAccountTip(account, password);
}

void guiQVAccount::OnClickUnregister() {
    constexpr uint presses = 10;  // nobody deletes his account by accident
    // The first press explains and leaves 9 on the label, the ninth leaves 1, and the tenth sends
    // the request. Nothing on the device is wiped yet: that waits for SignIn to answer Deleted.
    if (++_uUnregisterClickTime < presses) {
        if (_uUnregisterClickTime == 1) ShowCommonDialog(eQVADTTip, guiManager::GetGameText(9028));
        return _txtUnregister->Get<Label>()->SetText(Format("{0}({1})", {_txtUnregister->GetORGTxt(), presses - _uUnregisterClickTime}));
    }
    std::string account, password;
    if (StoredAccount::GetAccount(account, password)) SignIn::Instance()->Request_LoginAccount("deleteaccount", account, password);
}

void guiQVAccount::OnClickSwitch() {
    constexpr uint presses = 3;
    // The label goes through 2, 1 and 0, and the fourth press wipes the device's data and quits.
    // The account at the service isn't touched.
    if (++_uAccountSwitchClickTime > presses) return WipeAndQuit();
    if (_uAccountSwitchClickTime == 1) ShowCommonDialog(eQVADTTip, guiManager::GetGameText(9029));
    _txtSwitch->Get<Label>()->SetText(Format("{0}({1})", {_txtSwitch->GetORGTxt(), presses - _uAccountSwitchClickTime}));
}

void guiQVAccount::WipeAndQuit() {
    // Clears all preferences, not only those of the sign-in: the invitation scores that
    // guiCooActivity stores go as well. Save must come before Quit, or the deletion might not
    // reach the disk.
    Preferences::DeleteAll();
    Preferences::Save();
    Application::Quit();
}

// Phone

void guiQVAccount::OnClickPhone() {
    // Agreement given on the sign-in page holds on the phone page too.
    _togPhone->SetOn(_togSignIn->IsOn());
    Open(_tfPhone);
}

std::string guiQVAccount::PhoneNumber() const {  // "" when it is none
    std::string number = Typed(_inputPhone->Text());
    std::erase(number, ' ');
    return IsPhoneNumber(number) ? number : "";
}

void guiQVAccount::OnClickSMS() {
    const std::string number = PhoneNumber();
    if (number.empty()) return ShowTips(guiManager::GetGameText(9022), Green);
    SignIn::Instance()->Request_LoginAccount("phoneregister", number, "");
    // The minute runs from the request and not from its answer. OnFrame counts it down and then
    // releases the buttons that are locked here.
    _fPhoneLoginGetSMSCoolTime = 60;
    SetSMSWaiting(true);
}

void guiQVAccount::SetSMSWaiting(bool waiting) {
    for (const auto& button : {_btnSMS, _btnPhoneOther}) button->Get<uiButtonDisable>()->SetDisable(waiting);
    // Puts the plain text back in place of the one with the seconds.
    if (!waiting) _txtSMS->Switch();
}

void guiQVAccount::OnClickPhoneLogin() {
    // The terms come before the input is checked; agreeing to them leads back here.
    if (!_togPhone->IsOn()) return ShowTerms("PHONE");
    const std::string number = PhoneNumber(), code = TypedWord(_inputSMS->Text());
    if (number.empty() || code.empty()) ShowTips(guiManager::GetGameText(9022), Green);
    else SignIn::Instance()->Request_LoginAccount("phonelogin", number, code);
}

// Legal name and age

void guiQVAccount::ShowAntiRegister() {
    // The result may arrive while the window is closed, as with an automatic sign-in, so it is
    // shown before its page.
    guiManager::ShowWnd(eUIQVAccountType);
    _tfAnti->SetActive(true);
    AudioManager::PlayUI("shimingrenzhen");
}
void guiQVAccount::ShowUnder18Exit() {
    guiManager::ShowWnd(eUIQVAccountType);
    _tfUnder18->SetActive(true);
}

void guiQVAccount::CloseAntiRegister() {
    for (const auto& page : {_tfAnti, _tfUnder18}) page->SetActive(false);
}

void guiQVAccount::OnClickRegister() {
    // 0 means that nothing was sent yet, so the first try isn't held up, whatever the clock says.
    // The time is set only after a request was sent: a wrong number can be corrected at once.
    if (_fLastRegisterRequestTime && Clock::RealTime() - _fLastRegisterRequestTime <= 5)
        return ShowTips(guiManager::GetGameText(9024), Green);
    const std::string number = TypedWord(_inputPeopleId->Text());
    if (!IsIdentityNumber(number)) return ShowTips(guiManager::GetGameText(9023), Green);
    std::string account, password;
    StoredAccount::GetAccount(account, password);
    // The stored account is named along with the typed identity, so the service knows to whom the
    // name belongs.
    SignIn::Instance()->RequestProtected18(account, password, _inputName->Text(), number, "");
    _fLastRegisterRequestTime = Clock::RealTime();
}

// Dialog, tip line, busy mask

void guiQVAccount::ShowCommonDialog(eQVAccountDialogType kind, const std::string& text, const std::string& info) {
    if (!IsActive()) guiManager::ShowWnd(eUIQVAccountType);
    // There is one dialog, and a newer one takes the place of an older: only the last kind and its
    // address count when the button is pressed.
    _lastDialogType = kind;
    _lastDialogBuf = info;
    _txtDialog->SetText(text);
    _tfDialog->SetActive(true);
    const Ref<SceneObject> frame = _tfDialog->Find("frame");
    frame->SetLocalScale(.1f);
    Tween::Scale(frame, 1, .25f).Ease(Ease::InOutBack);
}

void guiQVAccount::OnClickTipGo() {
    // Closed first, because the action below may bring up the next dialog.
    _tfDialog->SetActive(false);
    switch (_lastDialogType) {
    case eQVADTTip: break;
    case eQVADTLoginRequestServerListError: return SignIn::Instance()->Request_LoginAccountRetry();
    case eQVADTAccountPasswordTip: {
        std::string account, password;
        StoredAccount::GetAccount(account, password);
        // The name and password go to the clipboard as one text. The window stays only if the
        // legal name is still to be given.
        Clipboard::SetText(guiManager::GetGameText(9026, account, password), true);
        ShowTips(guiManager::GetGameText(9025), Green);
        if (!_tfAnti->IsActive()) OnClickClose();
        return;
    }
    case eQVADTLoginNeedUpdateVersion:
        // The China channel opens no page and just quits, as with a stopped server.
        if (!ChannelInterface::IsChinaChannel()) Application::OpenUrl(_lastDialogBuf);
        [[fallthrough]];
    case eQVADTServerStopTime: return Application::Quit();
    case eQVADRequestRegionUrlError: return SignIn::Instance()->RequestRegionUrl();
    }
    std::string account, password;
    const bool isStored = StoredAccount::GetAccount(account, password);
    // Only a plain tip gets this far. A hero in play without a stored account needs a whole new
    // sign-in, whatever page is open.
    if (!isStored && GameKernel::Instance().HasHero()) return ChannelInterface::Instance()->SignInAnew();
    // An open page already offers the next step, so the player stays on it.
    if (HasPage()) return;
    // Whoever could not sign in chooses another way; but a failure of the service costs nobody the account that he has.
    const bool isKept = isStored && SignIn::Instance()->IsAutomatic();
    // The condition is the whole "kept or servers". A refused "login" with no servers leads back
    // to the ways to sign in; a failed "autologin" with a stored account only closes the window.
    isKept || ServerList::Instance().GetServerAmount() ? OnClickClose() : ChannelInterface::Instance()->ShowAccountWnd(1);
}

void guiQVAccount::ShowTips(const std::string& text, Color color) {
    // While the window is closed its own line can't be seen, so the game's tip line takes the
    // text.
    if (!IsActive()) return guiManager::ShowTip(color, text);
    _fTipPassTime = 0;
    _txtTip->SetText(text);
    _txtTip->SetColor(color);
    _txtTip->SetActive(true);
    Tween::Stop(_txtTip);
    _matTip->SetColor({1, 1, 1, 0});
    Sequence(this).Add(Tween::Fade(_matTip, 1, .5f)).Wait(2).Add(Tween::Fade(_matTip, 0, .5f));
}

void guiQVAccount::ShowNetworkLoading(bool show) {
    _tfLoading->SetActive(show);
    _tfLoading->SetAlpha(0);  // what is answered at once shows nothing
    Tween::Stop(_tfLoading);
    if (show) Tween::Fade(_tfLoading, 1, .3f).Delay(.2f);
    // The timer of an earlier request must go, or it would end a later mask too soon: begun at 0
    // and again at 20 seconds, the second would vanish after 10. The new timer frees the window if
    // no answer ends the mask within 30.
    Cancel(&guiQVAccount::HideNetworkLoading);
    if (show) After(30, &guiQVAccount::HideNetworkLoading);
}

}
