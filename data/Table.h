#pragma once
// A game table in memory: rows in file order, found by number or position. What is not there is an empty Row.
#include "app/Row.h"
#include "app/SceneSingleton.h"
#include <algorithm>
#include <array>
#include <bit>
#include <memory>
#include <vector>

namespace engine {
class Sprite;
}

namespace game {

class Cells;      // of one row
class CsvReader;  // the whole table

template <class T, size_t First, size_t... Rest> struct GridOf {
    using Type = std::array<typename GridOf<T, Rest...>::Type, First>;
};
template <class T, size_t First> struct GridOf<T, First> {
    using Type = std::array<T, First>;
};
template <class T, size_t... Sizes> using Grid = typename GridOf<T, Sizes...>::Type;  // Grid<uint, 2, 3> is uint[2][3]

struct TableText : std::string_view {  // a name in a table, whose text stays; a std::string where one is asked for
    using std::string_view::string_view;
    TableText(std::string_view text = {}) : std::string_view(text) {}
    operator std::string() const { return std::string(data(), size()); }
};

// Both ends belong to it.
struct RangeData {
    uint uMin = 0, uMax = 0;
};
struct DataPair {
    uint uKey1 = 0, uKey2 = 0;
};

// Lists with an entry for each time of today, of which the last goes on.
inline uint OfToday(const std::vector<uint>& list, uint times) { return list.empty() ? 0 : list[std::min<size_t>(times, list.size() - 1)]; }
// Lists with an entry for each level from 1; 0 where there is none.
inline uint OfLevel(const std::vector<uint>& list, uint level) { return level && level <= list.size() ? list[level - 1] : 0; }

// The first row that fits, as a shared, read-only row.
template <class List, class Fits> auto First(const List& rows, Fits fits) {
    const auto found = std::ranges::find_if(rows, fits);
    return Row<const typename List::value_type>(found == rows.end() ? nullptr : &*found);
}

// Finds rows by a number. Rows of one number are told apart by what else must fit; the first one counts.
class RowIndex {
public:
    void Reserve(size_t rows) {
        if (2 * rows <= _slots.size()) return;
        for (const Slot& slot : std::exchange(_slots, std::vector<Slot>(std::bit_ceil(std::max<size_t>(16, 2 * rows)))))
            if (slot.row) *Free(slot.key) = slot;
    }
    template <class Fits> int Find(uint key, Fits fits) const {  // its position, or -1
        if (_slots.empty()) return -1;
        for (size_t at = Begin(key); _slots[at].row; at = Next(at))
            if (_slots[at].key == key && fits(int(_slots[at].row) - 1)) return int(_slots[at].row) - 1;
        return -1;
    }
    template <class Fits> void Add(uint key, size_t position, Fits fits) {
        Reserve(position + 1);
        if (Find(key, fits) < 0) *Free(key) = {key, uint(position) + 1};
    }

private:
    // 1 + position; 0 is free.
    struct Slot {
        uint key = 0, row = 0;
    };
    size_t Begin(uint key) const { return (key * 0x9E3779B97F4A7C15u >> 32) & (_slots.size() - 1); }
    size_t Next(size_t at) const { return (at + 1) & (_slots.size() - 1); }
    Slot* Free(uint key) {
        size_t at = Begin(key);
        while (_slots[at].row) at = Next(at);
        return &_slots[at];
    }
    std::vector<Slot> _slots;
};

template <class T, uint T::* Id = &T::id> class Table {
public:
    using value_type = T;
    auto begin() const { return _rows.begin(); }
    auto end() const { return _rows.end(); }
    size_t size() const { return _rows.size(); }
    const T& operator[](size_t i) const { return _rows[i]; }

    Row<const T> ByIndex(uint i) const { return i < size() ? &_rows[i] : nullptr; }
    Row<const T> Find(uint id) const {
        const int i = _index.Find(id, [](int) { return true; });
        return i < 0 ? nullptr : &_rows[i];
    }
    void reserve(size_t rows) { _rows.reserve(rows), _index.Reserve(rows); }
    void push_back(T row) {  // rows move: hold none of them before the table is complete
        _index.Add(row.*Id, size(), [](int) { return true; });
        _rows.push_back(std::move(row));
    }

private:
    std::vector<T> _rows;
    RowIndex _index;
};

}
