/*
 * Runs the talk with the web service that signs a player in: finding the region's address, logging
 * in, reading servers and roles, registering a legal name and recovering an account. Requests go
 * through Post, which raises onBusy and drops replies that belong to an earlier sign-in; results
 * reach the windows through Tell. A login reply passes from Request_LoginAccount_Finish to
 * OnLoginReply, and a good one fills ServerList, stores the account and starts the pings. _uSignIn
 * and the three _lastLogin texts are shared by these steps, so they must be set before a request
 * is posted.
 */
#include "SignIn.h"
#include "AccountRules.h"
#include "actors/GlobalFunctions.h"
#include "app/ChannelInterface.h"
#include "app/Encoding.h"
#include "app/GameApplication.h"
#include "app/OutLog.h"
#include "app/Settings.h"
#include "app/StoredAccount.h"
#include "data/DataManager.h"
#include "engine/widgets.h"
#include "net/ServerList.h"
#include "net/WebService.h"
#include "ui/framework/guiTexts.h"
#include <algorithm>
#include <nlohmann/json.hpp>

namespace game {

static Registered<SignIn> registered;

static std::string Say(std::string_view chinese) { return Tables().GetGameTextByORG(chinese); }

void SignIn::Init() {
    ChannelInterface::SetQQGrounpInfo(Settings::Text("group.id"), Settings::Text("group.key"));
    OutLog::OnNewException([] { WebService::RequestSendLog(); });
}

void SignIn::Tell(SignInResult::Kind kind, uint idText) { Tell(kind, guiTexts::GetGameText(idText)); }

void SignIn::ForgetPlayer() {
    // Replies still on their way now carry an old number and are dropped by Post. They no longer
    // end the busy state either, so that is done here.
    ++_uSignIn;
    onBusy(false);
    ServerList::Instance().ClearServerListInfo();
    for (std::string* text : {&_lastLoginAction, &_lastLoginOpenId, &_lastLoginOpenKey}) text->clear();
    _uBirthday = 0;
}

static constexpr int RequestTimeout = 30;  // seconds

void SignIn::Post(const std::string& root, const Json& request, std::function<void(bool isGood, const std::string& text)> finish) {
    onBusy(true);
    // The request takes along the number of the sign-in it belongs to, and the Ref keeps this
    // object alive until the reply is there.
    WebService::Post(root, request, RequestTimeout,
        [self = Ref(this), finish, signIn = _uSignIn](const HttpRequest& request, const HttpResponse& response) {
            // Someone else is signing in by now, or nobody is. The busy state must be left alone,
            // as it may belong to the newer request.
            if (signIn != self->_uSignIn) return;
            onBusy(false);
            finish(WebService::OnRequestFinish(request, response), response.text);
        });
}

void SignIn::Ask(const std::string& root, const Json& request, SignInResult::Kind failure, void (SignIn::*finish)(const Json& reply)) {
    // A plain this is enough, because the handler that Post wraps around this one holds a Ref to
    // the same object.
    Post(root, request, [this, failure, finish](bool isGood, const std::string& text) {
        if (!isGood) return Tell(failure, 9000);
        try {
            (this->*finish)(WebService::Read(text));
        } catch (const std::exception&) {
            // A reply that lacks a field ends here, as at() throws. The player is told, and the
            // exception goes on so that it isn't swallowed.
            Tell(failure, 9000);
            throw;
        }
    });
}

// The region

static Json RegionRequest() {
    return {{"rc", "cappregion"}, {"pkgname", ChannelInterface::getPackageName()}, {"lan", Application::SystemLanguage()},
        {"publishchannel", ChannelInterface::GetDownloadChannelInfo()}};
}

static bool TakeRegion(const Json& reply) {
    const bool isGood = WebService::Text(reply.at("result")) == "success";
    const std::string best = isGood ? WebService::Text(reply.at("regionbest")) : "";
    if (!HttpClient::IsSafe(best)) return false;  // it would be stored, and no later request be sent
    // If "anti" is missing, at() throws before the address is stored, so a broken reply doesn't
    // change the region.
    StoredAccount::SetAnti(int(WebService::Number(reply.at("anti"))));
    StoredAccount::SetUrlRoot(best);
    return true;
}

void SignIn::RequestRegionUrl() { Ask(WebService::GetGobalUrl(), RegionRequest(), SignInResult::NoRegion, &SignIn::OnRegionUrl); }
void SignIn::OnRegionUrl(const Json& reply) {
    if (TakeRegion(reply)) ChannelInterface::Instance()->AccountLoginStart();
    else Tell(SignInResult::NoRegion, 9000);
}

// The stored address may be out of date: the next attempt goes to the one that holds now.
static void LookForNewRegion() {
    if (ChannelInterface::IsChinaChannel()) return;  // which has one of its own
    // Posted past SignIn::Post on purpose: it shows no busy state, tells the player nothing and
    // isn't tied to a sign-in. It only changes what the next request reads as its root.
    WebService::Post(WebService::GetGobalUrl(), RegionRequest(), RequestTimeout,
        [](const HttpRequest& request, const HttpResponse& response) {
            if (WebService::OnRequestFinish(request, response)) TakeRegion(WebService::Read(response.text));
        });
}

// Signing in

void SignIn::Request_LoginAccount(const std::string& action, const std::string& openid, const std::string& openkey) {
    // These three are kept for Request_LoginAccountRetry, and the reply is judged by them too:
    // IsSignIn, isPhoneLogin and the fallback in Request_LoginAccount_Finish look at the action.
    _lastLoginAction = action;
    _lastLoginOpenId = openid;
    _lastLoginOpenKey = openkey;
    // From here on, the reply to an earlier request is void, even if it comes after this one's.
    ++_uSignIn;
    // It was another player's, perhaps; else who plays needs it for the way back.
    if (IsSignIn()) ServerList::Instance().ClearServerListInfo();
    const std::string device = StoredAccount::GetUUID();
    Post(StoredAccount::GetUrlRoot(),
        {{"system", "android"}, {"rc", "capplogin"}, {"pkgname", ChannelInterface::getPackageName()},
            {"versioncode", GlobalFunctions::APP_VERSION_CODE_}, {"devid", device}, {"lan", Application::SystemLanguage()},
            {"publishchannel", ChannelInterface::GetDownloadChannelInfo()}, {"action", action}, {"openid", openid}, {"openkey", openkey},
            {"signtoken", CleanUtf8(WebService::ASCIIOR_ENC(device))}},
        [this](bool isGood, const std::string& text) { Request_LoginAccount_Finish(isGood, text); });
}
void SignIn::Request_LoginAccountRetry() {
    // The copies keep the arguments apart from the members that Request_LoginAccount assigns to.
    Request_LoginAccount(std::string(_lastLoginAction), std::string(_lastLoginOpenId), std::string(_lastLoginOpenKey));
}
void SignIn::OnPlatformLoginSuccess(const std::string& uuid) {
    if (uuid.empty()) return Tell(SignInResult::Warning, 9013);  // all who have none would share an account
    StoredAccount::SaveUUID(uuid);
    Request_LoginAccount("guestlogin", StoredAccount::GetUUID(), "");
}
bool SignIn::isPhoneLogin() const { return EqualNoCase(_lastLoginAction, "phonelogin"); }
// Deleting an account and registering a phone use the same request without signing anyone in, so
// the server list survives them, even when their reply can't be read.
bool SignIn::IsSignIn() const { return _lastLoginAction != "deleteaccount" && _lastLoginAction != "phoneregister"; }

// Works on the service's answer or, when none came, on the last good one from the preferences;
// isFresh tells which. The stored one runs through the same steps, but isn't stored again.
void SignIn::Request_LoginAccount_Finish(bool isFresh, std::string text) {
    if (!isFresh) {
        LookForNewRegion();
        // The last good answer still leads to the servers, where name and password are looked at again.
        const bool hasPassword = IsAutomatic() || _lastLoginAction == "login";
        // Other actions get no stored answer: a guest login or a deletion has to reach the
        // service. Neither has the player anything to fall back on before his first good login.
        text = hasPassword ? Preferences::Text("QV_ACCOUNT_LAST_SLINFO") : "";
        if (text.empty()) return Tell(SignInResult::NoService, 9000);
        Tell(SignInResult::Warning, 9000);
    }
    try {
        Json reply = WebService::Read(text);
        OnLoginReply(reply);
        // A refusal has been told by OnLoginReply already; it must not replace the stored answer.
        if (WebService::Text(reply.at("result")) != "success") return;
        if (isFresh) {
            // The stored answer then names no account, so when it is replayed OnLoginSuccess takes
            // what was typed for "login" and otherwise leaves the stored account alone.
            for (const char* secret : {"account", "password"}) reply[secret] = "";
            // The text comes back through WebService::Read just as a reply does. Replacing bad
            // UTF-8 keeps dump from throwing after the player has already been signed in.
            Preferences::SetText("QV_ACCOUNT_LAST_SLINFO", EncodeBase64(reply.dump(-1, ' ', false, Json::error_handler_t::replace)));
            Preferences::Save();
        }
        ChannelInterface::OnAccountLoginSuccess();
    } catch (const std::exception&) {
        if (IsSignIn()) ServerList::Instance().ClearServerListInfo();  // half a list would hide the ways to sign in
        LookForNewRegion();
        // The text came from outside and goes into a label, so its markup is escaped and its
        // secrets are taken out first.
        Tell(SignInResult::Refused, guiTexts::GetGameText(9012) + Label::Escape(WebService::WithoutSecrets(text)));
        throw;
    }
}

// Sends each kind of result to its own message. A result that is not listed arrives at
// OnLoginRefused with an empty text, which matches no refusal there and ends in text 9013.
void SignIn::OnLoginReply(const Json& reply) {
    const std::string result = WebService::Text(reply.at("result"));
    if (result == "success") OnLoginSuccess(reply);
    else if (result == "version")
        Tell(SignInResult::OldVersion, guiTexts::GetGameText(9002, GlobalFunctions::GetVersion()), WebService::Member(reply, "updateurl"));
    else if (result == "stop") OnServerStopped(reply);
    else if (result == "phonecodesend") Tell(SignInResult::Note, Say("手机验证码已发送!"));
    else if (result == "deleteaccount") Tell(SignInResult::Deleted, "");
    else OnLoginRefused(result == "error" ? WebService::Member(reply, "message") : "");
}

static void TakeServers(const Json& reply) {
    ServerList& list = ServerList::Instance();
    // The list may come as an array or as a text that holds one; an array is turned into text
    // first, so both take the same way through Parse. An empty text means no servers, while a
    // broken one throws.
    const std::string servers =
        WebService::Text(reply.at("serverlist").is_array() ? Json(reply.at("serverlist").dump()) : reply.at("serverlist"));
    const Json entries = servers.empty() ? Json() : WebService::Parse(servers);
    if (entries.is_discarded()) throw std::runtime_error("the server list is no JSON text");
    for (const Json& entry : entries.is_array() ? entries : Json::array()) {
        // An entry that is too short throws here, and Request_LoginAccount_Finish then clears the
        // servers added so far.
        const auto number = [&](size_t i) { return WebService::Number(entry.at(i)); };
        QVServerInfo server{.idserver = number(0),
            .idname = number(1),
            .idunion = number(4),
            .idworld = number(5),
            .szIP = WebService::Text(entry.at(6)),
            .uPort = number(7),
            .uOnlineNum = number(8),
            .szCreateDate = WebService::Text(entry.at(2)),
            .uLastUpdateTime = number(9)};
        // A server outside a union forms one of its own: server 7 with union 0 gets union 7.
        if (!server.idunion) server.idunion = server.idserver;
        // An entry without a port can't be connected to and is left out.
        if (server.uPort) list.AddServerInfo(std::move(server));
    }
}

void SignIn::OnLoginSuccess(const Json& reply) {
    ServerList& list = ServerList::Instance();
    TakeServers(reply);
    _uGameServerTime = WebService::Number(reply.at("servertime"));
    const Json& roles = reply.at("rolelist");
    for (const Json& role : roles.is_array() ? roles : Json::array()) {
        const uint idServer = WebService::Number(role.at("idserver")), level = WebService::Number(role.at("level"));
        list.AddOldRoleInfo({idServer, level, WebService::Text(role.at("name"))});
    }
    // Closes the list, so servers and roles have to be in it by now.
    list.OnServerListFinish();

    using Credentials = std::pair<std::string, std::string>;
    const Credentials sent{_lastLoginOpenId, _lastLoginOpenKey};
    // The account to keep is the one the service names; for "login" without a name it is what was
    // typed; otherwise it stays empty and nothing is saved.
    Credentials now{WebService::Text(reply.at("account")), ""}, old;
    if (!now.first.empty()) now.second = WebService::Text(reply.at("password"));
    else if (_lastLoginAction == "login") now = sent;
    // Read before SaveAccount, else the old pair would always equal the new one and no player
    // would be told of his new account.
    StoredAccount::GetAccount(old.first, old.second);
    if (!now.first.empty()) StoredAccount::SaveAccount(now.first, now.second);
    // Name and password are shown only if the player can't know them. A guest sends his device's
    // id and gets an account back: that pair is neither what he sent nor what was stored, so he
    // sees it once, and not at the next login.
    const bool isKnown =
        now.first.empty() || now == sent || now == old || isPhoneLogin() || ChannelInterface::IsChinaChannel() || ChannelInterface::IsCN();
    const std::string told = isKnown ? "" : guiTexts::GetGameText(9020, Label::Escape(now.first), Label::Escape(now.second));

    if (reply.contains("notice")) TakeNotice(WebService::Text(reply.at("notice")));
    if (reply.contains("qqgrounpid") && reply.contains("qqgrounpkey"))
        ChannelInterface::SetQQGrounpInfo(WebService::Text(reply.at("qqgrounpid")), WebService::Text(reply.at("qqgrounpkey")));
    if (!IsAutomatic()) _uBirthday = 0;  // it may be another player's
    if (reply.contains("brithday")) _uBirthday = WebService::Number(reply.at("brithday"));
    if (reply.contains("maxworldonline")) list.SetWorldMaxOnline(WebService::Number(reply.at("maxworldonline")));
    // Needs the finished server list. Tell comes last, so that whoever hears of the success finds
    // notice, birthday and servers in place.
    StartPing();
    Tell(SignInResult::Good, told);
}

void SignIn::TakeNotice(std::string notice) {
    constexpr size_t bytesOf20 = 40;  // in UTF-16
    constexpr std::string_view follow = "<b>〓关注我们";
    // The channel's players don't get the closing part that begins with this mark. It is cut only
    // if the mark occurs once; with a second one, the text stays whole.
    if (const size_t at = notice.find(follow);
        ChannelInterface::IsChinaChannel() && at != notice.npos && notice.find(follow, at + 1) == notice.npos)
        notice.resize(at);
    ServerList::Instance().SetNotice(notice);
    const std::string units = ToUtf16(notice), beginning = FromUtf16(units.substr(0, bytesOf20));
    const bool isLong = units.size() > bytesOf20;
    // A long notice is new when its first 20 UTF-16 units differ from those stored, so a change
    // further back goes unnoticed. A short one counts as new each time and is never stored.
    if (!isLong || !Preferences::Has("QVGAMENOTICE") || Preferences::Text("QVGAMENOTICE") != beginning) _bNoticeNew = true;
    if (!_bNoticeNew || !isLong) return;
    Preferences::SetText("QVGAMENOTICE", beginning);
    Preferences::Save();
}

void SignIn::OnServerStopped(const Json& reply) {
    std::string tip = WebService::Member(reply, "updatetip");
    // The tip is either plain text or a JSON object with one text per language; what doesn't parse
    // as an object is shown as it came.
    if (const Json languages = WebService::Parse(tip); languages.is_object())
        tip = WebService::Member(languages, ChannelInterface::IsCN() ? "cn" : "en");
    Tell(SignInResult::Stopped, guiTexts::GetGameText(9001) + tip);
}

void SignIn::OnLoginRefused(const std::string& message) {
    if (message.find("accountorpassworderror") != message.npos) {
        // This also removes the stored good answer; otherwise a refused password could still lead
        // to the servers the next time the service is out of reach.
        Preferences::DeleteAll();
        Preferences::Save();
        return Tell(SignInResult::Refused, 9003);
    }
    static constexpr struct {
        std::string_view message;
        bool isWhole;
        uint text;
    } refusals[] = {{"ip too more", false, 9004}, {"register failed", false, 9005}, {"phonereg-signtoken", true, 9006},
        {"phonereg-waiting", true, 9007}, {"phonereg-oneipperday10", true, 9008}, {"phonereg-database", true, 9005},
        {"phonereg-codeerror1", true, 9009}, {"phonereg-codeerror2", true, 9010}, {"phonereg-codeerror3", true, 9027},
        {"login error too more", true, 9011}};
    // The first match decides. Entries with isWhole must equal the message, the others may stand
    // anywhere in it, so "register failed: 3" still finds text 9005.
    for (const auto& refusal : refusals)
        if (refusal.isWhole ? message == refusal.message : message.find(refusal.message) != message.npos)
            return Tell(SignInResult::Refused, refusal.text);
    Tell(SignInResult::Refused, 9013);
}

uint SignIn::GetAge() const {
    if (!StoredAccount::IsNeedAnti() || ChannelInterface::IsChinaChannel()) return 20;
    // An unknown birthday or server time gives 0, so a player who hasn't registered his name
    // counts as the youngest. The time is that of the last login, so the age doesn't change during
    // play.
    return _uGameServerTime && _uBirthday ? AgeOn(_uGameServerTime, _uBirthday) : 0;
}

// WeChat, the legal name, a forgotten account

void SignIn::RequestWXLogin(const std::string& code) {
    Ask(StoredAccount::GetUrlRoot(), {{"rc", "wechatlogin"}, {"pkgname", ChannelInterface::getPackageName()}, {"code", code}},
        SignInResult::Warning, &SignIn::OnWXLogin);
}
void SignIn::OnWXLogin(const Json& reply) {
    if (WebService::Text(reply.at("result")) == "success")
        ChannelInterface::Instance()->OnPlatformLoginSuccess(WebService::Text(reply.at("openid")));
    else Tell(SignInResult::Warning, 9013);
}

void SignIn::RequestProtected18(const std::string& account, const std::string& password, const std::string& name,
    const std::string& peopleid, const std::string& phone) {
    Ask(StoredAccount::GetUrlRoot(),
        {{"rc", "cappanti"}, {"pkgname", ChannelInterface::getPackageName()}, {"platform", ChannelInterface::GetDownloadChannelInfo()},
            {"account", account}, {"password", password}, {"name", name}, {"peopleid", peopleid}, {"phone", phone}},
        SignInResult::Warning, &SignIn::OnProtected18);
}
void SignIn::OnProtected18(const Json& reply) {
    if (WebService::Text(reply.at("result")) == "success") {
        const uint birthday = WebService::Number(reply.at("brithday"));
        // A success without a birthday is no proof of age, and storing 0 would make GetAge treat
        // the player as unregistered.
        if (!birthday) return Tell(SignInResult::Refused, Say("实名注册身份信息不一致!"));
        _uBirthday = birthday;
        return Tell(SignInResult::Named, Say("实名注册验证成功!"));
    }
    // Only some refusals have a text of their own. Another one is shown raw, escaped for the
    // label, if the reply brings "resp"; else text 9019 stands for it.
    const std::string message = WebService::Member(reply, "message");
    if (message == "phone error") Tell(SignInResult::Warning, Say("手机号码有误"));
    else if (message == "account not found") Tell(SignInResult::Refused, Say("实名注册异常(账号出错或已实名)!"));
    else if (message == "todaytimes") Tell(SignInResult::Refused, Say("实名注册今日超量,可联系我们!"));
    else if (message == "peopleid repeat") Tell(SignInResult::NameTaken, Say("该身份信息已绑定其它账号,请使用手机号码取回或联系客服取回!"));
    else if (reply.contains("resp")) Tell(SignInResult::Refused, Label::Escape(message + ":" + WebService::Text(reply.at("resp"))));
    else Tell(SignInResult::Refused, 9019);
}

void SignIn::RequestAccountForgetGet(const std::string& phoneoremail) {
    Ask(StoredAccount::GetUrlRoot(),
        {{"rc", "cappaccountgetsms"}, {"pkgname", ChannelInterface::getPackageName()}, {"lan", Application::SystemLanguage()},
            {"phoneoremail", phoneoremail}},
        SignInResult::Warning, &SignIn::OnAccountForgetGet);
}
void SignIn::OnAccountForgetGet(const Json& reply) {
    if (WebService::Text(reply.at("result")) == "success") return Tell(SignInResult::Recovered, 9016);
    const std::string message = WebService::Member(reply, "message");
    if (message == "blind account not found") Tell(SignInResult::Refused, 9017);
    else if (message == "todaytimes") Tell(SignInResult::Refused, 9018);
    else Tell(SignInResult::Refused, 9019);
}

// How far the servers are

void SignIn::StartPing() {
    _listPingAddress.clear();
    for (uint i = 0; i < ServerList::Instance().GetServerAmount(); ++i) {
        const auto server = ServerList::Instance().GetServerInfoByIdx(i);
        // Servers often share an address, so each address is pinged once, with the port of the
        // first server that has it.
        if (std::none_of(_listPingAddress.begin(), _listPingAddress.end(), [&](auto& p) { return p.address == server->szIP; }))
            _listPingAddress.push_back({server->szIP, Ping(server->szIP, server->uPort)});
    }
    _uPingLooks = 0;
    // A second login may come while the timer of the first still runs; without this, two timers
    // would count up the same looks.
    Cancel(&SignIn::LookAtPings);
    Every(.1f, .1f, &SignIn::LookAtPings);
}

// Runs on the timer until the pings are done or the looks are used up; onPing fires only in the
// first case.
void SignIn::LookAtPings() {
    if (++_uPingLooks > 2) return Cancel(&SignIn::LookAtPings);
    if (!std::all_of(_listPingAddress.begin(), _listPingAddress.end(), [](auto& p) { return p.ping.IsDone(); })) return;
    Cancel(&SignIn::LookAtPings);
    for (uint i = 0; i < ServerList::Instance().GetServerAmount(); ++i) {
        const auto server = ServerList::Instance().GetServerInfoByIdx(i);
        const auto found =
            std::find_if(_listPingAddress.begin(), _listPingAddress.end(), [&](auto& p) { return p.address == server->szIP; });
        // The time goes to every server at that address, each with its own random addition, so
        // they don't look alike: 35 ms may become 41 for one and 52 for another. Without an
        // answer, the former value stays.
        if (found != _listPingAddress.end() && found->ping.HasAnswer())
            server->uPingTime = uint(found->ping.Milliseconds() + GameApplication::GetRandom().Range(1, 20));
    }
    onPing();
}

}
