#pragma once
// Progress on the main map. The server deals out rounds of areas, each with the monsters of one wave.
#include "Messages.h"
#include "ServerState.h"
#include "Untold.h"
#include "app/Event.h"

namespace game {

Records<_stEquipItem> SpoilsOf(const _stRoundInfo& round);  // all that its monsters leave, coins and experience as things
uint FullMask(const _stAreaInfo& area);                     // of its monsters, when all have fallen

class GameRounds : public Area<GameRounds> {
public:
    bool IsInGame() const { return _bEnterGame; }  // a round has come since a role was entered
    void LeaveGame() { _bEnterGame = false; }
    void OnMsgCallback_Round(const MSG_INFO_ROUND& message);
    void SetRoundGameInfo(Shared<_stRoundInfo> info, uint idScene, uint idArea, uint uMapLev);
    void EnterGameMap(bool bFirst);   // onto the main map: after the login, or back from a fight elsewhere
    void EnterMaplevel(uint uLevel);  // on to another level
    void OnKillAreaMonster(uint idx);
    void OnKillEnoughMonsters();
    void GoOn();          // to the next area, when all of this one have fallen; the last is told, and a new round comes
    void TellKills();     // who has fallen in this area
    void TellNewKills();  // when the server doesn't know all of them: what they left may be asked for next
    void TellAndGoOn();
    void TellBossKill();  // of a level's boss, before his level ends: what he left may be asked for next, and his ghost chest
    void RequestNewRound();  // once more
    uint GetUntoldExp() const;  // of those who have fallen since the server was told
    void OnLogin() { untold.TellAgain(GetProgress()); }
    void ReadyForNextLevel(bool enterNow);
    void EnterNextLevel();
    void SendReviveAction();
    void CheckGameProgressWhenFirstEnterGame();

    Shared<_stAreaInfo> GetCurrentRoundAreaInfo() const;  // none past the last area
    bool IsMoreRoundWaitingKill() const { return bool(GetCurrentRoundAreaInfo()); }
    bool IsBossDue() const;  // his round runs
    bool IsBossKilled() const;
    uint GetCurrentRoundAreaIndex() const { return _uCurrentRoundIDX; }
    uint GetGameRoundSpawnTime() const { return _stGameRoundInfo ? _stGameRoundInfo->uSpawnTime : 0; }
    uint GetCurrentLevelMonsterNeedCnt() const { return uint(std::max(_nCurrentLevelMonsterNeedCnt, 0)); }
    uint GetSceneId() const { return _idCurrentScene; }
    uint GetAreaId() const { return _idCurrentArea; }

    // What world and windows do about it.
    static inline Event<uint> onLevelChange;  // to this map level: the old one is cleaned, the hero enters the new one
    static inline Event<> onEnterGameMap;  // the loading window hides
    static inline Event<uint, uint> onLoadScene;  // scene, area
    static inline Event<> onRevive;  // a new round: a dead hero gets up
    static inline Event<bool> onReady4Boss;  // true: a boss is due; false: none is awaited any more
    static inline Event<Shared<_stRoundInfo>> onSurvivalRound;  // belongs to the battle world
    static inline Event<uint, Records<_stEquipItem>, uint> onBossKilled;  // eRoundType, what he left, his ghost chest (0: none)
    static inline Event<> onReadyForNextLevel;  // the way to the next level opens

    Shared<_stRoundInfo> _stGameRoundInfo;
    uint _uCurrentRoundIDX = 0;
    Untold untold;

private:
    void Forget() override;
    void LoadScene(uint uMapLevel);
    bool IsAreaDone() const;
    Untold::Progress GetProgress() const;  // of the last area, when all are done

    uint _idCurrentScene = 0, _idCurrentArea = 0;
    int _nCurrentLevelMonsterNeedCnt = 0;  // kills until the level's boss, or of a boss
    int _uOldMonsterNum = 0;  // the first, while a boss round runs
    bool _bEnterGame = false;
    bool _isLevelOver = false;  // the way to the next one is open
    bool _isRevivalAsked = false;
    bool _isFirstEnterGameChecked = false;
};

}
