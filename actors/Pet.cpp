#include "Pet.h"
#include "IPlayer.h"
#include "data/DataManager.h"

namespace game {

Pet::Pet() { _roleType = RT_PET; }
Pet::~Pet() = default;

bool Pet::Create(Shared<_stPet> info) {
    _info = std::move(info);
    _data = DataManager::Instance()->GetPetData(_info->id);
    return bool(_data);
}

Ref<Role> Pet::GetOwner() { return _owner; }

uint Pet::GetActiveSkillId() const { return _data ? _data->idActiveSkillBegin + std::max<uint>(_info->ucStarLev, 1) : 0; }
uint Pet::GetSoulSkillId() const {
    return !_data || !_data->idSoulSkillBegin ? 0 : _data->idSoulSkillBegin + (_info->ucStarLev ? _info->ucPVPSoulSkillLev : 1);
}

}
