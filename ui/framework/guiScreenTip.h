#pragma once
// Lies above every window: short tips, broadcasts, the loading mask, a new pet or skill, the countdown to maintenance.
#include "uiGameWnd.h"

namespace game {

struct AISkillData;

class guiScreenTip : public uiGameWnd {
public:
    void ShowTip(const std::string& tip, Color c, float duration);  // a line that fades; two may be seen at once
    void ShowTV(const std::string& msg, float duration);
    void HideTV() { _tfTV->SetActive(false); }

    void ShowLoadingMask(bool bServerList, bool bInvokeHide);  // bServerList: says that it connects; bInvokeHide: ends by itself once there is a link
    void ShowNetworkLoading(bool bShow);                       // for what never answers, too
    void HideLoadingMask();                                    // and all that is seen here

    void ShowPetSummon(Row<const PetData> pd);                 // one after the other
    void ShowNewSkillTip(Row<const AISkillData> skdata);
    void ShowUpdateServerInfo();                               // ends the program when its time has come
    void ShowRecommend(const std::string& szCode);             // the player's code on a card, of which a picture is shared

private:
    Ref<Label> _arrTxtTip[2] = {Bind("text(Tip0)"), Bind("text(Tip1)")};
    Ref<SceneObject> _tfTV = Bind("image(tv)");
    Ref<Label> _txtTV = Bind("image(tv)/text");
    int _curIdx = 0;
};

}
