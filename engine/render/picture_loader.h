#pragma once
// Unpacks pictures on a thread of its own, so that no frame waits for them.
#include <condition_variable>
#include <cstdint>
#include <deque>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <thread>
#include <vector>

namespace engine {

class PictureLoader {
public:
    static constexpr int Gap = 4;  // the edge of what windows show is repeated so far: enough for two steps of mipmaps

    struct Picture {
        std::string file, error;
        int width = 0, height = 0;    // without the gap
        std::vector<uint8_t> pixels;  // with it, premultiplied; those of the world as they are
        bool isOpaque = true, isUrgent = false;
    };

    explicit PictureLoader(bool forWindows);
    ~PictureLoader();
    void Ask(std::string file);
    void Hurry(const std::string& file);  // before all others
    std::optional<Picture> Take(bool waits);  // one that is done; none when there is nothing to wait for

private:
    void Work();
    Picture Unpack(const std::string& file) const;

    const bool _forWindows;

    std::mutex _lock;
    std::condition_variable _changed;
    std::deque<std::string> _orders;
    std::deque<Picture> _done;
    std::set<std::string> _urgent;
    int _open = 0;  // asked for and not yet taken
    bool _ends = false;
    std::thread _thread;
};

}
