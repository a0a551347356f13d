#pragma once
// The local hero: a body on the road, and the account behind it.
#include "Account.h"
#include "IPlayer.h"
#include "app/Event.h"

namespace game {

class Player : public IPlayer, public Account {
public:
    ~Player() override;
    static Ref<Player> Self() { return s_self; }       // of the main map; none before his account has come
    static void SetSelf(Ref<Player> player) { s_self = player; }

    bool Create(Shared<_stRoleInfo> info) override;    // an account
    uint GetLevel() const override { return Account::GetLevel(); }
    const RoleAttr& GetAttr() const override { return _roleAttr; }
    RoleAttr& GetAttr() override { return _roleAttr; }
    ItemPackage& GetEquipBackpack() override { return _equipBackpack; }

    static inline Event<News, uint, uint> onNews;      // what came of an answer, and its two values

    virtual void StartGame(Ref<LevelEditor> /*level*/) {}
    virtual void StopGame() {}
    virtual void StopAttackAndStartMove() {}
    virtual void DeactiveWeaponTrail() {}
    virtual float ReadyToNextLevel() { return 0; }     // begins to leave; for how many seconds

    void OnItemExpired(uint type, uint idItem) override;
    void EquipDecompose(uint idItem, uint uQualityMask);  // one piece, or for 0 all of these qualities that he doesn't need
    bool IsGemComposeUpgrade(uint idGem) const { return _itemBackpack.IsGemComposeUpgrade(idGem); }

private:
    void OnNews(News what, uint a, uint b) override { onNews(what, a, b); }
    void OnLevelDue() override;
    void Request(uint action, uint uData1, uint uData2, uint uData3, uint idRole) override;
    static inline Ref<Player> s_self;
};

}
