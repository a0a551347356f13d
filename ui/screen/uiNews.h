#pragma once
// The corner of broadcasts: the newest lines, as many as fit.
#include "uiScreenPart.h"
#include <deque>

namespace game {

class uiNews : public Component {
public:
    void ShowMiniMessage(const std::string& line);
    void ClearMiniMessage() { _listMessage.clear(); }  // what is seen stays until the next line

private:
    bool ShowLast(size_t count);  // false: they don't fit
    std::deque<std::string> _listMessage;
    Ref<Label> _txtMiniMessage = Bind("text");
};

}
