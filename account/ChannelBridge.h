#pragma once
// The channel's hand-offs that need windows, link and hero: how a sign-in starts, the return to login, sharing.
#include "app/ChannelInterface.h"
#include <set>

namespace game {

class ChannelBridge : public ChannelInterface {
public:
    std::string GetServerName(uint idname) override;
    void ChinaChannelSendUserInfo(bool bCreateRole) override;
    void AccountLoginRequestRegionUrl() override;
    void AccountLoginStart() override;
    void SignInAnew() override;
    void ShowAccountWnd(int page) override;
    void PlatformLogin(const std::string& platform) override;
    void OnPlatformLoginSuccess(const std::string& uuid) override;
    void SharedScreentshot() override;
    bool IsRewardVideoReady() override;
    void ShowRewardVideo() override;
    void OnRewardVideoFinish() override;

private:
    void Init() override;
    void AccountLogout(const std::string&);
    void AccountSwitch(const std::string& uuid);  // the activity signed another player in
    void OnWXLoginSuccess(const std::string& code);
    void OnSharedFinishCallback(const std::string&);
    void ExitToLogin();
    std::string GetShareExtendTxt();

    bool _bSwitchAccount = false;
    std::set<uint> _owed;  // rewards for what a phone told of, an advert or a share, until they are paid: eActionFlag
    uint _uAdvertsPaid = 0;  // today, when the last one was watched
};

}
