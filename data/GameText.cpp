#include "GameText.h"
#include "DataManager.h"

namespace game {

static void Replace(std::string& text, std::string_view what, std::string_view by) {
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += by.size()) text.replace(at, what.size(), by);
}

void GameText::SetOrgText(std::string_view text) {
    _key = text;
    if (text.find('\\') != text.npos) {
        Replace(_key, "\\n\\r", "\n\r");
        Replace(_key, "\\r\\n", "\r\n");
        Replace(_key, "\\n", "\n");
    }
    std::ranges::replace(_key, '~', ',');
}

std::string GameText::GetText() const { return _key.empty() ? "" : DataManager::Instance()->GetGameTextByORG(_key); }

}
