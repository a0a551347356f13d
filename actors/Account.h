#pragma once
// The account of a hero: his record, his two backpacks, and what each answer of the server changes in them.
// The client's hero and the practice server do the same sums here; neither bodies nor windows are known.
#include "ItemPackage.h"
#include "app/Number.h"
#include "data/MissionData.h"
#include "data/ProfessionData.h"
#include "net/Messages.h"

namespace game {

enum eLockType : int;

enum class News {  // what came of an answer, for whoever shows it
    Coin, Diamond,      // before, after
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
    // it, then shows what came of it. Answers false if the action has no rule here.
    bool Apply(MSG_INFO_ACTION& message);
    using Rule = void (*)(Account& a, MSG_INFO_ACTION& m);
    class Rules {                                    // each file of them connects its own: static const Account::Rules forge{{code, rule}, ...};
    public:
        Rules(std::initializer_list<std::pair<uint, Rule>> rules);
    };
    class RecordRules {                              // those that write into the record alone
    public:
        RecordRules(std::initializer_list<std::pair<uint, void (*)(_stPlayerData& d, const MSG_INFO_ACTION& m)>> rules);
    };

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

    // Experience, level, currencies, days (AccountDay.cpp)
    void AddExp(uint exp);                           // asks for the next level when it is due
    void SetExp(uint exp) { _data->uExp = exp; }
    void SetLevel(uint lev);
    void OnUpgradeLevel();
    float GetLevelExpPercent(uint& uCur, uint& uNeed) const;
    void EnterMapLevel(uint lev);
    void SetDiamond(uint uDiamond);
    void SetCoin(uint uCoin);
    void AddCoin(uint coin);
    void StoryMissionChangeData(int type, uint val) { _data->arrChapterSubMissionData[type] = val; }
    void RaiseStoryMission(int type) { Raise(_data->arrChapterSubMissionData[type], 1); }
    void OnDifferntDay(bool bWeek);
    void OnSharedReward();
    uint GetPersonalBossTodayTime(uint idx) const { return _data->arrBossPersonalTodayTime[idx] & 0x7f; }
    bool IsPersonalBossPass(uint idx) const { return _data->arrBossPersonalTodayTime[idx] & 0x80; }

    // Things (AccountItems.cpp)
    void AddItem(const Shared<_stEquipItem>& iteminfo);
    void TakeItem(uint idData, uint amount);         // out of the bag of things
    void GiveItem(uint idData, uint amount);         // into it
    void ItemCompose(uint idDataOrAll, uint amount, uint idLastSpawn);
    void OnDiamondBuyItem(uint idItem, uint amount) { GiveItem(idItem, amount); }
    virtual void OnEquipItem(int met, uint type);
    void EquipAdvancedItem(int type);
    void SetEquipBackpackOpenSize(uint uSize);
    void OnRedEquipmentChange(uint uTotalStep) override;

    // Forge and suit masters (AccountForge.cpp)
    void OnStrengthenFinish(int type, uint levsup, uint idMaterial, uint uDelCnt);
    void OnRefineFinish(bool bSuccess, int type, uint idMaterial, uint uDelCnt);
    void OnRefineBreakFinish(int type, uint levBreak, uint idMaterial, uint uDelCnt);
    void OnEmbedGem(uint type, uint idxSlot, uint idGem, uint idOldGem);
    void OnUnembedGem(uint type, uint idxSlot);      // slot 4: all
    void OnUpgradeEmbedGem(uint type, uint idxSlot, uint idGem, uint uComposeFlag);
    void EquipComposeUpgrade(int met, uint typeEquip, uint idData, uint idItem);
    void OnSuitMasterUpgrade(uint idSuitMaster);
    uint GetGodeEquipmentLevel(int type) const;
    Row<const SuitMasterData> GetBestMaster(uint type) const;  // that he could have; type is an eSuitMasterType
    Row<const SuitMasterData> GetHeldMaster(uint type) const;

    // Mount, wing, weapon, looks, portraits, titles (AccountGrowth.cpp)
    void AdvancedOnFeed(int type, uint idItem, uint amount, uint lev, uint exp);
    void AdvancedCheckPassiveSkill(int type);
    void AdvancedOnUpgradePassiveSkill(int type, uint idxSkillSlot, uint lev);
    void AdvancedOnFeedMedicine(int type, uint amount);
    void AdvancedOnCompose(uint idPiecesItemData, uint nDelCnt) { TakeItem(idPiecesItemData, nDelCnt); }
    void AdvancedEquipmentUpgrade(int type, uint uPosition);
    void CheckAdvanceEquipmentAchievement(int type);
    void AdvancedOnSetView(int type, uint idxViewStep);
    void SkinActiveUpgrade(uint type, uint idxSuit);
    void SkinUse(uint type, uint idSkinInstall);
    void ActiveFace(uint idFace, uint bits);
    void OnUpgradeTitle(uint uCredit, uint idTitle);
    void OnGetCredit(uint type, uint uCreditAdd, uint uExpExchange, uint uDiamondNow);
    uint GetStep(int type) const;                    // of mount, wing or weapon

