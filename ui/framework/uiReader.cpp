#include "uiReader.h"
#include "engine/describe.h"
#include <algorithm>

namespace game {

class uiReaderText : public ListRow {  // the one row of its list, at least as high as authored
    void ScrollCellIndex(int) override {
        const Ref<Label> label = Get<Label>();
        label->SetText(Object()->Parent()->Get<uiReader>()->Text());
        Object()->SetHeight(std::max(label->TextHeight(), _fLeastHeight));
    }
    float _fLeastHeight = Object()->Height();
};

static Registered<uiReader, uiReaderText> registered;

void uiReader::Describe(Class& c) { c.Field("shrinks", &uiReader::_bShrinks); }

void uiReader::SetText(std::string text) {
    if (text != _text) _list->ScrollToTop();
    _text = std::move(text);
    _list->Refresh(1);
    if (_bShrinks) Object()->SetHeight(std::min(Object()->Child(0)->Height(), _fMaxHeight));
    _list->Refresh(1);  // now that the height of its row is known
}

}
