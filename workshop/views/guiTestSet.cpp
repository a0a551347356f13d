// Switches parts of the loaded level on and off and tunes its light, camera and quality while the game runs. Nothing of it is stored.
#include "actors/LevelEditor.h"
#include "app/Format.h"
#include "app/GameApplication.h"
#include "engine/TopDownCamera.h"
#include "engine/describe.h"
#include "engine/physics.h"
#include "engine/scene.h"
#include "engine/terrain.h"
#include "ui/framework/guiManager.h"
#include "world/GameMapManager.h"

namespace game {

// Values flow both ways. Handlers set up in OnLoad write each change of a control into the scene,
// and controls are filled from the scene: fog, shadows and quality at each OnUpdateUI, but
// terrain, camera and point light once, when a terrain is first found.
class guiTestSet : public uiGameWnd {
    void OnLoad() override;
    void OnFrame() override;
    void OnUpdateUI() override {  // others change them, too
        SetOn("btnFog", Fog::isOn);
        RefreshShadowOption();
        RefreshQulitySettings();
    }

    template <class F> void OnToggle(std::string_view name, F call) { Bind<Toggle>(name)->OnChange(call); }
    // The name is that of the parent; the slider itself is its child called Slider.
    template <class F> void OnSlider(std::string_view name, F call) { Bind<Slider>(std::string(name) + "/Slider")->OnChange(call); }
    void SetOn(std::string_view name, bool on) { Bind<Toggle>(name)->SetOn(on); }
    void SetValue(std::string_view name, float value) { Bind<Slider>(std::string(name) + "/Slider")->SetValue(value); }

    void UpdateTerrainInfo();
    void RefreshShadowOption();
    void RefreshQulitySettings();
    static void SetQualitySettings(std::string_view name);
    void OnClickTestShowModel(bool on);
    void EnableShadow(bool on, Light::Shadow kind) {
        // Acts on switching on only. When another kind is chosen, the toggle that goes off must
        // not undo it.
        if (on) DirectionalLight()->Get<Light>()->SetShadows(kind);
    }
    void EnableShadowPropertyInCurScene(bool enable);
    static void EnableShadowProperty(Ref<SceneObject> go, bool enable);

    // What is found once is kept, so that it can be shown again.
    static Ref<SceneObject> Keep(Ref<SceneObject>& kept, std::initializer_list<std::string_view> names) {
        // The names are tried in order and the first active object found is kept; after that no
        // search is made, so switching the object off does not lose it.
        for (const auto name : names)
            if (!kept) kept = Scenes::FindActive(name);
        return kept;
    }
    Ref<SceneObject> AllModels() { return Keep(_goAllModels, {"ModelMovable", "Monsters Group"}); }
    Ref<SceneObject> Ground() { return Keep(_goTerrain, {"Terrain"}); }
    Ref<SceneObject> PointLight() { return Keep(_goPointLight, {"Point light", "lightOnHead"}); }
    Ref<SceneObject> BakedLight() { return Keep(_goDirLightNoShadow, {"DirectionalLightBaked"}); }
    Ref<SceneObject> DirectionalLight();
    static Ref<TopDownCamera> Rig() { return GameApplication::Instance()->GetMainCamera()->Get<TopDownCamera>(); }

