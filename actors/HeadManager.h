#pragma once
// On the head of a hero: his hair goes when he puts on a helmet.
#include "app/SceneSingleton.h"

namespace game {

class HeadManager : public Component {
public:
    static void Describe(Class& c);
    void ShowHair(bool show) { hair->SetActive(show); }

private:
    Ref<SceneObject> face, hair;
};

}
