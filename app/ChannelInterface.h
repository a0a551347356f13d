#pragma once
// The distribution channel and the program around this one on a phone: facts that the whole client asks, and hand-offs.
#include "SceneSingleton.h"
#include "engine/device.h"

namespace game {

// Facts and simple services are static and work without a scene. What needs windows, link or hero is virtual:
// the account floor's ChannelBridge does it, and whoever wants it calls ChannelInterface::Instance()->...
class ChannelInterface : public SceneSingleton<ChannelInterface> {
public:
    static constexpr const char *GUEST_ = "GUEST", *WECHAT_ = "WECHAT", *FACEBOOK_ = "FACEBOOK", *APPLE_ = "APPLE", *GOOGLE_ = "GOOGLE",
                                *HUAWEI_ = "HUAWEI", *XIAOMI_ = "XIAOMI", *OPPO_ = "OPPO", *PHONE_ = "PHONE";

    static bool IsCN();            // behaves as in the Chinese region
    static bool IsChinaChannel();  // came through a distributor there
    static std::string GetDownloadChannelInfo();
    static bool IsDownloadChannel(std::string_view code);  // whatever its letter case
    static bool IsStrictChannel() { return IsDownloadChannel("CNCP"); }  // simplified Chinese alone, no bones, no odds
    static constexpr uint32_t STRICT_PURCHASES = 20;       // of each kind that a player may make a day there
    static std::string getPackageName() { return "com.velk.plorn"; }
    static std::string GetMarketUrl();

    static bool IsPlatformLoginSupport(const std::string& platform);
    static bool IsPrivacyAgreed();  // the terms were accepted outside
    static void OnAccountLoginSuccess();
    static void ShowRate();

    static void SetQQGrounpInfo(std::string id, std::string key);
    static void OnekeyQQGrounp();
    static void OpenService();
    static void OpenMoreGamePage();
    static void ShowQuitDialog();
    static void QuitApp();

    virtual std::string GetServerName(uint idname) = 0;
    virtual void ChinaChannelSendUserInfo(bool bCreateRole) = 0;

    virtual void AccountLoginRequestRegionUrl() = 0;  // the sign-in from its beginning
    virtual void AccountLoginStart() = 0;
    virtual void SignInAnew() = 0;  // from the game: his account is no longer good
    virtual void ShowAccountWnd(int page) = 0;  // 1: the ways to sign in, 2: who is signed in
    virtual void PlatformLogin(const std::string& platform) = 0;
    virtual void OnPlatformLoginSuccess(const std::string& uuid) = 0;
    virtual void SharedScreentshot() = 0;

    virtual bool IsRewardVideoReady() = 0;   // there is an advert to be watched for a reward
    virtual void ShowRewardVideo() = 0;
    virtual void OnRewardVideoFinish() = 0;  // it was watched

    // What a channel's code says of the region as long as the web service has not.
    static bool IsChineseChannel(std::string_view code, std::string_view systemLanguage);

protected:
    static bool CallAndroidFuncB(const std::string& method, const HostActivity::Texts& texts = {});  // "1" is yes
};

}
