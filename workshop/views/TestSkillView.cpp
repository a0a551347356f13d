// A hero and one boss face to face, so that its skills and the statuses of both can be watched.
#include "Road.h"
#include "actors/BurnAreaEffect.h"
#include "actors/GameTipManager.h"
#include "actors/Monster.h"
#include "actors/PlayerController.h"
#include "app/Format.h"
#include "app/Number.h"
#include "data/AISkillData.h"
#include "data/DataManager.h"
#include "engine/describe.h"
#include "engine/physics.h"
#include "engine/widgets.h"
#include "world/GameMapManager.h"
#include "world/Targets.h"
#include <charconv>
#include <cmath>

namespace game {

// OnClickBoss places a boss, OnClickFight lets the hero go, and OnFrame stops the hero again as
// soon as no living boss is left. The boss's health and skill are shown in each frame, the
// statuses about once a second.
class TestSkillView : public Component {
public:
    static void Describe(Class& c);

private:
    using Slots = std::vector<Ref<Button>>;

    void OnLoad() override;
    void OnStart() override;
    void OnFrame() override;

    void OnEnterKey();
    void OnClickBoss();
    void OnClickFight();
    void OnClickHeroRevive() { Hero()->AddHp(Hero()->GetMaxHp()); }
    void OnBossHPValueChanged();
    void OnClickSetBossHP();
    void CleanAllMonsters();
    void OnClickBurn();
    void OnClickPlayerStatus(int idx) { ShowStatusTip(Hero()->GetRoleStatus().GetStatusByIdx(uint(idx))); }
    void OnClickBossStatus(int idx) { ShowStatusTip(_curBoss ? _curBoss->GetRoleStatus().GetStatusByIdx(uint(idx)) : nullptr); }
    void ShowStatusTip(Ref<Status> status);
    void HideStatusTip() { _tfStatusTip->SetActive(false); }

    static Ref<Player> Hero() { return GameMapManager::Instance()->GetPlayer(); }
    void UpdateBoss();
    void ShowStatuses(const Slots& slots, Ref<Role> of);

