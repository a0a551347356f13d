/*
 * Reads missions, the names of goal kinds and a few short lists, which lie side by side in one
 * sheet. The lookups scan the rows in file order, and a miss gives an empty Row or 0.
 */
#include "StoryMissionConfig.h"
#include "CsvReader.h"

namespace game {

void StoryMissionData::Read(Cells& row) {
    row(id, idMain, uLine, idChapter, uMissionType, uMissionTagValue, idMissionReward, idChapterReward);
}

void StoryMissionDataExt::Read(Cells& row) { row(type, gtName, gtDesc); }

void StoryMissionConfig::Read(const CsvReader& table) {
    table.ReadAll(listData);
    if (!table.IsRecord(1)) return;
    for (int r = 1; r <= eSMTypeMax; ++r) {
        Cells goal = table.Across(r, 8);
        listDataExt.emplace_back().Read(goal);
    }
    table.Down(11, eSMTChapterMax, listUIData);
    for (int line = 0; line < 3; ++line) table.Down(12 + line, eSMTChapterMax, listPetData[line]);
}

Row<const StoryMissionData> StoryMissionConfig::GetMissionData(uint idMain, uint uLine, uint idC, uint index) const {
    // The countdown comes last in the condition, so it runs only on rows whose three ids fit:
    // index 2 gives the third of them. Capturing by reference keeps a single counter.
    return First(listData,
        [&](const StoryMissionData& row) { return row.idMain == idMain && row.uLine == uLine && row.idChapter == idC && index-- == 0; });
}
uint StoryMissionConfig::GetChapterReward(uint idMain, uint uLine, uint idC) const {
    // Goals count from 0, so this is the fifth; a chapter with fewer gives 0.
    const auto last = GetMissionData(idMain, uLine, idC, eSMTChapterMax - 1);  // the goal that has it
    return last ? last->idChapterReward : 0;
}
Row<const StoryMissionDataExt> StoryMissionConfig::GetMissionDataExt(uint type) const {
    return First(listDataExt, [&](const StoryMissionDataExt& row) { return row.type == type; });
}

}
