/*
 * Keeps the last ten messages and writes the newest of them, four at most, into one label.
 */
#include "uiNews.h"

namespace game {

static Registered<uiNews> registered;

void uiNews::ShowMiniMessage(const std::string& line) {
    SetActive(true);
    constexpr size_t longest = 10, most = 4;
    _listMessage.push_back(line);
    if (_listMessage.size() > longest) _listMessage.pop_front();
    // Tries fewer lines until they fit. ShowLast writes before it measures, so a single line that
    // is too long still stands there, cut.
    for (size_t count = std::min(_listMessage.size(), most); !ShowLast(count) && count > 1; --count) {}
}

bool uiNews::ShowLast(size_t count) {
    std::string text;
    for (size_t i = _listMessage.size() - count; i < _listMessage.size(); ++i) text += (text.empty() ? "" : "\n") + _listMessage[i];
    _txtMiniMessage->SetText(text);
    return !_txtMiniMessage->IsCut();
}

}
