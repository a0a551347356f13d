#pragma once
// The account of a hero: his record, his two backpacks, and what each answer of the server changes in them.
// The client's hero and the practice server do the same sums here; neither bodies nor windows are known.
#include "ItemPackage.h"
#include "data/eLockType.h"
#include "net/Messages.h"

namespace game {

class Account : public BagOwner {
public:
    void Open(Shared<_stPlayerData> data);           // unpacks its bags
    void Pack() const;                               // the bags, back into the record
    Shared<_stPlayerData> GetPlayerData() const { return _data; }

    // The only way in which an answer changes the record and the bags. Who answers applies it, then sends it; the client applies
    // it, then shows what came of it. Answers false if the action has no rule here.
    bool Apply(MSG_INFO_ACTION& message);
    using Rule = void (*)(Account&, MSG_INFO_ACTION&);
    class Rules {                                    // each file of them connects its own: static const Account::Rules forge{{code, rule}, ...};
    public:
        Rules(std::initializer_list<std::pair<uint, Rule>> rules);
    };

    // What he is and has
    uint GetRoleId() const { return _data->idRole; }
    uint GetLevel() const override { return _data->uLevel; }
    const RoleAttr& GetAttr() const override;        // none without a body
    uint GetCoin() const { return _data->uCoin; }
    uint GetDiamond() const { return _data->uDiamonds; }
    ItemPackage& GetEquipBackpack() { return _equipBackpack; }
    ItemPackage& GetBackpack() { return _itemBackpack; }  // all that is no equipment
    void AddItem(const Shared<_stEquipItem>& item);
    void AddCoin(uint coin);
    virtual void AddExp(uint exp);                   // of a kill

    struct Lack { uint level = 0, mapLevel = 0; };   // what a feature still asks for; both 0: it is open
    Lack GetLack(eLockType type) const;
    bool IsOpen(eLockType type) const { return !GetLack(type).level && !GetLack(type).mapLevel; }

    void OnRedEquipmentChange(uint uTotalStep) override;

protected:
    virtual void Request(uint /*action*/, uint /*uData1*/ = 0, uint /*uData2*/ = 0, uint /*uData3*/ = 0, uint /*idRole*/ = 0) {}  // what follows by itself; the server asks nobody

    void TakeReward(const MSG_INFO_ACTION& message);  // what all rewards have in common

    Shared<_stPlayerData> _data;
    ItemPackage _equipBackpack{this}, _itemBackpack{this};
};

}
