#pragma once
#include <string>
#include <string_view>

namespace game {

// Readable by its owner only, and whole or not at all. The log says when it can't be written any more, and when it can again.
bool WritePrivateFile(const std::string& path, std::string_view bytes);

// The same in two steps: beside the old file, which a disk takes its time for, and into its place, with what came meanwhile.
bool WriteBeside(const std::string& path, std::string_view bytes);
bool PutInPlace(const std::string& path, std::string_view more = {});

std::string ReadFile(const std::string& path);
int OpenToAdd(const std::string& path);
bool AddTo(int file, std::string_view bytes);  // all or nothing; a kill of this program can't undo it

}
