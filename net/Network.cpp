/*
 * Keeps the link to the game server: it connects, logs in, hands arriving messages to the kernel
 * and notices when the server has gone quiet. Init hooks the handlers to the MessageCenter;
 * Process delivers messages and then checks the time. A login runs from ConnectTo over the connect
 * response and Request_Login to the role list; a reconnect then selects the last role at once and
 * ends with MSG_ROUND. _uAwaited is the answer the game is waiting for, while _unanswered and
 * _fSilentSince tell how long other answers have been due.
 */
#include "Network.h"
#include "Enumerations.h"
#include "GameKernel.h"
#include "GameRounds.h"
#include "MessageCenter.h"
#include "Messages.h"
#include "ServerClock.h"
#include "ServerList.h"
#include "SocketManager.h"
#include "app/ChannelInterface.h"
#include "app/Settings.h"
#include "app/StoredAccount.h"
#include "data/DataManager.h"
#include <set>

namespace game {

static Registered<Network> registered;

constexpr uint TEXT_NO_SERVER = 9024;
constexpr double LATE = 2, PATIENCE = 12;  // seconds

static std::string TextOf(uint id) { return DataManager::IsCreate() ? Tables().GetGameText(id) : std::string(); }

// Follows idunion from entry to entry until one names itself: with 7 pointing to 12 and 12 to 12,
// the result is 12. A server already visited ends the loop, so 3 to 5 and back to 3 gives 0
// instead of running forever, as does an entry that the list lacks.
static uint RecursionLastUnionServer(uint id) {
    for (std::set<uint> visited; visited.insert(id).second;) {
        const Row<QVServerInfo> info = ServerList::Instance().GetServerInfoById(id);
        if (!info) return 0;
        if (info->idunion == id) return id;
        id = info->idunion;
    }
    return 0;
}

template <class Message> static void PassToKernel(const sEvent_NetMessageData& event) {
    Message message;
    message.Debuff(event._eventData);
    GameKernel::Instance().OnMsgCallback(event._eventType, message);
}

void Network::Init() {
    using Message = const sEvent_NetMessageData&;
    const std::pair<uint, Callback_NetMessage_Handle> handlers[] = {
        {MSGSCK_CLIENT_CONNECT_SUCCESS, [](Message) { Log::Info("链接成功！"); }},
        {MSGSCK_CLIENT_CONNECT_FAILED, [this](Message) { _callback_OnConnectFailed(); }},
        {MSGSCK_CLIENT_CONNECT_OUTTIME, [this](Message) { _callback_OnConnectTimeOut(); }},
        {MSGSCK_CLIENT_CONNECT_RECONNECTCALL, [this](Message) { _callback_ReconnectCall(); }},
        {MSGSCK_CONNECT_RESPONSE, [this](Message m) { _callback_ConnectResponse(m._eventData); }},
        {MSG_ROLELIST, [this](Message m) { _callback_Msg_Rolelist(m._eventData); }},
        {MSG_ACTION,
            [this](Message m) {
                MSG_INFO_ACTION message;
                message.Debuff(m._eventData);
                // The request is released before the kernel hears of the answer, so the kernel's
                // reaction may ask the same again.
                OnAnswer(message.usAction);
                GameKernel::Instance().OnMsgCallback(MSG_ACTION, message);
            }},
        {MSG_ROUND,
            [this](Message m) {
                if (std::exchange(_bReconnect, false)) onWaiting(false);  // he is back
                PassToKernel<MSG_INFO_ROUND>(m);
            }},
        {MSG_FEEL, PassToKernel<MSG_INFO_FEEL>},
        {MSG_MAIL, PassToKernel<MSG_INFO_MAIL>},
        {MSG_RANK, PassToKernel<MSG_INFO_RANK_LIST>},
        {MSG_WACTION,
            [this](Message m) {
                MSG_INFO_WACTION message;
                message.Debuff(m._eventData);
                OnWorldAnswer(message.usAction);
                GameKernel::Instance().OnMsgCallback(MSG_WACTION, message);
            }},
        {MSG_TALK, PassToKernel<MSG_INFO_TALK>},
        {MSG_FRIENDLIST, PassToKernel<MSG_INFO_FRIEND_LIST>},
    };
    for (const auto& [command, call] : handlers)
        _observers.emplace_back(command, MessageCenter::Instance().addObsever(command, [this, command, call](Message m) {
            _fSilentSince = 0;
            if (_uAwaited == SIGN) {
                // While a sign is due, other messages renew the patience. If this server has not
                // yet shown that it gives signs and the 12 seconds are used up, the wait is
                // dropped along with the noted requests, and the link stays.
                if (_isSignKnown || _fPatience > 0) _fPatience = PATIENCE;  // it is slow, but there
                else ForgetRequests();                                      // it gives none
            }
            // The wait ends before the handler runs, because handlers such as the role list's
            // start the next one with Await, which would otherwise be wiped out.
            if (command == _uAwaited || _uAwaited == ANY_ANSWER) _uAwaited = 0;
            call(m);
        }));
}

void Network::OnDestroy() {
    // The handlers hold this, so they must be gone from the MessageCenter before the object is.
    for (const auto& [command, number] : _observers) MessageCenter::Instance().removeObserver(command, number);
    SceneSingleton::OnDestroy();
}

void Network::Process() {
    _uLastUpdateTime = ServerClock::Instance().GetServerTime(true);
    MessageCenter::Instance().Process();
    if (!SocketManager::Instance().IsConnected()) return;
    if (!_uAwaited) {
        // Zero means that no time is running and is not late. Something asked at 10.0 is late from
        // 12.0 on; AskForSign then sets _uAwaited, so this branch rests until the wait is over.
        const auto isLate = [](double askedAt) { return askedAt && askedAt + LATE <= Clock::Time(); };
        if (isLate(_fSilentSince) || std::ranges::any_of(_unanswered, [&](const auto& one) { return isLate(one.second); })) AskForSign();
        return;
    }
    // Patience runs in game steps, from 12 down to 0, and two real seconds must have passed as
    // well: at tenfold speed the 12 would be gone after 1.2 real seconds.
    _fPatience -= Clock::FixedDelta();
    if (_fPatience > 0 || Clock::RealTime() <= _fAskedAt + 2) return;  // the game may run faster than any server answers
    // An unknown sign that stays away proves nothing, so the link is kept and the next message
    // drops the wait.
    if (_uAwaited != SIGN || _isSignKnown) _callback_ReconnectCall();
}

void Network::ForgetRequests() {
    _unanswered.clear();
    _uAwaited = _uSignsDue = 0;
    _fSilentSince = 0;
}

void Network::OnPause(bool paused) {
    if (!SocketManager::Instance().IsConnected()) return;
    if (paused) return GameRounds::Instance().TellNewKills();  // the system may end the program without another word
    if (_uAwaited) return;
    GameKernel::Instance().Feel();   // the server's clock, as the client knows it, stood still
    if (_isSignKnown) AskForSign();  // a phone may come back in another network, where the link is dead
}

void Network::OnQuit() {
    OnPause(true);
    SceneSingleton::OnQuit();
}

void Network::Await(uint command) {
    _uAwaited = command;
    _fPatience = PATIENCE;
    _fAskedAt = Clock::RealTime();
}

void Network::Connect(uint idServer) {
    _bReconnect = false;
    // The chosen server has to show anew that it gives signs; AutoReconnect returns to the same
    // one and keeps the knowledge.
    _isSignKnown = false;
    ConnectTo(idServer);
}

static bool ReadsSimplifiedChinese() { return DataManager::IsCreate() && Tables().GetLanguageCode() == 2; }

void Network::ConnectTo(uint idServer) {
    SocketManager& socket = SocketManager::Instance();
    if (socket.IsConnecting()) return;
    const uint id = RecursionLastUnionServer(idServer);
    ServerList& servers = ServerList::Instance();
    const Row<QVServerInfo> info = servers.GetServerInfoById(id);
    if (socket.IsConnected() || !info) {
        if (!GameKernel::Instance().HasHero()) socket.Close();  // a server that never answers doesn't bar the way to the next attempt
        return onTip(TextOf(TEXT_NO_SERVER));
    }
    // Noted before the check for crowding, so ConnectAgain can try the same server later.
    _idServer = id;
    if (servers.GetWorldMaxOnline() && servers.GetWorldTotalOnline(info->idworld) > servers.GetWorldMaxOnline()) {
        return onTip(ReadsSimplifiedChinese() ? "当前服务器人数爆满!请稍后!" : "Too many players are online. Please wait a while!");
    }
    Cancel(&Network::Request_Login);  // it was meant for the old link
    // Must come before Await, since it clears _uAwaited. The patience does not run down until the
    // socket is connected, because Process returns earlier.
    ForgetRequests();
    onWaiting(true);
    Await(MSG_ROLELIST);
    socket.Connect(info->szIP, info->uPort);
}

void Network::AutoReconnect() {
    SocketManager::Instance().Close();  // only a new link tells again what is forgotten here
    _bReconnect = true;
    GameKernel::Instance().OnReconnectBegin();
    ConnectAgain();
}

void Network::ConnectAgain() { ConnectTo(_idServer); }

void Network::ConnectLocalServer() {
    const std::string account = Settings::Text("account.test.name");
    if (account.empty()) return;  // what players are given has none
    StoredAccount::SaveAccount(account, Settings::Text("account.test.password"));
    SocketManager::Instance().Connect("127.0.0.1", uint(Settings::Number("link.port")));
}

void Network::Delay_Request_Login() { Restart(3, &Network::Request_Login); }

void Network::Request_Login() {
    MSG_INFO_CONNECT message;
    if (!StoredAccount::GetAccount(message.szAccount, message.szPassword)) return ChannelInterface::Instance()->SignInAnew();
    message.szSession = _lstSession;
    message.idServer = _idServer;
    message.szSNSKEY = Settings::Text("account.platformKey");
    message.szLan = Application::SystemLanguage();
    Await(MSG_ROLELIST);
    SocketManager::Instance().SendMsg(MSG_CONNECT, message.Buff());
}

void Network::_callback_ConnectResponse(std::string_view payload) {
    Log::Info("收到链接成功提示!");
    MSG_INFO_CONNECT_RESPONSE message;
    message.Debuff(payload);
    _lstSession = message.szSession;
    Request_Login();
}

// Three ways lead on: a reconnect with the hero in the list selects him and leaves the mask on; a
// reconnect without him goes back to the sign-in; a first login passes the list to the kernel.
void Network::_callback_Msg_Rolelist(std::string_view payload) {
    MSG_INFO_ROLELIST message;
    message.Debuff(payload);
    const Shared<_stPlayerData> hero = GameKernel::Instance().GetPlayerData();
    const bool isHere = hero && std::ranges::any_of(message._arrInfo, [&](const auto& role) { return role->idRole == hero->idRole; });
    if (_bReconnect && isHere) return Request_SelectRole(hero->idRole);  // still waiting: what he asked for now would go unheard
    onWaiting(false);
    if (std::exchange(_bReconnect, false)) ChannelInterface::Instance()->SignInAnew();  // as nobody else
    else GameKernel::Instance().OnMsgCallback(MSG_ROLELIST, message);
}

// _bReconnect is left as it is, so a ConnectAgain after the dialog still counts as a reconnect.
void Network::_callback_OnConnectFailed() {
    Log::Info("链接失败！");
    const std::string mail = Settings::Text("link.supportMail");
    // The dialog adds the outer brackets.
    std::string advice = "995]\n[Change your Wi-Fi or restart your phone!]\n[Support e-mail: " + mail;
    if (ChannelInterface::IsCN()) advice = "995]\n[更换网络或尝试重启手机]\n[点击客服按钮可一键入群获得客服支持!";
    else if (ReadsSimplifiedChinese()) advice = "995]\n[更换网络或尝试重启手机]\n[客服邮箱：" + mail;
    onConnectFailed(advice);
    onWaiting(false);
}

void Network::_callback_OnConnectTimeOut() {
    Log::Info("链接超时！");
    onConnectFailed("404");
    onWaiting(false);
}

// Comes from the socket's own message or from Process when the patience is used up. The link is
// closed and the pending login cancelled before the events, so listeners find the old attempt
// ended.
void Network::_callback_ReconnectCall() {
    Log::Info("需要重新链接！");
    SocketManager::Instance().Close();
    _uAwaited = 0;
    Cancel(&Network::Request_Login);
    const bool hasHero = GameKernel::Instance().HasHero();
    if (_bReconnect || !hasHero) onWaiting(false);  // it would cover what the player is told, and no answer ends it
    if (hasHero) onLinkLost();
    else onLoginLost();
}

}
