/*
 * Fills the skin table and its suit settings from one sheet, then answers what a suit's upgrade
 * costs and which composition level it has reached. Skins are read first; ReadSettings takes the
 * columns to their right only when ReadUntil reports success. The getters work on the lists filled
 * there, and icons are loaded by name on request.
 */
#include "SkinConfig.h"
#include "CsvReader.h"
#include "DataManager.h"
#include "Replace.h"
#include "engine/assets.h"
#include "engine/engine.h"

namespace game {

void SkinData::Read(Cells& row) { row(id, gtName, eType, szPrefab, szIcon, uQuality, uIdx, idPiece, uActiveNeedPieceAmount, idAttrFun); }

void SkinConfig::Read(const CsvReader& table) {
    const auto isEnd = [&](int r) { return table.IsZero(r, 7); };  // a skin without a piece
    if (table.ReadUntil(isEnd, listSkinData)) ReadSettings(table);
}

void SkinConfig::ReadSettings(const CsvReader& table) {
    uint compLevels = 0;
    table.Across(1, 10)(uMaxLevel, uOpenSuitAmount, compLevels);
    const uint suits = std::exchange(uOpenSuitAmount, std::min(uOpenSuitAmount, Suits));
    if (suits > Suits) Log::Error("cfg/skin: " + std::to_string(suits) + " suits, only " + std::to_string(Suits) + " are read");

    table.Down(13, compLevels, listCompLimitLev);
    // The offsets use the sheet's own count, not the capped one: with 22 suits the attributes
    // start at column 14, the costs at 36 and the names at 58, though 20 of each are read. The
    // limit of 10000 keeps the int sums from overflowing.
    const int costs = 14 + int(std::min(suits, 10000u)), names = 2 * costs - 14;  // blocks of one column a suit
    for (int suit = 0; uint(suit) < uOpenSuitAmount; ++suit) {
        table.Down(14 + suit, compLevels, listCompAttr[suit]);
        table.Down(costs + suit, uMaxLevel, listSkinUpgradeNeedPieceAmount[suit]);
    }
    table.Down(names, uOpenSuitAmount, listSuitName);
}

uint SkinConfig::GetUpgradeNeedPieceAmount(uint idxSuit, uint lev) const {
    return OfLevel(At(listSkinUpgradeNeedPieceAmount, idxSuit), lev);
}
uint SkinConfig::GetCompAttrId(uint idxSuit, uint levComp) const { return OfLevel(At(listCompAttr, idxSuit), levComp); }

// Tries the highest level first. With limits 10, 20, 30 and members at 25, 20, 31 it returns 2 and
// sets lev to 20. With a member below 10 it returns 0 and lev ends as 10, the next goal.
uint SkinConfig::GetCompLev(std::span<const uint> levs, uint& lev) const {
    lev = 0;
    for (size_t comp = listCompLimitLev.size(); comp > 0; --comp) {
        lev = listCompLimitLev[comp - 1];
        if (std::ranges::all_of(levs, [lev](uint level) { return level >= lev; })) return uint(comp);
    }
    return 0;
}

void FaceData::Read(Cells& row) { row(id, eType, uTypeIdx, uAutoActive, idMaterial, uMaterialCnt, idAttr, szIcon); }

Ref<Sprite> SkinData::GetIcon() const { return Resources::Load<Sprite>(szIcon); }
Ref<Sprite> SkinData::GetGroupIcon() const {
    std::string name = szIcon;
    Replace(name, "skin_", "T_skin_");
    return Resources::Load<Sprite>(name);
}
Ref<Sprite> FaceData::GetIcon() const { return Resources::Load<Sprite>(szIcon); }
Ref<Sprite> FaceData::GetIcon(uint idFace) {
    // Row 1 steps in only when the wanted row is absent, not when its icon fails to load.
    for (const uint id : {idFace, 1u})
        if (const auto face = Tables().GetFaceData(id)) return face->GetIcon();
    return {};
}

}
