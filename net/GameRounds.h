#pragma once
// Progress on the main map. The server deals out rounds of areas, each with the monsters of one wave.
#include "app/Event.h"
#include "app/SceneSingleton.h"

namespace game {

struct _stAreaInfo;
struct _stEquipItem;
struct _stRoundInfo;
class MSG_INFO_ROUND;

class GameRounds {
public:
    void OnMsgCallback_Round(const MSG_INFO_ROUND& message);
    void SetRoundGameInfo(std::shared_ptr<_stRoundInfo> info, uint idScene, uint idArea, uint uMapLev);
    void EnterGameMap(bool bFirst);    // back on the main map
    void EnterMaplevel(uint uLevel);   // on to another level
    std::shared_ptr<_stAreaInfo> GetCurrentRoundAreaInfo() const;  // none past the last area
    void OnKillAreaMonster(uint idx);
    void OnKillEnoughMonsters();
    void FinishCurrentRoundIDX(bool bSendMsg);
    void FinishCurrentRoundForLevelUp();
    void RequestNewRound();
    void ReadyForNextLevel(bool enterNow);
    void SendReviveAction();
    void CheckGameProgressWhenFirstEnterGame();
    bool IsMoreRoundWaitingKill() const;
    bool IsBossKilled() const;
    uint GetCurrentRoundAreaIndex() const { return _uCurrentRoundIDX; }
    uint GetGameRoundSpawnTime() const;
    uint GetCurrentLevelMonsterNeedCnt() const { return uint(std::max(_nCurrentLevelMonsterNeedCnt, 0)); }
    uint GetSceneId() const { return _idCurrentScene; }
    uint GetAreaId() const { return _idCurrentArea; }

    // What world and windows do about it.
    static inline Event<uint> onLevelChange;                                             // to this map level: the old one is cleaned, the hero enters the new one
    static inline Event<uint, uint> onLoadScene;                                         // scene, area
    static inline Event<> onNormalRound;                                                 // no boss is awaited, a dead hero revives
    static inline Event<> onBossRound;                                                   // a boss is due
    static inline Event<std::shared_ptr<_stRoundInfo>> onSurvivalRound;                  // belongs to the battle world
    static inline Event<uint, std::vector<std::shared_ptr<_stEquipItem>>> onBossKilled;  // round type, what he left
    static inline Event<> onReadyForNextLevel;

    std::shared_ptr<_stRoundInfo> _stGameRoundInfo;
    uint _uCurrentRoundIDX = 0;

protected:
    uint _idCurrentScene = 0, _idCurrentArea = 0;
    int _nCurrentLevelMonsterNeedCnt = 0, _uOldMonsterNum = 0;
    bool _isFirstEnterGameChecked = false;
    bool _bEnterGame = false;
};

}
