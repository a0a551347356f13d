#pragma once
// A text in a row of a table. Its simplified Chinese source is the key to the text in the player's language.
#include <string>
#include <string_view>

namespace game {

class GameText {
public:
    void SetOrgText(std::string_view text);  // "\n" written out is a line break, "~" a comma
    const std::string& GetOrgText() const { return _key; }
    std::string GetText() const;  // "" when the game texts lack it

private:
    std::string _key;
};

}
