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

// A picture with words in it: "picture" in English, with _cn or _tw behind its name in simplified or traditional Chinese.
class languagePicture : public Component {
public:
    static void Describe(Class&);
    void Switch();

private:
    void OnLoad() override { Switch(); }
    std::string _strPicture;
};

}
