/*
 * Puts heroes, pets and monsters on one 3D stage that all instances share, and lets the player
 * turn the first of them. s_shown lists the enabled instances in the order they were enabled, and
 * the last has the stage; HandOver must run whenever that list or a model changes. The Add methods
 * all end in Put, which places the model and records it for Clear.
 */
#include "uiModelStage.h"
#include "actors/Monster.h"
#include "app/GameApplication.h"
#include "data/DataManager.h"
#include "data/PetConfig.h"
#include "engine/describe.h"
#include "engine/engine.h"
#include "engine/navigation.h"
#include "engine/small_animators.h"

namespace game {

static Registered<uiModelStage> registered;

void uiModelStage::Describe(Class& c) {
    c.Field("place", &uiModelStage::_vecPlace).Field("turns", &uiModelStage::_bTurns).Field("wide", &uiModelStage::_fWide);
}

Ref<SceneObject> uiModelStage::Stage() {
    const Ref<GameApplication> root = GameApplication::Instance();  // gone when the program ends
    return root ? root->Find<SceneObject>("UI3D/Layer0") : nullptr;
}

// Whose it is

void uiModelStage::OnEnable() {
    s_shown.push_back(this);
    HandOver();
}

// Clear comes first, while this instance is still listed; after the erase HandOver gives the stage
// back to the one enabled before it.
void uiModelStage::OnDisable() {
    Clear();
    _choice = NONE;
    std::erase(s_shown, this);
    HandOver();
}

void uiModelStage::HandOver() {
    Stage()->Parent()->SetActive(!s_shown.empty());
    for (uiModelStage* stage : s_shown) {
        const bool isLast = stage == s_shown.back();
        stage->Get<StageView>()->SetEnabled(isLast);  // two pictures of one stage would be drawn twice
        for (auto& model : stage->_arrModel) model->SetActive(isLast);
    }
}

// Who stands on it

Ref<SceneObject> uiModelStage::AddHero(Shared<_stRoleInfo> record, Point at, float turn) {
    return Add(IPlayer::Spawn(std::move(record), Stage()), at, turn);
}

Ref<SceneObject> uiModelStage::AddPet(uint idPet, uint look, Point at, float turn) {
    return AddModel(At(Tables().GetPetData(idPet)->arrPrefab, look), at, turn);
}

// Does nothing while monster and height are the same, so OnFrame can call it each frame. The id is
// passed by value and stored after Clear, which resets _idMonster. If the monster cannot be made
// it stays 0, and OnFrame does not try again.
void uiModelStage::ShowMonster(uint id) {
    const float height = Object()->Height();  // as the stage grows, there is more room for him
    if (_idMonster == id && _fHeight == height) return;
    Clear();
    if (AddMonster(id)) _idMonster = id, _fHeight = height;
}
Ref<SceneObject> uiModelStage::AddMonster(uint id, Point at, float turn) {
    const float tallest = 6, longest = Across(_fWide);  // that is seen as a whole
    Owned<Monster> monster = Monster::Spawn(id, Stage());
    if (!monster) return {};
    // Read before the monster is moved into Add, as it is no longer held here afterwards.
    const float radius = monster->GetRoleRadius(), height = monster->GetRoleHeight();
    const Ref<SceneObject> model = Add(std::move(monster), at, turn);
    if (!model) return {};
    const bool crawls = height < 2 * radius;
    // The tighter limit wins. If longest is 8, a monster of height 3 and radius 1 may grow by 6 /
    // 3 = 2 or 8 / 5 = 1.6, and gets 1.6. One of height 1 and radius 1 crawls and gets 8 / 4 = 2,
    // not 6.
    model->SetLocalScale(model->LocalScale() * std::min(tallest / height, longest / radius / (crawls ? 4 : 5)));
    if (crawls) model->SetLocalAngles({0, -1.5f * turn, 0});  // or its back would hide its head
    return model;
}

Ref<SceneObject> uiModelStage::AddModel(const std::string& path, Point at, float turn) {
    const Ref<SceneObject> model = Tables().Load<Template>(path)->Instantiate(Stage());
    Role::SetLayerRecursively(model, "UI3D");
    return Put(model, at, turn);
}

Ref<SceneObject> uiModelStage::Add(Owned<Role> role, Point at, float turn) {
    role->SetAsUIModel(false);
    _arrRole.push_back(std::move(role));
    return Put(_arrRole.back()->transform(), at, turn);
}

// A model with its own uiCameraOffset stands and turns by that instead of _vecPlace; at and turn
// are added to either. HandOver then hides it at once if another instance has the stage.
Ref<SceneObject> uiModelStage::Put(Ref<SceneObject> model, Point at, float turn) {
    const Ref<uiCameraOffset> own = model->Get<uiCameraOffset>();
    model->SetLocalPosition((own ? own->_vecOffset : _vecPlace) + at);
    model->SetLocalAngles((own ? own->_vecRoation : Point{}) + Point{0, turn, 0});
    _arrModel.push_back(model);
    HandOver();
    return model;
}

// Turns a length on the layout into one on the stage, by its share of the object's height. Half
// the height at a depth of 0 gives .5 * .536 * 24.2, about 6.5.
float uiModelStage::Across(float pixels) const {
    constexpr float camera = 24.2f, view = .536f;  // where it stands; how high it sees at a distance of 1
    return pixels / Object()->Height() * view * (camera - _vecPlace.z);
}

void uiModelStage::Clear() {
    for (auto& role : std::exchange(_arrRole, {})) role->Destory();
    for (auto& model : std::exchange(_arrModel, {})) model->Destroy();
    // Or the next model would go on with the spin of the last.
    _fSpeed = 0;
    _idMonster = 0;
}

// Plays at the first model of whichever instance has the stage, and is dropped if there is none.
// The effect is not in _arrModel, so Clear leaves it to its 3 s timer.
void uiModelStage::PlayEffect(const std::string& path) {
    if (s_shown.empty() || s_shown.back()->_arrModel.empty()) return;
    uiModelStage& stage = *s_shown.back();
    const Ref<SceneObject> effect = Resources::Load<Template>(path)->Instantiate(Stage());
    Role::SetLayerRecursively(effect, "UI3D");
    effect->SetPosition(stage._arrModel[0]->Position());
    stage.After("effect", 3, [effect] { effect->Destroy(); });
}

void uiModelStage::OnFrame() {
    if (_idMonster) ShowMonster(_idMonster);
    const float dt = Clock::Delta();
    // The test of dt also guards the division by it below.
    if (!_bTurns || _arrModel.empty() || dt <= 0) return;
    const float wanted = Input::Held() ? Input::MoveX() / 15 / dt : 0;
    // Speed follows the drag gradually and runs out after release: at .02 s a frame it closes 3%
    // of the gap. The cap at 1 keeps a long frame from overshooting.
    _fSpeed += (wanted - _fSpeed) * std::min(dt * 1.5f, 1.f);
    if (_fSpeed != 0) _arrModel[0]->Turn({0, -1, 0}, 45 * dt * _fSpeed);
}

}
