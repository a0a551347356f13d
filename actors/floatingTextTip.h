#pragma once
// One number or word that jumps up over a fight and fades.
#include "app/SceneSingleton.h"
#include "engine/widgets.h"

namespace game {

class floatingTextTip : public Component {
public:
    static void Describe(Class& c);
    bool IsFree() const { return _bIsFree; }
    void ShowMonsterPhysicalDamageText(int value, bool isDunt);
    void ShowMonsterMagicalDamageText(int value, bool isDunt);
    void ShowHeroDamageText(int value);
    void ShowHPAddedText(int value);
    void ShowMissTip();
    void ShowGoldTip(uint value);
    void ShowStatusTip(Ref<Sprite> icon, const std::string& name);
    void KillTip() { OnDead(); }

private:
    void ShowText(const std::string& text, Color color, float size, Ref<Image> icon = {}, bool isDunt = false);
    void OnDead();

    Ref<SceneObject> flat;                    // all that is seen; it jumps and fades, this one rises
    Ref<Label> text;
    Ref<Image> physicalDunt, magicalDunt;     // behind a critical number
    Ref<Image> goldIcon, statusIcon;          // before the text
    bool _bIsFree = true;
};

}
