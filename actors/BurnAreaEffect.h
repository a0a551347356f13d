#pragma once
// An area that hurts the monsters in it, again and again.
#include "Monster.h"
#include "engine/particles.h"

namespace game {

class BurnAreaEffect : public Component {
public:
    static void Describe(Class&) {}
    void ShowEffect(Point position, Rotation rotation, float lifeSec, int damage, float loopSec);  // a damage below 0 takes life
    void SetArea(float width, float height);
    void OnEnter(Collider& other) override;
    void OnLeave(Collider& other) override;
    void OnFrame() override;

private:
    std::vector<Ref<Monster>> _targetsInArea;
    int _damage = 0;
    float _lifeSec = 0, _loopDuratoinSec = 0, _loopIntevalSec = 0;
};

}
