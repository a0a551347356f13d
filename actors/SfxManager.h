#pragma once
// Effects that the moments of a fight call for by name: clips, skills, blows.
#include "IGameManager.h"

namespace game {

enum RoleType : uint;
enum eSfxLinkType {
    eSfxLinkSelf,
    eSfxLinkSelfNode,
    eSfxLinkSelfWorldPosition,
    eSfxLinkTraget,
    eSfxLinkTargetNode,
    eSfxLinkTargetWorldPosition
};

class SfxConfig : public Component {  // on a model, for its clips; or below the manager, for everybody
public:
    static void Describe(Class& c);
    void PlaySFX(std::string param);  // called by clips

    RoleType _typeRole{};
    std::string _strParamName;        // what it answers to
    eSfxLinkType _uLinkType = eSfxLinkSelf;
    std::string _strLinkNode;         // below the model; none: the model itself, or the manager for links to a node
    float _fSecond = 0;               // how long it lasts; 0: as long as whom it hangs on
    float delay = 0;                  // it comes later, to where it was called for
    std::string _strPrefab;           // without "fx/"
};

class SfxManager : public SceneSingleton<SfxManager> {
public:
    static void AddSfx(const SfxConfig& config, Ref<Role> self, Ref<Role> target);
    // All below it that answer to the name.
    static void Play(std::string_view name, Ref<Role> self, const IGameManager::Targets& targets = {});
};

class FadeOutInTime : public Component {  // takes its object away
public:
    static void Describe(Class& c);
    void OnStart() override { After(lifeCycle, &FadeOutInTime::End); }
    float lifeCycle = .1f;

private:
    void End() { Object()->Destroy(); }
};

}
