// A shape that draws back into the fog and lunges out of it again.
#include "app/GameApplication.h"
#include "engine/tween.h"

namespace game {

class DragonShadowAnim : public Component {
    void OnStart() override { After(2, &DragonShadowAnim::BackToFog); }
    void BackToFog() {
        Tween::Move(Object(), {0, 0, -142}, 2, Axis::Z);
        After(float(GameApplication::GetRandom().Range(1, 5) + 3), &DragonShadowAnim::FromFog);
    }
    void FromFog() {
        Tween::Move(Object(), {0, 0, float(GameApplication::GetRandom().Range(3, 10) - 140)}, .35f, Axis::Z);
        After(float(GameApplication::GetRandom().Range(100, 200)) / 100 + 1, &DragonShadowAnim::BackToFog);
    }
};

static Registered<DragonShadowAnim> registered;

}
