// A rock that falls once the hero and all who fight beside him have passed.
#include "GameMapManager.h"
#include "actors/FallTrigger.h"
#include "engine/animator.h"
#include "engine/physics.h"

namespace game {

class RockAnimCtrl : public Component {
    void OnStart() override { _animCtrl = Get<Animator>(); }

    void OnLeave(Collider& other) override {
        const Ref<SceneObject> actor = other.Object();
        if (!_animCtrl || (!actor->HasTag("Player") && !actor->HasTag("Pet"))) return;
        if (std::ranges::find(_listTrigger, actor) == _listTrigger.end()) _listTrigger.push_back(actor);
        const Ref<Player> hero = GameMapManager::Instance()->GetPlayer();
        if (!hero || _listTrigger.size() <= hero->GetFightingPets().size()) return;  // the others of his team aren't here
        _animCtrl->SetFlag("isFalling", true);
        if (const Ref<PathWalker> walker = actor->Get<PathWalker>()) _animCtrl->SetSpeed(walker->SpeedFac());
        After(10, &RockAnimCtrl::Reset);
    }
    void Reset() {
        _listTrigger.clear();
        _animCtrl->SetFlag("isFalling", false);
    }

    Ref<Animator> _animCtrl;
    std::vector<Ref<SceneObject>> _listTrigger;  // who has passed
};

static Registered<RockAnimCtrl> registered;

}
