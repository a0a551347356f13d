#pragma once
// What a backpack asks of whom it belongs to: the hero, or an account of the practice server.
#include "data/RoleAttr.h"

namespace game {

class BagOwner {
public:
    virtual ~BagOwner() = default;
    virtual uint GetLevel() const = 0;
    virtual RoleAttr GetAttr() const = 0;  // what pieces of equipment are compared on
    virtual void OnItemExpired(uint /*eItemType of the bag*/, uint /*idItem*/) {}
    virtual void OnRedEquipmentChange(uint /*uTotalStep*/) {}  // levels of the worn red pieces above quality 4
};

}
