/*
 * Stages a boss's entrance: Show hides the other controls, clears scenery out of the camera's way
 * and starts the camera drive, whose end leads through ShowBanner to OnBossAppearenceFinished. A
 * level's boss gets a banner after the drive, another boss a card that starts along with it.
 * OnDisable brings back the controls and the scenery. _currentPosition links the parts: MoveCamera
 * writes it, ClearView looks from it and OnFrame shakes round it.
 */
#include "BossAppearenceEfx.h"
#include "GameMapManager.h"
#include "actors/IGameWindows.h"
#include "actors/LevelEditor.h"
#include "app/AudioManager.h"
#include "app/GameApplication.h"
#include "data/DataManager.h"
#include "engine/describe.h"
#include "engine/tween.h"
#include "net/actions/Road.h"

namespace game {

static Registered<BossAppearenceEfx> registered;

void BossAppearenceEfx::Describe(Class& c) {
    using E = BossAppearenceEfx;
    c.Field("pointLight", &E::pointLight).Field("mainCam", &E::mainCam).Field("camMoveDuration", &E::camMoveDuration);
    c.Field("startLocation", &E::startLocation).Field("midLocation", &E::midLocation).Field("endLocation", &E::endLocation);
}

void BossAppearenceEfx::Show(Ref<Role> boss, bool isLevelBoss) {
    // Set first, as ClearView and MoveCamera both measure from his position.
    _target = boss->transform();
    _isLevelBoss = isLevelBoss;
    _isPlaying = true;
    _names = IGameWindows::Instance().GetBossNameControls();
    _nameBG = _names->Find("BossNameBG");
    _nameBG2 = _names->Find("BossNameBG2");
    _titleTxt2 = _names->Find("BossNameBG2/BossTitleText");
    _nameTxt2 = _names->Find("BossNameBG2/BossNameText");
    _names->SetActive(true);
    ShowControls(false);
    _nameBG->SetActive(false);
    _nameBG2->SetActive(false);
    for (const auto& name : _names->GetBelow<Label>())
        if (name->Object()->Name() == "BossNameText") name->SetText(boss->GetName());

    if (!isLevelBoss) ShowTitle2Animation(GameMapManager::Instance()->CurBossType() == eRTBossMeet ? 325 : 326);
    if (const Ref<EnvironmentSet> light = GameMapManager::Instance()->GetEnvironment()) {
        pointLight->SetColor(light->normalLightColor);
        mainCam->Get<Camera>()->SetBackground(light->normalFogColor);
    }
    ClearView();
    // ClearView leaves the camera at the end of its path, so it goes back to the start.
    MoveCamera(0);
    // The number runs from 0 to camMoveDuration in just that time and without easing, so it is the
    // seconds elapsed, as MoveCamera expects.
    Tween::Number(this, 0, camMoveDuration, camMoveDuration, [this](float time) { MoveCamera(time); }).Ease(Ease::Linear).Then([this] {
        ShowBanner();
    });
}

void BossAppearenceEfx::OnDisable() {  // also when he is taken away meanwhile
    _isPlaying = false;
    // The list is emptied as it is read, so a later disabling doesn't switch old scenery on again.
    for (const Ref<SceneObject>& thing : std::exchange(_hiddenScenery, {})) thing->SetActive(true);
    _names->SetActive(false);
    ShowControls(true);
}

void BossAppearenceEfx::ClearView() {
    constexpr int looks = 10;
    // Eleven looks, both ends included: a drive of 2 seconds is tested at every .2.
    for (int i = 0; i <= looks; i++) {
        MoveCamera(camMoveDuration * float(i) / looks);
        for (const Ref<SceneObject>& thing : GameMapManager::Instance()->GetSceneryBefore(_currentPosition, _target->Position())) {
            thing->SetActive(false);
            _hiddenScenery.push_back(thing);
        }
    }
}

void BossAppearenceEfx::ShowControls(bool show) const {  // all that lies beside the names
    for (const Ref<SceneObject>& part : _names->Parent()->Children())
        if (part != _names) Tween::Fade(part, show, .2f);
}

void BossAppearenceEfx::MoveCamera(float time) {
    const float turn = camMoveDuration * .8f;  // slowly to the middle, then quickly to the end
    const bool isFirst = time < turn;
    const Ref<SceneObject> from = isFirst ? startLocation : midLocation, to = isFirst ? midLocation : endLocation;
    // Each leg has its own share from 0 to 1: with a duration of 1, both .4 and .9 lie halfway
    // through their legs. camMoveDuration must be above 0 for these divisions.
    const float share = isFirst ? time / turn : (time - turn) / (camMoveDuration - turn);
    const Point centre = _target->Position();
    // Turning the offsets from him, not the positions themselves, leads the camera round him in an
    // arc instead of straight across.
    _currentPosition = centre + Slerp(from->Position() - centre, to->Position() - centre, share);
    mainCam->SetPosition(_currentPosition);
    mainCam->SetRotation(Slerp(from->Rotation(), to->Rotation(), share));
}

void BossAppearenceEfx::ShowBanner() {
    float rest = 1;
    if (_nameBG && _isLevelBoss) {
        _nameBG->SetActive(true);
        const float y = _nameBG->AnchoredPosition().y;
        _nameBG->SetAnchoredPosition({-1.5f * Screen::Width(), y});
        Tween::MoveAnchored(_nameBG, {-60, y}, .25f).Ease(Ease::OutBack);
    }
    // This makes 1.75 seconds after the drive. With a drive of 1 second the whole takes 2.75, so
    // the card, switched off at 2.3, is done by then.
    if (_nameBG) rest += .75f;
    After(rest, &BossAppearenceEfx::OnBossAppearenceFinished);
}

void BossAppearenceEfx::ShowTitle2Animation(uint idTitle) {
    AudioManager::PlayUI("tip");
    _nameBG2->SetActive(true);
    Ref<Label>(_titleTxt2.As<Label>())->SetText(Tables().GetGameText(idTitle));
    const auto hide = [](Ref<Graphic> part, float scale) {
        part->SetColor({1, 1, 1, 0});
        part->Object()->SetLocalScale(scale);
    };
    hide(_nameBG2, .1f), hide(_titleTxt2, 10), hide(_nameTxt2, 10);
    const auto pop = [](Ref<Graphic> part, float at) {
        Tween::Scale(part, 1, .25f).Ease(Ease::InQuint).Delay(at);
        Tween::Fade(part, 1, .1f).Ease(Ease::InQuint).Delay(at);
    };
    // Each pop lasts .25, so the title lands at .6 and the name at 1.05, just when the two shakes
    // begin. The fade from 2.05 is over at 2.3, when the card is switched off.
    pop(_nameBG2, 0), pop(_titleTxt2, .35f), pop(_nameTxt2, .8f);
    After("shake", .6f, [this] { ShakeCamera(); });
    After("shake", 1.05f, [this] { ShakeCamera(); });
    for (const auto& part : {_nameBG2, _titleTxt2, _nameTxt2}) Tween::Fade(part, 0, .25f).Ease(Ease::OutQuint).Delay(2.05f);
    After("hide", 2.3f, [card = _nameBG2] { card->SetActive(false); });
}

void BossAppearenceEfx::ShakeCamera() { _shakeCount = GameApplication::GetRandom().Range(5, 10); }

void BossAppearenceEfx::OnFrame() {
    if (!_shakeCount || Clock::Time() <= _shakeTime + .002) return;
    const float way = --_shakeCount == 1 ? 0 : Random::Looks().Float(-1, 1);
    _shakeTime = Clock::Time();
    // Measured from the unshaken position, so the jolts don't add up; they reach at most .5 in
    // height and 2 along z.
    mainCam->SetPosition(_currentPosition + Point{0, .5f, 2} * way);
}

void BossAppearenceEfx::OnBossAppearenceFinished() {
    _nameBG->SetActive(false);
    SetActive(false);
}

}
