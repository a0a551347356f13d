#pragma once
// A list of goals with a picture, how far the hero is, and a way to where he gets on.
#include "data/Way.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

struct Goal {
    enum State { Open, Ready, Done };
    Ref<Sprite> icon;
    std::string title, text;   // the second line, or none
    std::string progress = {};
    float fill = 0;
    State state = Open;
    uint32_t idDropTable = 0;  // 0: no reward of its own
    Way way = {};              // while it is open
    Call claim = {};           // once it is ready
};

class uiGoals : public Component {
public:
    void Show(std::vector<Goal> goals);
    const Goal& At(int idx) const { return _goals[size_t(idx)]; }

private:
    void OnEnable() override { _list->ScrollToTop(); }
    std::vector<Goal> _goals;
    Ref<ListView> _list = Get<ListView>();
};

}