    // Skills and runes (AccountSkills.cpp)
    void CheckLearnSkill();                          // asks for what he may learn now
    void OnSkillUnlockUpgrade(uint idxSkill, uint idSkill);
    void OnSkillMount(uint idSkill, uint idxSlot);
    void OnSkillRuneUnlockUpgrade(uint idxSkill, uint index);
    Shared<_stSkill> GetSkillInfo(uint idSkill) const;
    Shared<_stSkill> GetSkillInfoBySlot(uint idxSlot) const;
    uint GetSkillLearnAmount() const;

    // Companions and their errands (AccountPets.cpp)
    Shared<_stPet> GetPetInfo(uint idPet) const;     // none: he hasn't got it
    void PetSummon(uint idPet);
    void PetUpgradeLevel(uint idPet, uint uLev, uint uExp);
    void PetFeed(uint idPet, uint lev, uint exp, uint idFoodItem, uint uAmont);
    void PetBreak(uint idPet, uint lev, uint exp);
    void PetFriendlyFeed(uint idPet, uint lev, uint exp, uint idFoodItem, uint amount);
    void PetUpgradeStar(uint idPet, uint lev, const List<uint>& listMaterial);
    void PetAddBloodExp(uint idPet, uint lev, uint exp, uint idMaterial, uint amount);
    void PetVariationExp(uint idPet, uint lev, uint exp, uint idMaterial, uint amount);
    void PetUpgradePVPSoulSkill(uint idPet);
    void PetUpgradePassiveSkill(uint idPet, uint type, uint lev, uint uCoinConsume);
    void PetPassiveSkillBreak(uint idPet, uint type);
    void PetSetSkin(uint idPet, uint ucSkin);
    void PetForBattle(uint idPet, uint uPosition);
    void PetReset(uint idPet);
    void CheckPetAchievement();
    void PetMissionReflash(uint index, uint idPetMission, uint uFinishTime);
    void PetMissionAssign(uint index, uint idPet1, uint idPet2, uint idPet3);
    void PetFinishMission(uint index, uint idNewMission, uint uFinishTime);
    void PetMissionCancel(uint index);

    // VIP, cards, offers (AccountMarket.cpp)
    void AddSpecialActivity(uint type, uint val) { Raise(_data->arrSpecialActivity[type], val); }
    void AddIAPValue(uint dollars, uint points);
    void SetVipLevelAndPoints(uint uLev, uint points, bool isTold = false);  // isTold: he reads of his new level already
    void CheckConditionLimitPackActive(int type, uint uVal);
    void OnIAP(uint idGiftbox, uint uDiamondAdd, uint now);  // a purchase that the server confirmed, and when
    void OnDiceGo(uint uStep, bool isPaid);

    // Missions, achievements, challenges (AccountMissions.cpp)
    void SetAchievementData(uint type, uint val);    // only what is better than before counts
    uint GetAchievementData(int type) const { return _data->arrAchievementData[type]; }
    void RaiseAchievement(uint type, uint by = 1) { SetAchievementData(type, Limit<uint>(uint64_t(GetAchievementData(int(type))) + by)); }
    void AddDayMissionTimes(uint type, uint val) { Raise(_data->arrDayMissionData[type], val); }
    void TrialChallengeFinish(uint uStep, uint uTimes);
    void MaterialCopymapChallenge(uint uType, bool isSweep);
    void MaterialUpgradeStar(uint uType, uint uStar);

protected:
    virtual void Request(uint /*action*/, uint /*uData1*/ = 0, uint /*uData2*/ = 0, uint /*uData3*/ = 0, uint /*idRole*/ = 0) {}  // what follows by itself; the server asks nobody
    virtual void OnNews(News /*what*/, uint /*a*/ = 0, uint /*b*/ = 0) {}
    virtual void OnLevelDue() {}                     // the server is told what he has killed
    // His body, if he has one
    virtual void OnLooksChange(uint /*eSkinType*/) {}
    virtual void OnSkillsChange() {}
    virtual void OnPetSkillsChange() {}
    virtual void OnPetLooksChange(uint /*idPet*/) {}
    virtual void OnPetSummoned(const Shared<_stPet>& /*info*/) {}
    virtual void OnPetPlaced(uint /*idPet*/) {}      // in battle: his skill begins cold
    virtual void OnTeamChange() {}                   // other companions fight

    Shared<_stPlayerData> _data;
    ItemPackage _equipBackpack{this}, _itemBackpack{this};

private:
    void PackWorn() const;                           // at each change, since his strength is a sum over the record
    void TakeReward(const MSG_INFO_ACTION& message);  // what all rewards have in common
    std::vector<SuitMasterEntry> GetMasterEntries(uint type) const;
    void CheckMaster(uint type);                     // asks for a better suit master
    void CheckGems();
};

}
