/*
 * Turns a piece of equipment into lines of icon and text, and gathers the attribute rows behind
 * them in one RoleAttr. DescribeGear goes from the base attributes to the random words, then for a
 * worn piece to what was done to its place, and ends with the level it asks for. Add serves both
 * results at once: a row handed to it enters the sum whole, even where only its first value gets a
 * line.
 */
#include "ItemLines.h"
#include "Managers.h"
#include "actors/Challenges.h"
#include "data/ProfessionData.h"
#include "guiManager.h"

namespace game {

// Attack speed earns a line by its percentage only; a plain value in arrVal is passed over.
static bool IsGiven(const RoleAttr& attr, uint type) {
    return (type != eRAAttackSpeed && attr.arrVal[type] > 0) || attr.arrPercent[type] > 0;
}

static void Add(ItemLines& to, Row<const RoleAttr> attr, const char* sign, Color color, bool isFirstOnly, Row<const ItemData> gem = {}) {
    if (!attr) return;
    to.sum.Equip(attr);
    for (uint type = 0; type < eRAMax; ++type) {
        if (!IsGiven(*attr, type)) continue;
        const std::string name = gem ? gem->gtName.GetText() + "  " + GetAttrDesPrefix(type) : GetAttrDesPrefix(type);
        to.lines.push_back(
            {"", gem ? gem->GetIcon() : guiIcons::GetRoleAttrTypeIcon(type), name, sign + attr->GetValDesc(type, false), color});
        if (isFirstOnly) return;
    }
}

// A hole below its map level shows the lock, and a gem in it is neither listed nor summed.
static void AddGems(ItemLines& to, const _stPlayerData& hero, uint place) {
    for (uint hole = 0; hole < 4; ++hole) {
        const auto row = Tables().GetEmbedData(place, hole);
        if (!row) continue;
        const auto gem = Tables().GetItemData(hero.arrEquipGem[place][hole]);
        if (GetMapLevelReached(hero) < row->uMapLevelLimit)
            to.lines.push_back({"", Resources::Load<Sprite>("skin/lock"), guiTexts::GetGameText(287, row->uMapLevelLimit), "",
                guiTexts::GetOverlayColor(false)});
        else if (gem) Add(to, Tables().GetAttrData(gem->idAttr), "+", White, true, gem);
        else
            to.lines.push_back(
                {"", Resources::Load<Sprite>("skin/slot"), Tables().GetGameTextByORG("空的宝石孔"), "", Color::Bytes(147, 165, 191)});
    }
}

// The item must have its ItemData. The hero may be null: then the lines about his place and level
// are left out.
ItemLines DescribeGear(const Item& item, bool bWorn) {
    const ItemData& data = *item.GetItemData();
    const Shared<_stPlayerData> hero = Me();
    ItemLines to;
    to.sum.ucPowerFlag = RoleAttr::POWER_FLAG_ALL;
    const auto title = [&](uint idText) { to.lines.push_back({guiTexts::GetGameText(idText)}); };

    title(231);
    Add(to, Tables().GetAttrData(data.idAttr), "", White, false);
    const auto& words = item.GetInfo()->arrRandomAttr;
    // A word of 1 is no attribute row but calls for the skill sentence, and 0 is skipped: {1, 0,
    // 305} gives the sentence and at most one line, from row 305.
    if (data.idSkillStatus || std::ranges::count(words, 1u)) to.skill = data.gtSkillStatusDes.GetText();
    if (data.uMetType != eMETNormal) return to;

    if (std::ranges::any_of(words, [](uint word) { return word > 1; })) title(232);
    for (const uint word : words)
        if (const auto attr = word > 1 ? Tables().GetAttrData(word) : nullptr)
            Add(to, attr, "+", Item::GetItemQualityLevColor(attr->uAttrQuality), true);
    // The subtype becomes an index into the hero's arrays by place, so its bound is tested before
    // they are read.
    if (hero && bWorn && data.uSubType < eEquipTypeMax) {
        const uint place = data.uSubType;
        const auto forged = Tables().GetStrengthenData(place, hero->arrEquipStrength[place]);
        const auto refined = Tables().GetRefineData(place, hero->arrEquipRefine[place]);
        // The row is looked up before the heading is written, so a missing row leaves no bare
        // title.
        const auto part = [&](uint idTitle, uint idAttr, Color color) {
            const auto attr = Tables().GetAttrData(idAttr);
            if (!attr) return;
            title(idTitle);
            Add(to, attr, "+", color, true);
        };
        part(233, forged ? forged->idAttr : 0, Color::Bytes(0xff, 0xbe, 0x58));
        part(234, refined ? refined->idAttr : 0, Color::Bytes(0xff, 0x8f, 0xb4));
        title(235);
        AddGems(to, *hero, place);
    }
    if (hero && hero->uLevel < data.uLimitPlayerLevel)
        to.lines.push_back({"", Resources::Load<Sprite>("skin/lock"), guiTexts::GetGameText(237, data.uLimitPlayerLevel), "",
            guiTexts::GetOverlayColor(false)});
    return to;
}

}
