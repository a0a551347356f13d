// Shows the models of monsters, companions and mounts on a turntable, and plays what their controllers ask of them. With MODEL=axeman in
// the environment that one comes first.
#include "engine/animator.h"
#include "engine/assets.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/widgets.h"
#include <cstdlib>

namespace game {

using namespace engine;

// Puts one model at a time below _players, turns it by dragging and triggers its animations.
// OnLoad binds the toggles and buttons; OnStart loads the templates of all kinds and shows the
// first. A toggle changes the kind, previous and next change the index, and both end in Show,
// which replaces the model and its animator. The buttons go through Do to that animator, and
// OnFrame turns the parent, so the angle survives a change of model.
class ModelViewer : public Component {
public:
    static void Describe(Class& c) {
        c.Field("rotSpeedScalar", &ModelViewer::rotSpeedScalar).Field("players", &ModelViewer::_players);
        c.Operation("OnClickPrev", &ModelViewer::OnClickPrev).Operation("OnClickNext", &ModelViewer::OnClickNext);
    }

private:
    // The values are indices into _models, _panels and s_plays and also end the names of the
    // toggles. Mounts comes last because it has neither panel nor plays, and those arrays hold
    // only two entries.
    enum Kind { Monsters, Pets, Mounts };
    // speed: 0 stands, 1 walks, 2 runs.
    struct Play {
        const char *button, *trigger;
        // Below 0 the animator's values for it are left as they are, as for an attack.
        float speed = -1, idle = -1;
    };

    void OnLoad() override;
    void OnStart() override;
    void OnFrame() override;
    void OnClickPrev() { Show(_curGoIndex - 1); }
    void OnClickNext() { Show(_curGoIndex + 1); }
    void ToggleValueChanged(Kind kind, bool on);
    void Show(int index);
    int First() const;
    void Do(Kind kind, const Play& play);

    static const std::vector<Play> s_plays[2];
    std::vector<Ref<Template>> _models[3];  // by kind
    Ref<Label> txtModelName = Bind("text(Name)");
    // The parent of the shown model, set through the described field and not found by name.
    Ref<SceneObject> _players, _panels[2] = {Bind("MonsterControll"), Bind("PetControll")};
    Kind _curViewType = Monsters;
    int _curGoIndex = 0;
    Ref<SceneObject> _model;
    Ref<Animator> _curAnimCtrl;
    float rotSpeedScalar = 45, currentSpeed = 0;
};
static Registered<ModelViewer> registered;

const std::vector<ModelViewer::Play> ModelViewer::s_plays[2] = {
    {{"Idle1", "MoveTrigger", 0, 0}, {"Idle2", "MoveTrigger", 0, 1}, {"Walk", "MoveTrigger", 1}, {"Run", "MoveTrigger", 2},
        {"Attack1", "Attack1"}, {"Attack2", "Attack2"}, {"Dunt", "AttackDunt"}, {"HitNormal", "NormalHitTrigger"},
        {"HitDunt", "DuntHitTrigger"}, {"Dead", "DeadTrigger"}, {"Skill1", "SkillTrigger1"}, {"Skill2", "SkillTrigger2"},
        {"Sing", "SkillReadyTrigger"}},
    {{"Idle", "MoveTrigger", 0}, {"Walk", "MoveTrigger", 1}, {"Run", "MoveTrigger", 2}, {"Skill", "SkillTrigger"},
        {"Sing", "SkillReadyTrigger"}},
};

void ModelViewer::OnLoad() {
    for (const Kind kind : {Monsters, Pets, Mounts})
        Bind<Toggle>("Toggle" + std::to_string(kind))->OnChange([this, kind](bool on) { ToggleValueChanged(kind, on); });
    for (const Kind kind : {Monsters, Pets})
        for (const Play& play : s_plays[kind]) _panels[kind]->Bind<Button>(play.button)->OnClick([this, kind, &play] { Do(kind, play); });
}

void ModelViewer::OnStart() {
    for (const Kind kind : {Monsters, Pets, Mounts})
        _models[kind] = Resources::All<Template>(std::array{"prefabs/Monsters", "prefabs/Pets", "prefabs/Mount"}[kind]);
    Show(First());
}

// Looks only among the models of the current kind, and falls back to the first when MODEL is unset
// or matches none.
int ModelViewer::First() const {
    const char* wanted = std::getenv("MODEL");
    const auto& models = _models[_curViewType];
    const auto found =
        std::ranges::find_if(models, [&](auto& model) { return wanted && model->Name().ends_with(std::string("/") + wanted); });
    return found == models.end() ? 0 : int(found - models.begin());
}

void ModelViewer::ToggleValueChanged(Kind kind, bool on) {
    // A toggle also reports when it is switched off, and choosing the same kind again must not
    // throw the viewer back to its first model.
    if (!on || kind == _curViewType) return;
    _curViewType = kind;
    // For mounts neither matches, so both panels are hidden.
    for (const Kind panel : {Monsters, Pets}) _panels[panel]->SetActive(panel == kind);
    Show(First());
}

void ModelViewer::Show(int index) {
    _model->Destroy();
    // Cleared at once, so that a model without an animator, or an empty list, doesn't leave the
    // one of the destroyed model behind.
    _curAnimCtrl = {};
    const auto& models = _models[_curViewType];
    const int count = int(models.size());
    if (!count) return;
    // Wraps at both ends: of five models, -1 becomes 4 and 5 becomes 0. Adding the count first
    // keeps the remainder from being negative.
    _curGoIndex = (index + count) % count;
    const Ref<Template> model = models[size_t(_curGoIndex)];
    _model = model->Instantiate(_players);
    // The name without its folders; without a slash, rfind plus one is 0 and the whole name stays.
    txtModelName->SetText(model->Name().substr(model->Name().rfind('/') + 1));
    if (const auto animators = _model->GetBelow<Animator>(); !animators.empty()) _curAnimCtrl = animators[0];
}

void ModelViewer::Do(Kind kind, const Play& play) {
    if (kind != _curViewType) return;
    _curAnimCtrl->SetTrigger(play.trigger);
    // Walk sets speed 1 and moving. An idle play sets speed 0 and not moving, but the factor stays
    // at 1, its lowest value.
    if (play.speed >= 0) {
        _curAnimCtrl->SetNumber("MoveSpeed", play.speed);
        _curAnimCtrl->SetNumber("MoveSpeedFac", std::max(play.speed, 1.f));
        _curAnimCtrl->SetFlag("isMoving", play.speed > 0);
    }
    if (play.idle >= 0) {
        // Idle2 sets 1 and restless, Idle1 sets 0 and calm.
        _curAnimCtrl->SetNumber("IdelType", play.idle);
        _curAnimCtrl->SetFlag("isRestless", play.idle > 0);
    }
}

void ModelViewer::OnFrame() {
    // Without a held pointer the aim is 0, and the turntable runs out slowly instead of stopping.
    const float dt = Clock::Delta(), way = Input::Held() ? Input::MoveX() / (rotSpeedScalar / 3) : 0;
    // The speed moves a share of the way to its aim each frame. The test of dt avoids a division
    // by zero in a frame that takes no time.
    currentSpeed += ((dt > 0 ? way / dt : 0) - currentSpeed) * Fraction(dt * 1.5f);
    // At a steady drag rotSpeedScalar and dt cancel out, leaving three times MoveX a frame: a move
    // of .1 in .02 seconds gives a speed of .333, and 45 * .02 * .333 is .3. The minus sets the
    // direction of the turn.
    if (currentSpeed != 0) _players->Turn(Up, -rotSpeedScalar * dt * currentSpeed);
}

}
