/*
 * Reads and unpacks pictures on one worker thread and hands them back in a queue. Ask appends a
 * file to _orders, Work unpacks it without holding the lock and puts the result into _done, and
 * Take removes it from there. _lock guards both queues, the urgent names and the counter, and
 * _changed wakes the worker as well as a waiting Take.
 */
#include "picture_loader.h"
#include "engine/files.h"
#include <Ogre.h>
#include <algorithm>

namespace engine {

// _thread is the last member, so the lock and the queues exist before Work touches them.
PictureLoader::PictureLoader(bool forWindows) : _forWindows(forWindows), _thread([this] { Work(); }) {}

// Orders not yet begun are dropped, but join waits for a picture that is being unpacked.
PictureLoader::~PictureLoader() {
    {
        std::lock_guard lock(_lock);
        _ends = true;
    }
    _changed.notify_all();
    _thread.join();
}

// Forgets an earlier Hurry for the same file, so Hurry has to come after Ask to count.
void PictureLoader::Ask(std::string file) {
    std::lock_guard lock(_lock);
    _urgent.erase(file);
    _orders.push_back(std::move(file));
    ++_open;
    _changed.notify_all();
}

// Rotating moves one entry to the front and keeps the order of the rest: a b c d becomes c a b d.
// A file in neither queue may be in work, and then Work finds its name in _urgent.
void PictureLoader::Hurry(const std::string& file) {
    std::lock_guard lock(_lock);
    if (!_urgent.insert(file).second) return;
    const auto order = std::find(_orders.begin(), _orders.end(), file);
    if (order != _orders.end()) std::rotate(_orders.begin(), order, order + 1);
    const auto done = std::find_if(_done.begin(), _done.end(), [&](const Picture& p) { return p.file == file; });
    if (done != _done.end()) std::rotate(_done.begin(), done, done + 1);
}

std::optional<PictureLoader::Picture> PictureLoader::Take(bool waits) {
    std::unique_lock lock(_lock);
    // With nothing open no picture can arrive, and waiting for one would never end.
    if (waits) _changed.wait(lock, [this] { return !_done.empty() || !_open; });
    if (_done.empty()) return {};
    Picture picture = std::move(_done.front());
    _done.pop_front();
    picture.isUrgent = _urgent.contains(picture.file);
    --_open;
    return picture;
}

void PictureLoader::Work() {
    for (std::unique_lock lock(_lock);;) {
        _changed.wait(lock, [this] { return _ends || !_orders.empty(); });
        if (_ends) return;
        const std::string file = std::move(_orders.front());
        _orders.pop_front();
        // Released while unpacking, so that Ask, Hurry and Take don't wait for the decoder.
        lock.unlock();
        Picture picture = Unpack(file);
        lock.lock();
        // Looked up only now, because Hurry may have been called during the unpacking.
        if (_urgent.contains(file)) _done.push_front(std::move(picture));
        else _done.push_back(std::move(picture));
        _changed.notify_all();
    }
}

// An exception ends up as text in the picture, as one that left the thread would end the program.
// A failed picture is queued too, so _open still comes down.
PictureLoader::Picture PictureLoader::Unpack(const std::string& file) const {
    Picture picture;
    picture.file = file;
    try {
        std::string bytes = ReadStored(file).value_or("");
        Ogre::Image image;
        // The stream neither copies nor frees the bytes, so they must outlive the load. The ending
        // tells the format: "a/b.png" gives "png".
        image.load(std::make_shared<Ogre::MemoryDataStream>(bytes.data(), bytes.size(), false, true), file.substr(file.rfind('.') + 1));
        const int width = int(image.getWidth()), height = int(image.getHeight());
        picture.width = width, picture.height = height;
        std::vector<uint8_t> plain(size_t(width) * height * 4);
        Ogre::PixelUtil::bulkPixelConversion(image.getPixelBox(), Ogre::PixelBox(width, height, 1, Ogre::PF_BYTE_RGBA, plain.data()));
        if (!_forWindows) return picture.pixels = std::move(plain), picture;
        for (size_t i = 0; i < plain.size(); i += 4) {
            const int alpha = plain[i + 3];
            if (alpha == 255) continue;
            picture.isOpaque = false;
            // A channel of 200 with an alpha of 128 becomes 200 * 128 / 255 = 100.
            for (int channel = 0; channel < 3; ++channel) plain[i + channel] = uint8_t(plain[i + channel] * alpha / 255);
        }
        const int rowLength = width + 2 * Gap;
        picture.pixels.resize(size_t(rowLength) * (height + 2 * Gap) * 4);
        // Rows outside the picture are clamped to its first or last one. A width of 10 gives rows
        // of 18 pixels: 4 copies of the left one, the 10, and 4 of the right one.
        for (int row = -Gap; row < height + Gap; ++row) {
            const uint8_t* from = &plain[size_t(std::clamp(row, 0, height - 1)) * width * 4];
            uint8_t* to = &picture.pixels[size_t(row + Gap) * rowLength * 4];
            std::copy_n(from, width * 4, to + Gap * 4);
            for (int i = 0; i < Gap; ++i) {
                std::copy_n(from, 4, to + i * 4);
                std::copy_n(from + (width - 1) * 4, 4, to + (Gap + width + i) * 4);
            }
        }
    } catch (const std::exception& e) { picture.error = e.what(); }
    return picture;
}

}
