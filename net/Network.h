#pragma once
// The client's gateway to the game server: login, reconnecting and every request.
#include "app/Event.h"
#include "app/SceneSingleton.h"
#include <array>
#include <map>

namespace game {

class ByteStreamBuff;
struct _stGuildCreateInfo;
struct _stNameInfo;

class Network : public SceneSingleton<Network> {
public:
    void Connect(uint idServer);  // of the server list; follows merged servers
    void AutoReconnect();         // the role list of this connection selects the last role at once
    void ConnectAgain();
    void ConnectLocalServer();    // test builds
    uint GetServerId() const { return _idServer; }
    uint GetLastUpdateTime() const { return _uLastUpdateTime; }
    void Process();               // in every fixed step, before the kernel's

    void Request_Login();
    void Delay_Request_Login();   // 3 seconds later
    void Request_SelectRole(uint idRole);
    void Request_NewRole(std::string_view name, uint ucFace, uint ucProfession, uint ucHead);

    // No request waits for its answer, which arrives as a message of its own. `uAction` is an eActionFlag. The same words are not
    // sent again while their answer is due, or a second tap would be paid for, too.
    void Request_Action(uint uAction, uint uData1 = 0, uint uData2 = 0, uint uData3 = 0, uint idRole = 0, std::string_view text = {},
        uint uTextFixLen = 0);
    void Request_Action(uint uAction, const std::vector<uint>& listData, uint uData2 = 0, uint uData3 = 0, uint idRole = 0);
    void OnAnswer(uint uAction);                       // the same may be asked again
    void Request_Action_CreateGuild(const _stGuildCreateInfo& info);
    void Request_Action_ChangeName(const _stNameInfo& info);
    void Request_Action_VSBOSS(uint action, uint idRole, uint uRoundIDX, uint uKillMask, uint uSpawnTime);
    void Request_Action_EnterNextMapLevel(uint idRole);
    void Request_World_Action(uint uAction, uint uData1 = 0, uint uData2 = 0, uint uData3 = 0, uint idRole = 0, std::string_view text = {},
        uint uTextFixLen = 0);
    void Request_Mail_Action(uint action, uint idMail);
    void Request_Chat(uint idTalker, uint uChannel, std::string_view text, std::string_view szTalker, uint idTarget);
    void Request_Feel(uint uT, uint uPower);

    // What the player should see of it.
    static inline Event<std::string> onTip;            // a red line
    static inline Event<bool> onWaiting;               // the loading mask, on or off
    static inline Event<std::string> onConnectFailed;  // with the text for the dialog
    static inline Event<> onLoginLost;                 // the link has ended before there is a hero
    static inline Event<> onLinkLost;                  // in the middle of the game

private:
    void Init() override;
    void OnDestroy() override;
    void OnPause(bool paused) override;
    void OnQuit() override;
    void ConnectTo(uint idServer);
    bool MayAsk(const std::array<uint, 5>& words);
    static constexpr uint ANY_ANSWER = ~0u, SIGN = ~1u;
    void Await(uint command);  // the game can't go on without this answer: when it stays away, the link is lost
    void Ask(uint command, const ByteStreamBuff& stream);
    void AskForSign();  // that the server is there, and has heard all that was asked before
    void OnWorldAnswer(uint uAction);
    void ForgetRequests();
    void _callback_OnConnectFailed();
    void _callback_OnConnectTimeOut();
    void _callback_ReconnectCall();
    void _callback_ConnectResponse(std::string_view payload);
    void _callback_Msg_Rolelist(std::string_view payload);

    std::vector<std::pair<uint, int>> _observers;  // command and number
    uint _idServer = 0;  // of the last connection; 0: none
    uint _uLastUpdateTime = 0;
    uint _uAwaited = 0;  // a command; 0: none
    double _fPatience = 0, _fAskedAt = 0;
    // Actions, and when they were asked; 0: before the last sign, which follows their answers.
    std::map<std::array<uint, 5>, double> _unanswered;
    double _fSilentSince = 0;  // when something else was asked, and the server has said nothing yet; 0: it has
    uint _uSignsDue = 0;
    bool _isSignKnown = false;  // of this server: only then its absence means that the link is lost
    bool _bReconnect = false;
    std::string _lstSession;  // as the server sent it, zeros included
    double _fLastFinishRoundMsgTime = 0;
};

}
