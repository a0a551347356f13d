#pragma once
// A text in a row of a table. Its simplified Chinese source is the key to the text in the player's language.
#include <string>
#include <string_view>

namespace game {

class GameText {
public:
    void SetOrgText(std::string_view text) { _text = text; }  // must stay: a table's own text does
    std::string GetOrgText() const;
    std::string GetText() const;  // "" when the game texts lack it

private:
    std::string_view _text;  // line breaks are written "\n", commas "~"
};

}
