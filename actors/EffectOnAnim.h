#pragma once
// On the model of a monster or companion: an effect that goes with one of its clips.
#include "Role.h"
#include "engine/assets.h"

namespace game {

enum eEffectLinkType { eELTMySelf, eELTMyLord, eELTAttackTarget };

class EffectOnAnim : public Component {
public:
    static void Describe(Class& c);
    void OnStart() override { _fDelayTime = _fDelay; }
    void OnFrame() override;

private:
    void Play();
    Ref<Role> FindWhom(Ref<Role> self) const;

    std::string _strAnimName;
    float _fDelay = 0;             // after the clip began
    eEffectLinkType _linkType = eELTMySelf;
    bool _bWorldPosition = false;  // beside the model, not below it
    Ref<Template> _prefabFX;       // with FadeOutInTime
    bool _bSoulSkill = false;      // of a companion: only with the skill of its soul, or only without
    bool _played = false;
    float _fDelayTime = 0, _fAnimTime = 0;
};

}
