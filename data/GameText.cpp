/*
 * Turns the written form of a table text into the real one, which is then the key to its
 * translation.
 */
#include "GameText.h"
#include "DataManager.h"
#include "Replace.h"

namespace game {

std::string GameText::GetOrgText() const {
    std::string text(_text);
    // Pairs go before the lone \n, which would otherwise take half of a pair and leave its \r as
    // letters.
    Replace(text, "\\n\\r", "\n\r");
    Replace(text, "\\r\\n", "\r\n");
    Replace(text, "\\n", "\n");
    Replace(text, "~", ",");
    return text;
}

std::string GameText::GetText() const { return _text.empty() ? "" : Tables().GetTextByKey(GetOrgText()); }

}
