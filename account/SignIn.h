#pragma once
// The player's sign-in at the web account service. It needs no window: whoever shows it listens.
#include "app/Event.h"
#include "app/SceneSingleton.h"
#include "net/HttpClient.h"
#include <nlohmann/json_fwd.hpp>

namespace game {

using Json = nlohmann::ordered_json;

struct SignInResult {
    enum Kind {
        Good,                // ServerList has the servers and his heroes there; text: the name and the password that were made for him
        NoService,           // Request_LoginAccountRetry asks again
        NoRegion,            // RequestRegionUrl asks again
        Refused,             // he may try another way
        Stopped,             // there is no server to play on
        OldVersion,          // address: where the new one is
        Deleted,             // his account, for good
        Named,               // the legal name is registered, and GetAge tells what follows
        NameTaken,           // it belongs to another account
        Recovered,           // a lost account is on its way to him
        Note,                // told beside it
        Warning              // so is this
    } kind;
    std::string text = {};     // for a label
    std::string address = {};
};

class SignIn : public SceneSingleton<SignIn> {
public:
    // Each of these is answered by onResult, some by several.
    void RequestRegionUrl();  // which service is his; goes on with AccountLoginStart
    void Request_LoginAccount(const std::string& action, const std::string& openid, const std::string& openkey);
    void Request_LoginAccountRetry();
    void RequestWXLogin(const std::string& code);
    void RequestProtected18(const std::string& account, const std::string& password, const std::string& name, const std::string& peopleid,
        const std::string& phone);
    void RequestAccountForgetGet(const std::string& phoneoremail);
    void OnPlatformLoginSuccess(const std::string& uuid);
    void ForgetPlayer();  // answers that are still to come, too

    static inline Event<const SignInResult&> onResult;
    static inline Event<bool> onBusy;  // a request waits for its answer
    static inline Event<> onPing;      // ServerList knows how far the servers are

    bool IsAutomatic() const { return _lastLoginAction == "autologin"; }  // the last one, with the stored account
    static constexpr uint Adult = 18;
    uint GetAge() const;  // 0: not known; 20: he needn't say it
    bool IsNoticeNew() const { return _bNoticeNew; }

private:
    void Init() override;
    static void Tell(SignInResult::Kind kind, const std::string& text, const std::string& address = {}) { onResult({kind, text, address}); }
    static void Tell(SignInResult::Kind kind, uint idText);
    void Post(const std::string& root, const Json& request, std::function<void(bool isGood, const std::string& text)> finish);
    void Ask(const std::string& root, const Json& request, SignInResult::Kind failure, void (SignIn::*finish)(const Json& reply));
    void OnRegionUrl(const Json& reply);
    void Request_LoginAccount_Finish(bool isFresh, std::string text);
    void OnLoginReply(const Json& reply);
    void OnLoginSuccess(const Json& reply);
    void OnLoginRefused(const std::string& message);
    void OnServerStopped(const Json& reply);
    void TakeNotice(std::string notice);
    void OnWXLogin(const Json& reply);
    void OnProtected18(const Json& reply);
    void OnAccountForgetGet(const Json& reply);
    bool isPhoneLogin() const;
    bool IsSignIn() const;  // else the last request was for something besides
    void StartPing();
    void LookAtPings();

    std::string _lastLoginAction, _lastLoginOpenId, _lastLoginOpenKey;
    uint _uSignIn = 0;  // goes up with each, and with each player who leaves: an answer to an older one comes too late
    uint _uGameServerTime = 0, _uBirthday = 0;
    bool _bNoticeNew = false;
    struct Probe {
        std::string address;
        Ping ping;
    };
    std::vector<Probe> _listPingAddress;  // one for each distinct address
    int _uPingLooks = 0;
};

}
