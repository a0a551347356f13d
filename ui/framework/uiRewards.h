#pragma once
// A list of goals and what each of them gives.
#include "actors/Gift.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

struct Reward {
    enum State { Off, Go, Ready, Taken };
    static constexpr State Of(Gift gift) { return gift == Gift::Due ? Ready : gift == Gift::Taken ? Taken : Off; }
    std::string title = {}, note = {};
    uint32_t idDropTable = 0;
    State state = Off;
    Call click = {};               // of its button
    std::string button = {};  // what stands there instead of 前往 or 领取
};

class uiRewards : public Component {
public:
    void Show(std::vector<Reward> rewards);
    void Reveal();  // what isn't taken yet, however many are
    const Reward& At(int idx) const { return _rewards[size_t(idx)]; }

private:
    std::vector<Reward> _rewards;
    Ref<ListView> _list = Get<ListView>();
};

}
