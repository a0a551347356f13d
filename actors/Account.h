#pragma once
// The account of a hero: his record, his two backpacks, and what each answer of the server changes in them.
// The client's hero and the practice server do the same sums here; neither bodies nor windows are known.
#include "ItemPackage.h"
#include "app/Number.h"
#include "data/ProfessionData.h"
#include "net/RoleRecords.h"

namespace game {

enum eLockType : int;
struct MSG_INFO_ACTION;
struct VipData;

enum class News {  // what came of an answer, for whoever shows it
    Coin,               // before, after
    Diamond,            // before, after
    Power,              // before, after
    Master,             // id of the suit master
    NewLook,            // eAdvancedType
    Fed,                // 1: a level more; 1: of mount, wing or weapon
    NewSkill,           // its row
    VipLevel,           // before, after
    Card                // month or super card
};

class Account : public BagOwner {
public:
    void Open(Shared<_stPlayerData> data);           // unpacks its bags
    void Pack() const;                               // the bags, back into the record
    Shared<_stPlayerData> GetPlayerData() const { return _data; }

    // The only way in which an answer changes the record and the bags. Who answers applies it, then sends it; the client applies
    // it, then shows what came of it. Answers false if the action has no rule (AccountRules.h).
    bool Apply(const MSG_INFO_ACTION& message);

    // What he is and has
    uint GetRoleId() const { return _data->idRole; }
    uint GetLevel() const override { return _data->uLevel; }
    RoleAttr GetAttr() const override;
    uint GetCoin() const { return _data->uCoin; }
    uint GetDiamond() const { return _data->uDiamonds; }
    ItemPackage& GetEquipBackpack() { return _equipBackpack; }
    ItemPackage& GetBackpack() { return _itemBackpack; }  // all that is no equipment
    const ItemPackage& GetEquipBackpack() const { return _equipBackpack; }
    const ItemPackage& GetBackpack() const { return _itemBackpack; }

    virtual uint Now() const;                        // of the server
    struct Lack {                                    // what a feature still asks for; none: it is open
        uint level = 0, mapLevel = 0;
        explicit operator bool() const { return level || mapLevel; }
    };
    static Lack GetLack(const _stRoleInfo& hero, eLockType type);
    Lack GetLack(eLockType type) const { return GetLack(*_data, type); }
    bool IsOpen(eLockType type) const { return !GetLack(type); }

    float GetLevelExpPercent(uint& uCur, uint& uNeed) const;
    uint GetPersonalBossTodayTime(uint idx) const { return _data->arrBossPersonalTodayTime[idx] & 0x7f; }
    bool IsPersonalBossPass(uint idx) const { return _data->arrBossPersonalTodayTime[idx] & 0x80; }
    uint GetGodeEquipmentLevel(int type) const;
    uint GetEquipStrengthenCntFilterByLevel(uint lev) const;  // places that have reached it
    Row<const SuitMasterData> GetBestMaster(uint type) const;  // that he could have; type is an eSuitMasterType
    Row<const SuitMasterData> GetHeldMaster(uint type) const;
    uint GetStep(int type) const;                    // of mount, wing or weapon
    Shared<_stSkill> GetSkillInfo(uint idSkill) const;
    Shared<_stSkill> GetSkillInfoBySlot(uint idxSlot) const;
    uint GetSkillLearnAmount() const;
    bool HasSkill(uint idSkill) const { return bool(GetSkillInfo(idSkill)); }
    uint GetSkillLev(uint idSkill) const;            // 1 for one that he lacks
    bool IsSkillInstall(uint idSkill) const;
    Shared<_stPet> GetPetInfo(uint idPet) const;     // none: he hasn't got it
    Shared<_stPet> GetPetByPosition(uint position) const;
    uint GetPetCntFilterByLevel(uint lev) const;     // who have reached it
    uint QueryPetAmountByStarUp(uint stars) const;
    uint GetPetNotMissionAmount() const;
    Row<const VipData> GetVipData() const;           // of his level
    bool IsIAPPlayer() const;                        // he has had more than boxes whose price comes back
    uint GetAchievementData(int type) const { return _data->arrAchievementData[type]; }

