#pragma once
// Lies above every window: short tips, broadcasts, the loading mask, a new pet or skill, the countdown to maintenance.
#include "languageSwitch.h"
#include "uiGameWnd.h"
#include "uiPicAnim.h"
#include <deque>

namespace game {

struct AISkillData;

class guiScreenTip : public uiGameWnd {
public:
    void Show() override;
    void Hide() override;

    void ShowTip(const std::string& tip, Color c, float duration);  // a line that fades; two may be seen at once
    void ShowTV(const std::string& msg, float duration);
    void HideTV() { _tfTV->SetActive(false); }

    // bServerList: tells that it connects; bInvokeHide: ends by itself, once there is a link.
    void ShowLoadingMask(bool bServerList, bool bInvokeHide);
    void ShowNetworkLoading(bool bShow);                       // for what may never answer
    void HideLoadingMask();                                    // and all else that is seen here

    void ShowPetSummon(Row<const PetData> pd);                 // one after the other
    bool IsPresenting() const { return _tfSummonResult->IsActive(); }
    void ShowNewSkillTip(Row<const AISkillData> skdata);
    void ShowUpdateServerInfo();                               // ends the program when its time has come
    void ShowRecommend(const std::string& szCode);             // the player's code on a card, of which a picture is shared

private:
    void OnLoad() override;
    void OnDestroy() override { HidePet(); }
    void TestLoadingMask();
    void PresentPet(const PetData& pd);
    void EndPresentation();
    void HidePet() { _currentSummonPet->Destroy(), _tfPetStage->SetActive(false); }
    void OnClickPresentation();
    void HideNewSkillTip() { _tfNewSkillTip->SetActive(false); }
    void UpdateServerUpdateUIInfo();
    void ServerUpdateCloseApp();
    void SharedScreentshot();
    void HideSharedScreentshot() { _btnRecommendClose->SetActive(true); }

    Ref<Label> _arrTxtTip[2] = {Bind("text(Tip0)"), Bind("text(Tip1)")};
    int _curIdx = 0;
    Ref<SceneObject> _tfTV = Bind("image(tv)");
    Ref<Label> _txtTV = Bind("image(tv)/text");

    Ref<SceneObject> _tfLoading = Bind("image(loading)"), _tfLoadingServerList = Bind("text(ServerList)");

    std::deque<Row<const PetData>> _listPetShow;  // they wait
    Ref<SceneObject> _currentSummonPet, _tfPetStage;
    Ref<SceneObject> _tfSummonResult = Bind("image(Result)"), _tfItemShowPetEffect = Bind("effect"),
                     _tfItemShowPetSummonRoll = Bind("roll");
    Ref<uiPicAnim> _tfItemShowPetEffectBegin = Bind("effect (begin)");
    Ref<Image> _imgItemShowPetType = Bind("type"), _imgItemShowPetQuality = Bind("quality");
    Ref<Label> _txtItemShowPetName = Bind("PetName/title"), _txtItemShowPetTip = Bind("text(PetTip)");
    Ref<StageView> _imgItemShowPet = Bind("pet");

    Ref<SceneObject> _tfNewSkillTip = Bind("image(NewSkill)");
    Ref<Label> _txtNewSkillName = Bind("text(SkillName)");
    Ref<Image> _imgNewSkillIcon = Bind("image(NewSkill)/icon");

    Ref<languageSwitch> _txtServerUpdateTip = Bind("text(ServerUpdate)");

    Ref<SceneObject> _tfRecommend = Bind("image(Recommend)"), _btnRecommendClose = _tfRecommend->Bind("Button");
    Ref<Label> _txtRecommendCode = _tfRecommend->Bind("text(Code)");
};

}
