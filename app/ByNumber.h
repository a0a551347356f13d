#pragma once
// What many files enter, each under numbers of its own. A number that is given twice ends the program at its start.
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <map>

namespace game {

template <class T> class ByNumber {
public:
    explicit ByNumber(const char* what) : _what(what) {}
    void Add(uint32_t number, T value) {
        if (_all.emplace(number, std::move(value)).second) return;
        std::fprintf(stderr, "two %s have the number %u\n", _what, number);
        std::abort();
    }
    auto begin() const { return _all.begin(); }
    auto end() const { return _all.end(); }
    const T* Find(uint32_t number) const {
        const auto found = _all.find(number);
        return found == _all.end() ? nullptr : &found->second;
    }

private:
    const char* _what;
    std::map<uint32_t, T> _all;
};

}
