#pragma once
// The texts over a fight. They are kept and shown again. Without a manager in the scene nothing is shown.
#include "app/SceneSingleton.h"
#include "engine/assets.h"

namespace game {

class floatingTextTip;

class GameTipManager : public SceneSingleton<GameTipManager> {
public:
    static void ShowHeroDamageTip(Point position, int value);
    static void ShowMonsterPhysicalDamageTip(Point position, int value, bool isDunt);
    static void ShowMonsterMagicalDamageTip(Point position, int value, bool isDunt);
    static void ShowHPAddedText(Point position, int value);
    static void ShowMissTip(Point position);
    static void ShowGoldTip(Point position, uint value);
    static void ShowStatusTip(Point position, Ref<Sprite> icon, const std::string& name);
    static void ClearAllTips();

private:
    void Init() override;
    static Ref<floatingTextTip> GetFloatTip(Point position);  // a free one
    template <class... A> static void Show(Point position, void (floatingTextTip::*show)(A...), std::type_identity_t<A>... values);

    std::vector<Ref<floatingTextTip>> _listTips;
    Ref<SceneObject> _parentOfAllTips;
};

}
