#pragma once
// What each answer of the server does. Each file of this folder connects its own:
//     static const Answers mail{[] { GameKernel::actions.Set(actionMailGetItem, OnMailGetItem); }};
#include <vector>

namespace game {

class Answers {
public:
    explicit Answers(void (*connect)()) { All().push_back(connect); }
    static void Connect() {  // once, before the first message
        for (const auto connect : All()) connect();
    }

private:
    static std::vector<void (*)()>& All();
};

}
