#include "PrivateFile.h"
#include <cstdio>
#include <fcntl.h>
#include <unistd.h>

namespace game {

static bool Write(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written <= 0) return false;
        bytes.remove_prefix(size_t(written));
    }
    return true;
}

bool AddToFile(const std::string& path, std::string_view bytes) {
    const int file = open(path.c_str(), O_WRONLY | O_APPEND | O_CLOEXEC);
    if (file < 0) return false;
    const off_t end = lseek(file, 0, SEEK_END);
    const bool isWhole = Write(file, bytes);
    if (!isWhole) (void)!ftruncate(file, end);
    close(file);
    return isWhole;
}

bool WriteBeside(const std::string& path, std::string_view bytes) {
    const std::string fresh = path + ".new";
    unlink(fresh.c_str());  // what another program left there may be open to others
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (file < 0) return false;
    const bool isWhole = Write(file, bytes) && fsync(file) == 0;
    close(file);
    if (!isWhole) unlink(fresh.c_str());  // half a file only takes room
    return isWhole;
}

bool PutInPlace(const std::string& path, std::string_view more) {
    const std::string fresh = path + ".new";
    if (AddToFile(fresh, more) && std::rename(fresh.c_str(), path.c_str()) == 0) return true;
    unlink(fresh.c_str());
    return false;
}

bool WritePrivateFile(const std::string& path, std::string_view bytes) { return WriteBeside(path, bytes) && PutInPlace(path); }

}
