#include "PrivateFile.h"
#include <cstdio>
#include <fcntl.h>
#include <unistd.h>

namespace game {

bool WritePrivateFile(const std::string& path, std::string_view bytes) {
    const std::string fresh = path + ".new";
    unlink(fresh.c_str());  // what another program left there may be open to others
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (file < 0) return false;
    while (!bytes.empty()) {
        const ssize_t written = write(file, bytes.data(), bytes.size());
        if (written <= 0) break;
        bytes.remove_prefix(size_t(written));
    }
    const bool isWhole = bytes.empty() && fsync(file) == 0;
    close(file);
    if (isWhole && std::rename(fresh.c_str(), path.c_str()) == 0) return true;
    unlink(fresh.c_str());  // half a file only takes room
    return false;
}

}
