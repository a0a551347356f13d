#pragma once
// The practice server's side of the web service: each operation by its name.
#include "Accounts.h"
#include "HttpServer.h"
#include "net/WebService.h"
#include <deque>
#include <nlohmann/json.hpp>

namespace game {

class PracticeWeb {
public:
    using Operation = std::function<Json(const Json& request)>;  // what it throws is an error 500

    // Players signed in here log in to the game link at `gamePort`.
    PracticeWeb(Accounts& accounts, int port, int gamePort);
    int Port() const { return _server.Port(); }
    std::string Root() const { return "http://127.0.0.1:" + std::to_string(Port()); }
    void On(std::string name, Operation operation);

    // For tests.
    void Script(const std::string& name, WebAnswer answer, int times = 1);  // in place of the next answers to this operation
    void SetChinese(bool on) { _isChinese = on; }                           // asks for phone numbers and legal names
    std::vector<Json> Requests(const std::string& name) { return _requests[name]; }  // that came so far

    static WebAnswer Wrap(const Json& reply);

private:
    WebAnswer Answer(const std::string& path, const std::string& body);
    Json SignIn(const Json& request);
    Json SignedIn(const std::string& account, const std::string& password);
    Json Register(const Json& request);
    Json Recover(const std::string& phone);
    Json ServerList() const;

    Accounts& _accounts;
    const int _gamePort;
    bool _isChinese;
    std::map<std::string, Operation> _operations;
    std::map<std::string, std::deque<WebAnswer>> _scripts;
    std::map<std::string, std::vector<Json>> _requests;
    struct Code {
        std::string digits;
        double sentAt;
    };
    std::map<std::string, Code> _codes;  // sent to a phone
    std::map<std::string, double> _passwordSentAt;  // by phone
    HttpServer _server;
};

}
