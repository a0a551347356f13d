/*
 * Replaces a file so that its path leads either to the old content or to the whole new one. New
 * bytes go into a neighbour ending in .new and are pushed to the disk, and then a rename puts it
 * over the old file. WritePrivateFile runs both steps and keeps the log quiet while the same error
 * lasts.
 */
#include "PrivateFile.h"
#include "engine/engine.h"
#include <cstdio>
#include <fcntl.h>
#include <fstream>
#include <iterator>
#include <map>
#include <system_error>
#include <unistd.h>
#include <utility>

namespace game {

static size_t Write(int file, std::string_view bytes) {  // answers how much it could
    size_t done = 0;
    // A write may take only part of the bytes, so the rest is offered again until it fails or
    // takes nothing.
    for (ssize_t written; done < bytes.size() && (written = write(file, bytes.data() + done, bytes.size() - done)) > 0;)
        done += size_t(written);
    return done;
}

std::string ReadFile(const std::string& path) {
    std::ifstream in(path, std::ios::binary);
    return {std::istreambuf_iterator(in), {}};
}

int OpenToAdd(const std::string& path) { return open(path.c_str(), O_WRONLY | O_APPEND | O_CLOEXEC); }

bool AddTo(int file, std::string_view bytes) {
    const size_t done = Write(file, bytes);
    if (done == bytes.size()) return true;
    // Takes back the part that got in: of 10 bytes with 4 written, the end moves back by 4.
    if (done) (void)!ftruncate(file, lseek(file, 0, SEEK_END) - off_t(done));
    return false;
}

bool WriteBeside(const std::string& path, std::string_view bytes) {
    const std::string fresh = path + ".new";
    unlink(fresh.c_str());  // what another program left there may be open to others
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (file < 0) return false;
    const bool isWhole = Write(file, bytes) == bytes.size() && fsync(file) == 0;
    close(file);
    if (!isWhole) unlink(fresh.c_str());  // half a file only takes room
    return isWhole;
}

bool PutInPlace(const std::string& path, std::string_view more) {
    const std::string fresh = path + ".new";
    const int file = OpenToAdd(fresh);
    const bool isWhole = AddTo(file, more);
    close(file);
    if (isWhole && std::rename(fresh.c_str(), path.c_str()) == 0) return true;
    unlink(fresh.c_str());
    return false;
}

bool WritePrivateFile(const std::string& path, std::string_view bytes) {
    static std::map<std::string, int> told;  // who can't write tries again each second
    const bool isWritten = WriteBeside(path, bytes) && PutInPlace(path);
    const int why = isWritten ? 0 : errno;
    // A new path starts at 0, so a first success is silent; failing twice with one error and then
    // succeeding logs two lines.
    if (std::exchange(told[path], why) == why) return isWritten;
    if (isWritten) engine::Log::Info(path + " can be written again");
    else engine::Log::Error(path + " can't be written: " + std::generic_category().message(why));
    return isWritten;
}

}
