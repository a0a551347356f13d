/*
 * Builds the tables' manager at need and steps the engine until they are loaded.
 */
#pragma once
// The tables of the game, as they are built.
#include "data/DataManager.h"
#include "engine/engine.h"
#include "tests/folders.h"
#include <gtest/gtest.h>

namespace game {

inline void LoadGameTables() {
    DataManager::programFolder = InBuild("game");
    if (!DataManager::IsCreate()) SceneObject::Create("Tables")->Add<DataManager>();
    Tables().StartLoading();
    // At most 2000 steps of .01 seconds, 20 seconds in all.
    for (int frame = 0; frame < 2000 && Tables().IsLoading(); ++frame) Engine::Step(.01f);
    ASSERT_FALSE(Tables().IsLoading());
}

}
