#pragma once
// Deals out what the server says: to the areas of its state (ServerState.h), to the hero's account, to the floors above.
#include "Messages.h"
#include "app/ByNumber.h"
#include "app/Event.h"
#include "app/SceneSingleton.h"
#include <functional>

namespace game {

class IHeroState {  // what the kernel asks of the local hero; answers/LinkAnswers.cpp fills it in
public:
    virtual ~IHeroState() = default;
    virtual bool HasHero() = 0;
    virtual uint CalculateFightValue() = 0;  // from his attributes, worked out anew
    // What an answer changes in his account; false: no rule of it is known.
    virtual bool Apply(MSG_INFO_ACTION& /*message*/) { return false; }
};

template <class Message> class ActionTable {  // what each answer does, by its eActionFlag
public:
    struct Answer {
        std::function<void(Message&)> call;
        bool isEarly = false;  // of actions: runs without a hero too
    };
    void Set(uint action, std::function<void(Message&)> call, bool isEarly = false) { _answers.Add(action, {std::move(call), isEarly}); }
    const Answer* Find(uint action) const { return _answers.Find(action); }

private:
    ByNumber<Answer> _answers{"answers"};
};

class GameKernel : public Singleton<GameKernel> {
public:
    void Process();           // in every fixed step, after the messages
    void Feel();              // tells the server that the hero is here, which it answers
    void OnReconnectBegin();  // forgets what the next login sends again
    void ForgetPlayer();      // all that it knows is as at the start of the game
    void OnNewDay();          // counts of the day, or the week, have begun anew
    void SetHeroState(std::unique_ptr<IHeroState> hero) { _hero = std::move(hero); }
    bool HasHero() const { return _hero && _hero->HasHero(); }

    void OnMsgCallback(uint cmd, MSG_INFO& record);
    static inline ActionTable<MSG_INFO_ACTION> actions;  // filled by the floor of the answers
    static inline ActionTable<MSG_INFO_WACTION> worldActions;
    uint GetLastMsgAction() const { return _uLastMsgAction; }

    Shared<_stPlayerData> GetPlayerData() const { return _stPlayerInfo; }  // the account record; the hero shares and changes it
    Shared<_stPlayerData> GetHeroData() const { return HasHero() ? _stPlayerInfo : nullptr; }  // none before he exists

    uint GetRoleListAmount() const { return uint(_listRoleInfo.size()); }
    Shared<_stRoleSynch> GetRoleInfoInRoleListByIDX(int idx) const;
    Shared<_stRoleSynch> GetRoleInfo(uint id) const;
    void ClearRoleList() { _listRoleInfo.clear(); }
    void AddRoleListInfo(Shared<_stRoleSynch> role);

    Records<_stEquipItem> listWon;  // what came last, for the window that shows it

    uint GetPlayerDays() const;  // since the role was made; 0 without a hero
    uint GetServerActivityLeaveTime() const;
    uint GetTopAveragePower() const { return _uTopAveragePower; }
    void SetTodayOnlineTime(float seconds) { _fTodayOnlineTime = seconds; }
    float GetTodayOnlineTime() const { return float(_fTodayOnlineTime); }
    void SetServerUpdate(uint uMinutes);
    uint GetServerUpdateNeedMinutes() const { return _uServerUpdateMinutes; }
    uint GetServerUpdateForceExitLeaveSeconds() const;
    void SetAutoEnable(bool on) { _bAutoEnable = on; }  // the hero casts his skills by himself
    bool IsAutoEnable() const { return _bAutoEnable; }

    // What world and windows do about it.
    static inline Event<uint> onRoleList;                   // the id of a new role, or 0
    static inline Event<uint, std::string> onServerNotice;  // kicks and notices: eActionFlag and text
    static inline Event<uint> onServerUpdate;               // in so many minutes
    static inline Event<> onEnterGame;  // the account record is complete: the hero is made from it, anew after a reconnect
    static inline Event<uint> onRank;  // an eRankType: that list is new
    static inline Event<> onReconnect;
    static inline Event<> onNewDay;
    static inline Event<MSG_INFO_ACTION&> onRewardDone;  // after all that the answer does by itself
    static inline Event<bool> onActionDone;  // red points may have changed; true: the hero's attributes too

private:
    void OnMsgCallback_RoleList(const MSG_INFO_ROLELIST& message);
    void OnMsgCallback_Rank(const MSG_INFO_RANK_LIST& message);
    void OnMsgCallback_Feel(const MSG_INFO_FEEL& message);
    void OnMsgCallback_Action(MSG_INFO_ACTION& message);
    void OnMsgCallback_WAction(MSG_INFO_WACTION& message);
    void EnterGame();

    std::unique_ptr<IHeroState> _hero;
    Shared<_stPlayerData> _stPlayerInfo;
    Records<_stRoleSynch> _listRoleInfo;
    uint _uLastMsgAction = 0, _uTopAveragePower = 0;
    uint _uServerUpdateMinutes = 0, _uSevrerUpdateForceExitTimes = 0;
    double _fTodayOnlineTime = 0;
    double _fFeelTimeLeave = 0;  // until the next heartbeat; 0: the server's comes first
    bool _bAutoEnable = false;
    bool _isToldAgain = false;  // at this login, and not heard yet
};

}
