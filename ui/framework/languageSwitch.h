#pragma once
// A label in the player's language. The text it is authored with is the key.
#include "app/Format.h"
#include "engine/widgets.h"

namespace game {

using namespace engine;

class languageSwitch : public Component {
public:
    template <class... V> void FormatFill(const V&... values) { Fill({values...}); }  // the localised text as a format
    std::string GetORGTxt() const;                                                   // the localised text as it stands
    void Switch();                                                                   // shows it anew

private:
    void OnLoad() override;
    void Fill(std::initializer_list<FormatValue> values);
    std::string _strDefault;
};

}
