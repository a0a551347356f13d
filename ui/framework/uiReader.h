#pragma once
// A text of any length: as high as it is written, at most as high as authored; a longer one scrolls.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiReader : public Component {
public:
    void SetText(std::string text);
    const std::string& Text() const { return _text; }

private:
    std::string _text;
    float _fMaxHeight = Object()->Height();
    Ref<ListView> _list = Get<ListView>();
};

}
