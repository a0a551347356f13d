#pragma once
#include "engine/object.h"
#include <functional>

namespace game {

class Beat : public engine::Component {  // a server's share of each frame: whoever steps the engine drives it too
public:
    std::function<void()> call;
    void OnFrame() override { call(); }
};

}
