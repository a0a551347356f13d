/*
 * Gathers the loaded tables of the game in one struct. Settings that exist once are plain structs,
 * rows that are looked up by a key sit in a Table, and plain lists are vectors. Some members lean
 * on others, which sets an order for loading: rows view strings in kept, two lists refer to items,
 * and monsters and map levels need monsterSkills while they are read.
 */
#pragma once
// What DataManager keeps of each table.
#include "AISkillData.h"
#include "AdvancedConfig.h"
#include "AdventureConfig.h"
#include "BossConfig.h"
#include "CsvReader.h"
#include "DropTable.h"
#include "GameConfig.h"
#include "ItemData.h"
#include "MapLevelData.h"
#include "MarketConfig.h"
#include "MissionData.h"
#include "MonsterData.h"
#include "PetConfig.h"
#include "ProfessionData.h"
#include "PvpConfig.h"
#include "RoleAttr.h"
#include "RouletteConfig.h"
#include "ShopData.h"
#include "SkinConfig.h"
#include "SpecialActivityConfig.h"
#include "StatusData.h"
#include "StoryMissionConfig.h"
#include "WelfareConfig.h"
#include <deque>

namespace game {

struct TextData {  // a row of the game texts
    uint id = 0;
    // Room for the source at index 0 and three languages at 1 to 3; the views do not own their
    // characters.
    std::array<std::string_view, 4> arrText;  // its source, then one a language code
};

struct GameTables {
    // A deque leaves its strings where they are when more are added at the end, so views into them
    // stay valid; a vector would move them. It is declared first and so destroyed last, after the
    // rows. A copy of the struct would still view the strings of the first one.
    std::deque<std::string> kept;  // texts that rows point into

    GameConfig game;
    WelfareConfig welfare;
    MarketConfig market;
    RouletteConfig roulette;
    PetConfig pets;
    SkillConfig skills;
    SkinConfig skins;
    std::array<AdvancedConfig, eAdvancedTypeMax> advanced;
    PvpConfig pvp;
    WPvpConfig wpvp;
    BossConfig bosses;
    AdventureConfig adventure;
    SpecialActivityConfig activities;
    StoryMissionConfig storyMissions;

    Table<TextData> texts;
    RowIndex textsBySource;
    std::vector<std::string_view> names, badNames;

    Table<RoleAttr> attrs;
    std::array<uint, eRAMax> attrScore{};
    Table<ItemData> items;
    // These refer to rows of items, so items has to be filled first and stay in place.
    std::vector<Row<const ItemData>> petFriendlyItems, petExpItems;
    Table<DropTable> dropTables;
    // An entry of a drop table from 100000 on is looked up here, a smaller one is the id of a
    // thing.
    Table<DropGroupData> dropGroups;
    std::array<std::vector<ShopData>, eShopTypeMax> shops;
    // 7200 seconds are two hours; both numbers have a value from the start instead of 0.
    uint shopRefreshSeconds = 7200, shopRefreshDiamonds = 200;
    // The key is the level and not an id, as with mapLevels below.
    Table<VipData, &VipData::uLevel> vips;
    std::array<uint, 3> vipPointItems{};
    uint vipPointTipMapLevel = 0, vipPointTipPlayerLevel = 0;
    std::vector<uint> vipLoginPoints;

    Table<RoleExpData> exp;
    std::vector<AchievementData> achievements;
    std::vector<MissionData> missions;
    Table<TitleData> titles;

    Table<ModelData> models;
    // Has to be loaded before monsters and mapLevels: their Read looks up the skill sets at once
    // and keeps what it finds.
    Table<MonsterSkillData> monsterSkills;
    Table<MonsterData> monsters;
    Table<MapLevelData, &MapLevelData::uLevel> mapLevels;

    std::vector<std::vector<PetCombData>> petCombs;  // by group
    Table<PetMissionData> petMissions;

    Table<AISkillData> aiSkills;
    Table<AISkillCondition> aiConditions;
    Table<AISkillResult> aiResults;
    Table<StatusData> statuses;

    Table<ProfessionData, &ProfessionData::ucProfession> professions;
    std::vector<StrengthenData> strengthen;
    std::vector<RefineData> refine;
    uint strengthenMaxLevel = 0, refineMaxLevel = 0;
    std::vector<EmbedData> embed;
    std::array<std::vector<SuitMasterData>, eSuitMasterTypeMax> suitMasters;  // by type, the lowest level first
    Table<FaceData> faces;
};

}
