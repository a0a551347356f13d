// Breaks up the gear of some qualities at once. The client remembers which.
#include "Hero.h"
#include "Managers.h"
#include "app/Number.h"
#include "engine/device.h"
#include "uiCommonPage.h"

namespace game {

// Opening restores the ticks from the preferences, and confirming saves them and sends the chosen
// qualities as one set of bits.
class uiDecomposeTip : public uiCommonPage {
    void OnLoad() override {
        Bind<Button>("Button (Close)")->OnClick(Close);
        Bind<Button>("Button (Confrim)")->OnClick([this] { OnClickDecomposeEquipment(); });
    }

    void ShowPage(uint, uint) override {
        for (uint quality = 0; quality < _arrDecomposeQuality.size(); ++quality) {
            _arrDecomposeQuality[quality]->Bind<Label>("text(Quality)")->SetText(Item::GetItemQualityTxt(quality));
            // Without a saved choice, the qualities up to green are ticked and the better ones
            // aren't, so valuable gear has to be chosen on purpose.
            _arrDecomposeQuality[quality]->SetOn(Preferences::Int(KeyOf(quality), quality <= eIQGreen) != 0);
        }
    }

    void OnClickDecomposeEquipment() {
        uint qualities = 0;
        for (uint quality = 0; quality < _arrDecomposeQuality.size(); ++quality) {
            const bool isOn = _arrDecomposeQuality[quality]->IsOn();
            Preferences::SetInt(KeyOf(quality), isOn);
            if (isOn) qualities |= Bit(quality);
        }
        Preferences::Save();
        // Without a tick no request is sent, but the choice has been saved and the page closes all
        // the same.
        if (qualities && Me()) Hero()->EquipDecompose(0, qualities);
        Close();
    }

    static std::string KeyOf(uint quality) { return "QVGAME_DECOMPOSEFLAG" + std::to_string(quality); }
    // A toggle's position in this list is its quality, so their order matters for both the request
    // and the saved keys.
    std::vector<Ref<Toggle>> _arrDecomposeQuality = Bind("image(Quality)")->GetBelow<Toggle>();
};

static Registered<uiDecomposeTip> registered;

}