    // What rules share, and what happens without an answer
    void SetDiamond(uint uDiamond);
    void SetCoin(uint uCoin);
    void AddCoin(uint coin);
    void PayCoin(uint coin);                         // as far as he has them
    void AddExp(uint exp);                           // asks for the next level when it is due
    void SetLevel(uint lev);
    void EnterMapLevel(uint lev);
    void OnDifferntDay(bool bWeek);
    void AddItem(const Shared<_stEquipItem>& iteminfo);
    void TakeItem(uint idData, uint amount);         // out of the bag of things
    void GiveItem(uint idData, uint amount);         // into it
    void SetEquipBackpackOpenSize(uint uSize);
    void OnRedEquipmentChange(uint uTotalStep) override;
    virtual void OnEquipItem(int met, uint type);
    void PackWorn() const;                           // at each change, since his strength is a sum over the record
    void CheckMaster(uint type);                     // asks for a better suit master
    void CheckLearnSkill();                          // asks for the next that he may learn now
    void AdvancedCheckPassiveSkill(int type);
    void SetVipLevelAndPoints(uint uLev, uint points, bool isTold = false);  // isTold: he reads of his new level already
    void AddIAPValue(uint dollars, uint points);
    void ExchangeVipPoint(uint idItem, uint uAmount, uint uBuyFlag);  // bought, or for what lies in his bag
    void CheckConditionLimitPackActive(int type, uint uVal, uint uBefore = 0);  // packs for what lies between the two
    void OnIAP(uint idGiftbox, uint uDiamondAdd, uint now);  // a card, fund or pass that the server gives, and when
    void OnSharedReward();
    void SetMountFight(uint idMount);                // its look
    void PetAwaken(uint idPet, uint levAwaken);
    void SetAchievementData(uint type, uint val);    // only what is better than before counts
    void RaiseAchievement(uint type, uint by = 1) { SetAchievementData(type, Limit<uint>(uint64_t(GetAchievementData(int(type))) + by)); }
    void StoryMissionChangeData(int type, uint val) { _data->arrChapterSubMissionData[type] = val; }
    void RaiseStoryMission(int type) { Raise(_data->arrChapterSubMissionData[type], 1); }
    void AddSpecialActivity(uint type, uint val) { Raise(_data->arrSpecialActivity[type], val); }
    void AddDayMissionTimes(uint type, uint val) { Raise(_data->arrDayMissionData[type], val); }

    // What follows by itself; the server asks nobody, and its heroes have no body
    virtual void Request(uint /*action*/, uint /*uData1*/ = 0, uint /*uData2*/ = 0, uint /*uData3*/ = 0, uint /*idRole*/ = 0) {}
    virtual void OnNews(News /*what*/, uint /*a*/ = 0, uint /*b*/ = 0) {}
    virtual void OnLevelDue() {}                     // the server is told what he has killed
    virtual void OnLooksChange(uint /*eSkinType*/) {}
    virtual void OnSkillsChange() {}
    virtual void OnPetSkillsChange() {}
    virtual void OnPetLooksChange(uint /*idPet*/) {}
    virtual void OnPetSummoned(const Shared<_stPet>& /*info*/) {}
    virtual void OnPetPlaced(uint /*idPet*/) {}      // in battle: his skill begins cold
    virtual void OnTeamChange() {}                   // other companions fight

protected:
    Shared<_stPlayerData> _data;
    ItemPackage _equipBackpack{this}, _itemBackpack{this};

private:
    uint _idxLearning = ~0u;                         // the skill that he has asked to learn last, since he came
    void TakeReward(const MSG_INFO_ACTION& message);  // what all rewards have in common
    std::vector<SuitMasterEntry> GetMasterEntries(uint type) const;
};

}
