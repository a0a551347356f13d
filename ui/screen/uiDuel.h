/*
 * Keeps the widgets of a duel: a PvpInfo for each side, and the cards and pictures of the
 * introduction. ShowReadyTip is the public way in; the other methods are overrides or steps of the
 * animation.
 */
#pragma once
// Over a duel: both fighters and their life; before it who they are, then 3, 2, 1.
#include "uiScreenPart.h"

namespace game {

struct PvpInfo {
    Ref<Label> _name;
    Ref<Image> _hpValue, _imgRace;
    void SetInfo(Ref<IPlayer> player) const;
};

class uiDuel : public uiScreenPart {
public:
    void ShowReadyTip(bool show);

private:
    void OnBattle() override;
    void OnRefresh() override;
    void ShowAnimation();
    void ShowCountDown(bool show);

    PvpInfo _left{Bind("left/text(Name)"), Bind("left/HP"), Bind("left/race")},
        _right{Bind("right/text(Name)"), Bind("right/HP"), Bind("right/race")};
    // _tfReady must stay ahead of the members that bind through it, since members are initialized
    // in the order of their declaration.
    Ref<SceneObject> _tfReady = Bind("image(PVPReady)"), _tfLeft = _tfReady->Bind("imageLeft"), _tfRight = _tfReady->Bind("imageRight");
    Ref<Image> _imgLight = _tfReady->Bind("imageLight"), _imgVS = _tfReady->Bind("imageVS");
    std::vector<Ref<Image>> _arrCountDown{Bind("Image (1)"), Bind("Image (2)"), Bind("Image (3)")};
};

}
