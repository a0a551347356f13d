#pragma once
// Chests over a bar: who has come far enough opens them, one after the other.
#include "actors/Claims.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

struct Chest {
    enum State { Closed, Ready, Open };
    static State StateOf(bool isReached, bool isClaimed) {
        if (isClaimed) return Open;
        return isReached ? Ready : Closed;
    }
    std::string text;
    State state = Closed;
    uint32_t idDropTable = 0;  // what a closed one will give
    Call click = {};           // in place of claiming it or seeing that
};

class uiChests : public Component {
public:
    void Show(float fFill, const std::vector<Chest>& chests);
    void Show(const Cycle& cycle, const std::function<std::string(uint32_t i)>& text,
        const std::function<uint32_t(uint32_t i)>& idDropTable);
    void OnClaim(std::function<void(int idx)> call) { _onClaim = std::move(call); }

private:
    void OnLoad() override;
    Ref<Image> _imgFill = Bind("fill");
    std::vector<Ref<SceneObject>> _arrChest = Bind("chests")->Children();
    std::function<void(int)> _onClaim;
};

}
