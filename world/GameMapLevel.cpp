// Building a level in three frames, and its scenery by graphics quality.
#include "GameMapManager.h"
#include "actors/LevelEditor.h"
#include "actors/LevelObject.h"
#include "data/DataManager.h"
#include "data/MapLevelData.h"
#include "engine/navigation.h"
#include "engine/scene.h"
#include "engine/terrain.h"

namespace game {

enum { Low = 1, Medium, High };  // of Quality::Index()

// Of a layout, and the lowest quality that has them.
static constexpr struct {
    const char* name;
    // 0 stands for a group that isn't switched: it is made at any quality, and
    // UpdateLevelGameObjects passes it over. The order of the rows gives the index into _envObjs.
    int quality;
} Groups[] = {{"LevelObjsBase", 0}, {"LevelObjsLow", Medium}, {"LevelObjsMid", High}, {"LevelObjsHigh", High}};

// _bLevelLoading is false while steps remain and true once the level stands. Clearing it makes
// OnFrame call RunLevelStep, one step a frame.
void GameMapManager::StartLoadLevel() {
    if (_szLastSceneName.empty()) return;  // no scene, no level
    _bLevelLoading = false;
    _uLoadingLevelStep = 0;
    LoadLevel();
}

// Only puts the bare layout in place; spawn points and scenery follow in RunLevelStep. The actors
// stay paused from here until EnterGame.
void GameMapManager::LoadLevel() {
    _isPauseUpdate = true;
    _rootOfGame->SetActive(true);  // a fight elsewhere has hidden it
    CleanGameData(true);
    Scenes::FindActive("Directional light")->SetActive(false);  // the layout has lights of its own
    // Must follow CleanGameData(true), which sets _curEnvSetIdx to 0. Without a hero or a table
    // row for his level it stays 0.
    if (_selfPlayer)
        if (const Row<const MapLevelData> level = Tables().GetMapLevelData(_selfPlayer->GetPlayerData()->uMapLevel))
            _curEnvSetIdx = level->idEnvSet;
    _curLevelGo = Tables().Load<Template>("Levels/" + _szLastSceneName)->Instantiate(_rootOfGame);
}

// Step 0 reads the spawn points, step 1 makes the scenery and warms up resources, step 2 declares
// the level ready. A step that fails is logged, and the count goes on regardless. _bLevelLoading
// is set before the event, so listeners who ask IsLoading() don't find the level still under
// construction.
void GameMapManager::RunLevelStep() {
    const uint step = _uLoadingLevelStep++;
    if (step == 0 && !LoadSpawnPoints()) Log::Error("Load Level SpawnPoins!");
    if (step == 1 && !LoadLevelGameObjects()) Log::Error("Load Level GameObjects!");
    if (step == 1) GetReadyToFight();
    if (step < 2) return;
    _bLevelLoading = true;
    onLevelLoaded();
}

bool GameMapManager::LoadSpawnPoints() {
    if (!_curLevelGo) return false;
    for (const Ref<LevelEditor>& way : _curLevelGo->GetBelow<LevelEditor>(Inactive::Skip)) {
        if (way->wayType != LevelEditor::NormalLevel) continue;
        _curLevelInfo = way;
        for (size_t i = 0; i < way->waypoints.size(); ++i) {
            const Ref<WayPointAttr> point = way->waypoints[i]->Get<WayPointAttr>();
            // Points with no spawn places are left out, so a waypoint found in _dicNPCSpawnPoints
            // has at least one; GetBossSpawnPosition relies on that.
            if (!point || point->isJustForEditor || point->spawnPoint.empty() || point->WayIndex() < 0) continue;
            // This is the position in the way, counting skipped points too: if point 1 is skipped,
            // its neighbours keep 0 and 2. The map's key is WayIndex(), a separate number.
            point->SiblingIndex = int(i);
            point->CalculateWeight();
            _dicNPCSpawnPoints[point->WayIndex()] = point->spawnPoint;
        }
    }
    // Comes before ResetFogs, which takes its values from the environment set of _curLevelInfo.
    _curLevelInfo->SetEnvIdx(_curEnvSetIdx);
    ResetFogs(false);
    return true;
}

bool GameMapManager::LoadLevelGameObjects() {
    if (!_curLevelGo) return false;
    for (const Ref<SceneObject>& child : _curLevelGo->Children())
        for (size_t group = 0; group < std::size(Groups); ++group) {
            // At Medium the groups "LevelObjsBase" and "LevelObjsLow" are made, while the two that
            // need High keep empty lists.
            if (child->Name() != Groups[group].name || Quality::Index() < Groups[group].quality) continue;
            // The made objects are remembered by group, for CleanGameData to destroy,
            // RefreshEnvObj to switch and GetSceneryBefore to search.
            for (const Ref<LevelObject>& place : child->GetBelow<LevelObject>(Inactive::Skip))
                if (const Ref<SceneObject> object = place->CreateLevelObj()) _envObjs[group].push_back(object);
        }
    UpdateTerrainPixelError();
    return true;
}

void GameMapManager::GetReadyToFight() const {  // or the picture would stand still when the first monsters appear
    // The answer is thrown away; the call is made so that the first search of the mesh happens now
    // and not during the fight.
    NavMesh::Nearest({}, 1);
    static bool areEffectsReady = false;  // they stay so
    // exchange returns the old value and leaves true, so this block runs once in the life of the
    // program. The monsters' models below are prepared anew for each level.
    if (!std::exchange(areEffectsReady, true)) {
        for (const Ref<Template>& effect : Resources::All<Template>("fx")) effect->GetReady();
        Resources::Load<Template>("prefabs/Dissolving")->GetReady();  // the dead
    }
    const DataManager& tables = Tables();
    if (!_selfPlayer) return;
    if (const Row<const MapLevelData> level = tables.GetMapLevelData(_selfPlayer->GetPlayerData()->uMapLevel))
        for (const MonsterData& monster : level->arrMonster)
            if (const Row<const ModelData> model = tables.GetModelData(monster.idModel))
                tables.Load<Template>(std::string(model->szPrefab))->GetReady();
}

// Scenery and fog

void GameMapManager::UpdateLevelGameObjects() {
    // A change of quality can arrive while no level stands.
    if (!_curLevelGo) return;
    for (const auto& [name, quality] : Groups)
        if (quality) _curLevelGo->Find(name)->SetActive(Quality::Index() >= quality);
    UpdateTerrainPixelError();
}

void GameMapManager::UpdateTerrainPixelError() {
    const int quality = Quality::Index();
    // A larger error means coarser ground that costs less to draw.
    Scenes::FindActive("Terrain")->Get<Terrain>()->SetPixelError(quality < Medium ? 200 : quality == Medium ? 100 : 50);
}

void GameMapManager::ConfigFogOpenClose() {
    const Ref<FogLevelCfg> wish = _curLevelGo->Get<FogLevelCfg>();
    // A layout can name the lowest quality for its fog: with 2 it shows from Medium on. Without a
    // FogLevelCfg it needs High.
    Fog::isOn = Quality::Index() >= (wish ? wish->_fogNeedQualityLevel : High);
}

Ref<EnvironmentSet> GameMapManager::GetEnvironment() { return _curLevelInfo ? _curLevelInfo->GetTheEnvironmnetSet() : nullptr; }

void GameMapManager::ResetFogs(bool changeColor) {
    const Ref<EnvironmentSet> light = GetEnvironment();
    if (!light) return;
    ConfigFogOpenClose();
    if (changeColor) Fog::color = light->normalFogColor;
    Fog::start = light->fogStart;
    Fog::end = light->fogEnd;
}

std::vector<Ref<SceneObject>> GameMapManager::GetSceneryBefore(Point camera, Point target) const {
    constexpr float near = 5, wide = 2, behind = .75f;  // whatever is near fills the picture, beside whom it looks at nothing disturbs
    // Heights are dropped, so things are judged by where they stand on the ground.
    const auto flat = [](Point way) { return Point{way.x, 0, way.z}; };
    const Point view = flat(target - camera);
    std::vector<Ref<SceneObject>> found;
    for (const auto& group : _envObjs)
        for (const auto& thing : group) {
            if (!thing->IsActiveInTree() || thing->Get<Renderer>()->Mesh() == "plane") continue;  // lies on the ground
            const Point way = flat(thing->Position() - camera);
            // How far along the line of sight the thing stands: 0 at the camera, 1 at the target.
            // With the target 10 ahead, a thing 6 ahead and 1 aside has share 0.6 and is found; at
            // 8 ahead its share of 0.8 is past .75 and it stays. With the camera straight above
            // the target this is 0 / 0, the comparisons fail, and only the rule for near things
            // applies, which holds in any direction.
            const float share = way.Dot(view) / view.Dot(view);
            if (way.Length() < near || (share > 0 && share < behind && (way - view * share).Length() < wide)) found.push_back(thing);
        }
    return found;
}

// Repeating the last step does nothing. Step 2 shows groups 1 and 2 and hides 3; group 0 is left
// alone.
void GameMapManager::RefreshEnvObj(int step) {
    if (std::exchange(_curType, step) == step) return;
    for (size_t group = 1; group < _envObjs.size(); ++group)
        for (const auto& object : _envObjs[group]) object->SetActive(step >= int(group));
}

}
