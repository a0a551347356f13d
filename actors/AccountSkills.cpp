// The six skills of his profession, their places and runes.
#include "AccountRules.h"
#include "data/AISkillData.h"
#include "data/DataManager.h"
#include "net/actions/Growth.h"

namespace game {

// The first two skills have fixed places, 1 and 2. The third takes the lowest free place of 1 to 3
// and gets 4 if all are taken. The other three come out as 4 to 6, so they ask for no place.
static uint PlaceFor(const Account& a, uint idxSkill) {  // above 3: it needs none
    uint place = idxSkill + 1;
    if (idxSkill == 2)
        for (place = 1; place <= 3 && a.GetSkillInfoBySlot(place);) ++place;
    return place;
}

// One after the other: a second request for the same one would raise it, and where the next one goes depends on this one's place.
void Account::CheckLearnSkill() {
    if (Has(_data->arrSkill, _idxLearning)) {
        const _stSkill& asked = *_data->arrSkill[_idxLearning];
        // Still under way while the skill is not learned, or is learned but waits for its place.
        if (!asked.idSkill || (!IsSkillInstall(asked.idSkill) && PlaceFor(*this, _idxLearning) <= 3)) return;
        // An index outside the array means that no request is running.
        _idxLearning = ~0u;
    }
    const auto profession = Tables().GetProfessionData(_data->ucProfession);
    for (uint slot = 0; profession && slot < _data->arrSkill.size(); ++slot) {
        // The row after the profession's number is the skill's first one; its uLearnLevel decides
        // whether he may learn it yet.
        const auto first = Tables().GetAISkillDataById(profession->arrSkill[slot] + 1);
        if (!first || _data->arrSkill[slot]->idSkill || GetLevel() < first->uLearnLevel) continue;
        // Noted before the request leaves, so that a further call finds it running.
        _idxLearning = slot;
        return Request(actionSkillUnlockUpgrade, slot);
    }
}

Shared<_stSkill> Account::GetSkillInfo(uint idSkill) const {
    const auto found = std::ranges::find_if(_data->arrSkill, [&](auto& skill) { return skill->idSkill == idSkill; });
    return found == _data->arrSkill.end() ? nullptr : *found;
}
Shared<_stSkill> Account::GetSkillInfoBySlot(uint idxSlot) const {
    const auto found = std::ranges::find_if(_data->arrSkill, [&](auto& skill) { return skill->idSkill && skill->ucInstall == idxSlot; });
    return found == _data->arrSkill.end() ? nullptr : *found;
}
uint Account::GetSkillLev(uint idSkill) const {
    const auto skill = GetSkillInfo(idSkill);
    // A skill he does not have counts as level 1, not 0.
    return skill ? skill->usLevel : 1;
}
bool Account::IsSkillInstall(uint idSkill) const {
    const auto skill = GetSkillInfo(idSkill);
    return skill && skill->ucInstall;
}
uint Account::GetSkillLearnAmount() const {
    return uint(std::ranges::count_if(_data->arrSkill, [](auto& skill) { return skill->idSkill != 0; }));
}

// uData1: which of the six; uData2: its row; uData3: coins that it cost
static void OnSkillUnlockUpgrade(Account& a, D& d, const M& m) {
    _stSkill& skill = *d.arrSkill[m.uData1];
    // The old row tells the two cases apart: 0 means he has just learned it, anything else is a
    // rise by one level.
    const bool isNew = !std::exchange(skill.idSkill, m.uData2);
    skill.usLevel = isNew ? 1 : Limit<uint16_t>(skill.usLevel + 1u);
    if (isNew) {
        // A skill that needs a place asks for it first, and OnSkillMount goes on with the next
        // one. Without a place nothing has to be awaited.
        if (const uint place = PlaceFor(a, m.uData1); place <= 3) a.Request(actionSkillMount, m.uData2, place);
        else a.CheckLearnSkill();
        if (a.GetLevel() > 1) a.OnNews(News::NewSkill, m.uData2);
    }
    uint levels = 0;
    for (const auto& one : d.arrSkill) levels += one->usLevel;
    a.SetAchievementData(eATSkillTotalLevel, levels);
    a.PayCoin(m.uData3);
    a.OnSkillsChange();
}

// uData1: its row; uData2: its place, from 1
static void OnSkillMount(Account& a, D& d, const M& m) {
    const Shared<_stSkill> skill = a.GetSkillInfo(m.uData1);
    // Has to run before the skill gets its new place, since the one displaced takes over the old
    // one, or 0 if there was none.
    for (const auto& other : d.arrSkill)
        if (other->idSkill && other->ucInstall == m.uData2) other->ucInstall = skill ? skill->ucInstall : 0;  // they change places
    if (skill) skill->ucInstall = m.uData2;
    a.OnSkillsChange();
    // Only now is the place settled on which the choice for the next skill depends.
    a.CheckLearnSkill();
}

// uData1: which of the six; uData2: which of its runes
static void OnSkillRuneUnlockUpgrade(Account& a, D& d, const M& m) {
    const SkillConfig& config = Tables().GetSkillConfig();
    uint16_t& level = d.arrSkill[m.uData1]->arrRuneLevel[m.uData2];
    // Unlocking, from level 0, takes no material here. A rise is paid by the level before Raise.
    if (level) a.TakeItem(config.arrSkillRuneUpgradeMaterial[m.uData1][m.uData2], OfLevel(config.listRuneUpgradeMaterialNeedCnt, level));
    Raise(level, 1);
    uint levels = 0;
    for (const auto& skill : d.arrSkill)
        for (const uint one : skill->arrRuneLevel) levels += one;
    a.SetAchievementData(eATRuneTotalLevel, levels);
}

static const Rules skills{
    {actionSkillUnlockUpgrade, OnSkillUnlockUpgrade},
    {actionSkillMount, OnSkillMount},
    {actionSkillRuneUnlockUpgrade, OnSkillRuneUnlockUpgrade},
};

}
