/*
 * Keeps the game's tables and answers lookups in them. StartLoadAssetBundles opens the package;
 * once it is open, OnFrame reads the tables named in Loaders, one step a frame, each through a
 * function that fills a part of GameTables, and calls onLoaded at the end. Names and forbidden
 * words are kept as views, so the text they were cut from has to stay in memory. Init chooses the
 * language, and SwitchLanguage can change it, for which it reads the names again.
 */
#include "DataManager.h"
#include "GameTables.h"
#include "Replace.h"
#include "app/ChannelInterface.h"
#include "app/Encoding.h"
#include "app/Format.h"
#include "app/GameApplication.h"
#include "app/Number.h"

namespace game {

static Registered<DataManager> registered;

DataManager::DataManager() : _tables(std::make_unique<GameTables>()) {}
// Stands here because GameTables has to be a complete type where its unique_ptr is destroyed.
DataManager::~DataManager() = default;

// Loading

static uint HashOf(std::string_view text) { return uint(std::hash<std::string_view>()(text)); }
// Two sources may share a hash, so a row counts as found only if its source is the same text.
static auto HasSource(const GameTables& t, std::string_view source) {
    return [&t, source](int row) { return t.texts[row].arrText[0] == source; };
}

static void ReadTexts(GameTables& t, const CsvReader& table) {
    const auto text = [&](int row, uint column) {
        const std::string_view cell = table.getData(row, int(column));
        // A cell without a mark is returned as a view of the table's own text, which saves a copy.
        // "~" stands for a comma, since a real one would end the cell: "Well~ go" becomes "Well,
        // go".
        if (cell.find('~') == cell.npos && cell.find("<end>") == cell.npos) return cell;
        // Only a view is returned, so the changed string needs an owner that lasts as long as the
        // tables, and it must not move there.
        std::string& text = t.kept.emplace_back(cell);
        Replace(text, "<end>", "\n");
        Replace(text, "~", ",");
        return std::string_view(text);
    };
    const std::vector<int> records = table.Records();
    // The index holds row numbers of t.texts, so the two are emptied and filled together; a second
    // reading replaces the first.
    t.textsBySource = {};
    t.texts = {};
    t.texts.reserve(records.size());
    t.textsBySource.Reserve(records.size());
    for (int r : records) {
        TextData row;
        table.Record(r)(row.id);
        // Slot 0 is the source that textsBySource looks for. It comes from the same column as slot
        // 2, so a lookup in language 2 gives the source back.
        row.arrText[2] = row.arrText[0] = text(r, 2);
        for (const uint code : {1, 3}) row.arrText[code] = text(r, code);
        t.texts.push_back(row);
        // Follows the push, because the index refers to the new row by its place in t.texts.
        t.textsBySource.Add(HashOf(row.arrText[0]), t.texts.size() - 1, HasSource(t, row.arrText[0]));
    }
}

static void ReadNames(GameTables& t, const CsvReader& table) {
    static constexpr int Block = 5000;  // names a language
    const uint code = Tables().GetLanguageCode();
    // The table holds one block of names after another: code 1 starts at row 5001, code 3 at row
    // 10001 and the others at row 1. Only the block of the current language is kept.
    const int first = 1 + (code == 1 ? Block : code == 3 ? 2 * Block : 0);
    // SwitchLanguage has this table read again, and the names of the language before must go.
    t.names.clear();
    for (int r = first; r < first + Block && r < table.getRowCount(); ++r) t.names.emplace_back(table.getData(r, 1));
}

// Column 0 holds the word itself and not a key, so the rows are gone through without Records(),
// which wants numbers there.
static void ReadBadNames(GameTables& t, const CsvReader& table) {
    t.badNames.clear();
    for (int r = 1; r < table.getRowCount(); ++r)
        // An empty one is in every name.
        if (const std::string_view word = table.getData(r, 0); !word.empty()) t.badNames.emplace_back(word);
}

static void ReadAttributes(GameTables& t, const CsvReader& table) {
    for (int r : table.Records()) {
        RoleAttr attr;
        Cells row = table.Record(r);
        // A second cursor looks at the id, so that `row` still stands at the first cell for
        // attr.Read.
        table.Record(r)(attr.id);
        if (attr.id == 1) {  // no set but the scores, in the columns of the values or else of the fractions
            // Slots up to eRAAttackSpeed lie two columns apart, starting at column 3; those after
            // it lie side by side, in column 9 + slot.
            for (int slot = 0; slot < eRAMax; ++slot) table.Across(r, slot <= eRAAttackSpeed ? 3 + 2 * slot : 9 + slot)(t.attrScore[slot]);
            continue;
        }
        attr.Read(row);
        if (row.IsGood()) t.attrs.push_back(attr);
    }
}

static void ReadItems(GameTables& t, const CsvReader& table) {
    table.ReadAll(t.items);
    for (const ItemData& item : t.items) {
        if (item.eType != eItemTypeNormal) continue;
        // These pointers into t.items hold only while it doesn't grow, so they are taken after the
        // whole table has been read.
        if (item.uSubType == eItemNormalPetFriendly) t.petFriendlyItems.push_back(&item);
        if (item.uSubType == eItemNormalPetExp) t.petExpItems.push_back(&item);
    }
}

static void ReadMonsters(GameTables& t, const CsvReader& table) {
    if (table.IsRecord(1))  // the sets of skills stand beside the monsters, down to an empty cell or "0"
        for (int r = 1; !table.getData(r, 18).empty() && !table.IsZero(r, 18); ++r) {
            Cells row = table.Record(r, 18);
            MonsterSkillData skills;
            skills.Read(row);
            if (row.IsGood()) t.monsterSkills.push_back(std::move(skills));
        }
    // Comes second, since the monsters' Read is given the skill sets gathered above.
    table.ReadAll(t.monsters, t.monsterSkills);
}
static void ReadMapLevels(GameTables& t, const CsvReader& table) { table.ReadAll(t.mapLevels, t.monsterSkills); }

static void ReadPetCombs(GameTables& t, const CsvReader& table) {
    std::vector<PetCombData> steps;
    table.ReadAll(steps);
    for (PetCombData& step : steps) {
        // The steps of a group need not stand together in the table. Groups keep the order in
        // which they first appear, and steps their order within the group: ids 7, 8, 7 make two
        // groups, the first with two steps.
        auto group = std::ranges::find_if(t.petCombs, [&](auto& group) { return group[0].idGroup == step.idGroup; });
        // The insertion may move the vector's contents, so the iterator is taken anew. The empty
        // group gets its first step right after this, as the search above and the getters rely on
        // group[0].
        if (group == t.petCombs.end()) group = t.petCombs.emplace(group);
        group->push_back(std::move(step));
    }
}

static void ReadShops(GameTables& t, const CsvReader& table) {
    std::vector<ShopData> goods;
    table.ReadAll(goods);
    // eType is the index into t.shops, so it has to be in range by the time a row gets here.
    for (ShopData& good : goods) t.shops[good.eType].push_back(std::move(good));
    // Starts from the present interval, so that a cell that can't be read leaves it as it was, in
    // whole minutes.
    uint minutes = t.shopRefreshSeconds / 60;
    if (table.IsRecord(1)) table.Across(1, 13)(minutes, t.shopRefreshDiamonds);
    // Multiplied in 64 bits: 100,000,000 minutes are 6,000,000,000 seconds, more than a uint
    // holds, and would wrap before Limit sees them.
    t.shopRefreshSeconds = Limit<uint>(uint64_t(minutes) * 60);
}

static void ReadVips(GameTables& t, const CsvReader& table) {
    // The key is in column 1 and may be 0; with the default least key of 1 such a row would be
    // left out.
    table.ReadRecords(table.Records(1, 0), t.vips);
    if (table.getData(1, 1).empty()) return;
    // How many cells to read down column 29. While it is 0 nothing is added to vipLoginPoints.
    uint days = 0;
    table.Across(1, 23)(t.vipPointItems, t.vipPointTipMapLevel, t.vipPointTipPlayerLevel, days);
    table.Down(29, days, t.vipLoginPoints);
}

static void ReadSuitMasters(GameTables& t, const CsvReader& table) {
    std::vector<SuitMasterData> masters;
    table.ReadAll(masters);
    // Sorted before they are dealt out by type, so that the list of each type rises by level.
    // GetLowestSuitMasterData takes the first and GetBestSuitMasterData starts from the end, so
    // both depend on this order. Masters of the same level keep the order of the table.
    std::ranges::stable_sort(masters, {}, &SuitMasterData::uLevel);
    for (SuitMasterData& master : masters) t.suitMasters[master.type].push_back(std::move(master));
}

static void ReadStrengthen(GameTables& t, const CsvReader& table) {
    table.ReadAll(t.strengthen);
    // The highest level is a setting beside the records, and GetNextStrengthenData stops at it
    // even if the table has rows above.
    if (table.IsRecord(1)) table.Across(1, 6)(t.strengthenMaxLevel);
}
static void ReadRefine(GameTables& t, const CsvReader& table) {
    table.ReadAll(t.refine);
    if (table.IsRecord(1)) table.Across(1, 11)(t.refineMaxLevel);
}
static void ReadSkills(GameTables& t, const CsvReader& table) {
    // One table serves twice: its records become the AI skills, and the skill config then reads it
    // in its own way.
    table.ReadAll(t.aiSkills);
    t.skills.Read(table);
}

// The member to fill is a template argument, so each table gets a plain function of the type that
// Loader::read can point to.
template <auto Rows> static void ReadRows(GameTables& t, const CsvReader& table) { table.ReadAll(t.*Rows); }
template <auto Config> static void ReadConfig(GameTables& t, const CsvReader& table) { (t.*Config).Read(table); }
template <uint Type> static void ReadAdvanced(GameTables& t, const CsvReader& table) {
    // The growth tables share one layout and one type of config, so the config has to be told
    // which of them it is.
    t.advanced[Type].eType = Type;
    t.advanced[Type].Read(table);
}

struct Loader {
    uint step;  // one a frame; some numbers have two tables, 20 has none
    // `path` is used for loading the table, for messages about it and as the key in ReadTable;
    // `fault` is logged when the text can't be loaded.
    std::string_view path, fault;
    void (*read)(GameTables& t, const CsvReader& table);
};
// Has to grow with Loaders, since OnFrame ends the loading by this number and not by the length of
// the list. GetLoadingPercent divides by it too.
static constexpr uint LastStep = 41;
// A table that needs another's rows must have a higher step, or a later place within the same
// step, because OnFrame goes through the list in order.
static const Loader Loaders[] = {
    {0, "cfg/gametext", "LoadGameText()!", ReadTexts},
    {1, "cfg/config", "LoadGameCfg()!", ReadConfig<&GameTables::game>},
    {1, "cfg/welfare", "LoadWelfareCfg()!", ReadConfig<&GameTables::welfare>},
    {2, "cfg/attr", "LoadRoleAttrData()!", ReadAttributes},
    {3, "cfg/badname", "LoadBadNameData()!", ReadBadNames},
    {3, "cfg/name", "LoadNameData()!", ReadNames},
    {4, "cfg/dropgroup", "LoadDropGroupData()!", ReadRows<&GameTables::dropGroups>},
    {5, "cfg/droptable", "LoadDropTableData()!", ReadRows<&GameTables::dropTables>},
    {6, "cfg/exp", "LoadExpData()!", ReadRows<&GameTables::exp>},
    {7, "cfg/achievement", "LoadAchievementData()!", ReadRows<&GameTables::achievements>},
    {8, "cfg/giftbox", "LoadGiftBoxData()!", ReadConfig<&GameTables::market>},
    {9, "cfg/item", "LoadItemData()!", ReadItems},
    {10, "cfg/title", "LoadTitleData()!", ReadRows<&GameTables::titles>},
    {11, "cfg/monster", "LoadMonsterData()!", ReadMonsters},
    {12, "cfg/mission", "LoadMissionData()!", ReadRows<&GameTables::missions>},
    {13, "cfg/maplevel", "LoadMapLevelData()!", ReadMapLevels},  // after the monsters, whose skills it names
    {14, "cfg/advanced_mount", "LoadAdvancedMountData()!", ReadAdvanced<eAdvancedMount>},
    {15, "cfg/pet", "LoadPetData()!", ReadConfig<&GameTables::pets>},
    {16, "cfg/petcomb", "LoadPetCombData()!", ReadPetCombs},
    {17, "cfg/petmission", "LoadPetMissionData()!", ReadRows<&GameTables::petMissions>},
    {18, "cfg/profession", "LoadProfessionData()!", ReadRows<&GameTables::professions>},
    {19, "cfg/shop", "LoadShopData()!", ReadShops},
    {21, "cfg/status", "LoadStatusData()!", ReadRows<&GameTables::statuses>},
    {22, "cfg/strengthen", "LoadStrengthenData()!", ReadStrengthen},
    {23, "cfg/vip", "LoadVipData()!", ReadVips},
    {24, "cfg/advanced_wing", "LoadAdvancedWingData()!", ReadAdvanced<eAdvancedWing>},
    {25, "cfg/model", "LoadModelData()!", ReadRows<&GameTables::models>},
    {26, "cfg/roulette", "LoadRouletteData", ReadConfig<&GameTables::roulette>},
    {27, "cfg/aiskill", "LoadAISkillData", ReadSkills},
    {28, "cfg/aicondition", "LoadAIConditionData", ReadRows<&GameTables::aiConditions>},
    {29, "cfg/airesult", "LoadAIResultData", ReadRows<&GameTables::aiResults>},
    {30, "cfg/suitmaster", "LoadSuitMasterData", ReadSuitMasters},
    {31, "cfg/advanced_weapon", "LoadAdvancedWeaponData()!", ReadAdvanced<eAdvancedWeapon>},
    {32, "cfg/embed", "LoadEmbedData()!", ReadRows<&GameTables::embed>},
    {33, "cfg/refine", "LoadRefineData()!", ReadRefine},
    {34, "cfg/skin", "LoadSkinData()!", ReadConfig<&GameTables::skins>},
    {35, "cfg/face", "LoadFaceData()!", ReadRows<&GameTables::faces>},
    {36, "cfg/pvp", "LoadPvpData()!", ReadConfig<&GameTables::pvp>},
    {37, "cfg/wpvp", "LoadWPvpData()!", ReadConfig<&GameTables::wpvp>},
    {38, "cfg/boss", "LoadBossData()!", ReadConfig<&GameTables::bosses>},
    {39, "cfg/adventure", "LoadAdventureConfig()!", ReadConfig<&GameTables::adventure>},
    {40, "cfg/activity", "LoadSpecialActivityConfig", ReadConfig<&GameTables::activities>},
    {41, "cfg/mission_plus", "LoadStoryMissionConfig", ReadConfig<&GameTables::storyMissions>},
};

// Where the package lies below the folder of the program
static std::string PackagePlace(const std::string& folder) {
    const std::string platform = Application::Platform();
    if (platform == "Android") return folder + "!/assets/ANDROID/webundle";  // inside the application's own archive
    // A folder "game" gives "game/StreamingAssets/WIN/webundle" on Windows and
    // "game/StreamingAssets/ANDROID/webundle" on what is neither Windows nor Android.
    return folder + (platform == "Windows" ? "/StreamingAssets/WIN/webundle" : "/StreamingAssets/ANDROID/webundle");
}

void DataManager::StartLoadAssetBundles() {
    const Operation opening = Package::Open(PackagePlace(programFolder));
    // The result arrives through the callback, and until then OnFrame returns at once. The
    // callback holds the operation itself, so that it can ask whether it failed.
    opening.Then(this, [this, opening] {
        // The flag below stays false, so a failed opening starts no reading of tables.
        if (opening.Failed()) return onPackageDamaged();
        _bLoadAssetBundlesSuccess = true;
        // The application object need not exist yet when the package opens.
        if (GameApplication::IsCreate()) GameApplication::Instance()->OnBundleLoadFinish();
        onPackageOpen();
    });
}

// Reads one table at once, outside the steps of OnFrame. A path that isn't in Loaders is ignored.
void DataManager::ReadTable(std::string_view path, std::string text) {
    const auto loader = std::ranges::find(Loaders, path, &Loader::path);
    // The reader and some of the rows work with views, so the text is moved into `kept` first and
    // outlives this call.
    if (loader != std::end(Loaders)) loader->read(*_tables, CsvReader(std::string(path), _tables->kept.emplace_back(std::move(text))));
}

float DataManager::GetLoadingPercent() const { return IsLoading() ? float(_uLoadingGameDataStep) / LastStep : 1; }

void DataManager::OnFrame() {
    // Waits for the package, and does nothing more once the loading has ended.
    if (!_bLoadAssetBundlesSuccess || _bLoadingGameDataSuccess) return;
    // Goes through the whole list, as a step may have several tables: step 1 reads config and
    // welfare in one frame, and step 20 reads nothing.
    for (const Loader& loader : Loaders) {
        if (loader.step != _uLoadingGameDataStep) continue;
        // A text that can't be loaded is only logged, and the steps go on without that table.
        if (const Ref<Text> text = Load<Text>(loader.path))  // stays for the run
            Engine::Guard(loader.path, [&] { loader.read(*_tables, CsvReader(std::string(loader.path), text->Bytes())); });
        else Log::Error(loader.fault);
    }
    // Compares first and counts up afterwards. At 41 the last table is read and the result is
    // still false; the next frame finds 42, has nothing to read and ends the loading. So onLoaded
    // comes one frame after the last table.
    _bLoadingGameDataSuccess = _uLoadingGameDataStep++ > LastStep;
    if (_bLoadingGameDataSuccess) onLoaded();
}

// Settings

const GameConfig& DataManager::GetGameConfig() const { return _tables->game; }
// These getters return the configs themselves and not copies. Before its step has run, a config
// still has the values it was made with.
const WelfareConfig& DataManager::GetWelfareConfig() const { return _tables->welfare; }
const MarketConfig& DataManager::GetMarketConfig() const { return _tables->market; }
const RouletteConfig& DataManager::GetRouletteConfig() const { return _tables->roulette; }
const PetConfig& DataManager::GetPetConfig() const { return _tables->pets; }
const SkillConfig& DataManager::GetSkillConfig() const { return _tables->skills; }
const SkinConfig& DataManager::GetSkinConfig() const { return _tables->skins; }
const AdvancedConfig& DataManager::GetAdvancedConfig(uint type) const { return At(_tables->advanced, type); }
const PvpConfig& DataManager::GetPvpConfig() const { return _tables->pvp; }
const WPvpConfig& DataManager::GetWPvpConfig() const { return _tables->wpvp; }
const BossConfig& DataManager::GetBossConfig() const { return _tables->bosses; }
const AdventureConfig& DataManager::GetAdventureConfig() const { return _tables->adventure; }
const SpecialActivityConfig& DataManager::GetSpecialActivityConfig() const { return _tables->activities; }
const StoryMissionConfig& DataManager::GetStoryMissionConfig() const { return _tables->storyMissions; }

// Texts

static constexpr const char* LanguageKey = "LanguageCode";

uint DataManager::LanguageCodeOf(const std::string& device) {
    // "zh-" and "Chinese" may stand anywhere in the name, as in "zh-CN". The bare codes must match
    // as a whole, or they could be found inside other words.
    const bool isChinese = device.find("zh-") != device.npos || device.find("Chinese") != device.npos || EqualNoCase(device, "zh") ||
                           EqualNoCase(device, "cn") || EqualNoCase(device, "Chinese");
    // "English" gives 1, like whatever else isn't Chinese. Just the exact name
    // "ChineseTraditional" gives 3, while "ChineseSimplified" and "zh-CN" give 2.
    return !isChinese ? 1 : device == "ChineseTraditional" ? 3 : 2;
}

static uint DecideLanguage() {
    // Comes first, so a strict channel has 2 whatever is stored or the device says.
    if (ChannelInterface::IsStrictChannel()) return 2;
    // The default -1 is out of range and so means that nothing was stored. A stored 7 is passed
    // over in the same way, and the device decides.
    if (const int stored = Preferences::Int(LanguageKey, -1); stored >= 0 && stored <= 3) return uint(stored);
    return DataManager::LanguageCodeOf(Application::SystemLanguage());
}

// Has to run before the names are read, since ReadNames picks its block by the language code.
void DataManager::Init() { _uLanguageCode = DecideLanguage(); }

void DataManager::SwitchLanguage(uint code) {
    const uint before = GetLanguageCode();
    Preferences::SetInt(LanguageKey, ChannelInterface::IsStrictChannel() ? 2 : int(code));
    Preferences::Save();
    // Decided anew and not just set to `code`, so that the same rules hold as at the start:
    // outside a strict channel, a code above 3 falls back to the language of the device.
    _uLanguageCode = DecideLanguage();
    // Without a change the names needn't be read again, and nobody is told.
    if (_uLanguageCode == before) return;
    for (const Loader& loader : Loaders) {
        if (loader.read != ReadNames) continue;  // the table that keeps one language only
        if (const Ref<Text> text = Load<Text>(loader.path)) loader.read(*_tables, CsvReader(std::string(loader.path), text->Bytes()));
    }
    // Comes last, so that whoever is told already gets names of the new language.
    onSwitchLanguage();
}

// `def` is for an unknown id only; a row whose text is empty gives that empty text.
std::string DataManager::GetGameText(uint idText, std::string_view def) const {
    const Row<const TextData> text = _tables->texts.Find(idText);
    return std::string(text ? text->arrText[GetLanguageCode()] : def);
}
// The key is the source text itself and not an id. fixCode 0 means the current language, 1 to 3 a
// certain one, and an unknown source gives "".
std::string DataManager::GetTextByKey(std::string_view key, uint fixCode) const {
    const int row = _tables->textsBySource.Find(HashOf(key), HasSource(*_tables, key));
    return row < 0 ? "" : std::string(At(_tables->texts[row].arrText, fixCode ? fixCode : GetLanguageCode()));
}
std::string DataManager::GetGameTextByORG(std::string_view text, uint fixCode) const {
    const std::string found = GetTextByKey(text, fixCode);
    // Nothing found means no such row or no translation in it, and in both cases the source is
    // shown instead.
    return found.empty() ? std::string(text) : found;
}

std::string DataManager::GetRandomName() {
    // In Chinese a name has two parts, the first from entries 0 to 1000 and the second from 1001
    // on. The draws are limited, as a list that yields nothing but forbidden names would keep the
    // loop going forever.
    static constexpr int FamilyNames = 1001, MostDraws = 1000;
    const std::vector<std::string_view>& names = _tables->names;
    const auto draw = [&](int low, int high) {
        // The upper end is cut to the size of the list, and an index without an entry gives "" in
        // the next line.
        const int i = GameApplication::GetRandom().Range(low, std::min(high, int(names.size())));
        return std::string(Has(names, i) ? names[i] : "");
    };
    // In other languages an entry is the full name, so one draw is enough.
    if (!IsChinese()) return draw(0, int(names.size()));
    for (int i = 0; i < MostDraws; ++i)
        if (const std::string name = draw(0, FamilyNames) + draw(FamilyNames, int(names.size())); !CheckBadName(name)) return name;
    // Reached only after 1000 refused draws, so a caller has to cope with an empty name.
    return "";
}

bool DataManager::CheckBadName(std::string_view text) const {
    const std::vector<std::string_view>& words = _tables->badNames;
    // A word counts wherever it stands, even inside a longer one, and case matters. ReadBadNames
    // leaves out empty words, which would be found in every text.
    const auto found = std::ranges::find_if(words, [text](std::string_view word) { return text.find(word) != text.npos; });
    if (found == words.end()) return false;
    Log::Error(Format("{0}BADNAME ", {found - words.begin()}));
    return true;
}
std::string DataManager::FilterBadName(std::string text) const {
    // The words are replaced one after another in the order of the table, each by four stars
    // whatever its length.
    for (std::string_view word : _tables->badNames) Replace(text, word, "****");
    return text;
}

// Attributes

Row<const RoleAttr> DataManager::GetAttrData(uint id) const { return _tables->attrs.Find(id); }
RoleAttr DataManager::GetAttrFunData(uint id, float fMul) const {
    // An id that ends in 0 begins a series with one row a level: 200 with fMul 3 gives row 203 as
    // it stands. Another id has a single row that is scaled: 205 with fMul 3 gives row 205
    // multiplied by 3.
    const bool isByLevel = id % 10 == 0;
    const Row<const RoleAttr> row = GetAttrData(isByLevel ? id + Whole<uint>(fMul) : id);
    // A missing row gives a RoleAttr with its defaults, so the caller can't tell it from an empty
    // set.
    RoleAttr attr = row ? *row : RoleAttr();
    if (!isByLevel) attr.Multiply(fMul);
    return attr;
}
const std::array<uint, 31>& DataManager::GetAttrScore() const { return _tables->attrScore; }

// Things and offers

Row<const ItemData> DataManager::GetItemData(uint id) const { return _tables->items.Find(id); }
Row<const ItemData> DataManager::GetMetEquipmentData(uint met, uint uSubType, uint uLevel) const {
    return First(_tables->items, [&](const ItemData& item) {
        // isEquipment() is needed beside the subtype, because normal items use uSubType for kinds
        // of their own.
        return item.isEquipment() && item.uMetType == met && item.uSubType == uSubType && item.GetEquipmentLevel() == uLevel;
    });
}
Row<const ItemData> DataManager::GetItemDataByAdvancedTypeFood(uint foodType) const {
    return First(_tables->items, [&](const ItemData& item) { return item.eType == eItemTypeNormal && item.uSubType == foodType; });
}

// An index past the end gives no row.
static Row<const ItemData> ByIndex(const std::vector<Row<const ItemData>>& items, uint idx) {
    return Has(items, idx) ? items[idx] : nullptr;
}
uint DataManager::GetPetFriendlyItemAmount() const { return uint(_tables->petFriendlyItems.size()); }
Row<const ItemData> DataManager::GetPetFriendlyItem(uint idx) const { return ByIndex(_tables->petFriendlyItems, idx); }
uint DataManager::GetPetExpItemAmount() const { return uint(_tables->petExpItems.size()); }
Row<const ItemData> DataManager::GetPetExpItem(uint idx) const { return ByIndex(_tables->petExpItems, idx); }

Row<const DropTable> DataManager::GetDropTableData(uint id) const { return _tables->dropTables.Find(id); }
Row<const DropGroupData> DataManager::GetDropGroupData(uint id) const { return _tables->dropGroups.Find(id); }

uint DataManager::GetGiftBoxAmount() const { return uint(_tables->market.listGiftboxData.size()); }
Row<const GiftBoxData> DataManager::GetGiftBoxByIdx(uint idx) const { return _tables->market.listGiftboxData.ByIndex(idx); }
Row<const GiftBoxData> DataManager::GetGiftBox(uint id) const { return _tables->market.listGiftboxData.Find(id); }
Row<const GiftBoxData> DataManager::GetGiftBoxByType(uint type) const {
    return First(_tables->market.listGiftboxData, [&](const GiftBoxData& box) { return box.eType == type; });
}
Row<const GiftBoxData> DataManager::GetGiftBoxByTypeAndWeekdayLimit(uint type, uint uWeekday) const {
    // Prefers a box that names this weekday. If there is none, the first box of the type is taken,
    // even one that is limited to other days.
    const auto today = First(_tables->market.listGiftboxData,
        [&](const GiftBoxData& box) { return box.eType == type && std::ranges::count(box.vecWeekdayLimit, uWeekday); });
    return today ? today : GetGiftBoxByType(type);
}
Row<const GiftBoxData> DataManager::GetGiftBoxByProductID(std::string_view szProductId) const {
    return First(_tables->market.listGiftboxData, [&](const GiftBoxData& box) { return box.szProductId == szProductId; });
}

uint DataManager::GetShopAutoReflashSecond() const { return _tables->shopRefreshSeconds; }
uint DataManager::GetShopReflashNeedDiamond() const { return _tables->shopRefreshDiamonds; }
Row<const ShopData> DataManager::GetShopData(uint idShop) const {
    // The goods are split by type, which the id doesn't tell, so the shops are searched one after
    // another.
    for (const std::vector<ShopData>& shop : _tables->shops)
        if (const auto goods = First(shop, [&](const ShopData& goods) { return goods.idShop == idShop; })) return goods;
    return {};
}
// Both ends count: goods for 10 to 20 are offered at level 10 and at level 20.
static bool IsOffered(const ShopData& goods, uint uLevel) { return goods.uLevelMin <= uLevel && uLevel <= goods.uLevelMax; }
uint DataManager::GetShopAmountByType(uint type, uint uLevel) const {
    return uint(std::ranges::count_if(At(_tables->shops, type), [&](const ShopData& goods) { return IsOffered(goods, uLevel); }));
}
Row<const ShopData> DataManager::GetShopDataByTypeIdx(uint type, uint uLevel, uint idx) const {
    // idx counts only goods offered at this level, since && leaves it alone for the others: if
    // rows 0, 2 and 3 are offered, idx 1 gives row 2. The test is the one GetShopAmountByType
    // counts with, so an index below that amount finds its goods.
    return First(At(_tables->shops, type), [&](const ShopData& goods) { return IsOffered(goods, uLevel) && idx-- == 0; });
}

uint DataManager::GetVipLevel(uint uPoints) const {
    // Goes through the whole table, so the order of its rows doesn't matter. If levels 0, 1 and 2
    // need 0, 100 and 500 points, 250 points give level 1.
    uint level = 0;
    for (const VipData& vip : _tables->vips)
        if (vip.uPointsNeed <= uPoints) level = std::max(level, vip.uLevel);
    return level;
}
Row<const VipData> DataManager::GetVipData(uint uLevel) const { return _tables->vips.Find(uLevel); }
uint DataManager::GetVipContinueRewardPoint(uint uDay) const {
    const std::vector<uint>& points = _tables->vipLoginPoints;
    // Days count from 1, and those after the last entry repeat it: with 5, 10 and 20, day 2 gives
    // 10 and day 9 gives 20.
    return points.empty() ? 0 : Has(points, uDay - 1) ? points[uDay - 1] : points.back();
}

Row<const RouletteData> DataManager::GetRouletteData(uint type, uint uLevel, uint uWeekday) const {
    return First(_tables->roulette.listRouletteData, [&](const RouletteData& wheel) {
        // The range of the wheel must hold the level, ends included, whereas GetRouletteDataP
        // wants a wheel with exactly the range given.
        return wheel.ucType == type && wheel.ucWeekday == uWeekday && wheel.uMinLev <= uLevel && uLevel <= wheel.uMaxLev;
    });
}
Row<const RouletteData> DataManager::GetRouletteDataP(uint type, uint uMinLev, uint uMaxLev, uint uWeekday) const {
    return First(_tables->roulette.listRouletteData, [&](const RouletteData& wheel) {
        return wheel.ucType == type && wheel.ucWeekday == uWeekday && wheel.uMinLev == uMinLev && wheel.uMaxLev == uMaxLev;
    });
}

// Progress

Row<const ExpData> DataManager::GetExpData(uint uLevel, uint idCurve) const {
    const Row<const RoleExpData> curve = _tables->exp.Find(idCurve);
    // Entry 0 is level 1. The result points into the table, so it must not be used after the
    // curves have changed.
    return curve && Has(curve->vecExp, uLevel - 1) ? &curve->vecExp[uLevel - 1] : nullptr;
}
Row<const AchievementData> DataManager::GetAchievementData(uint type) const {
    return First(_tables->achievements, [&](const AchievementData& row) { return row.uType == type; });
}
uint DataManager::GetTodayMissionAmount() const { return uint(std::ranges::count_if(_tables->missions, &MissionData::isToday)); }
Row<const MissionData> DataManager::GetTodayMissionData(uint type) const {
    return First(_tables->missions, [&](const MissionData& row) { return row.uType == type; });
}
Row<const TitleData> DataManager::GetTitleData(uint id) const { return _tables->titles.Find(id); }

// Monsters and levels

Row<const MonsterData> DataManager::GetMonsterData(uint id) const {
    if (const auto monster = _tables->monsters.Find(id)) return monster;
    // Monsters of a map level have ids reckoned from it, three a level from MonsterBegin on and
    // one a level from BossBegin on: MonsterBegin + 7 leads to level 2. Both formulas are tried
    // without asking which one fits, as the comparison of the id itself decides in the end.
    for (uint level : {(id - MapLevelData::MonsterBegin) / 3, id - MapLevelData::BossBegin})
        if (const auto row = GetMapLevelData(level))
            if (const auto monster = First(row->arrMonster, [&](const MonsterData& monster) { return monster.id == id; })) return monster;
    return {};
}
Row<const MonsterSkillData> DataManager::GetMonsterSkillData(uint id) const { return _tables->monsterSkills.Find(id); }
Row<const ModelData> DataManager::GetModelData(uint id) const { return _tables->models.Find(id); }
Row<const MapLevelData> DataManager::GetMapLevelData(uint uLevel) const { return _tables->mapLevels.Find(uLevel); }

// Pets

uint DataManager::GetPetDataAmount() const { return uint(_tables->pets.listPetData.size()); }
Row<const PetData> DataManager::GetPetDataByIdx(uint idx) const { return _tables->pets.listPetData.ByIndex(idx); }
Row<const PetData> DataManager::GetPetData(uint idPet) const { return _tables->pets.listPetData.Find(idPet); }
uint DataManager::GetPetCombGroupAmount(uint uType) const {
    // The first step speaks for its whole group, which ReadPetCombs never leaves empty.
    return uint(std::ranges::count_if(_tables->petCombs, [&](const auto& group) { return group[0].uType == uType; }));
}
std::span<const PetCombData> DataManager::GetPetCombGroupByIdx(uint uType, uint idx) const {
    // As with the goods of a shop, idx goes down only on groups of the type asked for.
    const auto group = First(_tables->petCombs, [&](const auto& group) { return group[0].uType == uType && idx-- == 0; });
    return group ? std::span(*group) : std::span<const PetCombData>();
}
Row<const PetMissionData> DataManager::GetPetMissionData(uint id) const { return _tables->petMissions.Find(id); }

// Of several the last one never comes.
static int DrawAllButLast(size_t count) { return GameApplication::GetRandom().Range(0, int(count) - 1); }

Row<const PetData> DataManager::GetRandomPetDataByQuality(uint uQuality, std::span<const uint> listExcept) const {
    std::vector<Row<const PetData>> candidates;
    // Quality and exceptions are checked before the draw, so one draw is enough.
    for (const PetData& pet : _tables->pets.listPetData)
        if (pet.uQuality == uQuality && !std::ranges::count(listExcept, pet.id)) candidates.push_back(&pet);
    // The empty case has to be caught here, since the upper end of the draw would be -1.
    return candidates.empty() ? nullptr : candidates[DrawAllButLast(candidates.size())];
}

// Skills and statuses

Row<const AISkillData> DataManager::GetAISkillDataById(uint id) const { return _tables->aiSkills.Find(id); }
Row<const AISkillCondition> DataManager::GetAISkillConditionById(uint id) const { return _tables->aiConditions.Find(id); }
Row<const AISkillResult> DataManager::GetAISkillResultById(uint id) const { return _tables->aiResults.Find(id); }
Row<const StatusData> DataManager::GetStatusData(uint idStatus) const { return _tables->statuses.Find(idStatus); }

// Growth

Row<const ProfessionData> DataManager::GetProfessionData(uint type) const { return _tables->professions.Find(type); }
Row<const StrengthenData> DataManager::GetStrengthenData(uint uType, uint uLevel) const {
    return First(_tables->strengthen, [&](const StrengthenData& row) { return row.uType == uType && row.uLevel == uLevel; });
}
Row<const StrengthenData> DataManager::GetNextStrengthenData(uint uType, uint uLevel) const {
    return uLevel < GetStrengthenMaxLevel() ? GetStrengthenData(uType, uLevel + 1) : nullptr;
}
uint DataManager::GetStrengthenMaxLevel() const { return _tables->strengthenMaxLevel; }
Row<const RefineData> DataManager::GetRefineData(uint uType, uint uLevel) const {
    return First(_tables->refine, [&](const RefineData& row) { return row.uType == uType && row.uLevel == uLevel; });
}
Row<const RefineData> DataManager::GetNextRefineData(uint uType, uint uLevel) const {
    return uLevel < GetRefineMaxLevel() ? GetRefineData(uType, uLevel + 1) : nullptr;
}
uint DataManager::GetRefineMaxLevel() const { return _tables->refineMaxLevel; }
Row<const EmbedData> DataManager::GetEmbedData(uint type, uint idxSlot) const {
    return First(_tables->embed, [&](const EmbedData& row) { return row.uEquipType == type && row.uGemSlotIdx == idxSlot; });
}

Row<const SuitMasterData> DataManager::GetSuitMasterData(uint id) const {
    for (const std::vector<SuitMasterData>& masters : _tables->suitMasters)
        if (const auto master = First(masters, [&](const SuitMasterData& master) { return master.id == id; })) return master;
    return {};
}
Row<const SuitMasterData> DataManager::GetLowestSuitMasterData(uint type) const {
    const std::vector<SuitMasterData>& masters = At(_tables->suitMasters, type);
    // ReadSuitMasters has sorted the list by level, so the first entry is the lowest.
    return masters.empty() ? nullptr : &masters[0];
}
Row<const SuitMasterData> DataManager::GetBestSuitMasterData(uint type, std::span<const SuitMasterEntry> entries) const {
    const std::vector<SuitMasterData>& masters = At(_tables->suitMasters, type);
    // Goes from the highest level down, so the first master whose demands are met is the best one.
    // If masters of levels 10, 20 and 30 want 6 pieces of at least that level, four pieces at 30
    // and two at 20 give the master of 20.
    for (auto master = masters.rbegin(); master != masters.rend(); ++master) {
        // Quality matters only for the types before eSMStrengthen; for the others a limit of 0
        // shuts no entry out.
        const uint quality = type < eSMStrengthen ? master->uEquipQualityLimit : 0;
        const auto reached = std::ranges::count_if(entries,
            [&](const SuitMasterEntry& entry) { return entry.uLevel >= master->uEquipLevelLimit && entry.uQuality >= quality; });
        if (uint64_t(reached) >= master->uEquipAmountLimit) return &*master;
    }
    return {};
}

Row<const SkinData> DataManager::GetSkinData(uint type, uint idx) const {
    // idx is compared with the row's own uIdx, so it need not be the row's place in the list.
    return First(_tables->skins.listSkinData, [&](const SkinData& skin) { return skin.eType == type && skin.uIdx == idx; });
}
Row<const SkinData> DataManager::GetSkinDataById(uint id) const { return _tables->skins.listSkinData.Find(id); }
Row<const FaceData> DataManager::GetFaceData(uint idFace) const { return _tables->faces.Find(idFace); }
Row<const FaceData> DataManager::GetFaceDataByIdx(uint type, uint idx) const {
    return First(_tables->faces, [&](const FaceData& face) { return face.eType == type && face.uTypeIdx == idx; });
}
uint DataManager::GetRandomFaceId() const {
    // With no faces the id is 0, decided before the draw for the same reason as with the pets.
    return _tables->faces.size() == 0 ? 0 : _tables->faces[DrawAllButLast(_tables->faces.size())].id;
}

// Stored on the device

static constexpr const char* LastRoleKey = "QVGAME_ZELPH_LASTROLEID";

// 0 is also what comes back when no role has been saved yet.
int DataManager::GetLastRoleID() const { return Preferences::Int(LastRoleKey, 0); }
void DataManager::SaveLastRoleID(int idRole) {
    Preferences::SetInt(LastRoleKey, idRole);
    Preferences::Save();
}

void DataManager::ClearGuildApplyRecord() {
    const auto key = [](int i) { return "QVGAME_APPGUILDRECORDID_" + std::to_string(i); };
    // The records are numbered from 0 without gaps, and the first missing key ends the loop: with
    // keys 0, 1 and 3, number 3 would stay.
    for (int i = 0; Preferences::Has(key(i)); ++i) Preferences::Delete(key(i));
    // The count is stored apart from the records, so it has to be set back along with them.
    Preferences::SetInt("QVGAME_APPGUILDRECORDCNT", 0);
    Preferences::Save();
}

}
