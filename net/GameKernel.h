#pragma once
// The client's copy of the server's state. Each area of it is a base in a file of its own.
#include "GameRounds.h"
#include "ServerClock.h"
#include <map>

namespace game {

struct _stPlayerData;
struct _stRoleSynch;
class MSG_INFO;
class MSG_INFO_ACTION;
class MSG_INFO_WACTION;

class IHeroState {  // what the kernel asks of the local hero; the main map fills it in
public:
    virtual ~IHeroState() = default;
    virtual bool HasHero() = 0;
    virtual uint CalculateFightValue() = 0;  // his attributes worked out anew
};

template <class Message> class ActionTable {  // what each answer does, by its action code
public:
    using Handler = std::function<void(Message&)>;
    void Set(uint action, Handler handler) { _handlers[action] = std::move(handler); }
    const Handler* Find(uint action) const {
        const auto found = _handlers.find(action);
        return found == _handlers.end() ? nullptr : &found->second;
    }

private:
    std::map<uint, Handler> _handlers;
};

class GameKernel : public Singleton<GameKernel>, public ServerClock, public GameRounds {
public:
    GameKernel();
    ~GameKernel();
    void Process();           // in every fixed step, after the messages
    void OnReconnectBegin();  // forgets what the next login sends again
    void SetHeroState(std::unique_ptr<IHeroState> hero);
    bool HasHero() const;

    // Messages. The tables are filled by the floor of the answers.
    void OnMsgCallback(uint cmd, MSG_INFO& record);
    ActionTable<MSG_INFO_ACTION> actions;
    ActionTable<MSG_INFO_WACTION> worldActions;
    uint GetLastMsgAction() const { return _uLastMsgAction; }

    // The account record; shared with the hero, who changes it.
    std::shared_ptr<_stPlayerData> GetPlayerData() const { return _stPlayerInfo; }

    // Role list
    uint GetRoleListAmount() const { return uint(_listRoleInfo.size()); }
    std::shared_ptr<_stRoleSynch> GetRoleInfoInRoleListByIDX(int idx) const;
    std::shared_ptr<_stRoleSynch> GetRoleInfo(uint id) const;
    void ClearRoleList() { _listRoleInfo.clear(); }
    void AddRoleListInfo(std::shared_ptr<_stRoleSynch> role);

    uint GetPlayerDays() const;
    uint GetServerActivityLeaveTime() const;
    uint GetTopAveragePower() const { return _uTopAveragePower; }
    void SetTodayOnlineTime(float seconds) { _fTodayOnlineTime = seconds; }
    float GetTodayOnlineTime() const { return float(_fTodayOnlineTime); }
    uint GetServerUpdateNeedMinutes() const { return _uServerUpdateMinutes; }
    uint GetServerUpdateForceExitLeaveSeconds() const;
    void SetAutoEnable(bool on) { _bAutoEnable = on; }  // the hero casts his skills by himself
    bool IsAutoEnable() const { return _bAutoEnable; }

    // What windows and world do about messages.
    static inline Event<uint> onRoleList;                   // the new role's id, or 0
    static inline Event<uint, std::string> onServerNotice;  // kicks and notices: action code, text
    static inline Event<> onEnterGame;                      // the account record is complete: the hero is made from it
    static inline Event<> onReconnect;
    static inline Event<> onActionDone;                     // attributes and red points are due

    uint _uServerUpdateMinutes = 0, _uSevrerUpdateForceExitTimes = 0;
    uint _uLastMsgAction = 0, _uTopAveragePower = 0;

private:
    std::unique_ptr<IHeroState> _hero;
    std::shared_ptr<_stPlayerData> _stPlayerInfo;
    std::vector<std::shared_ptr<_stRoleSynch>> _listRoleInfo;
    double _fTodayOnlineTime = 0;
    float _fFeelTimeLeave = 0;  // ms
    bool _bAutoEnable = false;
};

}
