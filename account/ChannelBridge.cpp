/*
 * Carries events from the host activity into the game and the game's requests back to it. Init
 * subscribes to the activity's reports; a sign-in then runs from the region address to the stored
 * account or the account window, and on to SignIn. Leaving takes the opposite way: what belongs to
 * the player is dropped before the login scene loads. Rewards wait in _owed from the moment the
 * phone reports them until their action is done, so that a broken link doesn't lose them.
 * IsChinaChannel decides in many places whether a window of the game or the activity does the
 * work.
 */
#include "ChannelBridge.h"
#include "LoginScene.h"
#include "SignIn.h"
#include "app/AudioManager.h"
#include "app/Format.h"
#include "app/GameApplication.h"
#include "app/Number.h"
#include "app/StoredAccount.h"
#include "data/DataManager.h"
#include "guiQVAd.h"
#include "net/GameKernel.h"
#include "net/Network.h"
#include "net/ServerList.h"
#include "net/SocketManager.h"
#include "net/WebService.h"
#include "net/actions/Platform.h"
#include "net/eMyRoleMask.h"
#include "ui/framework/guiManager.h"
#include "ui/framework/guiScreenTip.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"
#include <nlohmann/json.hpp>

namespace game {

static Registered<ChannelBridge> registered;

static bool IsShared(const _stPlayerData& hero) { return IsSet(hero.uMyFlag, eMRPerdayShared); }

void ChannelBridge::Init() {
    const auto on = [this](const char* method, auto call) {
        // The Ref keeps the bridge alive for as long as the handler is held. The text is copied
        // because the handlers take a std::string, which a view doesn't convert to by itself.
        HostActivity::On(method, [self = Ref(this), call](std::string_view text) { ((*self).*call)(std::string(text)); });
    };
    on("AccountLogout", &ChannelBridge::AccountLogout);
    on("AccountSwitch", &ChannelBridge::AccountSwitch);
    on("OnPlatformLoginSuccess", &ChannelBridge::OnPlatformLoginSuccess);
    on("OnWXLoginSuccess", &ChannelBridge::OnWXLoginSuccess);
    on("OnSharedFinishCallback", &ChannelBridge::OnSharedFinishCallback);
    HostActivity::On("OnRewardVideoFinish", [self = Ref(this)](auto) { self->OnRewardVideoFinish(); });
    GameKernel::onEnterGame.Connect(this, [this] {  // a link may have been lost before they were paid, or only before that was told
        const _stPlayerData& hero = *GameKernel::Instance().GetPlayerData();
        if (IsShared(hero)) _owed.erase(actionSharedGet);
        // The count tells whether the last advert was paid: if it was 2 when the advert ended and
        // is 3 now, the debt is settled; if it is still 2, the reward is asked for again below.
        if (hero.ucTodayAdRewardTimes > _uAdvertsPaid) _owed.erase(actionGetADReward);
        for (const uint action : _owed) Network::Instance()->Request_Action(action);
    });
    // The flag that comes with the signal is ignored: once the action is done, whatever its
    // result, it is no longer asked for at the next entry.
    GameKernel::onActionDone.Connect(this, [this](bool) { _owed.erase(GameKernel::Instance().GetLastMsgAction()); });
}

// Signing in

void ChannelBridge::AccountLoginRequestRegionUrl() {
    // Without a usable address the region is asked for first; a good reply calls AccountLoginStart
    // itself, so both ways meet there.
    if (!HttpClient::IsSafe(StoredAccount::GetUrlRoot())) SignIn::Instance()->RequestRegionUrl();
    else AccountLoginStart();
}

void ChannelBridge::AccountLoginStart() {
    if (IsChinaChannel()) {
        // AccountSwitch sets the flag and the first start after it uses it up. Without the
        // exchange, later starts would show no account window either.
        if (std::exchange(_bSwitchAccount, false)) return;  // he is being signed in
        guiManager::GetWnd<guiScreenTip>()->ShowNetworkLoading(true);
        return ShowAccountWnd(1);
    }
    std::string account, password;
    StoredAccount::GetAccount(account, password);
    if (account.empty()) guiManager::Open(eUIQVAccountType, 1);  // none is stored, or it can't be read any more
    else SignIn::Instance()->Request_LoginAccount("autologin", account, password);
}

void ChannelBridge::ShowAccountWnd(int page) {
    if (IsChinaChannel()) HostActivity::Send("ChinaChannelShowAccountWnd", {std::to_string(page)});
    else guiManager::Open(eUIQVAccountType, page);
}

void ChannelBridge::PlatformLogin(const std::string& platform) {
    if (platform == GUEST_) {
        StoredAccount::ClearUUID();
        OnPlatformLoginSuccess(StoredAccount::GetUUID());
    }
    HostActivity::Call("PlatformLogin", {platform});
}

void ChannelBridge::OnPlatformLoginSuccess(const std::string& uuid) {
    if (IsChinaChannel()) guiManager::GetWnd<guiScreenTip>()->ShowNetworkLoading(false);
    SignIn::Instance()->OnPlatformLoginSuccess(uuid);
}
void ChannelBridge::OnWXLoginSuccess(const std::string& code) { SignIn::Instance()->RequestWXLogin(code); }

// Back to the login scene

void ChannelBridge::AccountLogout(const std::string&) {
    // A switch may have left the flag set; the next start would then return without showing the
    // account window.
    _bSwitchAccount = false;
    ExitToLogin();
}
void ChannelBridge::AccountSwitch(const std::string& uuid) {
    _bSwitchAccount = true;
    // The exit must come before the new sign-in: it ends in SignIn::ForgetPlayer, which clears the
    // last login and makes replies to earlier requests void. The other way round, the new player's
    // own request would be dropped.
    ExitToLogin();
    OnPlatformLoginSuccess(uuid);
}

void ChannelBridge::ExitToLogin() {
    Preferences::DeleteAll();
    Preferences::Save();
    // Settings are read again only after the preferences are gone, else the former player's would
    // stay in force. SignInAnew alone leaves the preferences as they are.
    AudioManager::TakeSettings();  // the next player begins as one does at first
    GameApplication::SettingGraphicQuality();
    SignInAnew();
}

void ChannelBridge::SignInAnew() {
    // Debts belong to the player who leaves. Kept, they would be asked for in the name of the next
    // hero who enters the game.
    _owed.clear();
    SocketManager::Instance().Close();
    SignIn::Instance()->ForgetPlayer();
    GameActivityManager::Instance()->End();
    const Ref<GameMapManager> map = GameMapManager::Instance();
    map->DestoryPlayer();
    map->CleanGameData(true);
    GameKernel::Instance().ForgetPlayer();
    GameApplication::ClearLastKillLevelMonsterPassTime();
    guiManager::MakeAnew();

    LoginScene::ShowGameCamera(false);
    guiManager::ShowWnd(eUILoadingType);
    map->StartLoadScene("login");
    AudioManager::PlayMusic("musiclogin");
}

// Texts and reports for the channel

std::string ChannelBridge::GetServerName(uint idname) {
    const DataManager& data = Tables();
    std::string name = data.GetGameText(idname);
    // A server without a text of its own is named by text 280 and its number, so idname 7 gives
    // that text followed by "7".
    if (name.empty()) name = data.GetGameText(280) + std::to_string(idname);
    return IsChinaChannel() ? HostActivity::Call("ChinaChannelGetName") + name : name;
}

void ChannelBridge::ChinaChannelSendUserInfo(bool bCreateRole) {
    const Ref<Player> hero = GameMapManager::Instance()->GetPlayer();
    // There is nothing to report before a hero exists; the server is looked up next and may be
    // missing from the list as well.
    if (!IsChinaChannel() || !hero) return;
    const auto server = ServerList::Instance().GetServerInfoById(Network::Instance()->GetServerId());
    if (!server) return;
    const auto data = hero->GetPlayerData();
    const Json report{{"ServerID", server->idserver}, {"ServerName", GetServerName(server->idname)}, {"GameRoleName", hero->GetName()},
        {"GameRoleID", data->idRole}, {"GameUserLevel", hero->GetLevel()}, {"VipLevel", data->ucVipLevel}, {"GameBalance", "0"},
        {"PartyName", "无"}, {"RoleCreateTime", data->uRoleCreateTime}, {"PartyId", "0"}, {"GameRoleGender", hero->GetName()},
        {"GameRolePower", "0"}, {"PartyRoleId", data->idRole}, {"PartyRoleName", "无"}, {"ProfessionId", "1"}, {"Profession", "召唤师"},
        {"Friendlist", "无"}, {"createRole", bCreateRole ? "1" : "0"}};
    // With the default handler, dump throws on a name that isn't valid UTF-8; here the bad bytes
    // are replaced and the report still goes out.
    HostActivity::Send("ChinaChannelSendUserInfo", {report.dump(-1, ' ', false, Json::error_handler_t::replace)});
}

// Adverts for a reward: the maker's own go first

bool ChannelBridge::IsRewardVideoReady() {
    return !IsChinaChannel() && (guiManager::GetWnd<guiQVAd>()->IsAdReady() || CallAndroidFuncB("IsRewardVideoReady"));
}
void ChannelBridge::ShowRewardVideo() {
    if (IsChinaChannel()) return;
    const auto own = guiManager::GetWnd<guiQVAd>();
    // The same order as in IsRewardVideoReady: the activity is asked for a video only when the
    // game's own window has none ready.
    if (own->IsAdReady()) own->ShowAD(true);
    else HostActivity::Send("ShowRewardVideo");
}
void ChannelBridge::OnRewardVideoFinish() {
    // The count is noted before the reward is requested, as onEnterGame later compares against it.
    // Without player data the former count stays.
    if (const auto hero = GameKernel::Instance().GetPlayerData()) _uAdvertsPaid = hero->ucTodayAdRewardTimes;
    // The debt is entered before the request goes out, so it outlasts a link that breaks in
    // between.
    _owed.insert(actionGetADReward);
    Network::Instance()->Request_Action(actionGetADReward);
}

// Sharing

void ChannelBridge::SharedScreentshot() {
    const std::string path = Application::DataFolder() + "screencapture.png";
    // The old picture goes first, so that one from an earlier share can't be taken for the new
    // one.
    Files::Delete("screencapture.png");
    const Operation capture = Screen::Capture(path);
    // The capture ends later, after this method has returned; that is why the path is captured by
    // copy.
    capture.Then(this, [=, this] {
        if (capture.Failed()) guiManager::ShowTip(Red, Tables().GetGameTextByORG("存储空间不足，无法保存截图"));
        else HostActivity::Send("UCQVShared", {GetShareExtendTxt(), path});
    });
}

std::string ChannelBridge::GetShareExtendTxt() {
    if (IsChinaChannel()) return "【雾岭誓约】这游戏不错，下载一起玩吧!";
    const Ref<Player> hero = GameMapManager::Instance()->GetPlayer();
    if (!hero) return {};
    // Eight hexadecimal digits and the closing null: role 255 becomes "000000ff".
    char code[9];
    std::snprintf(code, sizeof code, "%08x", hero->GetRoleId());
    const char* sentence = " 这游戏不错，招募中输入我的邀请码【{0}】即可领取大礼包";
    if (Tables().GetLanguageCode() == 1) sentence = " This game is fun. Enter my invitation code {0} and get a gift!";
    return Format(sentence, {code});
}

void ChannelBridge::OnSharedFinishCallback(const std::string&) {
    const Ref<Player> hero = GameMapManager::Instance()->GetPlayer();
    // A share counts once a day: with the flag set in the hero's data, or with no hero in the
    // game, no debt arises.
    if (!hero || IsShared(*hero->GetPlayerData())) return;
    _owed.insert(actionSharedGet);
    hero->OnSharedReward();
}

}
