#pragma once
// How a hero grows apart from levels: profession, forging, refining, gems, masteries.
#include "GameText.h"
#include "Table.h"

namespace game {

struct ProfessionData {
    uint ucProfession = 0, ucProfessionSteps = 0;
    uint idBaseAttr = 0, idBaseAttrRatio = 0;  // the second counts once a hero level
    std::array<uint, 6> arrSkill{};            // families: the skill of level L has this id + L

    void Read(Cells& row);
};

struct StrengthenData {  // uType is the equipment slot; the costs lead to the next level
    uint id = 0, uType = 0, uLevel = 0;
    uint idUpgradeConsumeItem = 0, uUpgradeConsumeAmount = 0;
    uint idAttr = 0;

    void Read(Cells& row);
};

struct RefineData {
    uint id = 0, uType = 0, uLevel = 0;
    uint idUpgradeConsumeItem = 0, uUpgradeConsumeAmount = 0;
    uint uSuccessRate10000 = 0, uFailAddRate10000 = 0;
    uint uBreakConsumeItem = 0, uBreakConsumeItemAmount = 0;
    uint uPlayerLevelLimit = 0;
    uint idAttr = 0;

    void Read(Cells& row);
};

struct EmbedData {
    uint uEquipType = 0, uGemSlotIdx = 0, uMapLevelLimit = 0, uGemSubType = 0;

    void Read(Cells& row);
};

enum eSuitMasterType {
    eSMTUnknow,
    eSMTPlayerEquipment,
    eSMTMount,
    eSMTWing,
    eSMTGodWeapon,
    eSMStrengthen,
    eSMGem,
    eSMRefine,
    eSuitMasterTypeMax
};

struct SuitMasterData {  // granted when uEquipAmountLimit entries reach level and quality
    uint id = 0, type = 0, uLevel = 0;
    GameText gtName, gtDesc;
    uint uEquipAmountLimit = 0, uEquipLevelLimit = 0, uEquipQualityLimit = 0;
    uint idAttribute = 0;
    float fWingMountGodWPAddon = 0;

    void Read(Cells& row);
};

// What a mastery counts: a worn thing (player equipment by the hero level that it asks for, advanced gear by its own
// level), or a level of forging, gems or refining, where the quality doesn't count.
struct SuitMasterEntry {
    uint uLevel = 0, uQuality = 0;
};

}
