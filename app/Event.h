#pragma once
// How a lower floor tells what happened without knowing who does something about it.
#include "engine/engine.h"

namespace game {

template <class... A> class Event {
public:
    void Connect(std::function<void(A...)> call) { _calls.push_back(std::move(call)); }
    void operator()(A... values) const {  // in the order in which they were connected, each in its own boundary
        for (auto& call : std::vector(_calls)) engine::Engine::Guard("Event", [&] { call(values...); });
    }

private:
    std::vector<std::function<void(A...)>> _calls;
};

}
