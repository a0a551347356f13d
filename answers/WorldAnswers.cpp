/*
 * Turns what the rounds and activities report into deeds of the map, the hero and the windows.
 * Connect ties each signal to a small handler, most of which only pass it on. A change of level
 * cleans the map before the hero enters it, and a killed boss leads through the spoils window to
 * the next level. While the hero is in a game copy, some signals are held back so as not to
 * disturb it.
 */
#include "Answers.h"
#include "actors/GameTipManager.h"
#include "data/MapLevelData.h"
#include "data/Pages.h"
#include "data/eCommonTipType.h"
#include "data/eLockType.h"
#include "net/GameKernel.h"
#include "net/GameRounds.h"
#include "net/actions/Road.h"
#include "ui/framework/Hero.h"
#include "ui/framework/Managers.h"
#include "ui/framework/guiCommonShow.h"
#include "ui/framework/guiManager.h"
#include "ui/screen/guiFight.h"
#include "world/GameActivityManager.h"
#include "world/GameMapManager.h"

namespace game {

static Ref<GameMapManager> Map() { return GameMapManager::Instance(); }
static Ref<guiFight> Screen() { return guiManager::GetWnd<guiFight>(); }

// Only tells him so; the callers go on with the level all the same.
static void TellIfUnknown(uint uLevel) {  // the server has newer tables
    if (!Tables().GetMapLevelData(uLevel)) guiManager::Open(eDlgCommon, eCommonTip_actionKickErrorNetVersion);
}

// The map is cleaned first, so that the hero enters the new level without what was left of the old
// one. Without a hero only the cleaning is done.
static void OnLevelChange(uint uLevel) {
    TellIfUnknown(uLevel);
    Map()->CleanGameData(false);
    if (const auto hero = Hero()) hero->EnterMapLevel(uLevel);
}

// A revival that comes when there is no hero, or when he is alive, is ignored.
static void OnRevive() {
    if (const auto hero = Hero(); hero && hero->IsDead()) Map()->OnPlayerRevive();
}

// The flag is set both ways, but the boss is prepared only when it is due.
static void OnReady4Boss(bool isDue) {
    Map()->SetReady4Boss(isDue);
    if (isDue) Map()->Ready2SpawnBoss();
}

// The hero goes on once what he has won was seen; he waits for no tap.
static void OnBossKilled(uint type, const Records<_stEquipItem>& items, uint idChest) {
    GameKernel::Instance().listWon = items;
    // The chest joins the list only if the round gave one and chests are open to him.
    if (idChest && Mine().IsOpen(eLTChestActivity)) GameKernel::Instance().listWon.push_back(Item::New(idChest)->GetInfo());
    // The last value is counted from eRTBossLevel, so the boss of a level gives 0.
    guiManager::Open(eDlgCommonShow, eResultSpoils, 164, type - eRTBossLevel);
    // After other kinds of boss the window stays until it is closed, and no level follows from
    // here.
    if (type != eRTBossLevel) return;
    // Asks again and again whether to go on. The time limit is fixed at the kill: a boss killed at
    // 100 holds him until 108 at the latest, or less if the window has lost its result before.
    Map()->Every("go on", 1, .2f, [until = Clock::Time() + 8] {
        const Ref<guiCommonShow> shown = guiManager::GetWnd<guiCommonShow>();
        if (shown->HasResult() && Clock::Time() < until) return;
        // Cancelled before the level is entered, so that this step is done once for each kill.
        Map()->Cancel("go on");
        if (shown->HasResult()) shown->Leave();
        GameRounds::Instance().EnterNextLevel();
    });
}

static const Answers world{[] {
    GameRounds::onLevelChange.Connect(OnLevelChange);
    GameRounds::onEnterGameMap.Connect([] {
        guiManager::HideWnd(eUILoadingType);
        TellIfUnknown(Me()->uMapLevel);
    });
    GameRounds::onLoadScene.Connect([](uint idScene, uint idArea) {
        // Or he finds it when he is back.
        if (!Map()->IsInGameCopy()) Map()->StartLoadScene(GameMapManager::GenerateSceneName(idScene, idArea));
    });
    GameRounds::onRevive.Connect(OnRevive);
    GameRounds::onReady4Boss.Connect(OnReady4Boss);
    GameRounds::onReadyForNextLevel.Connect([] {
        Map()->EnterNextLevel();
        GameTipManager::ClearAllTips();
    });
    GameRounds::onBossKilled.Connect(OnBossKilled);
    // In a game copy the windows are left alone, but the round is handed on in either case.
    GameRounds::onSurvivalRound.Connect([](Shared<_stRoundInfo> round) {
        if (!Map()->IsInGameCopy()) guiManager::HideAllSystemWnd();  // it begins whatever he does
        GameActivityManager::Instance()->SetRoundGameInfo(round);
    });
    GameActivityManager::onNameTip.Connect(
        [](const std::string& title, const std::string& name) { Screen()->ShowLevelName(true, title, name); });
    GameActivityManager::onReadyTip.Connect([](bool show) { Screen()->ShowReadyTip(show); });
    GameActivityManager::onWorldBossRevive.Connect([](bool show) { Screen()->ShowWorldBossRevive(show); });
    GameMapManager::onLevelLoaded.Connect([] { guiManager::UpdateFullWndRender(); });
}};

}
