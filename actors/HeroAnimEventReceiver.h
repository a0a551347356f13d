#pragma once
// On the body of a hero: what its clips call reaches his controller through it.
#include "PlayerController.h"

namespace game {

class HeroAnimEventReceiver : public Component {
public:
    static void Describe(Class& c);
    void SetController(Ref<PlayerController> controller) { _heroController = controller; }
    Ref<Template> GetYongHead() const { return headYong; }

private:
    template <auto Call, class... A> void Tell(A... values) {
        if (_heroController) ((*_heroController).*Call)(values...);
    }
    Ref<Template> headOld, headYong;
    Ref<PlayerController> _heroController;
};

}
