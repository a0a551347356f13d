#pragma once
// What each answer of the server does beyond the hero's account, which has applied it already. Each file of this folder
// connects its own:
//     static const Answers mail{[] { GameKernel::actions.Set(actionMailGetItem, OnMailGetItem); }};
// Most only have to be heard and seen, some do one thing more:
//     static const Answers forge{{actionEquipRefineBreak, "ui_upgradestarsuccess", {eDlgForge}},
//                                {actionEquipRefine, nullptr, {eDlgForge}, OnRefined}};
#include "data/eUIGameWndType.h"
#include <cstdint>
#include <functional>
#include <vector>

namespace game {

struct MSG_INFO_ACTION;

class Answers {
public:
    struct Shown {
        uint32_t action;
        const char* sound;                           // none: silent
        std::vector<eUIGameWndType> redraw = {};     // those that are open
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

void Redraw(std::initializer_list<eUIGameWndType> windows);

}
