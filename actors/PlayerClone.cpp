#include "PlayerClone.h"
#include "engine/assets.h"

namespace game {

bool PlayerClone::Create(Ref<IPlayer> owner, const CloneOrder& order) {
    if (!owner) return false;
    _owner = owner;
    _order = order;
    _roleAttr = owner->GetAttr();
    CalculateMaxHP();
    _nHp = _maxHP;
    return true;
}

void PlayerClone::CreateModel(Ref<SceneObject> parent, Point position) {
    _model = Resources::Load<Template>("prefabs/HeroClone")->Instantiate(position, {}, parent);
}

void PlayerClone::SetLevelInfo(Ref<LevelEditor>, int) {}
void PlayerClone::StartMove() {}
void PlayerClone::Ready2Attack() { SetAttackTarget(_gameManager->GetNearestTarget(this)); }

}
