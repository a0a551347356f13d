// The file behind the heroes.
#include "helpers.h"
#include "server/Ledger.h"
#include "server/web/PrivateFile.h"
#include <filesystem>
#include <fstream>
#include <random>

using Texts = std::map<uint32_t, std::string>;

// Edits a few texts at random, keeps them in a ledger and compares a map of the same edits with
// what a second ledger reads from a copy of the file. Large texts then make the file grow, and a
// cut end shows what a broken write costs. The later tests damage the whole file and a single
// hero: the first must leave the unreadable file aside, the second must cost that hero alone.
TEST(Ledger, HoldsWhatWasKeptLast) {
    const std::string file = Application::DataFolder() + "/ledger", copy = file + ".copy";
    std::mt19937 random(7);
    const auto bytes = [&](size_t size) {
        std::string text(size, 0);
        for (char& byte : text) byte = char(random());
        return text;
    };
    const auto read = [&] {  // as after a kill
        std::filesystem::copy_file(file, copy, std::filesystem::copy_options::overwrite_existing);
        return Ledger(copy).Texts();
    };
    Texts texts;
    Ledger ledger(file);
    for (int step = 0; step < 1000; step++) {
        // None to two changes, so Keep must also succeed with nothing new.
        for (uint changes = random() % 3; changes--;) {
            const uint number = random() % 4;
            std::string& text = texts[number];
            const size_t at = random() % (text.size() + 1);
            text.replace(at, random() % 100, bytes(random() % 100));
            if (random() % 20 == 0) text.clear();
            ledger.Put(number, text);
        }
        ASSERT_TRUE(ledger.Keep());
        // An empty text stands for a deleted entry, which the ledger doesn't give back.
        std::erase_if(texts, [](const auto& entry) { return entry.second.empty(); });
        if (step % 10 == 0) { ASSERT_EQ(read(), texts) << step; }
    }
    for (int step = 0; step < 100; step++) {  // it is written anew meanwhile
        ledger.Put(7, texts[7] = bytes(1 << 20));
        ASSERT_TRUE(ledger.Keep());
        if (step % 10 == 0) { ASSERT_EQ(read(), texts) << step; }
    }
    // A hundred texts of 1 MB would come to 100 MB if the file only grew.
    EXPECT_LT(std::filesystem::file_size(file), 90u << 20);

    std::filesystem::resize_file(file, std::filesystem::file_size(file) - 1);  // a kill in the middle of a write
    const Texts left = Ledger(file).Texts();
    EXPECT_EQ(left.size(), texts.size());
    // The last write was of number 7. It falls back to an earlier text instead of vanishing, and
    // the others stay as they were.
    for (const auto& [number, text] : texts) EXPECT_EQ(left.at(number) == text, number != 7);
}

TEST(Ledger, WhatItCouldNotReadOnceOutlivesTheNextDamage) {
    const std::string file = Application::DataFolder() + "/unknown", older = "the file of another version";
    const auto damage = [&](std::string_view bytes) { std::ofstream(file) << bytes; };
    damage(older);
    // The first start meets the older file, the second the word cut. Only the first may end up in
    // the .broken file.
    for (int start = 0; start < 2; start++) {
        Ledger ledger(file);
        ledger.Put(1, "text");
        ASSERT_TRUE(ledger.Keep());
        damage("cut");
    }
    EXPECT_EQ(ReadFile(file + ".broken"), older);
}

TEST_F(ClientTest, ADamagedHeroTakesNoOtherAlong) {
    const std::string file = Application::DataFolder() + "/damaged";
    StartWith(file);
    Enter();
    const uint idFirst = server->Roles().All().front().data->idRole;
    const size_t heroes = server->Roles().All().size();
    server.reset();
    {
        Ledger ledger(file);
        ledger.Put(idFirst, ledger.Texts().at(idFirst).substr(0, 100));
    }
    StartWith(file);
    EXPECT_FALSE(server->Roles().Find(idFirst));
    EXPECT_EQ(server->Roles().All().size(), heroes - 1);
    server.reset();
    EXPECT_EQ(Ledger(file).Texts().count(idFirst), 1u);  // somebody may mend him
}
