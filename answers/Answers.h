#pragma once
// What each answer of the server does beyond the hero's account, which has applied it already. Each file of this folder
// connects its own:
//     static const Answers mail{[] { GameKernel::actions.Set(actionMailGetItem, OnMailGetItem); }};
// Many are heard, some do one thing more; then all open windows are filled anew:
//     static const Answers forge{{actionEquipRefineBreak, "ui_upgradestarsuccess"},
//                                {actionEquipRefine, nullptr, OnRefined}};
#include <cstdint>
#include <functional>
#include <vector>

namespace game {

struct MSG_INFO_ACTION;

class Answers {
public:
    struct Shown {
        uint32_t action;
        const char* sound;  // none: silent
        void (*more)(MSG_INFO_ACTION&) = nullptr;
    };
    explicit Answers(void (*connect)()) { All().push_back(connect); }
    explicit Answers(std::initializer_list<Shown> answers);
    static void Connect() {  // once, before the first message
        for (const auto& connect : All()) connect();
    }

private:
    static std::vector<std::function<void()>>& All();
};

}
