#pragma once
// How a lower floor tells what happened without knowing who does something about it.
#include "engine/engine.h"

namespace game {

template <class... A> class Event {
public:
    using Call = std::function<void(A...)>;
    void Connect(Call call) { _calls.push_back({{}, true, std::move(call)}); }
    void Connect(engine::Ref<engine::Component> whose, Call call) {  // ends with the component
        std::erase_if(_calls, [](const Entry& entry) { return !entry.IsHeard(); });
        _calls.push_back({whose, false, std::move(call)});
    }
    void operator()(A... values) const {  // in the order in which they were connected, each in its own boundary
        for (const Entry& entry : std::vector(_calls))
            if (entry.IsHeard()) engine::Engine::Guard("Event", [&] { entry.call(values...); });
    }

private:
    struct Entry {
        engine::Ref<engine::Component> whose;
        bool isForGood;
        Call call;
        bool IsHeard() const { return isForGood || whose; }
    };
    std::vector<Entry> _calls;
};

}
