/*
 * Computes the server's own heroes from their place: none of them is stored, so the same place and
 * world age give the same hero again. PowerOfRival is the root, and card, road and fighter follow
 * from its figure. MakeFighter equips a hero for his level, then raises him step by step until
 * StrengthOf measures the power asked for. GetRecord and WhoIsOnPlace join these heroes with the
 * stored ones by their range of ids. The state they share is s_days, and changing it shifts the
 * power of all at once.
 */
#include "Rivals.h"
#include "Loot.h"
#include "World.h"
#include "actors/Strength.h"
#include "data/AdvancedConfig.h"
#include "data/DataManager.h"
#include "data/GameTables.h"
#include "data/PetConfig.h"

namespace game {

static GameTables& Rows() { return Tables().Rows(); }

static uint s_days = 4;  // how old the world is
void SetRivalDays(uint days) { s_days = days; }
uint GetRivalDays() { return s_days; }

uint PowerOfRival(uint place) {  // the first keeps ahead of who plays each day for a month; the last stay weak
    // Day 4 gives 350000 * 4 / 21, about 66667; day 17 gives half of the 350000, which is neared
    // but not reached.
    const double first = 350000. * s_days / (s_days + 17);
    // Falls as the place rises, which NearestRival relies on. Place 1000 keeps a third, divided by
    // about 2.8: some 7900 on day 4. Beyond place 1500 the factor turns negative, so places must
    // stay below that; max keeps place 0 from dividing by zero.
    return Whole<uint>(first * (1 - place / 1500.) / std::pow(std::max(place, 1u), 0.15));
}
uint BestBlowOfRival(uint place) { return 15 * PowerOfRival(place); }
// Walks from the strongest down to the first who is no stronger than uPower. Whoever is weaker
// than all of them gets the last place, so the answer lies between 1 and RIVALS.
uint NearestRival(uint uPower) {
    uint place = 1;
    while (place < RIVALS && PowerOfRival(place) > uPower) ++place;
    return place;
}
// Row 0 looks for 72% of the hero's power and each further row adds 1.6%: with 50000, row 5 looks
// for 40000.
uint RivalInDuels(uint uPower, size_t row) { return NearestRival(Whole<uint>(uPower * (0.72 + 0.016 * double(row)))); }

// The same every time, and of two names, since newcomers may draw any single one.
static std::string NameOfRival(uint place) {
    constexpr size_t families = 1001;  // in Chinese; given names follow
    const auto& names = Rows().names;
    if (names.size() <= families || names[0].empty()) return "Rival " + std::to_string(place);
    const bool isChinese = uint8_t(names[0][0]) >= 0x80;
    // 577 shares no factor with 1001, so a thousand places in a row fall on different family
    // entries: place 1 takes 577, place 2 takes 1154 - 1001 = 153.
    const std::string_view family = names[place * 577 % families], given = names[families + place * 7919 % (names.size() - families)];
    return isChinese ? std::string(family) + std::string(given) : std::string(given) + ' ' + std::string(family);
}
bool IsNameOfRival(const std::string& name) {
    uint place = 1;
    while (place <= RIVALS && NameOfRival(place) != name) ++place;
    return place <= RIVALS;
}

static const MapLevelData* RoadOfRival(uint place) {  // where a hero of his power fights
    const MapLevelData* road = nullptr;
    // The last row whose limit is within 60% of his power wins, so the order of the table matters.
    // The first row serves when no limit is low enough; null comes only from an empty table.
    for (const MapLevelData& level : Rows().mapLevels)
        if (!road || level.uLevelLimitPower <= PowerOfRival(place) * 6 / 10) road = &level;
    return road;
}

Shared<_stRankPlayerBase> GetRivalCard(uint place, uint uKeyValue) {
    const MapLevelData* road = RoadOfRival(place);
    const auto card = std::make_shared<_stRankPlayerBase>();
    card->idRole = FIRST_RIVAL + place;
    card->szName = NameOfRival(place);
    card->ucFace = FaceOf(1 + place % 3);
    card->ucVipLevel = uint8_t(place % 5);
    card->uLevel = road ? road->arrMonster[0].uLevel : 1;
    card->uPower = PowerOfRival(place);
    card->uKeyValue = uKeyValue;
    return card;
}

// Takes the last fitting row for each kind of gear, so the level must be set before. A kind
// without a fitting row gets idData 0.
static void GiveGear(_stRoleInfo& rival) {
    for (uint type = 0; type < rival.arrEquip[eMETNormal].size(); type++) {
        uint idBest = 0;
        for (const ItemData& item : Rows().items)  // the later, the better
            if (item.isEquipment() && item.uMetType == eMETNormal && item.uSubType == type && item.uLimitPlayerLevel <= rival.uLevel)
                idBest = item.id;
        rival.arrEquip[eMETNormal][type]->idItem = type + 1;
        rival.arrEquip[eMETNormal][type]->idData = idBest;
    }
}

static void GiveSkills(_stRoleInfo& rival) {
    const auto profession = Tables().GetProfessionData(rival.ucProfession);
    for (uint slot = 0; profession && slot < rival.arrSkill.size(); slot++) {
        const auto skill = Tables().GetAISkillDataById(profession->arrSkill[slot] + 1);
        // Also keeps the unsigned subtraction below from wrapping.
        if (!skill || skill->uLearnLevel > rival.uLevel) continue;
        // One level for two of his own since learning, within 1 to 10: learnt at 20, a hero of
        // level 27 has 7 / 2 = 3.
        rival.arrSkill[slot]->usLevel = uint16_t(std::clamp((rival.uLevel - skill->uLearnLevel) / 2, 1u, 10u));
        rival.arrSkill[slot]->idSkill = profession->arrSkill[slot] + rival.arrSkill[slot]->usLevel;
        rival.arrSkill[slot]->ucInstall = slot < 3 ? slot + 1 : 0;
        // A rune starts at 1 and gains one per four levels, up to 5: opened at 30, level 41 gives
        // 1 + 11 / 4 = 3.
        for (uint rune = 0; rune < 4; rune++)
            if (const uint opens = Tables().GetSkillConfig().arrSkillRuneUnlock[slot][rune]; opens <= rival.uLevel)
                rival.arrSkill[slot]->arrRuneLevel[rune] = uint16_t(std::min(1 + (rival.uLevel - opens) / 4, 5u));
    }
}

// They stand side by side. Each profession has its weapon and a sorceress her robe; the others wear one suit or another, or their gear as
// it is.
static void GiveLooks(_stRoleInfo& rival, uint seed) {
    constexpr uint gear = 99, clothes[] = {0, 9, gear, 1}, helmets[] = {0, 9, 1, gear, 9};
    // Neighbours differ in profession and in taste: seeds 3, 4 and 5 have professions 1, 2 and 3
    // and tastes 1, 2 and 3.
    const uint own = rival.ucProfession - 1u, taste = seed / 3 + own;
    const bool isSorceress = own == 2;
    const std::pair<uint, uint> looks[] = {{eSkinWeapon, own}, {eSkinCloth, isSorceress ? own : clothes[taste % std::size(clothes)]},
        {eSkinHead, isSorceress ? own : helmets[taste % std::size(helmets)]}};
    for (const auto& [type, index] : looks)
        if (const auto look = Tables().GetSkinData(type, index)) {
            rival.arrSkin[type]->idSkinInstall = uint16_t(look->id);
            rival.arrSkin[type]->arrLevel[look->uIdx] = 1;
        }
    const auto show = [&](uint line, uint view) {
        rival.arrAdvancedViewId[line] = uint8_t(std::clamp<size_t>(view, 1, Tables().GetAdvancedConfig(line).arrStepViewPrefabs.size()));
    };
    show(eAdvancedMount, rival.uLevel / 12);
    if (taste % 2) show(eAdvancedWing, rival.uLevel / 12 + taste % 5);
}

static void GiveCompanions(_stRoleInfo& rival, uint seed) {
    const uint pets = Tables().GetPetDataAmount();
    const auto& opens = Tables().GetPetConfig().arrFightingSlotOpenLevelLimit;
    // Ends at the first closed slot, so the limits have to rise. With ten pets, seed 7 takes rows
    // 7, 1 and 5; with none the loop ends before the remainder would divide by zero.
    for (uint i = 0; i < opens.size() && opens[i] <= rival.uLevel && pets; i++) {
        _stPet& pet = *rival.arrPet[i];
        pet.id = uint8_t(Tables().GetPetDataByIdx((seed + 4 * i) % pets)->id);
        pet.ucPositionFlag = uint8_t(i + 1);
        pet.usLevel = pet.ucStarLev = 1;
        pet.ucFriendlyLev = pet.ucPVPSoulSkillLev = 1;
        pet.arrPassiveSkillLev.fill(1);
    }
}

// Builds a hero for a level of the road and tunes him towards uPower. The record's uPower keeps
// the figure asked for, while what StrengthOf measures may end above it, as the last step
// overshoots, or below it, when all means are used up.
Shared<_stRoleInfo> MakeFighter(uint uMapLevel, uint uPower, uint seed) {
    const auto road = Tables().GetMapLevelData(uMapLevel);
    const auto hero = std::make_shared<_stRoleInfo>();
    hero->MakeRecords();
    hero->idRole = FIRST_RIVAL + seed;  // no robot
    hero->ucProfession = uint8_t(1 + seed % 3);
    hero->ucHead = 1;
    hero->uLevel = road ? road->arrMonster[0].uLevel : 1;
    hero->uMapLevel = uMapLevel;
    hero->uPower = uPower;
    GiveGear(*hero);
    GiveSkills(*hero);
    GiveLooks(*hero, seed);
    GiveCompanions(*hero, seed);
    const auto isWeak = [&] { return StrengthOf(*hero).power < uPower; };
    for (auto pet = hero->arrPet.rbegin(); pet != hero->arrPet.rend() && !isWeak(); ++pet)
        if ((*pet)->id) *pet = std::make_shared<_stPet>();  // the first days know weaker ones than any gear makes
    // Forge and companions make up for what he lacks, then gems and refining.
    const auto grow = [&](uint most, auto set) {
        for (uint level = 1; level <= most && isWeak(); level++) set(level);
    };
    grow(Tables().GetStrengthenMaxLevel(), [&](uint level) {
        hero->arrEquipStrength.fill(uint16_t(level));
        hero->arrEquipRefine.fill(uint16_t(level / 4));
        for (const auto& pet : hero->arrPet) {
            // Pets were taken away from the back, so the first empty slot ends the row.
            if (!pet->id) break;
            pet->usLevel = uint16_t(std::min({level, hero->uLevel, 60u}));
            pet->ucStarLev = uint8_t(std::clamp(pet->usLevel / 8, 1, 21));
        }
    });
    grow(8, [&](uint level) {
        // Measures before each hole, so a level of gems can stop halfway. The gem's id is 100 *
        // subtype + level: 203 is level 3 of subtype 2.
        for (const EmbedData& hole : Rows().embed)
            if (isWeak()) hero->arrEquipGem[hole.uEquipType][hole.uGemSlotIdx] = uint16_t(100 * hole.uGemSubType + level);
    });
    // The forge left the same refining on all pieces, so the first stands for all; max keeps the
    // low levels from undoing it.
    grow(Tables().GetRefineMaxLevel(), [&](uint level) { hero->arrEquipRefine.fill(std::max(hero->arrEquipRefine[0], uint16_t(level))); });
    grow(21, [&](uint level) {
        for (const auto& pet : hero->arrPet) pet->ucStarLev = std::max(pet->ucStarLev, uint8_t(pet->id ? level : 0));
    });
    return hero;
}

Shared<_stRoleInfo> GetRival(uint place) {
    const auto card = GetRivalCard(place);
    const MapLevelData* road = RoadOfRival(place);
    const auto rival = MakeFighter(road ? road->uLevel : 1, card->uPower, place);
    rival->szName = card->szName;
    rival->ucFace = card->ucFace;
    rival->ucVipLevel = card->ucVipLevel;
    rival->uPVPRank = place;
    return rival;
}

Shared<_stRoleInfo> GetRobot(uint place) {
    const auto robot = GetRival(place);
    robot->idRole = place;
    robot->ucHead = uint8_t(1 + place % 3);  // his kin
    // Divisors of his power, not percentages: 50000 gives 1315, 16666, 400, 400 and 1388, carried
    // in uExpireTime.
    static constexpr uint shares[] = {38, 3, 125, 125, 36};  // an even fight with a hero of his power
    for (uint i = 0; i < std::size(shares); ++i) {
        robot->arrEquip[eMETNormal][i] = std::make_shared<_stEquipItem>();
        robot->arrEquip[eMETNormal][i]->uExpireTime = robot->uPower / shares[i];
    }
    for (auto& pet : robot->arrPet) pet = std::make_shared<_stPet>();
    return robot;
}

Shared<_stRoleInfo> GetRecord(PracticeServer& server, uint idRole) {
    if (idRole > FIRST_RIVAL && idRole <= FIRST_RIVAL + RIVALS) return GetRival(idRole - FIRST_RIVAL);
    // Find marks him as changed, so even this look costs a write at the next Keep. The caller gets
    // a record object of its own.
    const StoredRole* role = server.Roles().Find(idRole);
    return role ? std::make_shared<_stRoleInfo>(*role->data) : nullptr;
}

uint WhoIsOnPlace(PracticeServer& server, uint place) {
    const StoredRole* hero = server.Roles().OnPlace(place);
    return hero ? hero->data->idRole : FIRST_RIVAL + place;
}

}
