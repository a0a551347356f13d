/*
 * Wraps requests to the operator's web service as Base64 of JSON and reads its replies the same
 * way. Post sends; in the completion OnRequestFinish decides whether there is a reply to read,
 * Read turns it into an object, and Member, Text and Number take single values out of it, throwing
 * on the wrong kind. RequestExpeditionTeamInfo goes this whole path. WithoutSecrets prepares a
 * reply for a log or a dialog.
 */
#include "WebService.h"
#include "GameKernel.h"
#include "Network.h"
#include "RoleRecords.h"
#include "app/ChannelInterface.h"
#include "app/Encoding.h"
#include "app/Format.h"
#include "app/OutLog.h"
#include "app/Row.h"
#include "app/Settings.h"
#include "app/StoredAccount.h"
#include <algorithm>
#include <charconv>
#include <nlohmann/json.hpp>

namespace game {

std::string WebService::GetGobalUrl() { return Settings::Text("web.global"); }

void WebService::Post(const std::string& root, const Json& request, int timeout, HttpClient::Completion completion) {
    // Bytes that are no UTF-8 are replaced, as dump would otherwise throw and a request with such
    // log lines would not leave.
    const std::string text = request.dump(-1, ' ', false, Json::error_handler_t::replace);
    HttpClient::Post(root + "/capp.php", EncodeBase64(text), timeout, std::move(completion));
}

bool WebService::OnRequestFinish(const HttpRequest& request, const HttpResponse& response) {
    const std::string state = HttpRequest::NameOf(request.state);
    switch (request.state) {
    case HttpRequest::State::Finished:
        if (response.IsSuccess()) return true;
        Log::Warning(Format("Request finished Successfully, but the server sent an error. Status Code: {0}-{1} Message: {2}",
            {response.statusCode, response.message, WithoutSecrets(response.text)}));
        break;
    case HttpRequest::State::Error: Log::Error("Request Finished with Error! " + state + ": " + response.message); break;
    case HttpRequest::State::Aborted: Log::Warning("Request Aborted! " + state); break;
    case HttpRequest::State::ConnectionTimedOut: Log::Error("Connection Timed Out! " + state); break;
    case HttpRequest::State::TimedOut: Log::Error("Processing the request Timed Out! " + state); break;
    case HttpRequest::State::Processing: break;
    }
    return false;
}

std::string WebService::EncodeBase64(const std::string& text) { return game::EncodeBase64(text); }
std::string WebService::DecodeBase64(const std::string& text) { return CleanUtf8(game::DecodeBase64(text)); }

std::string WebService::ASCIIOR_ENC(std::string data) {
    const std::string key = Settings::Text("web.tokenKey");
    // Checked first, since the remainder by a length of 0 below is undefined. With a key of 3
    // bytes, byte 4 of the data meets byte 1 of the key.
    if (key.empty()) throw std::runtime_error("the setting web.tokenKey is empty");
    for (size_t i = 0; i < data.size(); ++i) data[i] ^= key[i % key.size()];
    return data;
}

// Whoever copies or writes a value takes stack for each of its levels.
Json WebService::Parse(const std::string& text) {
    constexpr int deepest = 32;
    bool isTooDeep = false;
    // Once set, the flag discards all that follows. The last argument makes broken text give a
    // discarded value instead of an exception.
    Json value = Json::parse(
        text,
        [&](int depth, Json::parse_event_t, Json&) {
            isTooDeep |= depth > deepest;
            return !isTooDeep;
        },
        false);
    // What was kept so far is a pruned value that could pass for a whole one, so it is dropped.
    return isTooDeep ? Json(Json::value_t::discarded) : value;
}

// The parser's own messages quote the text, which may hold a password, and exceptions are sent to the operator.
Json WebService::ReadObject(const std::string& text) {
    Json object = Parse(text);
    // Broken or too deeply nested text ends here as well, because a discarded value is no object.
    if (!object.is_object()) throw std::runtime_error("the reply is no JSON object");
    return object;
}
Json WebService::Read(const std::string& text) { return ReadObject(DecodeBase64(text)); }

std::string WebService::Text(const Json& value) {
    if (value.is_structured()) throw std::runtime_error("a list or object in place of a single value");
    return value.is_string() ? value.get<std::string>() : value.is_null() ? "" : value.dump();
}

uint WebService::Number(const Json& value) {
    const std::string text = Text(value);
    uint number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // All of the text must be used: "12" gives 12, while "12a", "-1", an empty text and a number
    // too large for uint throw.
    if (error != std::errc() || end != text.data() + text.size()) throw std::runtime_error("a text in place of a number");
    return number;
}

std::string WebService::Member(const Json& object, const char* name) {
    const auto found = object.find(name);
    return found == object.end() ? "" : Text(*found);
}

std::string WebService::WithoutSecrets(const std::string& text) {
    constexpr size_t most = 160;  // fits a dialog
    static constexpr const char* secrets[] = {"account", "password", "openid", "openkey", "devid", "uuid", "signtoken", "name", "peopleid",
        "phone", "phoneoremail"};
    std::string plain = text;
    try {
        plain = DecodeBase64(text);
    } catch (const std::exception&) {}  // it is a plain one, such as a web server's own page
    Json object = Parse(plain);
    if (object.is_object()) {
        for (const char* name : secrets)
            if (object.contains(name)) object[name] = "";
        plain = object.dump(-1, ' ', false, Json::error_handler_t::replace);
    } else {
        // Text that does not parse to an object, such as a reply cut short, cannot be emptied by
        // member. One quoted name from the list is enough to drop it whole.
        const bool isSecret =
            std::ranges::any_of(secrets, [&](const char* name) { return plain.find('"' + std::string(name) + '"') != plain.npos; });
        plain = isSecret ? "" : text;
    }
    return std::string(ShortenUtf8(CleanUtf8(plain), most));
}

static uint HeroId() { return GameKernel::Instance().HasHero() ? GameKernel::Instance().GetPlayerData()->idRole : 0; }

void WebService::RequestSendLog() {
    std::string lines, account, password;
    for (size_t i = 0; i < OutLog::GetLogLines(); ++i) lines += OutLog::GetLogLinesTxt(i) + "\r\n";
    StoredAccount::GetAccount(account, password);
    const std::string region = StoredAccount::GetUrlRoot();
    // Without a stored root the global one takes the log. The password, which GetAccount also
    // fills in, is not sent.
    Post(region.empty() ? GetGobalUrl() : region,
        {{"rc", "capplog"}, {"pkgname", ChannelInterface::getPackageName()}, {"uuid", StoredAccount::GetUUID()}, {"playerid", HeroId()},
            {"account", account}, {"log", lines}},
        60, [](auto&, auto&) {});
}

void WebService::RequestExpeditionTeamInfo(std::function<void(const ExpeditionTeam&)> show) {
    if (!HeroId()) return;
    const Json request{{"rc", "cappbattleteam"}, {"pkgname", ChannelInterface::getPackageName()}, {"action", "info"},
        {"idserver", Network::IsCreate() ? Network::Instance()->GetServerId() : 0}, {"idplayer", HeroId()}};
    Post(StoredAccount::GetUrlRoot(), request, 60, [show = std::move(show)](const HttpRequest& request, const HttpResponse& response) {
        if (!OnRequestFinish(request, response)) return;
        const Json reply = Read(response.text);
        if (Member(reply, "result") != "success") return;
        // A missing member makes at throw, and show is called last, so that it never gets a team
        // read by half.
        ExpeditionTeam team{{}, Number(reply.at("teamrank")), Number(reply.at("totalscore"))};
        const auto list = reply.find("teamerlist");  // a team without members may have none
        for (const Json& entry : list != reply.end() && list->is_array() ? *list : Json::array()) {
            // Entries are lists with fixed places: 0 is the player, 1 the name, 9 the score by
            // which they are sorted. A shorter one throws.
            const auto number = [&](size_t i) { return Number(entry.at(i)); };
            team.members.push_back(
                {number(0), Text(entry.at(1)), number(2), number(3), number(4), number(5), number(6), number(7), number(8), number(9)});
        }
        // Sorts by swapping: scores of 10, 30, 20 become 30, 10, 20 and then 30, 20, 10. Members
        // with equal scores may change their order.
        for (size_t i = 0; i < team.members.size(); ++i)
            for (size_t j = i + 1; j < team.members.size(); ++j)
                if (team.members[i]._uScore < team.members[j]._uScore) std::swap(team.members[i], team.members[j]);
        show(team);
    });
}

}
