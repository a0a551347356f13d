#pragma once
// All rules and numbers of the game: opens the data package, reads its tables and answers lookups.
// Rows are shared and read only; what no row holds is an empty Row. Who wants to change one keeps a copy.
// A row's own header (ItemData.h, PetConfig.h ...) says what it holds.
#include "Table.h"
#include "app/Event.h"
#include "engine/assets.h"
#include <span>
#include <string>

namespace game {

class RoleAttr;
struct GameConfig;
struct WelfareConfig;
struct MarketConfig;
struct RouletteConfig;
struct PetConfig;
struct SkillConfig;
struct SkinConfig;
struct AdvancedConfig;
struct PvpConfig;
struct WPvpConfig;
struct BossConfig;
struct AdventureConfig;
struct SpecialActivityConfig;
struct StoryMissionConfig;
struct ItemData;
struct DropTable;
struct DropGroupData;
struct GiftBoxData;
struct ShopData;
struct VipData;
struct RouletteData;
struct ExpData;
struct AchievementData;
struct MissionData;
struct TitleData;
struct MonsterData;
struct MonsterSkillData;
struct ModelData;
struct MapLevelData;
struct PetData;
struct PetCombData;
struct PetMissionData;
struct AISkillData;
struct AISkillCondition;
struct AISkillResult;
struct StatusData;
struct ProfessionData;
struct StrengthenData;
struct RefineData;
struct EmbedData;
struct SuitMasterData;
struct SuitMasterEntry;
struct SkinData;
struct FaceData;
struct GameTables;

class DataManager : public SceneSingleton<DataManager> {
public:
    static inline std::string programFolder = ".";  // the package lies below it
    static inline Event<> onPackageOpen;     // its tables come next, one step a frame
    static inline Event<> onPackageDamaged;  // or missing, which the log tells
    static inline Event<> onLoaded;
    static inline Event<> onSwitchLanguage;

    DataManager();
    ~DataManager() override;

    // Loading
    void StartLoading() { StartLoadAssetBundles(); }
    void StartLoadAssetBundles();
    bool IsAssetBundleLoaded() const { return _bLoadAssetBundlesSuccess; }
    bool IsLoading() const { return !_bLoadingGameDataSuccess; }
    float GetLoadingPercent() const;
    template <class T> Ref<T> Load(std::string_view path) const {  // from the package by name, else built in
        if (!IsAssetBundleLoaded() || path.empty()) return {};
        const Ref<T> asset = Package::Load<T>(path.substr(path.rfind('/') + 1));
        return asset ? asset : Resources::Load<T>(path);
    }
    static void TestOutput() { Log::Info("CSHARP"); }
    void ReadTable(std::string_view path, std::string text);  // "cfg/item": what each step does with its tables
    void OnFrame() override;

    // Settings
    const GameConfig& GetGameConfig() const;
    const WelfareConfig& GetWelfareConfig() const;
    const MarketConfig& GetMarketConfig() const;
    const RouletteConfig& GetRouletteConfig() const;
    const PetConfig& GetPetConfig() const;
    const SkillConfig& GetSkillConfig() const;
    const SkinConfig& GetSkinConfig() const;
    const AdvancedConfig& GetAdvancedConfig(uint type) const;  // eAdvancedType
    const PvpConfig& GetPvpConfig() const;
    const WPvpConfig& GetWPvpConfig() const;
    const BossConfig& GetBossConfig() const;
    const AdventureConfig& GetAdventureConfig() const;
    const SpecialActivityConfig& GetSpecialActivityConfig() const;
    const StoryMissionConfig& GetStoryMissionConfig() const;

    // Texts
    static uint LanguageCodeOf(const std::string& device);  // of the name of its language
    uint GetLanguageCode() const { return _uLanguageCode; }  // 1 other, 2 simplified Chinese, 3 traditional Chinese
    bool IsChinese() const { return _uLanguageCode > 1; }
    void SwitchLanguage(uint code);
    std::string GetGameText(uint idText, std::string_view def = {}) const;
    // By its simplified Chinese source; "" when the game texts lack it.
    std::string GetTextByKey(std::string_view key, uint fixCode = 0) const;
    // A word of the program: it stands itself where an operator's texts lack it.
    std::string GetGameTextByORG(std::string_view text, uint fixCode = 0) const;
    std::string GetRandomName();
    bool CheckBadName(std::string_view text) const;
    std::string FilterBadName(std::string text) const;

    // Attributes
    Row<const RoleAttr> GetAttrData(uint id) const;
    RoleAttr GetAttrFunData(uint id, float fMul) const;  // row id x fMul, or for ids that end in 0 row id + fMul; empty when there is none
    const std::array<uint, 31>& GetAttrScore() const;  // fight value of one point, by attribute

