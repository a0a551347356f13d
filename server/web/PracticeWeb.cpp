/*
 * Plays the operator's web service for the game client. Answer reads a request, finds the
 * operation named by its field rc, and sends the reply as JSON in Base64. The constructor
 * registers the operations and ServeActivities adds its own; answers queued by Script go before
 * either. Signing in checks the request, then leaves passwords and bars to Accounts and returns
 * the servers and roles. Codes and the times of messages are kept in memory only, and what would
 * go to a phone is written to the log.
 */
#include "PracticeWeb.h"
#include "Activities.h"
#include "InLanguage.h"
#include "app/Encoding.h"
#include "app/Settings.h"
#include "app/StoredAccount.h"
#include <algorithm>
#include <ctime>
#include <iostream>
#include <nlohmann/json.hpp>
#include <random>

namespace game {

constexpr size_t MostRequests = 100;  // that are kept of one operation
constexpr size_t LongestId = 256;     // of a player, phone or device: what is kept of each is written with every change of any
constexpr double CodeLife = 300;      // seconds
constexpr double MessagePause = 60;   // seconds between two of a kind to one phone, whoever asks for them

constexpr std::string_view Notice =
    "<#FFD88A>欢迎来到雾岭</color>\n\n这是本机上的练习服务器，进度只保存在这里。\n\n新的烽火已经点燃，带上火种，沿山路出发吧。\n\n礼包码：BEACON";

static const Json Success{{"result", "success"}};
static Json Refuse(const char* message) { return {{"result", "error"}, {"message", message}}; }
// Control characters could steer the terminal. The cast matters: where char is signed, the bytes
// of Chinese letters are negative and would all become question marks.
static std::string Plain(std::string text) {  // what a terminal may be shown
    std::ranges::replace_if(text, [](char c) { return (uint8_t(c) < ' ' && c != '\n') || c == 127; }, '?');
    return text;
}
static std::string Field(const Json& request, const char* name) { return WebService::Text(request.at(name)); }

// The server answers only within a frame, so no request comes before everything here is
// registered.
PracticeWeb::PracticeWeb(Accounts& accounts, int port, int gamePort)
    : _accounts(accounts), _gamePort(gamePort), _isChinese(Settings::Number("practice.chinese") == 1),
      _server(port, [this](auto& path, auto& body) { return Answer(path, body); }) {
    On("cappregion", [this](const Json&) {
        return Json{{"result", "success"}, {"regionbest", Root()}, {"regionlist", Json::array()}, {"regionselect", 0},
            {"anti", int(_isChinese)}};
    });
    On("capplogin", [this](const Json& request) -> Json {
        Json reply;
        try {
            reply = SignIn(request);
        } catch (const Accounts::NoRoom&) {
            return {{"result", "stop"},
                {"updatetip", InLanguage(WebService::Member(request, "lan"), "服务器磁盘已满，暂时不能注册新账号")}};
        }
        // A refusal has no serverlist, so only those who got in see the notice.
        if (reply.contains("serverlist")) reply["notice"] = InLanguage(WebService::Member(request, "lan"), Notice);
        return reply;
    });
    On("wechatlogin", [](const Json& request) { return Json{{"result", "success"}, {"openid", "wechat-" + Field(request, "code")}}; });
    On("cappanti", [this](const Json& request) { return Register(request); });
    On("cappaccountgetsms", [this](const Json& request) { return Recover(Field(request, "phoneoremail")); });
    On("capplog", [](const Json& request) {
        const std::string log = Field(request, "log");
        size_t last = log.size();  // two lines: what happened and where
        // Steps back over three line breaks. In a log of the lines a, b and c, each ended by a
        // break, they are those behind c, b and a, and the text after the last of them is b and c.
        // A shorter log runs out of breaks and is shown whole. The test for 0 keeps last - 1 from
        // wrapping.
        for (int line = 0; line < 3 && last != log.npos; ++line) last = last ? log.rfind("\r\n", last - 1) : log.npos;
        std::clog << "The operator is told: " << Plain(log.substr(last == log.npos ? 0 : last + 2));
        return Success;
    });
    ServeActivities(*this, accounts);
}

void PracticeWeb::On(std::string name, Operation operation) { _operations[std::move(name)] = std::move(operation); }
// Queues the same answer several times behind those already waiting. The name needn't be that of a
// registered operation.
void PracticeWeb::Script(const std::string& name, WebAnswer answer, int times) {
    _scripts[name].insert(_scripts[name].end(), size_t(times), answer);
}

WebAnswer PracticeWeb::Wrap(const Json& reply) { return {EncodeBase64(reply.dump(-1, ' ', false, Json::error_handler_t::replace))}; }

WebAnswer PracticeWeb::Answer(const std::string& path, const std::string& body) {
    if (!path.ends_with("/capp.php")) return {"", 404};
    Json request;
    try {
        request = WebService::Read(body);
    } catch (const std::exception& error) {
        std::clog << "web: a request can't be read: " << error.what() << '\n';
        return {"", 400};
    }
    const std::string name = WebService::Member(request, "rc");
    const auto known = _operations.find(name);
    const auto script = _scripts.find(name);
    if (known == _operations.end() && script == _scripts.end()) {
        std::clog << "web: there is no operation \"" << Plain(name) << "\"\n";
        return {"", 400};
    }
    auto& requests = _requests[name];
    // Keeps the first hundred, not the latest. Only names with an operation or a script get this
    // far, so made-up ones take no memory.
    if (requests.size() < MostRequests) requests.push_back(request);
    if (script != _scripts.end() && !script->second.empty()) {
        const WebAnswer answer = script->second.front();
        script->second.pop_front();
        return answer;
    }
    // A name that has only a script is refused once its answers are used up.
    if (known == _operations.end()) return {"", 400};
    // What an operation throws, as for a missing field, passes through to HttpServer, which
    // answers 500.
    const Json reply = known->second(request);
    return name == "cappad" ? WebAnswer{reply.dump()} : Wrap(reply);  // adverts come plain
}

// Signing in

Json PracticeWeb::ServerList() const {
    // The fields have no names in the reply, so their order is the format. All servers but the one
    // under repair lead to the same game port.
    const auto entry = [](int id, int name, int merged, int world, int port, int online) {
        return Json::array({id, name, "2026-12-01", 0, merged, world, "127.0.0.1", port, online, 0});
    };
    // On a new phone the last one is chosen.
    return Json::array({
        entry(1, 7001, 0, 1, _gamePort, 340), entry(5, 7005, 1, 1, _gamePort, 120),       // was merged into the first
        entry(3, 7003, 0, 2, _gamePort, 9000),      // of a world that is full
        entry(4, 7004, 0, 1, 1, 0),                 // down for repairs: nobody listens there
        entry(2, 7002, 0, 1, _gamePort, 25),        // the newest
    });
}

Json PracticeWeb::SignedIn(const std::string& name, const std::string& password) {
    constexpr int mostInWorld = 5000;
    const Accounts::Account account = _accounts.Get(name);
    Json roles = Json::array();
    for (const Accounts::Role& role : account.roles)
        roles.push_back({{"idserver", role.idServer}, {"level", role.level}, {"name", role.name}});
    // The name goes out only together with a password; without one both are empty. The list of
    // servers is a string of JSON within the JSON.
    return {{"result", "success"}, {"serverlist", ServerList().dump()}, {"servertime", std::time(nullptr)}, {"rolelist", roles},
        {"account", password.empty() ? "" : name}, {"password", password}, {"brithday", account.birthday}, {"maxworldonline", mostInWorld}};
}

Json PracticeWeb::SignIn(const Json& request) {
    const std::string action = Field(request, "action"), id = Field(request, "openid"), key = Field(request, "openkey"),
                      device = Field(request, "devid");
    if (Field(request, "signtoken") != CleanUtf8(WebService::ASCIIOR_ENC(device))) return Refuse("phonereg-signtoken");
    // An empty id would match any account that has no identity or no phone, so it must be stopped
    // before Accounts looks for it.
    if (id.empty() || std::max(id.size(), device.size()) > LongestId) return Refuse("register failed");
    if (const std::string text = Settings::Text("practice.maintenance"); !text.empty()) return {{"result", "stop"}, {"updatetip", text}};
    if (const std::string page = Settings::Text("practice.update"); !page.empty()) return {{"result", "version"}, {"updateurl", page}};

    // Makes the device one of the account's own: it gets its own count of wrong passwords, and
    // Activities accepts it.
    const auto welcome = [&](const std::string& account, const std::string& password) {
        _accounts.AddDevice(account, device);
        return SignedIn(account, password);
    };
    if (action == "guestlogin") {
        const auto guest = _accounts.SignInGuest(id);
        return welcome(guest.name, guest.password);
    }
    // Covers asking for a code as well as entering one, so a new code brings no new guesses while
    // the phone is barred.
    if (action.starts_with("phone") && _accounts.IsPhoneBarred(id, device)) return Refuse("login error too more");
    if (action == "phoneregister") {
        if (const auto last = _codes.find(id); last != _codes.end() && Clock::RealTime() - last->second.sentAt < MessagePause)
            return Refuse("phonereg-waiting");
        // Codes that nobody used are removed only here, each time another is sent.
        std::erase_if(_codes, [](const auto& old) { return Clock::RealTime() - old.second.sentAt > CodeLife; });
        // The remainder is 0 to 899999, so the code runs from 100000 to 999999 and has six digits
        // without padding. It replaces an earlier one for the same phone.
        const Code& code = _codes[id] = {std::to_string(std::random_device()() % 900'000 + 100'000), Clock::RealTime()};
        std::clog << "To the phone " << Plain(id) << ": " << code.digits << " is your code.\n";  // this machine sends no messages
        return {{"result", "phonecodesend"}};
    }
    if (action == "phonelogin") {
        const auto code = _codes.find(id);
        // A code that is missing or too old doesn't count as a wrong guess.
        if (code == _codes.end() || Clock::RealTime() - code->second.sentAt > CodeLife) return Refuse("phonereg-codeerror2");
        const bool isGood = code->second.digits == key;
        _accounts.CountCode(id, device, isGood);
        if (!isGood) return Refuse("phonereg-codeerror1");
        // A code works once. A wrong guess leaves it in place, to be tried again until the phone
        // is barred.
        _codes.erase(code);
        const auto player = _accounts.SignInPhone(id);
        return welcome(player.name, player.password);
    }
    if (!StoredAccount::CanBeSent(id, key)) return Refuse("accountorpassworderror");
    // IsGood would refuse as well, but with the words for a wrong password.
    if (_accounts.IsBarred(id, device)) return Refuse("login error too more");
    const bool isDrawn = id.starts_with("guest");  // who comes with such a name has mistyped his own, if it isn't known
    // Add fails when the name is taken, and then the password is checked as usual. For any other
    // action an unknown name ends at IsGood.
    if (action == "login" && !isDrawn && _accounts.Add(id, key)) return welcome(id, key);  // a new name is a new account
    if (!_accounts.IsGood(id, key, device)) return Refuse("accountorpassworderror");
    // Only a login sends the password back; any other action but deletion gets empty credentials
    // with its list of servers.
    if (action != "deleteaccount") return welcome(id, action == "login" ? key : "");
    _accounts.Remove(id);
    return {{"result", "deleteaccount"}};
}

Json PracticeWeb::Recover(const std::string& phone) {
    // Another one would end the first before its owner has typed it.
    if (const auto last = _passwordSentAt.find(phone); last != _passwordSentAt.end() && Clock::RealTime() - last->second < MessagePause)
        return Success;
    const auto player = _accounts.Recover(phone);
    if (player.name.empty()) return Refuse("blind account not found");
    // Set only when an account was found, so a mistyped phone can be corrected at once and leaves
    // no entry.
    _passwordSentAt[phone] = Clock::RealTime();
    std::clog << "To the phone " << Plain(phone) << ": your account is " << player.name << ", its password " << player.password << ".\n";
    return Success;
}

// The legal name: a number of 18 digits holds the day of birth.
Json PracticeWeb::Register(const Json& request) {
    const std::string account = Field(request, "account"), number = Field(request, "peopleid");
    // No device is passed, so wrong passwords here count with those of strange devices.
    if (!_accounts.IsGood(account, Field(request, "password"))) return Refuse("account not found");
    // The day starts at the seventh digit. Of 18 digits, eight are taken, such as 19900307; of 15,
    // only six, such as 900307, and "19" goes before them. Any other length gives 0, which stands
    // for not registered.
    const std::string day = number.size() == 18 ? number.substr(6, 8) : number.size() == 15 ? "19" + number.substr(6, 6) : "0";
    // Checked first, since stoul would throw for a text without digits and stop early at a letter.
    // Whether the month and day exist isn't checked.
    const bool isDay = std::all_of(day.begin(), day.end(), [](char c) { return c >= '0' && c <= '9'; });
    const uint birthday = isDay ? uint(std::stoul(day)) : 0;
    _accounts.SetBirthday(account, birthday);
    return {{"result", "success"}, {"brithday", birthday}};
}

}
