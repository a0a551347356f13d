/*
 * Puts short notices, a loading mask, new pets and a maintenance countdown into one window. Tips,
 * broadcasts, masks, pets and the countdown open it through Show, which also takes the next
 * waiting pet from _listPetShow, so any of these calls can start a presentation. Whether
 * _tfSummonResult is active tells if a pet is on stage, and only one is at a time. Timers are
 * known by the method they call: the mask and the countdown cancel theirs before they start anew,
 * so an old timer does not end a new notice.
 */
#include "guiScreenTip.h"
#include "Managers.h"
#include "actors/GlobalFunctions.h"
#include "actors/Role.h"
#include "app/ChannelInterface.h"
#include "app/GameApplication.h"
#include "data/AISkillData.h"
#include "data/PetConfig.h"
#include "engine/small_animators.h"
#include "guiManager.h"
#include "net/GameKernel.h"
#include "net/SocketManager.h"

namespace game {

static Registered<guiScreenTip> registered;

void guiScreenTip::OnLoad() {
    _tfItemShowPetEffect->Get<Button>()->OnClick([this] { OnClickPresentation(); });
    _btnRecommendClose->Get<Button>()->OnClick([this] { _tfRecommend->SetActive(false); });
}

// A pet is taken only when none is on stage. PresentPet then activates _tfSummonResult, so further
// calls leave the queue alone until EndPresentation.
void guiScreenTip::Show() {
    uiGameWnd::Show();
    if (_tfSummonResult->IsActive() || _listPetShow.empty()) return;
    const Row<const PetData> next = _listPetShow.front();
    _listPetShow.pop_front();
    PresentPet(*next);
}

// Ends only the pet on stage. Those still in the queue stay there, and the next Show goes on with
// them.
void guiScreenTip::Hide() {
    uiGameWnd::Hide();
    EndPresentation();
}

// Tips and broadcasts

void guiScreenTip::ShowTip(const std::string& tip, Color c, float duration) {
    Show();
    const Ref<Label> line = _arrTxtTip[_curIdx];
    // The two lines take turns, 0, 1, 0, so a third tip overwrites the first, whose fade may still
    // run. Hence it is stopped before the alpha is set back to 1.
    _curIdx = 1 - _curIdx;
    const Ref<SceneObject> strip = line->Object()->Parent();
    Tween::Stop(strip);
    strip->SetActive(true);
    line->SetText(tip);
    line->SetColor(c);
    strip->SetAlpha(1);
    // With InQuint the alpha is still about 0.97 at half the duration (0.5 to the fifth is 0.03)
    // and about 0.67 at four fifths.
    Tween::Fade(strip, 0, duration).Ease(Ease::InQuint);  // readable until near its end
}

void guiScreenTip::ShowTV(const std::string& msg, float duration) {
    Show();
    _txtTV->SetText(msg);
    _tfTV->SetActive(true);
    Restart(duration, &guiScreenTip::HideTV);
}

// Loading mask

void guiScreenTip::ShowLoadingMask(bool bServerList, bool bInvokeHide) {
    Show();
    _tfLoading->SetActive(true);
    _tfLoadingServerList->SetActive(bServerList);
    // Both timers go first: a limit left by ShowNetworkLoading would otherwise take down this mask
    // too early. Without bInvokeHide the mask stays until HideLoadingMask is called.
    Cancel(&guiScreenTip::TestLoadingMask);
    Cancel(&guiScreenTip::HideLoadingMask);
    if (bInvokeHide) Every(10, 1, &guiScreenTip::TestLoadingMask);
}

void guiScreenTip::TestLoadingMask() {
    if (SocketManager::Instance().IsConnected()) HideLoadingMask();
}

void guiScreenTip::ShowNetworkLoading(bool bShow) {
    if (!bShow) return HideLoadingMask();
    ShowLoadingMask(false, false);
    // Must follow ShowLoadingMask, which cancels a pending HideLoadingMask; the other way round
    // the mask would have no time limit.
    After(10, &guiScreenTip::HideLoadingMask);
}

// Also cancels its own pending call, so that a mask hidden early leaves no timer behind to close
// the window under a later notice.
void guiScreenTip::HideLoadingMask() {
    Cancel(&guiScreenTip::TestLoadingMask);
    Cancel(&guiScreenTip::HideLoadingMask);
    _tfLoading->SetActive(false);
    guiManager::HideWnd(GetUIType());
}

// A new pet

void guiScreenTip::ShowPetSummon(Row<const PetData> pd) {
    // Queued before Show, which can then present it at once if the stage is free. An empty row is
    // not queued, but the window still opens.
    if (pd) _listPetShow.push_back(pd);
    Show();
}

// Fades in after a while, and comes to its own size.
static void Appear(Target target, float delay, float seconds, float fromScale = 1) {
    // Earlier tweens are stopped before the start values are set, or they would go on changing
    // them. A fromScale below 1 grows the target, above 1 shrinks it.
    Tween::Stop(target);
    target.object->SetAlpha(0);
    target.object->SetLocalScale(fromScale);
    Tween::Fade(target.object, 1, seconds).Delay(delay);
    Tween::Scale(target, 1, seconds).Delay(delay);
}

void guiScreenTip::PresentPet(const PetData& pd) {
    _tfSummonResult->SetActive(true);
    _tfPetStage = GameApplication::Instance()->Find("UI3D (Show)");
    _tfPetStage->SetActive(true);
    _currentSummonPet = Tables().Load<Template>(pd.arrPrefab[0])->Instantiate(_tfPetStage->Find("Layer1"));
    _currentSummonPet->SetActive(true);
    Role::SetLayerRecursively(_currentSummonPet, _tfPetStage->Layer());
    // The prefab must carry a uiCameraOffset: its place and angles on the stage come from there.
    const Ref<uiCameraOffset> offset = _currentSummonPet->Get<uiCameraOffset>();
    _currentSummonPet->SetLocalPosition(offset->_vecOffset);
    _currentSummonPet->SetLocalAngles(offset->_vecRoation);

    _imgItemShowPetType->SetSprite(guiManager::GetPetAttackTypeBigIcon(pd.uAttackType, pd.uQuality));
    _imgItemShowPetQuality->SetSprite(guiManager::GetPetQualityTypeBigIcon(pd.uQuality));
    _txtItemShowPetName->SetText(pd.gtName.GetText());
    _txtItemShowPetName->SetGradient(White, guiManager::GetPetQualityColor(pd.uQuality));

    // The effect comes first; from .6 to 1 the pet and the roll grow from a tenth of their size;
    // at .75 the icons drop in from double size together with the name; the tip follows at 1.5.
    Appear(_tfItemShowPetEffect, 0, .2f);
    _tfItemShowPetEffectBegin->PlaAnim(0);
    Appear(_tfItemShowPetSummonRoll, .6f, .4f, .1f);
    // The turn is relative, two full rounds, so it needs a known start: a presentation closed in
    // mid-turn leaves the roll askew.
    _tfItemShowPetSummonRoll->SetLocalAngles({});
    Tween::TurnBy(_tfItemShowPetSummonRoll, {0, 0, 720}, .6f).Delay(.6f);
    Appear(_imgItemShowPet, .6f, .4f, .1f);
    Appear(_imgItemShowPetType, .75f, .02f, 2);
    Appear(_imgItemShowPetQuality, .75f, .02f, 2);
    Appear(_txtItemShowPetName->Object()->Parent(), .75f, .2f);  // with its wings
    Appear(_txtItemShowPetTip, 1.5f, .2f);
}

void guiScreenTip::EndPresentation() {
    // Hide comes here even if no pet was ever made, and HidePet needs one.
    if (!_tfSummonResult->IsActive()) return;
    _tfSummonResult->SetActive(false);
    HidePet();
}

void guiScreenTip::OnClickPresentation() {
    // Has to come before Show, which does nothing for the queue while the result is still active.
    EndPresentation();
    Show();  // the next one
}

// A new skill

void guiScreenTip::ShowNewSkillTip(Row<const AISkillData> skdata) {
    if (!skdata) return;
    _tfNewSkillTip->SetActive(true);
    _txtNewSkillName->SetText(skdata->gtName.GetText());
    _imgNewSkillIcon->SetSprite(skdata->GetIcon());
    Restart(3, &guiScreenTip::HideNewSkillTip);
}

// Maintenance

void guiScreenTip::ShowUpdateServerInfo() {
    Show();
    Cancel(&guiScreenTip::UpdateServerUpdateUIInfo);
    Every(1, 1, &guiScreenTip::UpdateServerUpdateUIInfo);
    // Fills in the text at once instead of waiting for the first tick.
    UpdateServerUpdateUIInfo();
}

void guiScreenTip::UpdateServerUpdateUIInfo() {
    const GameKernel& kernel = GameKernel::Instance();
    const uint minutes = kernel.GetServerUpdateNeedMinutes(), seconds = kernel.GetServerUpdateForceExitLeaveSeconds();
    _txtServerUpdateTip->SetActive(minutes);
    if (!minutes) return Cancel(&guiScreenTip::UpdateServerUpdateUIInfo);  // he is on a new link
    _txtServerUpdateTip->FormatFill(GlobalFunctions::FormatLeaveTime(seconds, true), minutes);
    if (seconds) return;
    // Time is up: the link is closed, the ticking stops so that this runs once, and the program
    // quits half a second later.
    SocketManager::Instance().Close();
    Cancel(&guiScreenTip::UpdateServerUpdateUIInfo);
    After(.5f, &guiScreenTip::ServerUpdateCloseApp);
}
void guiScreenTip::ServerUpdateCloseApp() { Application::Quit(); }

// The card with the player's code

void guiScreenTip::ShowRecommend(const std::string& szCode) {
    _tfRecommend->SetActive(true);
    // The close button stays out of the picture: it is taken .5 later, and after another .5
    // HideSharedScreentshot brings the button back. The card itself stays until the player closes
    // it.
    _btnRecommendClose->SetActive(false);
    _txtRecommendCode->SetText(Label::Escape(szCode));
    if (!ChannelInterface::IsCN()) _tfRecommend->Bind<Image>("Image")->SetSprite("icon/Img9_9_015_en");
    _tfRecommend->Bind<Image>("Image (scan)")
        ->SetSprite(ChannelInterface::IsDownloadChannel("KUAIBAO") ? "icon/scan_kuaibao" : "icon/scan");
    Restart(.5f, &guiScreenTip::SharedScreentshot);
}

void guiScreenTip::SharedScreentshot() {
    After(.5f, &guiScreenTip::HideSharedScreentshot);
    ChannelInterface::Instance()->SharedScreentshot();
}

}
