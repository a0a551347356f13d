/*
 * Plays an effect once per round of a named clip on the Animator. OnStart loads the delay, and
 * OnFrame counts it down while that clip runs, calls Play, then measures one clip length before it
 * arms itself again. Play checks whose model this is, lets FindWhom choose the actor and places
 * the effect there.
 */
#include "EffectOnAnim.h"
#include "PetController.h"
#include "SfxManager.h"
#include "engine/describe.h"
#include "engine/engine.h"

namespace game {

static Registered<EffectOnAnim> registered;

void EffectOnAnim::Describe(Class& c) {
    c.Field("_strAnimName", &EffectOnAnim::_strAnimName)
        .Field("_fDelay", &EffectOnAnim::_fDelay)
        .Field("_bWorldPosition", &EffectOnAnim::_bWorldPosition);
    c.Field("_linkType", &EffectOnAnim::_linkType, {"self", "lord", "target"})
        .Field("_prefabFX", &EffectOnAnim::_prefabFX)
        .Field("_bSoulSkill", &EffectOnAnim::_bSoulSkill);
}

void EffectOnAnim::OnFrame() {
    const Ref<Clip> clip = Get<Animator>()->CurrentClip();
    if (!clip) return;
    // The delay is the last term, so it runs down only while the right clip plays and nothing was
    // shown yet. With _fDelay 0 the first such frame plays at once.
    if (!_played && clip->Name() == _strAnimName && (_fDelayTime -= Clock::Delta()) <= 0) {
        _played = true;
        _fAnimTime = 0;
        Play();
    }
    if (_fAnimTime >= clip->Length()) {  // once a round of the clip
        _played = false;
        _fAnimTime = 0;
        _fDelayTime = _fDelay;
    } else {
        _fAnimTime += Clock::Delta();
    }
}

Ref<Role> EffectOnAnim::FindWhom(Ref<Role> self) const {
    if (_linkType == eELTMySelf) return self;
    if (_linkType == eELTAttackTarget) return self->GetAttackTarget();
    return self->roleType() == RT_PET ? self->GetOwner() : nullptr;
}

void EffectOnAnim::Play() {
    const Ref<RoleController> controller = Get<RoleController>();
    const Ref<Role> self = controller ? controller->GetRole() : nullptr;
    if (!self || (self->roleType() != RT_PET && self->roleType() != RT_MONSTER)) return;
    // Applies to pets only; a monster ignores _bSoulSkill.
    if (const Ref<Pet> pet = self.As<Pet>(); pet && pet->isSoulSkillNow() != _bSoulSkill) return;
    const Ref<Role> whom = FindWhom(self);
    const Ref<SceneObject> model = whom ? whom->transform() : nullptr;
    if (!model) return;
    const Ref<SceneObject> effect = _prefabFX->Instantiate(model->Position(), model->Rotation());
    if (effect && !effect->Get<FadeOutInTime>()) Log::Error("FadeOutInTime is missing", effect);
    // Keep::World holds the place and turn just given. Under the model's parent the effect does
    // not follow the model.
    effect->SetParent(_bWorldPosition ? model->Parent() : model, Keep::World);
}

}
