#pragma once
// The local hero: his account record, as the server sent it, and his two backpacks.
#include "ItemPackage.h"
#include "Role.h"
#include "net/RoleRecords.h"

namespace game {

class Player : public Role, public BagOwner {
public:
    Player();
    ~Player() override;
    static Ref<Player> Self() { return s_self; }       // of the main map; none before his account has come
    static void SetSelf(Ref<Player> player) { s_self = player; }

    virtual bool Create(Shared<_stRoleInfo> info);     // the account with both bags
    Shared<_stPlayerData> GetPlayerData() const { return std::dynamic_pointer_cast<_stPlayerData>(_info); }
    Shared<_stRoleInfo> GetRoleInfo() const { return _info; }
    uint GetRoleId() const { return _info->idRole; }
    std::string GetName() const override { return _info->szName; }
    uint GetLevel() const override { return _info->uLevel; }
    const RoleAttr& GetAttr() const override { return _roleAttr; }
    RoleAttr& GetAttr() override { return _roleAttr; }
    uint GetCoin() const { return GetPlayerData()->uCoin; }
    uint GetDiamond() const { return GetPlayerData()->uDiamonds; }

    virtual float ReadyToNextLevel() { return 0; }     // begins to leave; for how many seconds

    void OnItemExpired(uint type, uint idItem) override;
    void OnRedEquipmentChange(uint uTotalStep) override;
    ItemPackage& GetEquipBackpack() { return _equipBackpack; }
    ItemPackage& GetBackpack() { return _itemBackpack; }  // all that is no equipment
    void EquipDecompose(uint idItem, uint uQualityMask);  // one piece, or for 0 all of these qualities that he doesn't need
    bool IsGemComposeUpgrade(uint idGem) const { return _itemBackpack.IsGemComposeUpgrade(idGem); }

private:
    static inline Ref<Player> s_self;
    Shared<_stRoleInfo> _info;
    ItemPackage _equipBackpack{this}, _itemBackpack{this};
};

}
