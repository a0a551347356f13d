/*
 * Builds a hero from his record and keeps his body in line with it. Appear sets the order: the
 * record gives companions, strength and skills first, then the model is loaded and dressed. The
 * body is optional: without a PlayerController the data still works, and dressing him does
 * nothing. What he shows is looked up anew by GetPrefab each time, from skins, advances and worn
 * pieces.
 */
#include "HealthBar.h"
#include "Pet.h"
#include "Player.h"
#include "PlayerController.h"
#include "Skill.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "data/ProfessionData.h"

namespace game {

IPlayer::IPlayer() { _roleType = RT_PLAYER; }
IPlayer::~IPlayer() = default;

void IPlayer::Appear(Shared<_stRoleInfo> info, Ref<SceneObject> parent, Point position, Ref<IGameManager> world) {
    _gameManager = world;
    // Create comes before CreateModel, which picks the model by the profession in _info. Dressing
    // comes last, as it needs the controller found on the model.
    Create(std::move(info));
    CreateModel(parent, position);
    if (!_playerCtrl) return;
    if (!world) _playerCtrl->ShowForUI();
    for (const uint type : {eEquipTypeClothes, eEquipTypeWeapon, eEquipTypeHead}) OnEquipItem(eMETNormal, type);
    EquipWing();
}

void IPlayer::Create(Shared<_stRoleInfo> info) {
    _info = std::move(info);
    _info->MakeRecords();  // windows show heroes of whom they know little
    // Profession 0, as in a blank record, is treated as 1.
    _professionData = Tables().GetProfessionData(std::max<uint>(_info->ucProfession, 1));
    // Only a hero who uses the built-in _worn is equipped from the record; a class that overrides
    // GetEquipBackpack has to fill its own.
    if (&GetEquipBackpack() == &_worn) _worn.UnpackEquipment(*_info);
    for (const auto& pet : _info->arrPet)
        if (pet->id) AddPet(pet);
    // Pieces and companions must be in place by now. Health is filled after the strength is known,
    // and SetupSkills needs both the companions and the profession, whose data the runes use.
    RecalculateRoleAttrs();
    OnChangeRace();
    ResetHP();
    SetupSkills();
}

Shared<_stRoleInfo> IPlayer::RecordOf(const _stRoleSynch& role) {
    const auto info = std::make_shared<_stRoleInfo>();
    info->MakeRecords();
    // Only the part that both records share is copied; all else stays as MakeRecords left it.
    static_cast<_stRoleSynch&>(*info) = role;
    return info;
}

std::string IPlayer::GetName() const {
    std::string name = _info->szName;
    std::erase(name, '\0');
    return name;
}

Ref<Sprite> IPlayer::GetIcon() const { return FaceData::GetIcon(_info->ucFace); }

// His companions

void IPlayer::AddPet(Shared<_stPet> info) {
    Owned<Pet> pet(new Pet);
    // A companion whose Create fails is not kept, so an index into _listPet can differ from the
    // one in arrPet.
    if (pet->Create(this, info)) _listPet.push_back(std::move(pet));
}

Ref<Pet> IPlayer::GetPetByIdx(uint idx) const { return Has(_listPet, idx) ? _listPet[idx].get() : nullptr; }
Ref<Pet> IPlayer::GetPet(uint idPet) const {
    const auto found = std::ranges::find_if(_listPet, [=](auto& pet) { return pet->GetInfo()->id == idPet; });
    return found == _listPet.end() ? nullptr : found->get();
}
uint IPlayer::GetFightingPetAmount() const {
    return uint(std::ranges::count_if(_listPet, [](auto& pet) { return pet->GetInfo()->ucPositionFlag != 0; }));
}

// His body

void IPlayer::CreateModel(Ref<SceneObject> parent, Point position) {
    static constexpr const char* Models[] = {"prefabs/Hero", "prefabs/Hero2", "prefabs/Hero3"};  // by profession
    // Values outside the table take its nearest end: 0 loads the first model and 5 the third.
    const uint profession = std::clamp<uint>(_info->ucProfession, 1, std::size(Models));
    _model = Resources::Load<Template>(Models[profession - 1])->Instantiate(position, {}, parent);
    _playerCtrl = _model->Get<PlayerController>();
    if (!_playerCtrl) return;
    _playerCtrl->SetRole(this);
    InitHPAndSingBar();
    // Both bars hang on the model so that they move with him, and they start hidden.
    const auto place = [this](Ref<SceneObject> bar, float height) {
        bar->SetParent(_model);
        bar->SetLocalPosition(Up * height);
        bar->SetActive(false);
        SetLayerRecursively(bar, "Player");
    };
    if (_healthBar) _healthBar->SetType(RT_PLAYER), place(_healthBar->Object(), 7);
    if (_singBar) place(_singBar->Object(), 9);
}

void IPlayer::Destory() {
    // Companions have bodies of their own, which do not go away with his.
    for (const auto& pet : _listPet) pet->Destory();
    Role::Destory();
}

void IPlayer::EquipWing() {
    if (_playerCtrl) _playerCtrl->EquipWing(GetPrefab(eSkinWing));
}

void IPlayer::OnEquipItem(int met, uint type) {
    if (met != eMETNormal || !_playerCtrl) return;
    if (type == eEquipTypeHead) _playerCtrl->EquipHelmet(GetPrefab(eSkinHead));
    if (type == eEquipTypeWeapon) _playerCtrl->EquipWeapon(GetPrefab(eSkinWeapon));
    if (type == eEquipTypeClothes) _playerCtrl->EquipCloth(GetPrefab(eSkinCloth));
}

std::string IPlayer::GetPrefab(eSkinType kind) {
    // The view of an advance; a piece; below 0: none.
    struct Source {
        int advance, equipment;
    };
    // The row is picked by kind, so the rows must keep the order of eSkinType.
    static constexpr Source Sources[] = {{eAdvancedMount, -1}, {eAdvancedWing, -1}, {eAdvancedWeapon, eEquipTypeWeapon},
        {-1, eEquipTypeClothes}, {-1, eEquipTypeHead}};
    const auto& [advance, equipment] = Sources[kind];
    const auto& tables = Tables();
    // An installed skin wins over the view of an advance, and that over the worn piece. A weapon
    // can have all three; clothes and helmet have no advance and go straight from skin to piece.
    if (const auto skin = tables.GetSkinDataById(_info->arrSkin[kind]->idSkinInstall)) return skin->szPrefab;
    if (advance >= 0)
        if (const TableText view = tables.GetAdvancedConfig(uint(advance)).GetPrefabs(_info->arrAdvancedViewId[advance]); !view.empty())
            return view;
    const Shared<Item> item = equipment < 0 ? nullptr : GetEquipBackpack().GetEquipItem(eMETNormal, uint(equipment));
    return item && item->GetItemData() ? item->GetItemData()->szPrefab : TableText();
}

bool IPlayer::RideMount(bool ride) {
    const auto sit = [this](Ref<SceneObject> seat, float barHeight) {
        // Keeping the world transform preserves his size under the larger seat. It also keeps his
        // old place, so the local position is set to zero afterwards to put him on the seat.
        _playerCtrl->Body()->SetParent(seat, Keep::World);  // the seat is larger than he
        _playerCtrl->Body()->SetLocalPosition({});
        if (_healthBar) _healthBar->Object()->SetLocalPosition(Up * barHeight);
    };
    // Asking to ride in an instanced fight, or without a mount to show, makes him get off instead.
    if (ride && !_gameManager->IsInGameCopy() && !GetPrefab(eSkinMount).empty()) {
        _playerMount.StartRide();
        if (!_playerMount.RidePosition()) return false;
        sit(_playerMount.RidePosition(), 9);
        return true;
    }
    sit(_model, 7);
    // Any tilt taken over from the seat is removed and only his turn about the upright axis is
    // kept.
    _playerCtrl->Body()->SetLocalAngles({0, _playerCtrl->Body()->LocalAngles().y, 0});
    _playerMount.StopRide();
    return false;
}

float IPlayer::GetMountSpeed() const {
    const auto level = Tables().GetAdvancedConfig(eAdvancedMount).GetAdvancedData(_info->arrAdvanced[eAdvancedMount]->usLevel);
    // The addition is a fraction: .3 gives 1.3 times his speed. A level without data gives 1, no
    // change.
    return 1 + (level ? level->fMoveAddon : 0);
}

// Without a body there is no waypoint, which is told by -1, since 0 can be a real index.
int IPlayer::GetCurWaypointIdx() const { return _playerCtrl ? _playerCtrl->GetCurWaypointIdx() : -1; }
float IPlayer::GetCurMoveSpeed() const { return _playerCtrl ? _playerCtrl->GetCurMoveSpeed() : 0; }

}
