#pragma once
// The operator's web service: how its requests are wrapped, and those that no window sends.
#include "HttpClient.h"
#include "app/SceneSingleton.h"
#include <nlohmann/json_fwd.hpp>

namespace game {

using Json = nlohmann::ordered_json;  // members stay as they were written

struct _stExpeditionTeamMember {
    uint _idPlayer;
    std::string _szName;
    uint _uFace, _uLevel, _uPower, _uMapLev, _uInitLev, _uInitPower, _uInitMapLev, _uScore;
};
struct ExpeditionTeam {
    std::vector<_stExpeditionTeamMember> members;  // the highest score first
    uint rank = 0, score = 0;
};

class WebService {
public:
    // Below which root a request goes: GetGobalUrl for the region, StoredAccount::GetUrlRoot for all else.
    static std::string GetGobalUrl();
    static void Post(const std::string& root, const Json& request, int timeout, HttpClient::Completion completion);
    static bool OnRequestFinish(const HttpRequest& request, const HttpResponse& response);  // false: what went wrong is logged

    static std::string EncodeBase64(const std::string& text);
    static std::string DecodeBase64(const std::string& text);  // throws when it is none
    static std::string ASCIIOR_ENC(std::string data);          // with the token key; the same call undoes it

    // What a reply says. What is missing or of another kind throws, without a word of the reply.
    static Json Read(const std::string& text);
    static Json Parse(const std::string& text);         // is_discarded() when it is no JSON, or nested without end
    static Json ReadObject(const std::string& text);    // JSON itself
    static std::string Text(const Json& value);         // any single value
    static uint Number(const Json& value);              // a number or its digits
    static std::string Member(const Json& object, const char* name);  // "" when absent
    static std::string WithoutSecrets(const std::string& text);       // to be shown or logged

    static void RequestSendLog();  // the last exceptions, for the operator
    static void RequestExpeditionTeamInfo(std::function<void(const ExpeditionTeam&)> show);
};

}
