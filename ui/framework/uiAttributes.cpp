/*
 * Adds up a set of attributes, works out what the next set would change, and writes one attribute
 * into each row. The types come from the authored list or, if so configured, from whatever either
 * sum contains.
 */
#include "uiAttributes.h"
#include "engine/describe.h"
#include "guiIcons.h"
#include <algorithm>

namespace game {

static Registered<uiAttributes> registered;

void uiAttributes::Describe(Class& c) {
    c.Field("types", &uiAttributes::_arrType)
        .Field("given", &uiAttributes::_bGiven)
        .Field("plus", &uiAttributes::_bPlus)
        .Field("total", &uiAttributes::_bTotal);
}

// A flat value or a percentage is enough to count.
static bool IsGiven(const RoleAttr& attr, int type) { return attr.arrVal[size_t(type)] || attr.arrPercent[size_t(type)] != 0; }

void uiAttributes::Show(Row<const RoleAttr> attr, Row<const RoleAttr> next) {
    RoleAttr now, gain;
    now.ucPowerFlag = gain.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    now.Equip(attr);
    gain.Equip(next);
    // Leaves the difference alone: 130 attack next and 100 now give a gain of 30. Without a next
    // set the gain stays empty.
    if (next) gain.UnEquip(attr);

    std::vector<int> types = _arrType;
    if (_bGiven) types.clear();
    for (int type = 0; _bGiven && type < eRAMax; ++type)
        if (IsGiven(now, type) || IsGiven(gain, type)) types.push_back(type);

    // The gain column is switched for all rows together; a row without a gain of its own then has
    // an empty text there.
    const bool isGain = next && std::ranges::any_of(types, [&](int type) { return IsGiven(gain, type); });
    for (size_t i = 0; i < _arrRow.size(); ++i) {
        _arrRow[i]->SetActive(i < types.size());
        if (i >= types.size()) continue;
        const uint type = uint(types[i]);
        _arrRow[i]->Find<Image>("icon")->SetSprite(guiIcons::GetRoleAttrTypeIcon(type));
        _arrRow[i]->Find<Label>("text")->SetText(GetAttrDesPrefix(type));
        const Ref<Label> value = _arrRow[i]->FindBelow("text(Value)"), more = _arrRow[i]->FindBelow("text(Gain)");
        value->SetText((_bPlus ? "+" : "") + now.GetValDesc(type, _bTotal));
        more->SetText(next && IsGiven(gain, int(type)) ? "+" + gain.GetValDesc(type, false) : "");
        more->SetActive(isGain);  // else the values take its place
    }
}

}
