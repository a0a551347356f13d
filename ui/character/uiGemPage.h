#pragma once
// The holes of a piece of gear and the gems in them.
#include "ui/framework/languageSwitch.h"
#include "ui/framework/uiAttributes.h"
#include "ui/framework/uiGameWnd.h"

namespace game {

class uiGemPage : public Component {
public:
    static void Describe(Class&);
    void Show(uint place);
    static bool CanCompose();  // better gems of those in the bag

private:
    void OnLoad() override;
    void ShowHole(uint hole);
    void OnClickHole(uint hole);
    void ShowGem(uint idGem);
    void OnClickOnekey();

    uint _uPlace = 0, _uCurrentGemDescIndex = 0;
    std::vector<Ref<Button>> _arrHole = Bind("holes")->GetBelow<Button>();
    Ref<uiAttributes> _total = Bind("total");
    Ref<Label> _txtPower = Bind("text(GemPower)"), _txtPlacePower = Bind("text(PlacePower)");
    Ref<SceneObject> _layer;  // what is told of a gem lies over the whole window
    Ref<SceneObject> _tfCompose = Bind("Button(Compose)/red");
};

}
