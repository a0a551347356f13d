#pragma once
// Texts by number in one file. What Keep has written outlives a kill of this program.
#include <cstdint>
#include <future>
#include <map>
#include <string>

namespace game {

class Ledger {
public:
    explicit Ledger(std::string file);  // readable by its owner only; "": for this run only
    ~Ledger();
    Ledger(const Ledger&) = delete;
    bool HasFile() const { return !_file.empty(); }
    const std::map<uint32_t, std::string>& Texts() const { return _texts; }
    void Put(uint32_t number, std::string text) { _fresh[number] = std::move(text); }  // "": it is gone
    bool Keep();  // all that was put, in one write; false: there is no room, and the next one tries again

private:
    void Read();
    void KeepBroken(const std::exception& why) const;
    std::string ToArray() const;
    bool WriteWhole();
    void Renew();
    void Open();

    const std::string _file;
    std::map<uint32_t, std::string> _texts, _fresh;  // as they were kept, and those that were put since
    int _log = -1;                                   // the file, once it holds what was kept
    double _tryAt = 0;                               // not before then
    size_t _added = 0;                               // to the file since it was written whole
    std::future<bool> _renewing;                     // beside the answers, for a disk is slow
    std::string _since;                              // added meanwhile
};

}
