/*
 * Holds texts by number in memory and on disk, where the file is one whole picture followed by
 * records of changes. Put only gathers texts; Keep works out how they differ from the kept ones,
 * takes them over and adds one record. Without an open _log, as after the start or a failed write,
 * Keep writes everything instead. Once enough was added, Renew has another thread write a compact
 * copy, which later takes the file's place.
 */
#include "Ledger.h"
#include "engine/engine.h"
#include "net/ByteStreamBuff.h"
#include "web/PrivateFile.h"
#include <algorithm>
#include <filesystem>
#include <unistd.h>

namespace game {

// The file: its format, then a record for each Keep, which counts as a whole or not at all. It says what was changed where.
constexpr uint FORMAT = 5;
constexpr size_t MOST_ADDED = 64 << 20;
constexpr double PAUSE = 1;          // seconds

static void WriteChange(ByteStreamBuff& out, uint number, size_t at, size_t cut, std::string_view bytes) {
    for (const size_t word : {size_t(number), at, cut}) out.Write_uInt(uint(word));
    out.Write_Bytes(bytes);
}

// Most requests change some numbers and put something at the end of a list.
static void WriteChanges(ByteStreamBuff& out, uint number, std::string_view old, std::string_view now) {
    constexpr size_t block = 32;
    const auto isSame = [&](size_t a, size_t b) { return std::memcmp(old.data() + a, now.data() + b, block) == 0; };
    while (std::min(old.size(), now.size()) >= block && isSame(old.size() - block, now.size() - block))
        old.remove_suffix(block), now.remove_suffix(block);
    const size_t blocks = std::min(old.size(), now.size()) / block * block;
    for (size_t at = 0; at < blocks; at += block) {
        const size_t from = at;
        while (at < blocks && !isSame(at, at)) at += block;
        if (at > from) WriteChange(out, number, from, at - from, now.substr(from, at - from));
    }
    // Only this last change may alter the length, so the places of those before it hold when Read
    // applies them in order. Old 100 bytes, now ten more at the end, and no last block in common:
    // blocks is 96, and at 96 four bytes give way to 14.
    if (old.substr(blocks) != now.substr(blocks)) WriteChange(out, number, blocks, old.size() - blocks, now.substr(blocks));
}

Ledger::Ledger(std::string file) : _file(std::move(file)) {
    if (_file.empty() || !std::filesystem::exists(_file)) return;
    try {
        Read();
    } catch (const std::exception& error) { KeepBroken(error); }
}

void Ledger::KeepBroken(const std::exception& why) const {
    std::string copy = _file + ".broken";
    for (int i = 2; std::filesystem::exists(copy); ++i) copy = _file + ".broken" + std::to_string(i);  // an earlier one may hold more
    engine::Log::Error(_file + ": " + why.what() + "; what can't be read is kept in " + copy);
    // If this throws, so does the constructor, and no Keep writes over the file.
    std::filesystem::copy_file(_file, copy);
}

Ledger::~Ledger() {
    _tryAt = 0;  // there may be room by now
    Keep();
    if (_log >= 0) close(_log);
}

void Ledger::Open() {  // anew, since another file has taken its place
    if (_log >= 0) close(_log);
    _log = OpenToAdd(_file);
}

void Ledger::Read() {
    const std::string bytes = ReadFile(_file);
    ByteStreamBuff stream(bytes);
    if (stream.Read_uInt() != FORMAT) throw std::runtime_error("unknown format");
    while (stream.Left()) {
        const uint size = stream.Read_uInt();
        // A record cut short is refused before any of it is applied; those before it stay in
        // _texts.
        if (size > stream.Left()) throw EndOfStream();
        for (const size_t end = stream.Left() - size; stream.Left() > end;) {
            const uint number = stream.Read_uInt(), at = stream.Read_uInt(), cut = stream.Read_uInt();
            if (_texts[number].replace(at, cut, stream.Read_Bytes()).empty()) _texts.erase(number);
        }
    }
}

std::string Ledger::ToArray() const {
    ByteStreamBuff file;
    file.Write_uInt(FORMAT);
    for (const auto& [number, text] : _texts) {
        ByteStreamBuff record;
        WriteChange(record, number, 0, 0, text);
        file.Write_Bytes(record.ToArray());
    }
    return file.ToArray();
}

bool Ledger::Keep() {
    if (!HasFile() || (_fresh.empty() && _log >= 0)) return true;
    ByteStreamBuff changes, record;
    // Compares with the kept texts, so it has to come before they are replaced. A new number
    // counts as empty here.
    for (const auto& [number, text] : _fresh) WriteChanges(changes, number, _texts[number], text);
    for (auto& [number, text] : std::exchange(_fresh, {})) {
        if (text.empty()) _texts.erase(number);
        else _texts[number] = std::move(text);
    }
    if (_log >= 0 && changes.ToArray().empty()) return true;
    record.Write_Bytes(changes.ToArray());
    // _texts already holds the changes, so the whole file written instead has them too.
    if (_log >= 0 && !AddTo(_log, record.ToArray())) close(std::exchange(_log, -1));  // it lacks them now
    if (_log < 0) return WriteWhole();
    _added += record.ToArray().size();
    // The copy being written was taken before this record, so PutInPlace needs it from _since.
    if (_renewing.valid()) _since += record.ToArray();
    Renew();
    return true;
}

bool Ledger::WriteWhole() {
    const double now = engine::Clock::RealTime();
    if (now < _tryAt) return false;
    // Letting go of a future from std::async waits for its thread.
    _renewing = {};  // it has ended then
    _since.clear();
    _added = 0;
    if (WritePrivateFile(_file, ToArray())) return Open(), _log >= 0;
    _tryAt = now + PAUSE;
    return false;
}

void Ledger::Renew() {
    if (_renewing.valid()) {
        if (_renewing.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
        // If either step fails, _log goes on with the file it had.
        if (_renewing.get() && PutInPlace(_file, _since)) Open();
        _since.clear();
    } else if (_added > MOST_ADDED) {
        _added = 0;
        // ToArray runs here, before the thread starts, so the thread doesn't read _texts while
        // Keep changes it.
        _renewing = std::async(std::launch::async, [file = _file, all = ToArray()] { return WriteBeside(file, all); });
    }
}

}
