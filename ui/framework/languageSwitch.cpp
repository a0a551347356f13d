/*
 * Swaps the authored content of labels and pictures for that of the player's language. On loading,
 * a label keeps its authored text as the lookup key, and later lookups go back to that key, so
 * switching again never tries to translate a translation. A picture builds its sprite name from
 * the language code.
 */
#include "languageSwitch.h"
#include "data/DataManager.h"
#include "engine/describe.h"
#include "engine/device.h"
#include "engine/engine.h"

namespace game {

static Registered<languageSwitch> registered;
static Registered<languagePicture> registeredPicture;

void languageSwitch::OnLoad() {
    const Ref<Label> label = Get<Label>();
    if (!label) Log::Error("Why use languageSwitch?", Object());
    _strDefault = label->Text();
    Switch();
}

std::string languageSwitch::GetORGTxt() const {
    const auto tables = DataManager::Instance();
    // Without tables or without a key, the authored text comes back unchanged.
    return tables && !_strDefault.empty() ? tables->GetGameTextByORG(_strDefault) : _strDefault;
}

void languageSwitch::Switch() {
    if (!_strDefault.empty()) Get<Label>()->SetText(GetORGTxt());  // else it is one that code fills
}

void languageSwitch::Fill(std::initializer_list<FormatValue> values) {
    const std::string text = GetORGTxt();
    // A label authored empty can still show a single value: "" filled with 5 gives "5".
    Get<Label>()->SetText(Format(text.empty() && values.size() == 1 ? "{0}" : text, values));
}

void languagePicture::Describe(Class& c) { c.Field("picture", &languagePicture::_strPicture); }

void languagePicture::Switch() {
    // The splash comes before the tables.
    const uint code = DataManager::IsCreate() ? Tables().GetLanguageCode() : DataManager::LanguageCodeOf(Application::SystemLanguage());
    Get<Image>()->SetSprite(_strPicture + (code == 2 ? "_cn" : code == 3 ? "_tw" : ""));
}

}
