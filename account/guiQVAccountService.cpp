// The account window's requests to the web account service, and what their answers do.
#include "AccountRules.h"
#include "app/Encoding.h"
#include "app/GameApplication.h"
#include "app/GlobalFunctions.h"
#include "app/StoredAccount.h"
#include "data/DataManager.h"
#include "guiLogin.h"
#include "guiQVAccount.h"
#include "ui/framework/guiManager.h"
#include <algorithm>
#include <nlohmann/json.hpp>

namespace game {

static constexpr int RequestTimeout = 30;  // seconds

// The Chinese source text itself is the key into the tables. If the lookup gives nothing, that
// same text is shown, so a missing translation never leaves a message blank.
static std::string Say(std::string_view chinese) {  // in the player's language, if the tables have it
    const std::string text = DataManager::Instance()->GetGameTextByORG(chinese);
    return text.empty() ? std::string(chinese) : text;
}

// Common path of the requests that are not sign-ins themselves. It remembers the number of the
// sign-in under way at sending, and finish runs only if that number still holds and the response
// is good. Ask does not raise the number, so one Ask does not make another's reply stale.
void guiQVAccount::Ask(const std::string& root, const Json& request, eNetworkError kind, void (guiQVAccount::*finish)(const Json& reply)) {
    ShowNetworkLoading(true);
    WebService::Post(root, request, RequestTimeout, [self = Ref(this), kind, finish, signIn = _uSignIn](const HttpRequest& request, const HttpResponse& response) {
        // A newer sign-in has raised its own loading sign, so a stale reply must leave before
        // hiding it.
        if (signIn != self->_uSignIn) return;
        self->ShowNetworkLoading(false);
        if (!self->OnRequestFinish(request, response, kind)) return;
        try {
            ((*self).*finish)(WebService::Read(response.text));
        } catch (const std::exception&) {
            // A reply that lacks a field makes at() throw inside finish. The player then gets the
            // same message as for a failed request, and the exception still travels on.
            self->OnNetworkError(kind);
            throw;
        }
    });
}

bool guiQVAccount::OnRequestFinish(const HttpRequest& request, const HttpResponse& response, eNetworkError kind) {
    const bool isGood = WebService::OnRequestFinish(request, response);
    if (!isGood) OnNetworkError(kind);
    return isGood;
}

// The two kinds that get a dialog pass their own dialog type, because that type decides what Ok
// does. Other kinds have nothing to follow up, so a tip is enough.
void guiQVAccount::OnNetworkError(eNetworkError kind) {
    if (kind == eLoginRequestError) ShowCommonDialog(eQVADTLoginRequestServerListError, guiManager::GetGameText(9000));
    else if (kind == eRequestRegionUrlFailed) ShowCommonDialog(eQVADRequestRegionUrlError, guiManager::GetGameText(9000));
    else ShowTips(guiManager::GetGameText(9000), Red);
}

// The region

static Json RegionRequest() {
    return {{"rc", "cappregion"}, {"pkgname", ChannelInterface::getPackageName()}, {"lan", Application::SystemLanguage()},
            {"publishchannel", ChannelInterface::GetDownloadChannelInfo()}};
}

// Returns false without storing anything when the service refuses or the address fails the check.
// Both callers, RequestRegionUrl's answer and LookForNewRegion, rely on it to leave the old
// address in place.
static bool TakeRegion(const Json& reply) {
    const bool isGood = WebService::Text(reply.at("result")) == "success";
    const std::string best = isGood ? WebService::Text(reply.at("regionbest")) : "";
    if (!HttpClient::IsSafe(best)) return false;  // it would be stored, and no later request be sent
    // The number is read before either setting is written, so a reply without "anti" throws and
    // leaves both as they were.
    StoredAccount::SetAnti(int(WebService::Number(reply.at("anti"))));
    StoredAccount::SetUrlRoot(best);
    return true;
}

void guiQVAccount::RequestRegionUrl() { Ask(WebService::GetGobalUrl(), RegionRequest(), eRequestRegionUrlFailed, &guiQVAccount::OnRegionUrl); }
void guiQVAccount::OnRegionUrl(const Json& reply) {
    if (TakeRegion(reply)) ChannelInterface::Instance()->AccountLoginStart();
    else OnNetworkError(eRequestRegionUrlFailed);
}

// The stored address may be out of date: the next attempt goes to the one that holds now.
void guiQVAccount::LookForNewRegion() {
    if (ChannelInterface::IsChinaChannel()) return;  // which has one of its own
    // Posted directly instead of through Ask: no loading sign appears, a failure shows no message,
    // and the answer is stored even if another sign-in has begun meanwhile. The callers show their
    // own dialog.
    WebService::Post(WebService::GetGobalUrl(), RegionRequest(), RequestTimeout, [](const HttpRequest& request, const HttpResponse& response) {
        if (WebService::OnRequestFinish(request, response)) TakeRegion(WebService::Read(response.text));
    });
}

// Signing in

void guiQVAccount::Request_LoginAccount(const std::string& action, const std::string& openid, const std::string& openkey) {
    // Kept for the retry, and also for the reply: which action was sent decides whether the server
    // list is cleared, whether an old answer may stand in and whether the birthday survives.
    _lastLoginAction = action;
    _lastLoginOpenId = openid;
    _lastLoginOpenKey = openkey;
    const std::string device = StoredAccount::GetUUID();
    ShowNetworkLoading(true);
    // The sign-in number goes up while the callback is built. If it was 4, this request carries 5,
    // and replies still carrying 4 are dropped, whether they come from here or from Ask.
    WebService::Post(StoredAccount::GetUrlRoot(),
        {{"system", "android"}, {"rc", "capplogin"}, {"pkgname", ChannelInterface::getPackageName()}, {"versioncode", GlobalFunctions::APP_VERSION_CODE_}, {"devid", device},
         {"lan", Application::SystemLanguage()}, {"publishchannel", ChannelInterface::GetDownloadChannelInfo()}, {"action", action},
         {"openid", openid}, {"openkey", openkey}, {"signtoken", CleanUtf8(WebService::ASCIIOR_ENC(device))}},
        RequestTimeout, [self = Ref(this), signIn = ++_uSignIn](const HttpRequest& request, const HttpResponse& response) {
            if (signIn == self->_uSignIn) self->Request_LoginAccount_Finish(request, response);
        });
}
void guiQVAccount::Request_LoginAccountRetry() {
    // Copies, because Request_LoginAccount takes references and begins by writing these same three
    // fields.
    Request_LoginAccount(std::string(_lastLoginAction), std::string(_lastLoginOpenId), std::string(_lastLoginOpenKey));
}
void guiQVAccount::OnPlatformLoginSuccess(const std::string& uuid) {
    if (uuid.empty()) return ShowTips(guiManager::GetGameText(9013), Red);  // all who have none would share an account
    // Must come before the request, which reads the stored id back as its device id and derives
    // the sign token from it.
    StoredAccount::SaveUUID(uuid);
    Request_LoginAccount("guestlogin", StoredAccount::GetUUID(), "");
}
bool guiQVAccount::isPhoneLogin() const { return EqualNoCase(_lastLoginAction, "phonelogin"); }
// Whatever is not one of these two actions counts as a sign-in, and the reply to a sign-in empties
// the server list.
bool guiQVAccount::IsSignIn() const { return _lastLoginAction != "deleteaccount" && _lastLoginAction != "phoneregister"; }

// Handles a fresh reply and a saved one in the same way: both go through OnLoginReply. Only a
// fresh success is saved, and only after OnLoginReply has come through without throwing, so a
// broken reply cannot replace the last good one.
void guiQVAccount::Request_LoginAccount_Finish(const HttpRequest& request, const HttpResponse& response) {
    ShowNetworkLoading(false);
    const bool isFresh = request.state == HttpRequest::State::Finished && response.IsSuccess();
    // Without the service the last good answer still leads to the servers, where name and password are looked at again.
    const bool hasPassword = _lastLoginAction == "autologin" || _lastLoginAction == "login";
    // Only the two password actions may fall back on the saved answer. For others, or when nothing
    // was saved, the text stays empty and the method ends after the error dialog.
    const std::string text = isFresh ? response.text : hasPassword ? Preferences::Text("QV_ACCOUNT_LAST_SLINFO") : "";
    if (!OnRequestFinish(request, response, eLoginRequestError)) LookForNewRegion();
    if (text.empty() && !isFresh) return;
    try {
        Json reply = WebService::Read(text);
        OnLoginReply(reply);
        if (!isFresh) guiManager::ShowTip(Red, guiManager::GetGameText(9000));  // the dialog that said so has gone with the window
        if (WebService::Text(reply.at("result")) != "success") return;
        if (isFresh) {
            // Blanked, not removed: OnLoginSuccess reads the account with at(), which would throw
            // on a missing key. An empty account also makes it skip SaveAccount, so replaying the
            // saved answer keeps the stored account and password.
            for (const char* secret : {"account", "password"}) reply[secret] = "";
            // The replace handler keeps dump from throwing on bytes that are not valid UTF-8.
            // Base64 is used because the saved text is read back through the same WebService::Read
            // as a response.
            Preferences::SetText("QV_ACCOUNT_LAST_SLINFO", EncodeBase64(reply.dump(-1, ' ', false, Json::error_handler_t::replace)));
            Preferences::Save();
        }
        // Also reached with a saved answer, so the channel is told of success even when the
        // service could not be reached.
        ChannelInterface::OnAccountLoginSuccess();
    } catch (const std::exception&) {
        if (IsSignIn()) ServerList::Instance().ClearServerListInfo();  // half a list would hide the ways to sign in
        LookForNewRegion();
        ShowCommonDialog(eQVADTTip, guiManager::GetGameText(9012) + Label::Escape(WebService::WithoutSecrets(text)));
        throw;
    }
}

// Chooses by the result word. A sign-in loses its old server list whatever the result, so a
// refusal leaves none behind. An unknown word is treated as a refusal with an empty message, which
// ends in the general text 9013.
void guiQVAccount::OnLoginReply(const Json& reply) {
    const std::string result = WebService::Text(reply.at("result"));
    if (IsSignIn()) ServerList::Instance().ClearServerListInfo();  // else who plays needs it for the way back
    if (result == "success") OnLoginSuccess(reply);
    else if (result == "version") ShowCommonDialog(eQVADTLoginNeedUpdateVersion, guiManager::GetGameText(9002, GlobalFunctions::GetVersion()), WebService::Member(reply, "updateurl"));
    else if (result == "stop") OnServerStopped(reply);
    else if (result == "phonecodesend") ShowTips(Say("手机验证码已发送!"), Green);
    else if (result == "deleteaccount") WipeAndQuit();
    else OnLoginRefused(result == "error" ? WebService::Member(reply, "message") : "");
}

// The list may come as a JSON array or as a string holding one. An array is dumped to text first
// so that both take the same path. An empty string, or JSON that is no array, adds no servers;
// text that does not parse throws.
static void TakeServers(const Json& reply) {
    ServerList& list = ServerList::Instance();
    const std::string servers = WebService::Text(reply.at("serverlist").is_array() ? Json(reply.at("serverlist").dump()) : reply.at("serverlist"));
    const Json entries = servers.empty() ? Json() : WebService::Parse(servers);
    if (entries.is_discarded()) throw std::runtime_error("the server list is no JSON text");
    for (const Json& entry : entries.is_array() ? entries : Json::array()) {
        const auto number = [&](size_t i) { return WebService::Number(entry.at(i)); };
        // Entries are read by position, up to index 9, and index 3 is not used. An entry with
        // fewer than ten elements throws and fails the whole reply.
        QVServerInfo server{.idserver = number(0), .idname = number(1), .idunion = number(4), .idworld = number(5), .szIP = WebService::Text(entry.at(6)),
                            .uPort = number(7), .uOnlineNum = number(8), .szCreateDate = WebService::Text(entry.at(2)), .uLastUpdateTime = number(9)};
        // A server without a union becomes its own: id 12 with union 0 gets union 12.
        if (!server.idunion) server.idunion = server.idserver;
        // An entry with port 0 is left out without an error.
        if (server.uPort) list.AddServerInfo(std::move(server));
    }
}

// The order matters: GetAge needs the server time, and the dialogs and pages must be open before
// OnFetchServerListSuccess decides whether to close the window. Fields read with at() are
// required, those behind contains are optional.
void guiQVAccount::OnLoginSuccess(const Json& reply) {
    ServerList& list = ServerList::Instance();
    TakeServers(reply);
    _uGameServerTime = WebService::Number(reply.at("servertime"));
    list.OnServerListFinish();
    const Json& roles = reply.at("rolelist");
    for (const Json& role : roles.is_array() ? roles : Json::array())
        list.AddOldRoleInfo({WebService::Number(role.at("idserver")), WebService::Number(role.at("level")), WebService::Text(role.at("name"))});

    if (const std::string account = WebService::Text(reply.at("account")); !account.empty()) {
        const std::string password = WebService::Text(reply.at("password"));
        std::string oldAccount, oldPassword;
        // Read before SaveAccount overwrites it, since the comparison below needs the previous
        // pair. A changed password alone is enough to show the dialog.
        StoredAccount::GetAccount(oldAccount, oldPassword);
        StoredAccount::SaveAccount(account, password);
        const bool isNew = account != oldAccount || password != oldPassword;  // who typed them knows them
        if (isNew && !isPhoneLogin() && !ChannelInterface::IsChinaChannel() && !ChannelInterface::IsCN())
            ShowCommonDialog(eQVADTAccountPasswordTip, guiManager::GetGameText(9020, Label::Escape(account), Label::Escape(password)));
    }
    if (reply.contains("notice")) TakeNotice(WebService::Text(reply.at("notice")));
    if (reply.contains("qqgrounpid") && reply.contains("qqgrounpkey"))
        ChannelInterface::SetQQGrounpInfo(WebService::Text(reply.at("qqgrounpid")), WebService::Text(reply.at("qqgrounpkey")));
    for (const auto& secret : {_inputPassword, _inputSMS}) secret->SetText("");
    // An automatic sign-in keeps the birthday already known; other actions forget it. The reset
    // comes first so that a birthday in this reply still wins.
    if (_lastLoginAction != "autologin") _uBirthday = 0;  // it may be another player's
    if (reply.contains("brithday")) _uBirthday = WebService::Number(reply.at("brithday"));
    if (!ChannelInterface::IsChinaChannel()) {
        // Age 0 means not known, so the legal name is asked for; 1 to 17 leads to the under-18
        // page.
        if (!GetAge()) ShowAntiRegister();
        else if (GetAge() < 18) ShowUnder18Exit();
    }
    if (reply.contains("maxworldonline")) list.SetWorldMaxOnline(WebService::Number(reply.at("maxworldonline")));
    StartPing();
    OnFetchServerListSuccess();
}

void guiQVAccount::TakeNotice(std::string notice) {
    constexpr size_t bytesOf20 = 40;  // in UTF-16
    constexpr std::string_view follow = "<b>〓关注我们";
    // On the China channel the notice is cut at this marker, but only if it occurs exactly once;
    // with two or more the text stays whole.
    if (const size_t at = notice.find(follow); ChannelInterface::IsChinaChannel() && at != notice.npos && notice.find(follow, at + 1) == notice.npos) notice.resize(at);
    ServerList::Instance().SetNotice(notice);
    const std::string units = ToUtf16(notice), beginning = FromUtf16(units.substr(0, bytesOf20));
    const bool isLong = units.size() > bytesOf20;
    // A long notice is recognised by its first 20 UTF-16 units. One of 30 units is 60 bytes, so a
    // change in unit 25 does not make it new. One of 15 units is 30 bytes, is never stored and
    // always counts as new.
    if (!isLong || !Preferences::Has("QVGAMENOTICE") || Preferences::Text("QVGAMENOTICE") != beginning) _bNoticeNew = true;
    if (!_bNoticeNew || !isLong) return;
    Preferences::SetText("QVGAMENOTICE", beginning);
    Preferences::Save();
}

void guiQVAccount::OnServerStopped(const Json& reply) {
    std::string tip = WebService::Member(reply, "updatetip");
    // The tip is either plain text or a JSON object with one text per language. Plain text does
    // not parse to an object and is shown as it came.
    if (const Json languages = WebService::Parse(tip); languages.is_object()) tip = WebService::Member(languages, ChannelInterface::IsCN() ? "cn" : "en");
    ShowCommonDialog(eQVADTServerStopTime, guiManager::GetGameText(9001) + tip);
}

void guiQVAccount::OnLoginRefused(const std::string& message) {
    if (message.find("accountorpassworderror") != message.npos) {
        // This also removes the saved sign-in answer, so a refused password cannot reach the
        // servers through it later.
        Preferences::DeleteAll();
        Preferences::Save();
        return ShowCommonDialog(eQVADTTip, guiManager::GetGameText(9003));
    }
    // isWhole asks for the exact message; the others match anywhere within it. The first match
    // wins, and a message that matches none gets the general text.
    static constexpr struct { std::string_view message; bool isWhole; uint text; } refusals[] = {
        {"ip too more", false, 9004}, {"register failed", false, 9005}, {"phonereg-signtoken", true, 9006}, {"phonereg-waiting", true, 9007},
        {"phonereg-oneipperday10", true, 9008}, {"phonereg-database", true, 9005}, {"phonereg-codeerror1", true, 9009},
        {"phonereg-codeerror2", true, 9010}, {"phonereg-codeerror3", true, 9027}, {"login error too more", true, 9011}};
    for (const auto& refusal : refusals)
        if (refusal.isWhole ? message == refusal.message : message.find(refusal.message) != message.npos) return ShowCommonDialog(eQVADTTip, guiManager::GetGameText(refusal.text));
    ShowCommonDialog(eQVADTTip, guiManager::GetGameText(9013));
}

// Returns 20, a plain adult age, where no check applies, and 0 while the server time or the
// birthday is missing. Callers must tell 0 apart from a real age if the difference matters to
// them.
uint guiQVAccount::GetAge() const {
    if (!StoredAccount::IsNeedAnti() || ChannelInterface::IsChinaChannel()) return 20;
    return _uGameServerTime && _uBirthday ? AgeOn(_uGameServerTime, _uBirthday) : 0;
}

// WeChat, the legal name, a forgotten account

void guiQVAccount::RequestWXLogin(const std::string& code) {
    Ask(StoredAccount::GetUrlRoot(), {{"rc", "wechatlogin"}, {"pkgname", ChannelInterface::getPackageName()}, {"code", code}}, eRequestWXLogin, &guiQVAccount::OnWXLogin);
}
void guiQVAccount::OnWXLogin(const Json& reply) {
    // The openid is handed to the channel, not put into a sign-in request here.
    if (WebService::Text(reply.at("result")) == "success") ChannelInterface::Instance()->OnPlatformLoginSuccess(WebService::Text(reply.at("openid")));
    else ShowTips(guiManager::GetGameText(9013), Red);
}

void guiQVAccount::RequestProtected18(const std::string& account, const std::string& password, const std::string& name, const std::string& peopleid, const std::string& phone) {
    Ask(StoredAccount::GetUrlRoot(),
        {{"rc", "cappanti"}, {"pkgname", ChannelInterface::getPackageName()}, {"platform", ChannelInterface::GetDownloadChannelInfo()}, {"account", account},
         {"password", password}, {"name", name}, {"peopleid", peopleid}, {"phone", phone}}, eRequestPeople18, &guiQVAccount::OnProtected18);
}
void guiQVAccount::OnProtected18(const Json& reply) {
    const std::string result = WebService::Text(reply.at("result"));
    if (result == "success") {
        const uint birthday = WebService::Number(reply.at("brithday"));
        // Success with a zero birthday means the name and number do not belong together. Returning
        // here keeps the birthday known so far.
        if (!birthday) return ShowCommonDialog(eQVADTTip, Say("实名注册身份信息不一致!"));
        _uBirthday = birthday;
        ShowTips(Say("实名注册验证成功!"), Green);
        // The age is reckoned from the server time of the last sign-in. Without that time GetAge
        // gives 0, which also leads to the under-18 page.
        if (GetAge() < 18) return ShowUnder18Exit();
        CloseAntiRegister();
        // The sign-in left the window open for the real-name page, so closing it falls to this
        // method.
        OnClickClose();
    } else {
        const std::string message = WebService::Member(reply, "message");
        if (message == "phone error") ShowTips(Say("手机号码有误"), Red);
        else if (message == "account not found") ShowCommonDialog(eQVADTTip, Say("实名注册异常(账号出错或已实名)!"));
        else if (message == "todaytimes") ShowCommonDialog(eQVADTTip, Say("实名注册今日超量,可联系我们!"));
        else if (message == "peopleid repeat") {
            // The identity is already bound to another account, so the player is taken from the
            // real-name page to the recovery page, with the dialog explaining why.
            CloseAntiRegister();
            OnAntiRepeatShowForgetWnd();
            ShowCommonDialog(eQVADTTip, Say("该身份信息已绑定其它账号,请使用手机号码取回或联系客服取回!"));
        } else if (reply.contains("resp")) ShowCommonDialog(eQVADTTip, Label::Escape(message + ":" + WebService::Text(reply.at("resp"))));
        else ShowCommonDialog(eQVADTTip, guiManager::GetGameText(9019));
    }
}

void guiQVAccount::RequestAccountForgetGet(const std::string& phoneoremail) {
    Ask(StoredAccount::GetUrlRoot(),
        {{"rc", "cappaccountgetsms"}, {"pkgname", ChannelInterface::getPackageName()}, {"lan", Application::SystemLanguage()}, {"phoneoremail", phoneoremail}},
        eRequestAccountForget, &guiQVAccount::OnAccountForgetGet);
}
void guiQVAccount::OnAccountForgetGet(const Json& reply) {
    const std::string result = WebService::Text(reply.at("result"));
    if (result == "success") {
        Open(_tfAccount);
        ShowTips(guiManager::GetGameText(9016), Green);
    } else {
        const std::string message = WebService::Member(reply, "message");
        ShowCommonDialog(eQVADTTip, guiManager::GetGameText(message == "blind account not found" ? 9017 : message == "todaytimes" ? 9018 : 9019));
    }
}

// Pings go on while the window is hidden: the sign-in that starts them closes it.

void guiQVAccount::StartPing() {
    // Each address is pinged once, at the port of the first server that has it. Three servers on
    // two addresses give two pings.
    _listPingAddress.clear();
    for (uint i = 0; i < ServerList::Instance().GetServerAmount(); ++i) {
        const auto server = ServerList::Instance().GetServerInfoByIdx(i);
        if (std::none_of(_listPingAddress.begin(), _listPingAddress.end(), [&](auto& p) { return p.address == server->szIP; }))
            _listPingAddress.push_back({server->szIP, Ping(server->szIP, server->uPort)});
    }
    _uPingLooks = 0;
    // A second sign-in may come while the timer of the first still runs; cancelling it first
    // leaves a single timer with a fresh count.
    Cancel(&guiQVAccount::LookAtPings);
    Every(.1f, .1f, &guiQVAccount::LookAtPings);
}

void guiQVAccount::LookAtPings() {
    // Two looks are allowed, and the third gives up. Times are set only when every ping is done,
    // so one that is still running by then leaves all servers without a new time.
    if (++_uPingLooks > 2) return Cancel(&guiQVAccount::LookAtPings);
    if (!std::all_of(_listPingAddress.begin(), _listPingAddress.end(), [](auto& p) { return p.ping.IsDone(); })) return;
    Cancel(&guiQVAccount::LookAtPings);
    for (uint i = 0; i < ServerList::Instance().GetServerAmount(); ++i) {
        const auto server = ServerList::Instance().GetServerInfoByIdx(i);
        const auto found = std::find_if(_listPingAddress.begin(), _listPingAddress.end(), [&](auto& p) { return p.address == server->szIP; });
        // Done does not mean answered: a server whose ping failed keeps the time it had. The
        // random part is added per server, so two on one address can differ: 40 ms measured may
        // become 47 for one and 52 for the other.
        if (found != _listPingAddress.end() && found->ping.HasAnswer()) server->uPingTime = uint(found->ping.Milliseconds() + GameApplication::GetRandom().Range(1, 20));
    }
    // The login window heard of the list at sign-in already; this second call comes once the ping
    // times are in.
    guiManager::GetWnd<guiLogin>()->OnFetchServerListSuccess();
}

void guiQVAccount::OnFetchServerListSuccess() {
    guiManager::GetWnd<guiLogin>()->OnFetchServerListSuccess();
    // Only the dialog with the new account and password holds the window open. Another dialog,
    // such as the network error shown before a saved answer is used, goes away with it.
    const bool isShowingAccount = _tfDialog->IsActive() && _lastDialogType == eQVADTAccountPasswordTip;
    if (!isShowingAccount && !_tfAnti->IsActive() && !_tfUnder18->IsActive()) OnClickClose();
}

}
