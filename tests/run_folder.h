#pragma once
// A data folder for this run alone: several runs at once don't meet, and none finds what another left.
#include <filesystem>
#include <gtest/gtest.h>
#include <stdexcept>
#include <stdlib.h>

inline const std::string& RunFolder() {
    static const struct Folder {
        std::string path = testing::TempDir() + "run.XXXXXX";
        Folder() {
            if (!mkdtemp(path.data())) throw std::runtime_error("no folder " + path);
        }
        ~Folder() {
            std::error_code ignored;
            std::filesystem::remove_all(path, ignored);
        }
    } folder;
    return folder.path;
}