    Ref<SceneObject> _goAllModels, _goTerrain, _goDirLight, _goPointLight, _goDirLightNoShadow, _goWalkable;
    bool _needUpdUI = true;
};
static Registered<guiTestSet> registered;

// Toggle and quality level. The rows must stand in the order of the engine's levels, because
// RefreshQulitySettings compares the row number with Quality::Index, though SetQualitySettings
// searches by name.
static constexpr std::pair<const char*, const char*> s_qualities[] = {{"btnVeryLow", "Very Low"}, {"btnLow", "Low"},
    {"btnMedium", "Medium"}, {"btnHigh", "High"}, {"btnVeryHigh", "Very High"}, {"btnUltra", "Ultra"}};
static constexpr std::pair<const char*, Light::Shadow> s_shadows[] = {{"btnShadow", Light::Shadow::None},
    {"btnSoftShadow", Light::Shadow::Soft}, {"btnHardShadow", Light::Shadow::Hard}};

// Ties one slider to one terrain setting: the control's name, the format of its label, and how the
// value is read and written. Plain function pointers let the table be constexpr.
struct GroundSlider {
    const char *name, *text;
    float (*get)(const Terrain& ground);
    void (*set)(Terrain& ground, float value);
};
// The member is a template argument, so the lambdas capture nothing and can turn into plain
// function pointers.
template <float Terrain::Growth::* Value> static constexpr GroundSlider ForGrowth(const char* name, const char* text) {
    return {name, text, [](const Terrain& ground) { return ground.growth.*Value; },
        [](Terrain& ground, float value) { ground.growth.*Value = value; }};
}
// A new row is enough to get a slider both handled in OnLoad and filled in UpdateTerrainInfo. The
// names must match the window's controls, so their spelling is to be kept. Max Mesh Tree cuts the
// value to a whole number, 50.9 to 50; Wind of Grass writes one value to three settings but reads
// back only windSpeed.
static constexpr GroundSlider s_ground[] = {
    {"sliderPixleError", "Pixel Error:{0:0.##}", [](const Terrain& ground) { return ground.PixelError(); },
        [](Terrain& ground, float value) { ground.SetPixelError(value); }},
    ForGrowth<&Terrain::Growth::baseMapDistance>("sliderBaseMapDist", "Base Map Dist:{0:0.##}"),
    ForGrowth<&Terrain::Growth::detailDistance>("sliderDetailDistance", "Detail Distance:{0:0.##}"),
    ForGrowth<&Terrain::Growth::detailDensity>("sliderDetailDesity", "Detail Desity:{0:0.##}"),
    ForGrowth<&Terrain::Growth::treeDistance>("sliderTreeDistatnce", "Tree Distatnce:{0:0.##}"),
    ForGrowth<&Terrain::Growth::fadeLength>("sliderFadeLength", "Fade Length:{0:0.##}"),
    ForGrowth<&Terrain::Growth::billboardStart>("sliderBillboardStart", "Billboard Start:{0:0.##}"),
    {"sliderMaxMeshTree", "Max Mesh Tree:{0:0.##}", [](const Terrain& ground) { return float(ground.growth.mostMeshTrees); },
        [](Terrain& ground, float value) { ground.growth.mostMeshTrees = int(value); }},
    {"sliderWind", "Wind of Grass:{0:0.##}", [](const Terrain& ground) { return ground.growth.windSpeed; },
        [](Terrain& ground, float value) { ground.growth.windSpeed = ground.growth.windAmount = ground.growth.windStrength = value; }},
};

Ref<SceneObject> guiTestSet::DirectionalLight() {
    // Keep stores the scene's own light if there is one; otherwise the Key object of the
    // environment is stored, and while there is neither, each call searches again.
    if (!Keep(_goDirLight, {"DirectionalLight", "Directional light"}))
        // The level brings its own.
        if (const auto light = GameMapManager::Instance()->GetEnvironment()) _goDirLight = light->Object()->Find("Key");
    return _goDirLight;
}

void guiTestSet::OnLoad() {
    // The switch that opens this window sits in the fight window, which must therefore exist
    // before this one loads.
    const Ref<SceneObject> opener = guiManager::GetWnd(eUIFight)->Bind("btnShowSet");
    opener->SetActive(true);
    opener->Get<Toggle>()->OnChange([](bool on) { guiManager::ShowWnd(eUITestSet, on); });

    OnToggle("btnModel", [this](bool on) { OnClickTestShowModel(on); });
    OnToggle("btnTerrain", [this](bool on) { Ground()->SetActive(on); });
    OnToggle("btnFog", [](bool on) { Fog::isOn = on; });
    OnToggle("btnRecvShadow", [this](bool on) { EnableShadowPropertyInCurScene(on); });
    OnToggle("btnCollider", [this](bool on) { Keep(_goWalkable, {"Walkable"})->Get<Collider>()->SetEnabled(on); });
    // The two directional lights take turns: one goes on as the other goes off.
    OnToggle("btnSwitchLight", [this](bool on) { DirectionalLight()->SetActive(on), BakedLight()->SetActive(!on); });
    for (const auto& [name, kind] : s_shadows) OnToggle(name, [this, kind](bool on) { EnableShadow(on, kind); });

    OnSlider("Slider(Camera Height)", [](float value) { Rig()->height = value; });
    OnSlider("Slider(Camera Depth)", [](float value) { Rig()->depth = value; });
    OnSlider("Slider(Camera FOV)", [](float value) { Rig()->fFOV = value; });
    OnToggle("btnPointlight", [this](bool on) { PointLight()->SetActive(on); });
    OnSlider("sliderPointRange", [this](float value) { PointLight()->Get<Light>()->SetRange(value); });
    OnSlider("sliderPointIntensity", [this](float value) { PointLight()->Get<Light>()->SetIntensity(value); });

    // 3 is the step of btnEnvHigh below and 0 that of btnEnvVeryLow.
    OnToggle("btnEnv", [](bool on) { GameMapManager::Instance()->RefreshEnvObj(on ? 3 : 0); });
    OnToggle("btnDrawTerrain", [this](bool on) { Ground()->Get<Terrain>()->SetDrawn(on); });
    // The rows are static, so the handlers may hold references to them after this loop.
    for (const GroundSlider& slider : s_ground)
        OnSlider(slider.name, [this, &slider](float value) {
            Bind<Label>(std::string(slider.name) + "/text")->SetText(Format(slider.text, {value}));
            if (const Ref<Terrain> terrain = Ground()->Get<Terrain>()) slider.set(*terrain, value);
        });

    for (const auto& [name, quality] : s_qualities)
        OnToggle(name, [quality](bool on) {
            if (on) SetQualitySettings(quality);
        });
    int step = 0;
    for (const char* name : {"btnEnvVeryLow", "btnEnvLow", "btnEnvMid", "btnEnvHigh"}) {
        // step is captured by value, so the four handlers keep 0, 1, 2 and 3 while the variable
        // goes on.
        OnToggle(name, [step](bool on) {
            if (on) GameMapManager::Instance()->RefreshEnvObj(step);
        });
        ++step;
    }
}

void guiTestSet::OnFrame() {
    if (!_needUpdUI) return;
    // Repeated in each frame until the terrain is found; after that the baked light is left to
    // btnSwitchLight.
    BakedLight()->SetActive(false);
    UpdateTerrainInfo();
}

void guiTestSet::UpdateTerrainInfo() {
    const Ref<Terrain> terrain = Ground()->Get<Terrain>();
    // The flag stays set here, so OnFrame tries again in the next frame.
    if (!terrain) return;
    _needUpdUI = false;
    SetOn("btnDrawTerrain", terrain->IsDrawn());
    for (const GroundSlider& slider : s_ground) SetValue(slider.name, slider.get(*terrain));
    SetValue("Slider(Camera Height)", Rig()->height);
    SetValue("Slider(Camera Depth)", Rig()->depth);
    SetValue("Slider(Camera FOV)", Rig()->fFOV);
    if (const Ref<Light> light = PointLight()->Get<Light>())
        SetValue("sliderPointRange", light->Range()), SetValue("sliderPointIntensity", light->Intensity());
}

void guiTestSet::RefreshShadowOption() {
    const Ref<Light> light = DirectionalLight()->Get<Light>();
    // With no light all three go off, even btnShadow, which otherwise stands for a light without
    // shadows.
    for (const auto& [name, kind] : s_shadows) SetOn(name, light && light->Shadows() == kind);
}

void guiTestSet::RefreshQulitySettings() {
    for (size_t i = 0; i < std::size(s_qualities); ++i) SetOn(s_qualities[i].first, Quality::Index() == int(i));
}

void guiTestSet::SetQualitySettings(std::string_view name) {
    const auto& names = Quality::Names();
    // The position in the list of names is the index to select; an unknown name changes nothing.
    if (const auto found = std::ranges::find(names, name); found != names.end()) Quality::Select(int(found - names.begin()));
}

void guiTestSet::OnClickTestShowModel(bool on) {
    const Ref<SceneObject> models = AllModels();
    models->SetActive(on);
    // The number is taken at the moment of the click and does not follow monsters that come or go
    // later.
    Bind<Label>("btnModel/text")->SetText(on ? Format("怪物数量:{0}", {models->ChildCount()}) : "是否显示怪物");
}

void guiTestSet::EnableShadowPropertyInCurScene(bool enable) {
    // Goes through the roots of every scene listed. Only renderers that exist now are changed;
    // models created later keep their own settings.
    for (int scene = 0; scene < Scenes::Count(); ++scene)
        for (const Ref<SceneObject>& root : Scenes::At(scene)->Children()) EnableShadowProperty(root, enable);
}

void guiTestSet::EnableShadowProperty(Ref<SceneObject> go, bool enable) {
    for (const Ref<Renderer>& model : go->GetBelow<Renderer>()) {
        model->SetCastsShadow(enable);
        model->SetReceivesShadow(enable);
    }
}

}
