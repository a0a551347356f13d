#pragma once
// Other looks of mount, wings, weapon, clothes and head, and the portraits.
#include "GameText.h"
#include "Table.h"
#include <span>

namespace game {

enum eSkinType { eSkinMount, eSkinWing, eSkinWeapon, eSkinCloth, eSkinHead, eSkinTypeMax };
enum eFaceType { eFaceGrowup, eFaceActivity, eFaceSpecail, eFaceTypeMax };

struct SkinData {
    uint id = 0;
    GameText gtName;
    uint eType = 0;
    TableText szPrefab, szIcon;
    uint uQuality = 0, uIdx = 0;  // skins of one index are a suit
    uint idPiece = 0, uActiveNeedPieceAmount = 0;
    uint idAttrFun = 0;  // for DataManager::GetAttrFunData

    void Read(Cells& row);
    Ref<Sprite> GetIcon() const;
    Ref<Sprite> GetGroupIcon() const;
};

struct SkinConfig {
    static constexpr uint Suits = 20;

    Table<SkinData> listSkinData;
    uint uMaxLevel = 0, uOpenSuitAmount = 0;
    std::vector<uint> listCompLimitLev;  // what every member of a suit must reach, by composition level - 1
    std::array<std::vector<uint>, Suits> listCompAttr, listSkinUpgradeNeedPieceAmount;
    std::vector<GameText> listSuitName;

    void Read(const CsvReader& table);
    uint GetUpgradeNeedPieceAmount(uint idxSuit, uint lev) const;
    uint GetCompAttrId(uint idxSuit, uint levComp) const;
    uint GetCompMaxLev() const { return listCompLimitLev.empty() ? 0 : listCompLimitLev.back(); }
    uint GetCompLev(std::span<const uint> levs, uint& lev) const;  // lev: the level that earns it, or the next goal

private:
    void ReadSettings(const CsvReader& table);
};

struct FaceData {
    uint id = 0, eType = 0, uTypeIdx = 0;  // its bit among the faces of its type
    uint uAutoActive = 0, idMaterial = 0, uMaterialCnt = 0;
    uint idAttr = 0;
    TableText szIcon;

    void Read(Cells& row);
    Ref<Sprite> GetIcon() const;
    static Ref<Sprite> GetIcon(uint idFace);  // else that of the first
};

}
