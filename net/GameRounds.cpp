/*
 * Takes the server's rounds for the main map, counts the kills in them and reports them back. A
 * round comes in through OnMsgCallback_Round and SetRoundGameInfo, which may also change level or
 * scene. OnKillAreaMonster then marks kills in the current area's mask and runs down one counter,
 * which stands for the level's need or for a boss. At zero, OnKillEnoughMonsters decides by round
 * type whether the level ends. Reports read the index of the current area, so they have to go out
 * before it moves on.
 */
#include "GameRounds.h"
#include "GameKernel.h"
#include "actions/Road.h"
#include "app/AudioManager.h"
#include "app/GameApplication.h"
#include "app/Number.h"
#include "data/DataManager.h"
#include "data/ItemData.h"
#include "data/MapLevelData.h"
#include "eMoneyType.h"

namespace game {

constexpr uint MAX_SPAWNS = 32;  // what a kill mask can hold

static Shared<_stPlayerData> Account() { return GameKernel::Instance().GetPlayerData(); }
// Needs the boss types to lie side by side in the enum; a type put between these two counts as a
// boss too.
static bool IsBossRound(uint type) { return type >= eRTBossLevel && type <= eRTBossPersonal; }
static void PlayMusic() { AudioManager::PlayMusic("musicnormallevel1"); }

static int LevelBossLimit(uint uMapLevel) {
    const Row<const MapLevelData> level = Tables().GetMapLevelData(uMapLevel);
    return level ? Limit(level->GetLevelBossLimitMonster(Tables().GetVipData(Account()->ucVipLevel))) : 0;
}

// One bit for each monster: three of them give Bit(3) - 1 = 7, which is what the kills of 0, 1 and
// 2 add up to.
uint FullMask(const _stAreaInfo& area) { return Bit(uint(area.listSpawnInfo.size())) - 1; }

void GameRounds::OnMsgCallback_Round(const MSG_INFO_ROUND& message) {
    // Comes before EnterGameMap, which asks IsBossDue about this round. _bEnterGame is still
    // false, so a finished level isn't loaded here and then once more there.
    SetRoundGameInfo(message.stRoundInfo, message.idScene, message.idArea, message.uMapLev);
    if (_bEnterGame) return;
    Log::Info("服务器发来了怪物数据！波数：" + std::to_string(message.stRoundInfo->listAreaInfo.size()));
    PlayMusic();
    EnterGameMap(true);
    _bEnterGame = true;
    GameKernel::Instance().SetTodayOnlineTime(float(Account()->uTodayOnlineTime));
}

void GameRounds::SetRoundGameInfo(Shared<_stRoundInfo> info, uint idScene, uint idArea, uint uMapLev) {
    if (info->uType == eRTSurvival) return onSurvivalRound(info);
    if (info->listAreaInfo.empty() || info->listAreaInfo[0]->listSpawnInfo.empty()) return Log::Error("a round without monsters");
    // Has to precede the assignment below, since both the test and the report read the old round.
    TellNewKills();  // of those who fell while this one was on its way
    _stGameRoundInfo = info;
    _uCurrentRoundIDX = 0;
    untold.OnNewRound();
    _idCurrentScene = idScene;
    _idCurrentArea = idArea;
    _isRevivalAsked = false;
    const bool isLevelOver = std::exchange(_isLevelOver, false);
    if (uMapLev != Account()->uMapLevel || isLevelOver) Account()->uCMLKillMonster = 0;
    if (uMapLev != Account()->uMapLevel) EnterMaplevel(uMapLev);
    else if (isLevelOver && _bEnterGame) LoadScene(uMapLev);  // it was the last one, and begins anew
    if (info->uType == eRTNormal) {
        onReady4Boss(false);
        onRevive();
        PlayMusic();
    } else if (IsBossRound(info->uType)) {
        // Other bosses only interrupt the level, so its count is put aside until
        // OnKillEnoughMonsters puts it back: with 12 kills to go and a single boss it runs 12, 1,
        // 0, 12. A level boss ends the level, and nothing is kept.
        if (info->uType != eRTBossLevel) _uOldMonsterNum = _nCurrentLevelMonsterNeedCnt;
        _nCurrentLevelMonsterNeedCnt = int(info->listAreaInfo[0]->listSpawnInfo.size());
        onReady4Boss(true);
    }
}

void GameRounds::EnterGameMap(bool bFirst) {
    const Shared<_stPlayerData> account = Account();
    int need = LevelBossLimit(account->uMapLevel);
    if (bFirst) {
        // Kills from before the login count: a limit of 20 with 5 kills leaves 15. With more kills
        // than the limit the whole of it stays, and CheckGameProgressWhenFirstEnterGame goes by
        // the account's kills instead.
        if (std::cmp_greater_equal(need, account->uCMLKillMonster)) need -= int(account->uCMLKillMonster);
        _isFirstEnterGameChecked = false;
    }
    _isLevelOver = false;
    (IsBossDue() ? _uOldMonsterNum : _nCurrentLevelMonsterNeedCnt) = need;  // his death is what counts then
    onEnterGameMap();
    LoadScene(account->uMapLevel);
}

void GameRounds::EnterMaplevel(uint uLevel) {
    onLevelChange(uLevel);
    if (!Tables().GetMapLevelData(uLevel)) return;
    _nCurrentLevelMonsterNeedCnt = LevelBossLimit(uLevel);
    PlayMusic();
    LoadScene(uLevel);
}

void GameRounds::LoadScene(uint uMapLevel) {
    if (const Row<const MapLevelData> level = Tables().GetMapLevelData(uMapLevel)) onLoadScene(level->idScene, level->idArea);
    else Log::Error("no map level " + std::to_string(uMapLevel));
}

void GameRounds::OnKillAreaMonster(uint idx) {
    const Shared<_stAreaInfo> area = GetCurrentRoundAreaInfo();
    if (!area) return;
    if (idx >= MAX_SPAWNS) return Log::Error("no spawn " + std::to_string(idx));
    _nCurrentLevelMonsterNeedCnt--;
    // Kills in boss rounds run down the counter only; they don't add to the account's kills for
    // the level.
    if (_stGameRoundInfo->uType == eRTNormal) Account()->uCMLKillMonster++;
    area->uKillIDXMask |= Bit(idx);
    GameApplication::ClearLastKillLevelMonsterPassTime();
    if (_nCurrentLevelMonsterNeedCnt <= 0) OnKillEnoughMonsters();
}

Records<_stEquipItem> SpoilsOf(const _stRoundInfo& round) {
    Records<_stEquipItem> items;
    // Money is summed over the whole round: monsters with 10 and 15 coins leave one item with 25
    // in arrRandomAttr[0]. A sum of 0, or a kind without item data, leaves no item.
    uint coins = 0, exp = 0;
    for (const auto& area : round.listAreaInfo)
        for (const auto& spawn : area->listSpawnInfo) {
            items.insert(items.end(), spawn->listItemData.begin(), spawn->listItemData.end());
            coins += spawn->uCoin, exp += spawn->uExp;
        }
    for (const auto& [id, amount] : {std::pair(eMoneyCoin, coins), std::pair(eMoneyExp, exp)}) {
        if (!amount || !Tables().GetItemData(id)) continue;
        const auto item = std::make_shared<_stEquipItem>();
        item->idData = id;
        item->arrRandomAttr[0] = amount;
        items.push_back(item);
    }
    return items;
}

void GameRounds::OnKillEnoughMonsters() {
    if (!_stGameRoundInfo) return;
    const uint type = _stGameRoundInfo->uType;
    if (type == eRTNormal) {
        const Row<const MapLevelData> level = Tables().GetMapLevelData(Account()->uMapLevel);
        if (level && level->arrMonster[MapLevelData::eMLIBoss].id) return;  // his round follows
        TellAndGoOn();
        ReadyForNextLevel(true);
    } else if (type == eRTBossLevel) {
        TellAndGoOn();
        ReadyForNextLevel(false);
        // Chest indices are moved up by 100, so that chest 0 arrives as 100 and differs from the 0
        // for none.
        onBossKilled(type, SpoilsOf(*_stGameRoundInfo),
            GameKernel::Instance().HasHero() ? 100 + MapLevelData::GetGhostChest(Account()->uMapLevel) : 0);
    } else if (IsBossRound(type)) {
        onBossKilled(type, SpoilsOf(*_stGameRoundInfo), 0);
        // Put back before onReady4Boss, so that its listeners read the level's count and not the
        // spent one of the boss.
        _nCurrentLevelMonsterNeedCnt = _uOldMonsterNum;
        onReady4Boss(false);
        TellAndGoOn();
        PlayMusic();
    }
}

bool GameRounds::IsAreaDone() const {
    const Shared<_stAreaInfo> area = GetCurrentRoundAreaInfo();
    return area && area->uKillIDXMask == FullMask(*area);
}

void GameRounds::GoOn() {
    if (!IsAreaDone()) return;
    // Told while the index still points at the last area; one step later TellKills would find no
    // area and stay silent.
    if (_uCurrentRoundIDX + 1 == _stGameRoundInfo->listAreaInfo.size()) TellKills();
    _uCurrentRoundIDX++;
}

Untold::Progress GameRounds::GetProgress() const {
    if (!_stGameRoundInfo) return {};
    // When all areas are done the index is one past the end: with three areas, 3 becomes 2 and the
    // last is reported. The subtraction needs at least one area, which SetRoundGameInfo insists
    // on.
    const uint idx = std::min(_uCurrentRoundIDX, uint(_stGameRoundInfo->listAreaInfo.size()) - 1);
    return {idx, _stGameRoundInfo->listAreaInfo[idx]->uKillIDXMask, _stGameRoundInfo->uSpawnTime};
}

void GameRounds::TellKills() {
    if (IsMoreRoundWaitingKill()) untold.TellRound(GetProgress());
}

void GameRounds::TellNewKills() {
    if (!untold.GetFallen(_stGameRoundInfo).empty()) TellAndGoOn();
}

void GameRounds::TellAndGoOn() {
    TellKills();
    if (IsAreaDone()) _uCurrentRoundIDX++;
}

void GameRounds::TellBossKill() {
    const Shared<_stAreaInfo> area = GetCurrentRoundAreaInfo();
    if (!area || _stGameRoundInfo->uType != eRTBossLevel) return;
    // Reports the full mask but leaves the area's own as it is, so IsAreaDone and IsBossKilled
    // don't change by it.
    untold.TellRound({_uCurrentRoundIDX, FullMask(*area), _stGameRoundInfo->uSpawnTime});
    if (GameKernel::Instance().HasHero()) Account()->arrGhostChestAmount[MapLevelData::GetGhostChest(Account()->uMapLevel)]++;
}

void GameRounds::RequestNewRound() {
    if (!_stGameRoundInfo || IsMoreRoundWaitingKill()) return;
    // Steps back because TellKills needs a current area. A second call then returns at once, until
    // the area has been passed again.
    _uCurrentRoundIDX = uint(_stGameRoundInfo->listAreaInfo.size()) - 1;
    TellKills();
}

uint GameRounds::GetUntoldExp() const {
    uint exp = 0;
    for (const auto& monster : untold.GetFallen(_stGameRoundInfo)) exp += monster->uExp;
    return exp;
}

void GameRounds::ReadyForNextLevel(bool enterNow) {
    // Makes the next round clear the account's kills and, if it is for the same level, load the
    // scene anew.
    _isLevelOver = true;
    onReadyForNextLevel();
    if (enterNow) EnterNextLevel();
}

void GameRounds::EnterNextLevel() {
    if (const Ref<GameApplication> root = GameApplication::Instance()) root->DelayCallEnterNextLevel();
}

void GameRounds::SendReviveAction() {
    if (!_stGameRoundInfo || std::exchange(_isRevivalAsked, true)) return;  // a second one would be taken for the next round's
    _nCurrentLevelMonsterNeedCnt = LevelBossLimit(Account()->uMapLevel);
    untold.TellRevival(GetProgress());
}

void GameRounds::CheckGameProgressWhenFirstEnterGame() {
    // Without a hero the check stays open for a later call, as the flag is set only below.
    if (_isFirstEnterGameChecked || !GameKernel::Instance().HasHero()) return;
    _isFirstEnterGameChecked = true;
    if (IsBossDue()) return;  // he isn't beaten by the kills before him
    const Row<const MapLevelData> level = Tables().GetMapLevelData(Account()->uMapLevel);
    if (level && level->uBossLimitKill <= Account()->uCMLKillMonster) OnKillEnoughMonsters();
}

Shared<_stAreaInfo> GameRounds::GetCurrentRoundAreaInfo() const {
    if (!_stGameRoundInfo || !Has(_stGameRoundInfo->listAreaInfo, _uCurrentRoundIDX)) return {};
    return _stGameRoundInfo->listAreaInfo[_uCurrentRoundIDX];
}

bool GameRounds::IsBossDue() const { return IsMoreRoundWaitingKill() && IsBossRound(_stGameRoundInfo->uType); }

bool GameRounds::IsBossKilled() const {
    const Shared<_stAreaInfo> area = GetCurrentRoundAreaInfo();
    // One fallen monster is enough here, while IsAreaDone wants the full mask.
    return area && _stGameRoundInfo->uType == eRTBossLevel && area->uKillIDXMask;
}

void GameRounds::Forget() {
    _bEnterGame = _isLevelOver = _isRevivalAsked = false;
    _nCurrentLevelMonsterNeedCnt = _uOldMonsterNum = 0;
    _isFirstEnterGameChecked = true;
}

}
