// The six skills of his profession, their places and runes.
#include "Account.h"
#include "data/AISkillData.h"
#include "data/DataManager.h"
#include "net/actions/Growth.h"

namespace game {

void Account::CheckLearnSkill() {
    const auto profession = DataManager::Instance()->GetProfessionData(_data->ucProfession);
    for (uint slot = 0; profession && slot < _data->arrSkill.size(); ++slot) {
        const auto first = DataManager::Instance()->GetAISkillDataById(profession->arrSkill[slot] + 1);
        if (first && !_data->arrSkill[slot]->idSkill && GetLevel() >= first->uLearnLevel) Request(actionSkillUnlockUpgrade, slot);
    }
}

void Account::OnSkillUnlockUpgrade(uint idxSkill, uint idSkill) {
    _stSkill& skill = *_data->arrSkill[idxSkill];
    const bool isNew = !std::exchange(skill.idSkill, idSkill);
    skill.usLevel = isNew ? 1 : Limit<uint16_t>(skill.usLevel + 1u);
    if (isNew) {
        uint place = idxSkill + 1;
        if (idxSkill == 2)
            for (place = 1; place <= 3 && GetSkillInfoBySlot(place);) ++place;
        if (place <= 3) Request(actionSkillMount, idSkill, place);
        if (GetLevel() > 1) OnNews(News::NewSkill, idSkill);
    }
    uint levels = 0;
    for (const auto& one : _data->arrSkill) levels += one->usLevel;
    SetAchievementData(eATSkillTotalLevel, levels);
    OnSkillsChange();
}

void Account::OnSkillMount(uint idSkill, uint idxSlot) {
    const Shared<_stSkill> skill = GetSkillInfo(idSkill);
    for (const auto& other : _data->arrSkill)
        if (other->idSkill && other->ucInstall == idxSlot) other->ucInstall = skill ? skill->ucInstall : 0;  // they change places
    if (skill) skill->ucInstall = idxSlot;
    OnSkillsChange();
}

void Account::OnSkillRuneUnlockUpgrade(uint idxSkill, uint index) {
    const SkillConfig& config = DataManager::Instance()->GetSkillConfig();
    uint16_t& level = _data->arrSkill[idxSkill]->arrRuneLevel[index];
    if (level) TakeItem(config.arrSkillRuneUpgradeMaterial[idxSkill][index], At(config.listRuneUpgradeMaterialNeedCnt, level - 1));
    Raise(level, 1);
    uint levels = 0;
    for (const auto& skill : _data->arrSkill)
        for (const uint one : skill->arrRuneLevel) levels += one;
    SetAchievementData(eATRuneTotalLevel, levels);
}

Shared<_stSkill> Account::GetSkillInfo(uint idSkill) const {
    const auto found = std::ranges::find_if(_data->arrSkill, [&](auto& skill) { return skill->idSkill == idSkill; });
    return found == _data->arrSkill.end() ? nullptr : *found;
}
Shared<_stSkill> Account::GetSkillInfoBySlot(uint idxSlot) const {
    const auto found = std::ranges::find_if(_data->arrSkill, [&](auto& skill) { return skill->idSkill && skill->ucInstall == idxSlot; });
    return found == _data->arrSkill.end() ? nullptr : *found;
}
uint Account::GetSkillLearnAmount() const {
    return uint(std::ranges::count_if(_data->arrSkill, [](auto& skill) { return skill->idSkill != 0; }));
}

static const Account::Rules skills{
    {actionSkillUnlockUpgrade, [](Account& a, MSG_INFO_ACTION& m) {
         a.OnSkillUnlockUpgrade(m.uData1, m.uData2);
         a.SetCoin(a.GetCoin() - std::min(a.GetCoin(), m.uData3));
     }},
    {actionSkillMount, [](Account& a, MSG_INFO_ACTION& m) { a.OnSkillMount(m.uData1, m.uData2); }},
    {actionSkillRuneUnlockUpgrade, [](Account& a, MSG_INFO_ACTION& m) { a.OnSkillRuneUnlockUpgrade(m.uData1, m.uData2); }},
};

}
