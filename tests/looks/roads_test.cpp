// Places of the road: three fights, and the entrance and fight of the boss. With QUALITY=1 to 3 in the environment (Low, Medium, High) all,
// with LEVEL=2 that of this map level, else the first.
#include "actors/LevelEditor.h"
#include "app/GameApplication.h"
#include "data/MapLevelData.h"
#include "engine/scene.h"
#include "hero_windows.h"
#include "net/GameRounds.h"
#include "net/actions/Road.h"
#include "tests/folders.h"
#include "ui/framework/Hero.h"

namespace game {

struct Roads : HeroWindows {
    static Ref<GameMapManager> Map() { return GameMapManager::Instance(); }
    static void Until(const std::function<bool()>& isSo) {  // unseen, which is quick
        for (int steps = 0; !isSo(); Engine::Step(.02f)) ASSERT_LT(steps++, 5000);
    }
    static void Open(const MapLevelData& level) {
        Hero()->GetPlayerData()->uMapLevel = level.uLevel;
        Map()->StartLoadScene(GameMapManager::GenerateSceneName(level.idScene, level.idArea));
        Until([] { return guiManager::IsOpen(eUIFight) && !guiManager::IsOpen(eUILoadingType) && !guiManager::IsOpen(eUICloud); });
    }
    static void SendWave(int waypoint) {  // no server deals rounds here
        const Row<const MapLevelData> level = Tables().GetMapLevelData(Hero()->GetPlayerData()->uMapLevel);
        const auto& places = Map()->CurLevelInfo()->waypoints.at(size_t(waypoint))->Get<WayPointAttr>()->spawnPoint;
        for (uint i = 0; i < level->uAreaMonsterMax && !Map()->Ready4Boss(); i++)
            Endure(Map()->AddMonster(waypoint, level->arrMonster[i % 3].id, places.at(i)->Position(), false, 1));
    }
    static void Endure(Ref<Role> enemy) { enemy.As<Monster>()->SetMaxHP(100'000'000); }  // until the picture is taken
};

TEST_F(Roads, Places) {
    std::filesystem::create_directories(InBuild("pictures/roads"));
    const char* quality = std::getenv("QUALITY");
    Quality::Select(quality ? std::atoi(quality) : 3);
    WayPointAttr::onBorn.Connect(Map(), SendWave);
    const Ref<SceneObject> camera = GameApplication::Instance()->GetMainCamera();  // off since the login
    camera->SetActive(true);
    camera->Parent()->SetActive(true);
    const char* one = std::getenv("LEVEL");
    std::set<std::tuple<uint, uint, uint>> seen;  // after the last place the first returns
    for (uint mapLevel = one ? uint(std::atoi(one)) : 1; const auto level = Tables().GetMapLevelData(mapLevel); mapLevel++) {
        if (!seen.emplace(level->idScene, level->idArea, level->idEnvSet).second) break;
        Open(*level);
        guiManager::HideWnd(eDlgHelp);
        const auto draw = [&](const std::string& what) { Draw(Format("roads/{0}_{1}_{2}", {Quality::Index(), mapLevel, what}), 4); };
        for (const char* fight : {"1", "2", "3"}) {
            Until([] { return bool(Hero()->GetAttackTarget()); });
            for (int i = 0; i < 150; i++) Engine::Step(.02f);
            guiManager::HideWnd(eDlgHelp);
            draw(fight);
            Map()->KillAllMonster();
            Until([] { return !Hero()->GetAttackTarget(); });
        }
        const auto round = std::make_shared<_stRoundInfo>();
        round->uType = eRTBossLevel;
        round->listAreaInfo.push_back(std::make_shared<_stAreaInfo>());
        round->listAreaInfo[0]->listSpawnInfo.push_back(std::make_shared<_stSpawnInfo>(level->arrMonster[MapLevelData::eMLIBoss].id));
        Map()->Ready2FightBoss(eRTBossLevel, level->arrMonster[MapLevelData::eMLIBoss].id);
        GameRounds::Instance().SetRoundGameInfo(round, level->idScene, level->idArea, mapLevel);
        Endure(Map()->GetLiveBoss());
        for (const char* moment : {"entrance", "name"}) {
            for (int i = 0; i < 25; i++) Engine::Step(.02f);
            draw(moment);
        }
        Until([] { return bool(Hero()->GetAttackTarget()); });
        for (int i = 0; i < 100; i++) Engine::Step(.02f);
        draw("boss");
        Map()->KillAllMonster();
        Map()->SetReady4Boss(false);
        if (one || !quality) break;
    }
    Map()->EnterNextLevel();  // the hero stands, or he would notice each minute that there is no link
}

}
