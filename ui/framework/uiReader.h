#pragma once
// A text of any length, which scrolls when it is higher than its place.
#include "engine/widgets.h"

namespace game {

using namespace engine;

class uiReader : public Component {
public:
    static void Describe(Class&);
    void SetText(std::string text);
    const std::string& Text() const { return _text; }

private:
    void OnEnable() override { _list->ScrollToTop(); }
    std::string _text;
    bool _bShrinks = false;  // its place is no higher than a short text
    float _fMaxHeight = Object()->Height();
    Ref<ListView> _list = Get<ListView>();
};

}
