/*
 * Runs the game server on the engine's frames: a Beat calls Process, which lets LinkServer take
 * requests and then does what is due by the clock. OnFrame passes a request to Handle, which finds
 * its handlers in the tables of Feature. Changes are marked on the world or the role, and OnSend
 * keeps them before the answers leave. A Session lives from OnConnect to OnDisconnect under the
 * address of its connection; its role may be null, which has to be tested.
 */
#include "PracticeServer.h"
#include "actors/Account.h"
#include "app/Settings.h"
#include "engine/engine.h"
#include "net/Enumerations.h"
#include "web/Beat.h"
#include <iterator>
#include <random>
#include <sstream>

namespace game {

constexpr double PAUSE = 5;  // seconds
constexpr double WARNING = 60;
constexpr size_t MOST_REQUESTS = 1000;
constexpr int MOST_FAULTS = 100;  // of one connection, since each is a line in the log

PracticeServer::PracticeServer(Accounts& accounts, int port, std::string file)
    : _accounts(accounts), _roles(std::move(file)), _link(port, *this), _beat(SceneObject::Create("practice server")) {
    _world.Read(_roles.GetBeside());
    // The world remembers the last id even if the hero who had it was removed, so it isn't given
    // out twice.
    _roles.LastId() = std::max(_roles.LastId(), world.lastRole);
    if (!world.born) ChangeWorld().born = Now() - 3 * Calendar::Day;
    // It went ahead, or this machine's clock was set back. It goes on from there, with the time since: each day comes when it is due.
    if (const uint now = Now(); world.time > now) SetClock(world.time + now - std::min(now, world.machineTime));
    for (const StoredRole& role : _roles.All()) _accounts.Reserve(role.owner);
    const Ref<Beat> beat = _beat->Add<Beat>();
    beat->call = [this] { Process(); };
    _accounts.onRemove.Connect(beat, [this](const std::string& account) { Forget(account); });
}

PracticeServer::~PracticeServer() {
    // Its call uses this object, so it goes first.
    _beat->Destroy();
    // Marks everything, so that changes nobody marked are written too.
    ChangeWorld(), _roles.ChangeAll();
    Keep();
}

uint PracticeServer::Now() const { return uint(Clock::RealTime() + _clock); }
ServerClock PracticeServer::Today() const {
    ServerClock clock;
    clock.SetServerTime(Now());
    clock._uServerBornTime = world.born;
    return clock;
}
// With RealTime at 50 and time 5000, _clock is 4950, and ten seconds later Now gives 5010.
void PracticeServer::SetClock(uint time) { _clock = time - Clock::RealTime(); }

bool PracticeServer::Keep() {
    if (std::exchange(_isWorldChanged, false)) {
        // Both clocks are stored, for the constructor adds the machine's time since. With time
        // 5000 and machineTime 900, a start at 1000 goes on from 5100, and one at 800, on a clock
        // set back, from 5000.
        _world.time = Now(), _world.machineTime = uint(Clock::UnixTime()), _world.lastRole = _roles.LastId();
        _roles.PutBeside(world.ToArray());
    }
    return _roles.Keep();
}

void PracticeServer::Process(int wait) {
    _link.Process(wait);
    Tick();
    if (Clock::RealTime() < _listAt) return;
    _listAt = Clock::RealTime() + PAUSE;
    for (const Session* session : Sessions())
        if (session->role) ListRoles(session->account);
}

struct ServedAccount : Account {
    explicit ServedAccount(const PracticeServer& server) : server(server) {}
    uint Now() const override { return server.Now(); }
    const PracticeServer& server;
};

Account& PracticeServer::Open(StoredRole& role) {
    // Made at first use and held by the role, so later calls get the same one.
    if (!role.account) {
        role.account = std::make_shared<ServedAccount>(*this);
        role.account->Open(role.data);
    }
    return *role.account;
}

bool PracticeServer::IsDeveloper(const std::string& account) const {
    std::istringstream names(Settings::Text("account.developers"));
    // Whole words are compared: with "ann bob" set, bob is a developer and bo isn't.
    return std::find(std::istream_iterator<std::string>(names), {}, account) != std::istream_iterator<std::string>();
}

void PracticeServer::Tick() {  // once a second
    // OnFrame calls this too, so it may run often in one second; only the first call goes on.
    // Skipped seconds aren't made up for: after a leap of the clock there is one beat.
    if (std::exchange(_ticked, Now()) == Now()) return;
    TellOfFullDisk();
    for (const FeatureCalls& feature : Feature::All())
        if (feature.beat) Engine::Guard("beat", [&] { feature.beat(*this); });
    // A tick may end isPlaying, so it is tested again for each feature.
    for (Session* session : Sessions())
        for (const FeatureCalls& feature : Feature::All())
            if (session->isPlaying && feature.tick) Engine::Guard("tick", [&] { feature.tick(*session), session->role->isChanged = true; });
}

void PracticeServer::TellOfFullDisk() {
    if (Clock::RealTime() < _warnAt || (Keep() && _accounts.IsSaved())) return;
    _warnAt = Clock::RealTime() + WARNING;
    for (Session* session : Sessions()) session->SendTip("服务器磁盘已满，进度可能丢失");
}

// The pointers hold until OnDisconnect erases the entry, so they must not be stored beyond a turn
// of the link.
std::vector<Session*> PracticeServer::Sessions() {
    std::vector<Session*> sessions;
    for (auto& [connection, session] : _sessions)
        if (!connection->IsClosing()) sessions.push_back(&session);
    return sessions;
}

Session* PracticeServer::SessionOf(uint idRole) {
    for (Session* session : Sessions())
        if (session->isPlaying && session->Player().idRole == idRole) return session;
    return nullptr;
}

void PracticeServer::ListRoles(const std::string& account) {
    std::vector<Accounts::Role> listed;
    for (const StoredRole* role : _roles.Of(account)) {
        const _stPlayerData& data = *role->data;
        listed.push_back({role->idServer, data.uLevel, data.szName, data.idRole, data.ucFace, data.uMapLevel, data.uPower});
    }
    _accounts.SetRoles(account, std::move(listed));
}

void PracticeServer::Forget(const std::string& account) {  // or whoever takes the name next would own them
    for (auto& [connection, session] : _sessions) {
        if (session.account != account) continue;
        // Cleared before Remove, or the session would point to a hero who is gone.
        session.role = nullptr;
        session.isPlaying = false;
        connection->Close();
    }
    // leave needs the heroes, so it is called before Remove.
    for (const StoredRole* role : _roles.Of(account))
        for (const FeatureCalls& feature : Feature::All())
            if (feature.leave) feature.leave(*this, *role);
    _roles.Remove(account);
    Keep();
}

void PracticeServer::ScriptAction(uint command, uint action, Answer answer, int times) {
    std::deque<Answer>& answers = _scripts[{command, action}];
    answers.insert(answers.end(), size_t(times), answer);
}

size_t PracticeServer::Count(uint command, uint action) const {
    // Looks at the last 1000 requests only, so an older one isn't counted.
    return size_t(std::ranges::count_if(_requests,
        [&](const Request& r) { return r.command == command && (action == ~0u || r.action.usAction == action); }));
}

void PracticeServer::OnConnect(LinkServer::Connection& connection) {
    Session& session = _sessions.try_emplace(&connection, *this, connection).first->second;
    for (std::random_device random; session.key.size() < 32;) session.key += char('a' + random() % 26);
    MSG_INFO_CONNECT_RESPONSE message;
    message.szSession = session.key;
    session.Send(MSGSCK_CONNECT_RESPONSE, message);
}

void PracticeServer::OnDisconnect(LinkServer::Connection& connection) {
    if (const Session& session = _sessions.at(&connection); session.role) ListRoles(session.account);
    _sessions.erase(&connection);
}

void PracticeServer::OnFrame(LinkServer::Connection& connection, const sSocketData& frame) {
    Tick();  // what is asked after midnight belongs to the new day
    Session& session = _sessions.at(&connection);
    const bool isGood = Engine::Guard("request " + std::to_string(frame._protocallType), [&] { Handle(session, frame); });
    // Also after a handler that threw, as it may have changed something by then.
    if (session.role && frame._protocallType != MSG_FEEL) session.role->isChanged = true;
    // A Refusal isn't a fault, since Handle answers it; the hundredth fault closes the line.
    if (!isGood && ++session.faults == MOST_FAULTS) connection.Close();
}

bool PracticeServer::FollowScript(Session& session, const Request& request) {
    // A script for the very action goes before one for any action, which is ~0u.
    for (const uint code : {uint(request.action.usAction), ~0u}) {
        const auto script = _scripts.find({request.command, code});
        if (script == _scripts.end() || script->second.empty()) continue;
        const Answer answer = std::move(script->second.front());
        // Taken off before the call, so the answer may script the next one. An empty Answer
        // swallows the request without a word.
        script->second.pop_front();
        if (answer) answer(session);
        return true;
    }
    return false;
}

void PracticeServer::Handle(Session& session, const sSocketData& frame) {
    const uint command = frame._protocallType;
    Request& request = _requests.emplace_back(command, ActionHeader());
    // request stays valid: pop_front takes from the other end of the deque.
    if (_requests.size() > MOST_REQUESTS) _requests.pop_front();
    MSG_INFO_ACTION action;
    MSG_INFO_WACTION worldAction;
    if (command == MSG_ACTION) action.ReadRequest(frame._data), request.action = action;
    if (command == MSG_WACTION) worldAction.ReadRequest(frame._data), request.action = worldAction;
    if (FollowScript(session, request)) return;

    const auto call = [&](const auto& handlers, uint code, const auto& message) {
        const auto handler = handlers.Find(code);
        if (!handler) return;
        try {
            (*handler)(session, message);
        } catch (const Refusal& refusal) { session.Refuse(refusal); }
    };
    const Feature::Handlers& handlers = Feature::Requests();
    call(handlers.messages, command, std::string_view(frame._data));
    // role is tested anew each time, since the handler before may have set or cleared it; without
    // one, actions are passed over.
    if (session.role && command == MSG_ACTION) call(handlers.actions, action.usAction, action);
    if (session.role && command == MSG_WACTION) call(handlers.worldActions, worldAction.usAction, worldAction);
    if (session.role) MeasurePower(session.Player());
}

}
