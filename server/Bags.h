#pragma once
// A hero's two backpacks as the client keeps them too, so that both do the same sums.
#include "actors/ItemPackage.h"
#include "net/RoleRecords.h"

namespace game {

class Bags {
public:
    explicit Bags(Shared<_stPlayerData> player);
    void Pack() const;  // into the account record
    void Give(const Shared<_stEquipItem>& item);

    ItemPackage equipment, items;

private:
    const Shared<_stPlayerData> _player;
};

}
