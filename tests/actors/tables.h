#pragma once
// Rows that a test makes up, in tables of their own.
#include "data/DataManager.h"
#include "data/GameTables.h"
#include <gtest/gtest.h>

namespace game {

class WithTables : public testing::Test {
protected:
    GameTables& tables = SceneObject::Create("Tables")->Add<DataManager>()->Rows();
    WithTables() {  // rows stay where they are, though a test adds some later
        tables.items.reserve(1000), tables.attrs.reserve(1000), tables.statuses.reserve(1000), tables.monsters.reserve(100),
            tables.aiSkills.reserve(100);
    }
    ~WithTables() override { DataManager::ReleaseInstance(); }

    uint AddAttr(uint id, std::initializer_list<std::pair<uint, int>> values, std::initializer_list<std::pair<uint, float>> percents = {}) {
        RoleAttr attr;
        attr.id = id;
        for (const auto& [slot, value] : values) attr.arrVal[slot] = value;
        for (const auto& [slot, percent] : percents) attr.arrPercent[slot] = percent;
        tables.attrs.push_back(attr);
        return id;
    }
};

}
