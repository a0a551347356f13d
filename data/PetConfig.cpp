/*
 * Fills the pet tables from CSV cells. PetConfig::Read takes the rows of pets up to an end marker
 * and, if ReadUntil reports success, hands the same sheet to ReadSettings, which picks the shared
 * settings out of fixed columns from 31 on. Several of those cells are counts that decide how far
 * later columns are read, so the order of the reads matters. Icons are loaded from the paths that
 * the rows keep.
 */
#include "PetConfig.h"
#include "CsvReader.h"
#include "engine/assets.h"

namespace game {

void PetData::Read(Cells& row) {
    row(id, gtName, gtDesc, uRace, uQuality, uAttackType, arrPrefab, szIcon, uGetFromShop, uGetFromMarket, uGetFromRoulette, gtGetFromDesc,
        uSummonWorldBCFlag, fMoveSpeedFac, idPieces, idActiveSkillBegin, idSoulSkillBegin, idSoulSkillCondition, gtGeniusSkillName,
        szGeniusIcon, gtGeniusSkillDesc, idBaseAttr, idStarBaseAttrFun, idLevelBaseAttrFun, idFriendlyAttrFun, idGeniusSkillAttrFun,
        idPassiveSkillAttrFun, idBloodAttrFun, idVariationAttrFun);
}

void PetConfig::Read(const CsvReader& table) {
    const auto isEnd = [&](int r) {  // a pet that is called "0"
        GameText name;
        table.Record(r, 1)(name);
        return name.GetOrgText() == "0" || name.GetText() == "0";
    };
    if (table.ReadUntil(isEnd, listPetData)) ReadSettings(table);
}

void PetConfig::ReadSettings(const CsvReader& table) {
    // column is a copy that moves right by one for each quality: the level costs start at 42 and
    // take 42 to 45, and 46 already holds another setting.
    const auto downPerQuality = [&](int column, uint count, auto& lists) {
        for (auto& list : lists) table.Down(column++, count, list);
    };
    // The cap at the highest star. An empty list gives 0 rows to read, where back() would be
    // undefined.
    const auto last = [](const std::vector<uint>& list) { return list.empty() ? 0 : list.back(); };

    // Qualities 1 to 3 stand in columns 31 to 33, with four counts in the cell of each star, such
    // as 10;0;0;0. Quality 0 has no column, so its counts stay 0.
    for (uint quality = 1; quality < ePetQualityMax; ++quality) {
        Cells down = table.Down(30 + int(quality));
        for (auto& [own, second, third, fourth] : arrStarsPiecesNeed[quality]) down.Split(';', {&own, &second, &third, &fourth});
    }
    // Columns 34 to 37 are slots 1 to 4, and 38 to 41 the four settings after them. uMaxLevel has
    // to be known before the lists that are as long as it says.
    Cells row = table.Across(1, 34);
    // The first is always open.
    for (size_t slot = 1; slot < arrFightingSlotOpenLevelLimit.size(); ++slot) row(arrFightingSlotOpenLevelLimit[slot]);
    row(uFightingSlotAllOpenVipLevel, uMaxLevel, idLevelMaterial, uExpPerLevelMaterial);
    downPerQuality(42, uMaxLevel, listLevelExpPerQuality);
    table.Across(1, 46)(idLevelBreakMaterial);
    table.Down(47, uMaxLevel, listLevelBreakMaterialCnt);

    table.Across(1, 48)(uMaxFriendlyLevel);
    table.Down(49, uMaxFriendlyLevel, listFriendlyLevelExp);
    table.Down(50, uMaxFriendlyLevel, listGeniusSkillOpenLevel);
    for (uint level : listGeniusSkillOpenLevel) uGeniusSkillMaxLevel = std::max(uGeniusSkillMaxLevel, level);

    table.Across(1, 51)(uPvpSoulSkillMaxLevel, idPvpSoulMaterial);
    table.Down(53, uPvpSoulSkillMaxLevel, listPvpSoulItemConsumeNeedLimit);
    table.Across(1, 54)(uPassiveSkillMaxLevel, idPassiveSkillBreakMaterial);
    table.Down(56, uPassiveSkillMaxLevel, listPassiveSkillNeedCoin);
    table.Down(57, uPassiveSkillMaxLevel, listPassiveSkillNeedBreakMaterialCnt);
    table.Across(1, 58)(uAwakenMaxLevel);
    table.Down(59, uAwakenMaxLevel, listAwakenNeedPiecesCnt);

    table.Down(60, Stars, listBloodMaxLevelEveryStars);
    table.Down(61, Stars, listVariationMaxLevelEveryStars);
    table.Across(1, 62)(idBloodMaterial, uExpPerBloodMaterial);
    // Needs the caps by star from above: if the last one is 30, 30 rows are read in each of the
    // columns 64 to 67.
    downPerQuality(64, last(listBloodMaxLevelEveryStars), listBloodLevelExpPerQuality);
    table.Across(1, 68)(idVariationMaterial, uExpPerVariationMaterial);
    downPerQuality(70, last(listVariationMaxLevelEveryStars), listVariationLevelExpPerQuality);

    // Forest takes columns 74 and 75, Palace 76 and 77, Abyss 78 and 79: first the statuses, then
    // the text.
    for (int race = eRaceForest; race < eRaceMax; ++race)  // rows 1 to 4 are the combinations 1 to 4; an empty cell ends a race
        for (int comb = eRaceComp3; comb < eRaceCompMax && !table.getData(comb, 72 + 2 * race).empty(); ++comb)
            table.Across(comb, 72 + 2 * race)(listRaceCompStatusId[race][comb], listRaceCompDesc[race][comb]);

    std::array<uint, eRaceCompMax> arrPercent{};
    table.Down(80)(arrRaceCompMapLevelDecPercent);
    table.Down(82)(arrPercent);
    for (size_t comb = 0; comb < arrPercent.size(); ++comb) arrPlayerRepressFac[comb] = float(arrPercent[comb]) / 100;
    table.Across(1, 81)(fMonsterRepressFac);
    table.Across(1, 83)(_fOwnerPercent, _fOwnerPercentLevelAddon, uResetPetCostDiamond);
    // These three were read as percent too, so the division has to follow both reads: 25 becomes
    // 0.25.
    for (float* percent : {&fMonsterRepressFac, &_fOwnerPercent, &_fOwnerPercentLevelAddon}) *percent /= 100;

    table.Down(86, Stars, vecFriendlyMaxLevelEveryStars);
    table.Down(87, Stars, vecPassiveSkillMaxLevelEveryStars);
    table.Down(88)(arrPassiveOpenStarsLevel);
}

// Entry i of the list is the skill level that friendly level i + 1 opens. With 0, 0, 1, 1, 2 the
// current level 0 gives 3, level 1 gives 5, and level 2 gives 0, as nothing greater follows.
uint PetConfig::GetGeniusSkillNextLevelNeddFriendlyLevel(uint uCurLev) const {
    const auto next = std::ranges::find_if(listGeniusSkillOpenLevel, [uCurLev](uint level) { return level > uCurLev; });
    return next == listGeniusSkillOpenLevel.end() ? 0 : uint(next - listGeniusSkillOpenLevel.begin()) + 1;
}

void PetCombData::Read(Cells& row) {
    row(id, idGroup, gtName, uType, uLevel, arrPetID[0], arrPetValue[0], arrPetID[1], arrPetValue[1], idAttr);
}

void PetMissionData::Read(Cells& row) {
    row(id, uQuality, uRandomWidget, szIcon, uMissionTime, uMissionPetCnt, idReward);
    // Each cell is a pair: 2~5 puts 2 into the races and 5 into the stars at the same index.
    for (size_t i = 0; i < arrFixMissionStars.size(); ++i) row.Split('~', {&arrFixMissionRaceType[i], &arrFixMissionStars[i]});
    row(idFixPetReward, gtName, gtDesc);
}

Ref<Sprite> PetData::GetIcon() const { return Resources::Load<Sprite>(szIcon); }
Ref<Sprite> PetData::GetGeniusSkillIcon() const { return Resources::Load<Sprite>(szGeniusIcon); }
Ref<Sprite> PetMissionData::GetIcon() const { return Resources::Load<Sprite>(szIcon); }

}