    Ref<Monster> _curBoss;  // the map has it
    Point bossPosition;
    Ref<TextField> _inputBossID = Bind("Input(Boss)");
    Slots _lsStatus, _lsBossStatus;
    // These two must stay above the fields that follow: members are initialized in the order of
    // their declaration, and the image and labels are bound through them.
    Ref<SceneObject> _tfBossInfo = Bind("BossInfo"), _tfStatusTip = Bind("StatusTip");
    Ref<Image> _bossHPBar = _tfBossInfo->Bind("HP/fill");
    Ref<Label> _bossHPValue = _tfBossInfo->Bind("text(HP)"), _bossHPPercent = _tfBossInfo->Bind("text(Percent)");
    Ref<Label> _statusTipName = _tfStatusTip->Bind("text(Name)"), _statusTipDesc = _tfStatusTip->Bind("text(Desc)");
    Ref<Label> _curSkillDesc = _tfBossInfo->Bind("text(Skill)"), _totalSkillList = _tfBossInfo->Bind("text(Skills)");
    Ref<Slider> bossSlider = Bind("Slider(BossHP)/Slider");
    Ref<Label> bossHP = Bind("text(BossHP)");
    // _bossHpVal is a percentage, 100 for full health; the slider only stores it and
    // OnClickSetBossHP applies it.
    float _oneSecCountdown = 1, _bossHpVal = 100;
};
static Registered<TestSkillView> registered;

void TestSkillView::Describe(Class& c) {
    using V = TestSkillView;
    c.Operation("OnClickBoss", &V::OnClickBoss)
        .Operation("OnClickFight", &V::OnClickFight)
        .Operation("OnClickHeroRevive", &V::OnClickHeroRevive);
    c.Operation("OnClickSetBossHP", &V::OnClickSetBossHP)
        .Operation("CleanAllMonsters", &V::CleanAllMonsters)
        .Operation("OnClickBurn", &V::OnClickBurn);
}

void TestSkillView::OnLoad() {
    _lsStatus = Object()->Bind("StatusList (hero)")->GetBelow<Button>();
    _lsBossStatus = _tfBossInfo->Bind("StatusList")->GetBelow<Button>();
    // Slot i shows the status with index i, so a click asks for the same index. The status may
    // have ended since the slots were last drawn; ShowStatusTip ignores null.
    for (size_t i = 0; i < _lsStatus.size(); ++i) _lsStatus[i]->OnClick([this, i] { OnClickPlayerStatus(int(i)); });
    for (size_t i = 0; i < _lsBossStatus.size(); ++i) _lsBossStatus[i]->OnClick([this, i] { OnClickBossStatus(int(i)); });
    bossSlider->OnChange([this](float) { OnBossHPValueChanged(); });
}

void TestSkillView::OnStart() {
    bossPosition = Scenes::FindActive("BossPosition")->Position();
    GameMapManager::Instance()->CreateSelfPlayer(TestHero());
    Face(Hero()->transform(), bossPosition);
}

void TestSkillView::OnFrame() {
    if (Input::Released("Return") || Input::Released("Keypad Enter")) OnEnterKey();
    const bool isFighting = _curBoss && _curBoss->IsNotDead();
    if (!isFighting && !Hero()->isPasueUpdate()) Hero()->StopGame();  // there is no road to go on
    UpdateBoss();
    // Counts down until what is left is no more than one frame. With frames of 0.25 seconds it
    // goes 1, 0.75, 0.5, 0.25, and the fourth frame refreshes the statuses; the remainder is
    // dropped, not carried over.
    if (_oneSecCountdown > Clock::Delta()) {
        _oneSecCountdown -= Clock::Delta();
        return;
    }
    _oneSecCountdown = 1;
    ShowStatuses(_lsStatus, Hero());
    ShowStatuses(_lsBossStatus, _curBoss);
}

// What is seen

static std::string Describe(const AISkillData& skill) {
    return Format("{0}.{1}.{2}", {skill.id, skill.gtName.GetText(), skill.gtDesc.GetText()});
}

void TestSkillView::UpdateBoss() {
    if (!_curBoss) return;
    // The maximum is taken as at least 1, so that the division is never by zero. A boss with 250
    // of 1000 gets a bar of 0.25 and the text 25%.
    const float most = float(std::max(_curBoss->GetMaxHp(), 1)), part = float(_curBoss->GetHp()) / most;
    _bossHPValue->SetText(Format("{0}/{1}", {_curBoss->GetHp(), _curBoss->GetMaxHp()}));
    _bossHPPercent->SetText(Format("{0:0.##}%", {part * 100}));
    _bossHPBar->SetFill(part);
    const Ref<Skill> skill = _curBoss->GetCurrentSkill();
    // The namespace is needed here: inside the class the bare name finds the member that registers
    // operations.
    _curSkillDesc->SetText(skill ? game::Describe(skill->GetData()) : "no skill");
}

void TestSkillView::ShowStatuses(const Slots& slots, Ref<Role> of) {
    for (size_t i = 0; i < slots.size(); ++i) {
        const Ref<Status> status = of ? of->GetRoleStatus().GetStatusByIdx(uint(i)) : nullptr;
        slots[i]->SetActive(bool(status));
        if (!status) continue;
        slots[i]->Find<Image>("Icon")->SetSprite(status->GetData().GetIcon());
        slots[i]->Find<Label>("text(Time)")->SetText(std::to_string(status->LiftTimeSecForUI()));
        slots[i]->Find<Label>("Icon/text(Layers)")->SetText(std::to_string(status->GetOverlayNum()));
    }
}

void TestSkillView::ShowStatusTip(Ref<Status> status) {
    if (!status) return;
    _statusTipName->SetText(status->GetData().gtName.GetText());
    _statusTipDesc->SetText(status->GetData().gtDesc.GetText());
    _tfStatusTip->SetActive(true);
    Restart(3, &TestSkillView::HideStatusTip);
}

// What the buttons do

void TestSkillView::OnEnterKey() {
    // The first Enter opens the field and gives it the focus; while it is open, each further Enter
    // places the boss typed there.
    if (_inputBossID->IsActive()) return OnClickBoss();
    _inputBossID->SetActive(true);
    _inputBossID->Focus();
}

void TestSkillView::OnClickBoss() {
    const std::string& text = _inputBossID->Text();
    if (text.empty()) return;
    uint id = 0;
    // The whole text must be a number: reading 12a stops at the a, before the end, and the click
    // does nothing. A leading blank or minus is refused in the same way.
    if (std::from_chars(text.data(), text.data() + text.size(), id).ptr != text.data() + text.size()) return;
    GameMapManager::Instance()->CleanGameData(false);
    _curBoss = GameMapManager::Instance()->AddMonster(0, id, bossPosition, false, 1);
    if (_curBoss) _curBoss->transform()->Add<CapsuleCollider>();  // on the road monsters have none, but burning ground must feel him
    const auto row = Tables().GetMonsterData(id);
    std::string skills = row ? "" : "There is no monster " + text;
    // Skills are listed one to a line; an id without data adds no text, so after other entries it
    // leaves an empty line.
    if (row)
        for (const uint skill : row->skilldata->arrSkillID) {
            const auto data = Tables().GetAISkillDataById(skill);
            skills += (skills.empty() ? "" : "\r\n") + (data ? game::Describe(*data) : "");
        }
    _totalSkillList->SetText(skills);
}

void TestSkillView::OnClickFight() {
    // Without a living boss OnFrame would stop the hero again in the next frame.
    if (!_curBoss || _curBoss->IsDead()) return;
    Hero()->SetPauseUpdate(false);
    GameMapManager::Instance()->Ready2Attack(0, 0);
}

void TestSkillView::OnBossHPValueChanged() {
    _bossHpVal = bossSlider->Value();
    // The label cuts the fraction off but the field keeps it: 33.7 is shown as 33% and applied as
    // 33.7.
    bossHP->SetText(Format("{0}%", {int(_bossHpVal)}));
}

void TestSkillView::OnClickSetBossHP() {
    // AddHp takes a difference, so the wanted health is worked out first and the present health
    // taken off. At 25% of 1000 with 800 left this adds 250 - 800 = -550.
    if (_curBoss) _curBoss->AddHp(Whole(std::nearbyint(_bossHpVal / 100 * float(_curBoss->GetMaxHp()))) - _curBoss->GetHp());
}

void TestSkillView::OnClickBurn() {  // the ground before the hero
    const Ref<BurnAreaEffect> area = Resources::Load<Template>("parts/burn")->Instantiate()->Get<BurnAreaEffect>();
    area->SetArea(8, 24);
    area->ShowEffect(Hero()->GetPosition(), Hero()->transform()->Rotation(), 4, -100, .5f);
}

void TestSkillView::CleanAllMonsters() {
    GameMapManager::Instance()->CleanGameData(true);
    // With the reference cleared, the next frame stops the hero, and the boss's status slots are
    // switched off at the next refresh.
    _curBoss = {};
    Hero()->transform()->SetPosition({});
}

}