    // Things and offers
    Row<const ItemData> GetItemData(uint id) const;
    Row<const ItemData> GetMetEquipmentData(uint met, uint uSubType, uint uLevel) const;
    Row<const ItemData> GetItemDataByAdvancedTypeFood(uint foodType) const;
    uint GetPetFriendlyItemAmount() const;
    Row<const ItemData> GetPetFriendlyItem(uint idx) const;
    uint GetPetExpItemAmount() const;
    Row<const ItemData> GetPetExpItem(uint idx) const;
    Row<const DropTable> GetDropTableData(uint id) const;
    Row<const DropGroupData> GetDropGroupData(uint id) const;
    uint GetGiftBoxAmount() const;
    Row<const GiftBoxData> GetGiftBoxByIdx(uint idx) const;
    Row<const GiftBoxData> GetGiftBox(uint id) const;
    Row<const GiftBoxData> GetGiftBoxByType(uint type) const;
    Row<const GiftBoxData> GetGiftBoxByTypeAndWeekdayLimit(uint type, uint uWeekday) const;  // else any of the type
    Row<const GiftBoxData> GetGiftBoxByProductID(std::string_view szProductId) const;
    uint GetShopAutoReflashSecond() const;
    uint GetShopReflashNeedDiamond() const;
    Row<const ShopData> GetShopData(uint idShop) const;
    uint GetShopAmountByType(uint type, uint uLevel) const;  // goods on offer at a map level
    Row<const ShopData> GetShopDataByTypeIdx(uint type, uint uLevel, uint idx) const;
    uint GetVipLevel(uint uPoints) const;
    Row<const VipData> GetVipData(uint uLevel) const;
    uint GetVipContinueRewardPoint(uint uDay) const;  // from 1; the last entry goes on
    Row<const RouletteData> GetRouletteData(uint type, uint uLevel, uint uWeekday) const;  // weekday 7: the wheel of every day
    Row<const RouletteData> GetRouletteDataP(uint type, uint uMinLev, uint uMaxLev, uint uWeekday) const;

    // Progress
    Row<const ExpData> GetExpData(uint uLevel, uint idCurve = 1) const;
    Row<const AchievementData> GetAchievementData(uint type) const;
    uint GetTodayMissionAmount() const;
    Row<const MissionData> GetTodayMissionData(uint type) const;
    Row<const TitleData> GetTitleData(uint id) const;

    // Monsters and levels
    Row<const MonsterData> GetMonsterData(uint id) const;  // those of the map levels too
    Row<const MonsterSkillData> GetMonsterSkillData(uint id) const;
    Row<const ModelData> GetModelData(uint id) const;
    Row<const MapLevelData> GetMapLevelData(uint uLevel) const;

    // Pets
    uint GetPetDataAmount() const;
    Row<const PetData> GetPetDataByIdx(uint idx) const;
    Row<const PetData> GetPetData(uint idPet) const;
    uint GetPetCombGroupAmount(uint uType) const;
    std::span<const PetCombData> GetPetCombGroupByIdx(uint uType, uint idx) const;  // the steps of one pair; empty: none
    Row<const PetMissionData> GetPetMissionData(uint id) const;
    Row<const PetData> GetRandomPetDataByQuality(uint uQuality, std::span<const uint> listExcept) const;

    // Skills and statuses
    Row<const AISkillData> GetAISkillDataById(uint id) const;
    Row<const AISkillCondition> GetAISkillConditionById(uint id) const;
    Row<const AISkillResult> GetAISkillResultById(uint id) const;
    Row<const StatusData> GetStatusData(uint idStatus) const;

    // Growth
    Row<const ProfessionData> GetProfessionData(uint type) const;
    Row<const StrengthenData> GetStrengthenData(uint uType, uint uLevel) const;
    // Of the level above; none at the highest, whatever rows follow.
    Row<const StrengthenData> GetNextStrengthenData(uint uType, uint uLevel) const;
    uint GetStrengthenMaxLevel() const;
    Row<const RefineData> GetRefineData(uint uType, uint uLevel) const;
    Row<const RefineData> GetNextRefineData(uint uType, uint uLevel) const;
    uint GetRefineMaxLevel() const;
    Row<const EmbedData> GetEmbedData(uint type, uint idxSlot) const;
    Row<const SuitMasterData> GetSuitMasterData(uint id) const;
    Row<const SuitMasterData> GetLowestSuitMasterData(uint type) const;
    Row<const SuitMasterData> GetBestSuitMasterData(uint type, std::span<const SuitMasterEntry> entries) const;
    Row<const SkinData> GetSkinData(uint type, uint idx) const;
    Row<const SkinData> GetSkinDataById(uint id) const;
    Row<const FaceData> GetFaceData(uint idFace) const;
    Row<const FaceData> GetFaceDataByIdx(uint type, uint idx) const;
    uint GetRandomFaceId() const;  // 0: there are none

    // Stored on the device
    int GetLastRoleID() const;
    void SaveLastRoleID(int idRole);
    void ClearGuildApplyRecord();

    GameTables& Rows() { return *_tables; }  // GameTables.h; a test puts some of its own there

private:
    void Init() override;

    std::unique_ptr<GameTables> _tables;
    uint _uLoadingGameDataStep = 0;
    uint _uLanguageCode = 1;
    bool _bLoadAssetBundlesSuccess = false, _bLoadingGameDataSuccess = false;
};

inline DataManager& Tables() { return *DataManager::Instance(); }

}
