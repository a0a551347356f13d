#pragma once
// The account window: the ways to sign in, the terms, the legal name. SignIn does it, the window asks and shows what comes of it.
#include "SignIn.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

enum eQVAccountDialogType {  // what the dialog's Ok does
    eQVADTTip,
    eQVADTLoginRequestServerListError,
    eQVADTAccountPasswordTip,
    eQVADTServerStopTime,
    eQVADTLoginNeedUpdateVersion,
    eQVADRequestRegionUrlError
};

class guiQVAccount : public uiGameWnd {
public:
    void Show() override;
    void Hide() override;
    void ShowPage(int page, uint a = 0, uint b = 0) override;  // 1: the ways to sign in, 2: who is signed in
    void UpdateUIInfo();
    bool HasPage() const;  // something of it is seen; it is also open while another program signs the player in
    void ShowTips(const std::string& text, Color color);

private:
    void OnResult(const SignInResult& result);
    void OnSignedIn(const std::string& told);
    void OnNamed();
    void ShowCommonDialog(eQVAccountDialogType kind, const std::string& text, const std::string& info = {});
    void ShowAntiRegister();
    void ShowUnder18Exit();
    void CloseAntiRegister();
    void OnAntiRepeatShowForgetWnd();
    void HideAll();
    void ShowNetworkLoading(bool show);
    void HideNetworkLoading() { ShowNetworkLoading(false); }

    void OnLoad() override;
    void OnFrame() override;
    void Open(Ref<SceneObject> page);  // it alone
    void OnClickPlatform(const std::string& platform);
    void OnClickPhone();
    void OnClickAccountLogin();
    void OnClickForget();
    void OnClickForgetGet();
    void OnClickShowAccount();
    void OnClickUnregister();
    void OnClickSwitch();
    void OnClickSMS();
    void OnClickPhoneLogin();
    void OnClickTermsOk();
    void OnClickRegister();
    void OnClickTipGo();
    void ShowTerms(const std::string& platform);
    void SetSMSWaiting(bool waiting);
    std::string PhoneNumber() const;
    static void WipeAndQuit();

    float _fForgetGetRequestCoolTime = 0, _fPhoneLoginGetSMSCoolTime = 0, _fTipPassTime = 0;
    double _fLastRegisterRequestTime = 0;
    uint _uAccountSwitchClickTime = 0, _uUnregisterClickTime = 0;
    bool _bAntiRepeatForget = false;           // the recovery page was opened from the real-name page
    std::string _szProtocolPlatformCallback;   // the sign-in that waits for the terms
    eQVAccountDialogType _lastDialogType = eQVADTTip;
    std::string _lastDialogBuf;

    Ref<SceneObject> _tfSignIn = Bind("Page(SignIn)"), _tfAccount = Bind("Page(Account)"), _tfForget = Bind("Page(Forget)"),
                     _tfInfo = Bind("Page(Info)"), _tfPhone = Bind("Page(Phone)"), _tfTerms = Bind("Page(Terms)"),
                     _tfAnti = Bind("Page(RealName)"), _tfUnder18 = Bind("Page(Under18)"), _tfDialog = Bind("Dialog"),
                     _tfLoading = Bind("Loading");
    // From the top.
    std::vector<Ref<SceneObject>> _arrPage = {_tfDialog, _tfTerms, _tfUnder18, _tfAnti, _tfPhone, _tfInfo, _tfForget, _tfAccount,
        _tfSignIn};
    Ref<SceneObject> _tfMainRow = _tfSignIn->Bind("Main"), _tfSmallRow = _tfSignIn->Bind("Small");  // the ways to sign in
    Ref<Toggle> _togSignIn = _tfSignIn->Bind("Toggle(Agree)"), _togPhone = _tfPhone->Bind("Toggle(Agree)");
    Ref<TextField> _inputAccount = Bind("Input(Account)"), _inputPassword = Bind("Input(Password)"), _inputForget = Bind("Input(Forget)"),
                   _inputPhone = Bind("Input(Phone)"), _inputSMS = Bind("Input(SMS)"), _inputName = Bind("Input(Name)"),
                   _inputPeopleId = Bind("Input(PeopleId)");
    Ref<SceneObject> _tfForgetGuestTip = Bind("text(GuestTip)"), _btnForgetService = _tfForget->Bind("Button(Service)");
    Ref<Button> _btnSMS = Bind("Button(SMS)"), _btnPhoneOther = Bind("Button(Other)");
    Ref<languageSwitch> _txtSMS = Bind("Button(SMS)/text"), _txtUnregister = Bind("Button(Unregister)/text"),
                        _txtSwitch = Bind("Button(Switch)/text");
    Ref<Label> _txtAccountInfo = Bind("text(Account)"), _txtTerms = Bind("text(Terms)"), _txtDialog = Bind("text(Dialog)"),
               _txtTip = Bind("text(Tip)");
    Ref<Material> _matTip;
};

}
