#pragma once
// The account window: the ways to sign in, the terms, the legal name. It is also who speaks to the web account service.
#include "app/ChannelInterface.h"
#include "net/ServerList.h"
#include "net/WebService.h"
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

enum eQVAccountDialogType {  // what the dialog's Ok does
    eQVADTTip, eQVADTLoginRequestServerListError, eQVADTAccountPasswordTip, eQVADTServerStopTime, eQVADTLoginNeedUpdateVersion, eQVADRequestRegionUrlError
};
enum eNetworkError {
    eLoginRequestError = 0, eRequestPeople18 = 3, eRequestWXLogin = 4, eRequestQQGroupFailed = 5, eRequestRecommendFailed = 6,
    eRequestAccountForget = 7, eRequestExpeditionTeam = 8, eRequestChestActivity = 9, eRequestPhoneRegister = 10, eRequestRegionUrlFailed = 11
};

class guiQVAccount : public uiGameWnd {
public:
    void Show() override;
    void Hide() override;
    void ShowPage(int page, uint a = 0, uint b = 0) override;  // 1: the ways to sign in, 2: who is signed in
    void UpdateUIInfo();

    // The web account service. Each request shows the busy mask; its answer hides it.
    void RequestRegionUrl();
    void Request_LoginAccount(const std::string& action, const std::string& openid, const std::string& openkey);
    void Request_LoginAccountRetry();
    void RequestWXLogin(const std::string& code);
    void RequestProtected18(const std::string& account, const std::string& password, const std::string& name, const std::string& peopleid, const std::string& phone);
    void RequestAccountForgetGet(const std::string& phoneoremail);
    void OnPlatformLoginSuccess(const std::string& uuid);
    void ForgetPlayer();  // what he typed, and answers that are still to come

    bool HasPage() const;  // something of it is seen; it is also open while another program signs the player in
    bool isPhoneLogin() const;
    bool IsSignIn() const;  // else the last request was for something besides
    uint GetAge() const;  // 0: not known
    uint GetBrithday() const { return _uBirthday; }
    void SetBrithday(uint birthday) { _uBirthday = birthday; }
    bool IsNoticeNew() const { return _bNoticeNew; }

    void ShowCommonDialog(eQVAccountDialogType kind, const std::string& text, const std::string& info = {});
    void ShowTips(const std::string& text, Color color);
    void ShowAntiRegister();
    void ShowUnder18Exit();
    void CloseAntiRegister();
    void OnAntiRepeatShowForgetWnd();
    void HideAll();

private:
    void Ask(const std::string& root, const Json& request, eNetworkError kind, void (guiQVAccount::*finish)(const Json& reply));
    bool OnRequestFinish(const HttpRequest& request, const HttpResponse& response, eNetworkError kind);
    void OnNetworkError(eNetworkError kind);
    static void LookForNewRegion();
    void OnRegionUrl(const Json& reply);
    void Request_LoginAccount_Finish(const HttpRequest& request, const HttpResponse& response);
    void OnLoginReply(const Json& reply);
    void OnLoginSuccess(const Json& reply);
    void OnLoginRefused(const std::string& message);
    void OnServerStopped(const Json& reply);
    void TakeNotice(std::string notice);
    void OnWXLogin(const Json& reply);
    void OnProtected18(const Json& reply);
    void OnAccountForgetGet(const Json& reply);
    void OnFetchServerListSuccess();
    void ShowNetworkLoading(bool show);
    void HideNetworkLoading() { ShowNetworkLoading(false); }
    void StartPing();
    void LookAtPings();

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

    uint _uGameServerTime = 0, _uBirthday = 0;
    std::string _lastLoginAction, _lastLoginOpenId, _lastLoginOpenKey;
    uint _uSignIn = 0;  // goes up with each, and with each player who leaves: an answer to an older one comes too late
    bool _bNoticeNew = false;
    struct Probe { std::string address; Ping ping; };
    std::vector<Probe> _listPingAddress;  // one for each distinct address
    int _uPingLooks = 0;

    float _fForgetGetRequestCoolTime = 0, _fPhoneLoginGetSMSCoolTime = 0, _fTipPassTime = 0;
    double _fLastRegisterRequestTime = 0;
    uint _uAccountSwitchClickTime = 0, _uUnregisterClickTime = 0;
    bool _bAntiRepeatForget = false;           // the recovery page was opened from the real-name page
    std::string _szProtocolPlatformCallback;   // the sign-in that waits for the terms
    eQVAccountDialogType _lastDialogType = eQVADTTip;
    std::string _lastDialogBuf;

    Ref<SceneObject> _tfSignIn = Bind("Page(SignIn)"), _tfAccount = Bind("Page(Account)"), _tfForget = Bind("Page(Forget)"), _tfInfo = Bind("Page(Info)"),
                     _tfPhone = Bind("Page(Phone)"), _tfTerms = Bind("Page(Terms)"), _tfAnti = Bind("Page(RealName)"), _tfUnder18 = Bind("Page(Under18)"),
                     _tfDialog = Bind("Dialog"), _tfLoading = Bind("Loading");
    std::vector<Ref<SceneObject>> _arrPage = {_tfDialog, _tfTerms, _tfUnder18, _tfAnti, _tfPhone, _tfInfo, _tfForget, _tfAccount, _tfSignIn};  // from the top
    Ref<SceneObject> _tfMainRow = _tfSignIn->Bind("Main"), _tfSmallRow = _tfSignIn->Bind("Small");  // the ways to sign in
    Ref<Toggle> _togSignIn = _tfSignIn->Bind("Toggle(Agree)"), _togPhone = _tfPhone->Bind("Toggle(Agree)");
    Ref<TextField> _inputAccount = Bind("Input(Account)"), _inputPassword = Bind("Input(Password)"), _inputForget = Bind("Input(Forget)"),
                   _inputPhone = Bind("Input(Phone)"), _inputSMS = Bind("Input(SMS)"), _inputName = Bind("Input(Name)"), _inputPeopleId = Bind("Input(PeopleId)");
    Ref<SceneObject> _tfForgetGuestTip = Bind("text(GuestTip)"), _btnForgetService = _tfForget->Bind("Button(Service)");
    Ref<Button> _btnSMS = Bind("Button(SMS)"), _btnPhoneOther = Bind("Button(Other)");
    Ref<languageSwitch> _txtSMS = Bind("Button(SMS)/text"), _txtUnregister = Bind("Button(Unregister)/text"), _txtSwitch = Bind("Button(Switch)/text");
    Ref<Label> _txtAccountInfo = Bind("text(Account)"), _txtTerms = Bind("text(Terms)"), _txtDialog = Bind("text(Dialog)"), _txtTip = Bind("text(Tip)");
    Ref<Material> _matTip;
};

}
