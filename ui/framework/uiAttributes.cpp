#include "uiAttributes.h"
#include "engine/describe.h"
#include "guiIcons.h"

namespace game {

static Registered<uiAttributes> registered;

void uiAttributes::Describe(Class& c) {
    c.Field("types", &uiAttributes::_arrType)
        .Field("given", &uiAttributes::_bGiven)
        .Field("plus", &uiAttributes::_bPlus)
        .Field("total", &uiAttributes::_bTotal);
}

static bool IsGiven(const RoleAttr& attr, int type) { return attr.arrVal[size_t(type)] || attr.arrPercent[size_t(type)] != 0; }

void uiAttributes::Show(Row<const RoleAttr> attr, Row<const RoleAttr> next) {
    RoleAttr now, gain;
    now.ucPowerFlag = gain.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    now.Equip(attr);
    gain.Equip(next);
    if (next) gain.UnEquip(attr);

    std::vector<int> types = _arrType;
    if (_bGiven) types.clear();
    for (int type = 0; _bGiven && type < eRAMax; ++type)
        if (IsGiven(now, type) || IsGiven(gain, type)) types.push_back(type);

    for (size_t i = 0; i < _arrRow.size(); ++i) {
        _arrRow[i]->SetActive(i < types.size());
        if (i >= types.size()) continue;
        const uint type = uint(types[i]);
        _arrRow[i]->Find<Image>("icon")->SetSprite(guiIcons::GetRoleAttrTypeIcon(type));
        _arrRow[i]->Find<Label>("text")->SetText(GetAttrDesPrefix(type));
        _arrRow[i]->Find<Label>("text(Value)")->SetText((_bPlus ? "+" : "") + now.GetValDesc(type, _bTotal));
        _arrRow[i]->Find<Label>("text(Gain)")->SetText(next && IsGiven(gain, int(type)) ? "+" + gain.GetValDesc(type, false) : "");
    }
}

}
