#include "guiScreenTip.h"

namespace game {

static Registered<guiScreenTip> registered;

void guiScreenTip::ShowTip(const std::string& tip, Color c, float duration) {
    Show();
    const Ref<Label> line = _arrTxtTip[_curIdx];
    _curIdx = 1 - _curIdx;
    const Ref<SceneObject> strip = line->Object()->Parent();
    Tween::Stop(strip);
    strip->SetActive(true);
    line->SetText(tip);
    line->SetColor(c);
    strip->SetAlpha(c.a);
    Tween::Fade(strip, 0, duration).Ease(Ease::InQuint);  // readable until near its end
}

void guiScreenTip::ShowTV(const std::string& msg, float duration) {
    Show();
    _txtTV->SetText(msg);
    _tfTV->SetActive(true);
    Restart(duration, &guiScreenTip::HideTV);
}

void guiScreenTip::ShowLoadingMask(bool, bool) {}
void guiScreenTip::ShowNetworkLoading(bool) {}
void guiScreenTip::HideLoadingMask() {}
void guiScreenTip::ShowPetSummon(Row<const PetData>) {}
void guiScreenTip::ShowNewSkillTip(Row<const AISkillData>) {}
void guiScreenTip::ShowUpdateServerInfo() {}
void guiScreenTip::ShowRecommend(const std::string&) {}

}
