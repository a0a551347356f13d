#pragma once
// A fighting copy of a hero, made by one of his skills.
#include "IPlayer.h"

namespace game {

class PlayerClone : public Role {
public:
    bool Create(Ref<IPlayer> owner, const CloneOrder& order);  // false: without an owner
    Ref<Role> GetOwner() override { return _owner; }
    void CreateModel(Ref<SceneObject> parent, Point position) override;
    virtual void SetLevelInfo(Ref<LevelEditor> level, int waypointIdx);  // onto its way
    virtual void StartMove();
    virtual void Ready2Attack();                               // the nearest target

private:
    Ref<IPlayer> _owner;
    CloneOrder _order;
};

}
