/*
 * Turns a few named cells into table text and gives each test a new DataManager to read it. The
 * log is shared by all tests of the fixture, filled by one listener and emptied before each test.
 */
#pragma once
// Small tables for tests: only the cells that matter, all others are 0.
#include "../run_folder.h"
#include "data/DataManager.h"
#include "engine/device.h"
#include <gtest/gtest.h>

namespace game {

using TableRow = std::vector<std::pair<int, std::string>>;  // column and cell

inline std::string TableText(int columns, const std::vector<TableRow>& rows) {  // below a header
    std::string text = "id\r\n";
    for (const TableRow& row : rows) {
        std::vector<std::string> cells(columns, "0");
        for (auto& [column, cell] : row) cells.at(column) = cell;
        for (const std::string& cell : cells) text += cell + ",";
        // The return takes the place of the last comma, which would otherwise add an empty cell to
        // the row.
        text.back() = '\r';
        text += '\n';
    }
    return text;
}

struct TablesTest : testing::Test {
    static inline std::vector<std::string> log;
    Ref<DataManager> data;

    static void SetUpTestSuite() {
        // Set-up runs once for each suite built on this fixture. The static keeps it to one
        // listener, as a second would log every line twice.
        static const bool listens = (Log::Listen([](Log::Kind, std::string_view text, std::string_view) { log.emplace_back(text); }), true);
        (void)listens;
        Application::SetDataFolder(RunFolder());
    }
    TablesTest() {
        Preferences::DeleteAll();
        Preferences::SetInt("LanguageCode", 1);
        data = SceneObject::Create("Data")->Add<DataManager>();
        log.clear();
    }
    ~TablesTest() override { DataManager::ReleaseInstance(); }
    void Read(std::string_view path, int columns, const std::vector<TableRow>& rows) { data->ReadTable(path, TableText(columns, rows)); }
};

}
