/*
 * Turns named moments of a fight into effect objects in the scene. Calls come in two ways: a clip
 * reaches PlaySFX on a config of its model, while Play goes through the configs below the manager
 * and picks those with the name. Both end in AddSfx, which settles whom the effect belongs to,
 * where it hangs, and whether it comes now or after a delay.
 */
#include "SfxManager.h"
#include "RoleController.h"
#include "app/Encoding.h"
#include "engine/describe.h"

namespace game {

static Registered<SfxManager, SfxConfig, FadeOutInTime> registered;

void FadeOutInTime::Describe(Class& c) { c.Field("lifeCycle", &FadeOutInTime::lifeCycle); }

void SfxConfig::Describe(Class& c) {
    c.Field("_typeRole", &SfxConfig::_typeRole, {"player", "teammate", "monster", "pet"}).Field("_strParamName", &SfxConfig::_strParamName);
    c.Field("_uLinkType", &SfxConfig::_uLinkType, {"self", "selfNode", "selfPlace", "target", "targetNode", "targetPlace"});
    c.Field("_strLinkNode", &SfxConfig::_strLinkNode).Field("_fSecond", &SfxConfig::_fSecond).Field("delay", &SfxConfig::delay);
    c.Field("_strPrefab", &SfxConfig::_strPrefab).Operation("PlaySFX", &SfxConfig::PlaySFX);
}

void SfxConfig::PlaySFX(std::string param) {
    if (!EqualNoCase(param, _strParamName)) return;
    Ref<RoleController> controller;
    // A hero's clips run on his body.
    for (Ref<SceneObject> at = Object(); at && !controller; at = at->Parent()) controller = at->Get<RoleController>();
    const Ref<Role> self = controller ? controller->GetRole() : nullptr;
    if (self && self->roleType() == _typeRole) SfxManager::AddSfx(*this, self, self->GetAttackTarget());
}

void SfxManager::AddSfx(const SfxConfig& config, Ref<Role> self, Ref<Role> target) {
    const Ref<SfxManager> manager = Instance();
    // The link types before eSfxLinkTraget belong to self, the rest to the target, so the order of
    // the enum decides here and in Play. Without a manager, a model or the named node nothing is
    // shown.
    const Ref<Role> whom = config._uLinkType < eSfxLinkTraget ? self : target;
    const Ref<SceneObject> model = whom ? whom->transform() : nullptr;
    if (!manager || !model) return;
    const bool isNode = config._uLinkType == eSfxLinkSelfNode || config._uLinkType == eSfxLinkTargetNode;
    const bool isPlace = config._uLinkType == eSfxLinkSelfWorldPosition || config._uLinkType == eSfxLinkTargetWorldPosition;
    Ref<SceneObject> at = model;
    if (isNode && config._strLinkNode.empty()) at = manager->Object();
    else if ((isNode || isPlace) && !config._strLinkNode.empty()) at = model->Find(config._strLinkNode);
    if (!at) return;
    // Captured by value, since a delayed call outlives this one. The place is read now, so the
    // effect appears where its bearer stood, and the parent is tested again when the time comes.
    const auto show = [parent = isPlace ? manager->Object() : at, place = isPlace ? at->Position() : Point{}, seconds = config._fSecond,
                          prefab = config._strPrefab] {
        const Ref<SceneObject> effect = parent ? Resources::Load<Template>("fx/" + prefab)->Instantiate(parent) : nullptr;
        if (!effect) return;
        effect->SetLocalPosition(place);
        if (seconds > 0) effect->Add<FadeOutInTime>()->lifeCycle = seconds;
    };
    if (config.delay > 0) manager->After("", config.delay, show);
    else show();
}

void SfxManager::Play(std::string_view name, Ref<Role> self, const IGameManager::Targets& targets) {
    const Ref<SfxManager> manager = Instance();
    if (!manager) return;
    for (const Ref<SfxConfig>& config : manager->GetBelow<SfxConfig>()) {
        if (config->_strParamName != name) continue;
        // One effect for self, however many were hit; the other links give one per target, and
        // none for an empty list.
        if (config->_uLinkType < eSfxLinkTraget) AddSfx(*config, self, {});
        else
            for (const Ref<Role>& target : targets) AddSfx(*config, self, target);
    }
}

}
