#pragma once
// A game server on this machine, for playing and for tests. Rules are simple, words are exact.
// It runs with the frames of the engine, so a test that steps them has nothing else to drive. It needs a DataManager;
// without its tables there are still small rounds.
#include "Feature.h"
#include "WorldState.h"
#include "app/Calendar.h"
#include "app/Number.h"
#include "app/SceneSingleton.h"
#include "net/ServerClock.h"
#include "web/Accounts.h"
#include <deque>

namespace game {

class PracticeServer final : private LinkServer::Handler {
public:
    explicit PracticeServer(Accounts& accounts, int port = 0, std::string file = {});  // 0: any free port; throws when it is taken
    ~PracticeServer();
    int Port() const { return _link.Port(); }
    void Process(int wait = 0);  // milliseconds to wait for a request

    uint Now() const;  // server time
    void SetClock(uint time);  // goes on from there
    ServerClock Today() const;
    uint TopPower() const { return _roles.TopPower(); }
    const WorldState& world = _world;
    WorldState& ChangeWorld() { return _isWorldChanged = true, _world; }
    struct {
        uint days = 0;
        std::map<uint, Records<_stRankPlayerBase>> lists;  // by eRankType
    } rivals;  // in the ranks, when the world was so old
    RoleStore& Roles() { return _roles; }
    bool Keep();  // all that was changed. Answers to requests leave after it; false: the disk is full
    Account& Open(StoredRole& role);             // his bags and their rules
    bool IsDeveloper(const std::string& account) const;  // by the settings
    void (*newcomers)(_stPlayerData&) = nullptr;  // for tests: what new heroes have besides
    Accounts& Players() { return _accounts; }
    std::vector<Session*> Sessions();
    Session* SessionOf(uint idRole);  // none: he isn't here
    std::vector<StoredRole*> RolesOf(const Session& session) { return _roles.Of(session.account, session.idServer); }
    void ListRoles(const std::string& account);  // for the web service, which shows them in the list of servers

    // For tests: what happens in place of the next answers. Nothing withholds them; Session::connection can cut the line.
    using Answer = std::function<void(Session&)>;
    void Script(uint command, Answer answer, int times = 1) { ScriptAction(command, ~0u, std::move(answer), times); }
    void ScriptAction(uint command, uint action, Answer answer, int times = 1);  // command is MSG_ACTION or MSG_WACTION
    struct Request {
        uint command = 0;
        ActionHeader action;  // of actions and world actions
    };
    const std::deque<Request>& Requests() const { return _requests; }  // the last 1000
    size_t Count(uint command, uint action = ~0u) const;

private:
    void OnConnect(LinkServer::Connection& connection) override;
    void OnFrame(LinkServer::Connection& connection, const sSocketData& frame) override;
    void OnSend() override { Keep(); }
    void OnDisconnect(LinkServer::Connection& connection) override;
    void Handle(Session& session, const sSocketData& frame);
    bool FollowScript(Session& session, const Request& request);  // false: there is none
    void Tick();
    void TellOfFullDisk();
    void Forget(const std::string& account);  // it was deleted, and so are its heroes

    Accounts& _accounts;
    RoleStore _roles;
    WorldState _world;
    bool _isWorldChanged = false;
    LinkServer _link;
    std::map<LinkServer::Connection*, Session> _sessions;
    std::map<std::pair<uint, uint>, std::deque<Answer>> _scripts;
    std::deque<Request> _requests;
    // The time when it began. Whoever sets this machine's clock meanwhile begins no day.
    double _clock = Clock::UnixTime() - Clock::RealTime();
    uint _ticked = 0;
    double _listAt = 0, _warnAt = 0;  // not before then
    Ref<SceneObject> _beat;
};

}
