#pragma once
// The operator's web service: how its requests are wrapped, and those that no window sends.
#include "HttpClient.h"
#include "app/SceneSingleton.h"
#include <nlohmann/json.hpp>
#include <vector>

namespace game {

using Json = nlohmann::ordered_json;  // members stay as they were written

enum eNetworkError {
    eLoginRequestError = 0, eRequestPeople18 = 3, eRequestWXLogin = 4, eRequestQQGroupFailed = 5, eRequestRecommendFailed = 6,
    eRequestAccountForget = 7, eRequestExpeditionTeam = 8, eRequestChestActivity = 9, eRequestPhoneRegister = 10, eRequestRegionUrlFailed = 11
};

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
    static std::string GetGobalUrl();  // knows only which regional service is the player's: StoredAccount::GetUrlRoot
    static void Post(const std::string& root, const Json& request, int timeout, HttpClient::Completion completion);
    static Json Decode(const HttpResponse& response);  // throws when it is no reply of the service

    static std::string EncodeBase64(const std::string& text);
    static std::string DecodeBase64(const std::string& text);  // throws when it is none
    static std::string ASCIIOR_ENC(std::string data);          // with the token key; the same call undoes it

    static bool OnRequestFinish(const HttpRequest& request, const HttpResponse& response);  // false: what went wrong is logged
    static void RequestSendLog(uint idPlayer);  // 0: no hero yet
    static void RequestExpeditionTeamInfo(uint idServer, uint idPlayer, std::function<void(const ExpeditionTeam&)> show);

    // Members of a reply. A number may come as one or as its digits; what is missing throws.
    static uint Number(const Json& value);
    static std::string Text(const Json& value);
};

}
