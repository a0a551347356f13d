#include "uiNews.h"
#include "engine/tween.h"

namespace game {

static Registered<uiNews> registered;

void uiNews::ShowMiniMessage(const std::string& line) {
    SetActive(true);
    Tween::Stop(Object());
    Object()->SetAlpha(1);
    constexpr float seconds = 10;
    Tween::Fade(Object(), 0, 1).Delay(seconds).Then([this] { ClearMiniMessage(); });
    constexpr size_t longest = 10, most = 4;
    _listMessage.push_back(line);
    if (_listMessage.size() > longest) _listMessage.pop_front();
    for (size_t count = std::min(_listMessage.size(), most); !ShowLast(count) && count > 1; --count) {}
}

bool uiNews::ShowLast(size_t count) {
    std::string text;
    for (size_t i = _listMessage.size() - count; i < _listMessage.size(); ++i) text += (text.empty() ? "" : "\n") + _listMessage[i];
    _txtMiniMessage->SetText(text);
    return !_txtMiniMessage->IsCut();
}

}
