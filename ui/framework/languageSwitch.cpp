#include "languageSwitch.h"
#include "engine/engine.h"

namespace game {

static Registered<languageSwitch> registered;

void languageSwitch::OnLoad() {
    const Ref<Label> label = Get<Label>();
    if (!label) Log::Error("Why use languageSwitch?", Object());
    _strDefault = label->Text();
}

std::string languageSwitch::GetORGTxt() const { return _strDefault; }
void languageSwitch::Switch() { Get<Label>()->SetText(GetORGTxt()); }
void languageSwitch::Fill(std::initializer_list<FormatValue> values) { Get<Label>()->SetText(Format(GetORGTxt(), values)); }

}
