#pragma once
// Story missions: lines of chapters, each with its goals.
#include "GameText.h"
#include "Table.h"

namespace game {

enum eStoryMissionMainType { eSMMTPet = 1, eSMMTPlayer };
enum eStoryMissionType {
    eSMTypePlayerLevel,
    eSMTypeMapLevel,
    eSMTypeTitle,
    eSMTypePower,
    eSMTypePersonalBoss,
    eSMTypeMoorBoss,
    eSMTypeWorldBoss,
    eSMTypePetMissionTimes,
    eSMTypePvpTimes,
    eSMTypeWPvpTimes,
    eSMTypeTrailLevel,
    eSMTypeUnderWorldLevel,
    eSMTypeExpeditionTimes,
    eSMTypeMax,
    eSMTChapterMax = 5,
    eSMTChapterRewardBits = 31
};

struct StoryMissionData {
    uint id = 0, idMain = 0, uLine = 0, idChapter = 0;
    uint uMissionType = 0, uMissionTagValue = 0;
    uint idMissionReward = 0, idChapterReward = 0;

    void Read(Cells& row);
};

struct StoryMissionDataExt {  // the name of a kind of goal
    uint type = 0;
    GameText gtName, gtDesc;

    void Read(Cells& row);
};

struct StoryMissionConfig {
    std::vector<StoryMissionData> listData;
    std::vector<StoryMissionDataExt> listDataExt;
    std::vector<uint> listUIData;  // what the choice page shows
    std::array<std::vector<uint>, 3> listPetData;  // [line]: the pet of each chapter

    void Read(const CsvReader& table);
    Row<const StoryMissionData> GetMissionData(uint idMain, uint uLine, uint idC, uint index) const;
    uint GetChapterReward(uint idMain, uint uLine, uint idC) const;  // a drop table
    Row<const StoryMissionDataExt> GetMissionDataExt(uint type) const;
};

}
