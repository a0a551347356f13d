#pragma once
// A game table in memory: rows in file order, found by number or position. What is not there is an empty Row.
#include "app/Row.h"
#include "app/SceneSingleton.h"
#include <algorithm>
#include <array>
#include <bit>
#include <memory>
#include <vector>

namespace engine { class Sprite; }

namespace game {

class Cells;      // of one row
class CsvReader;  // the whole table

template <class T, size_t First, size_t... Rest> struct GridOf { using Type = std::array<typename GridOf<T, Rest...>::Type, First>; };
template <class T, size_t First> struct GridOf<T, First> { using Type = std::array<T, First>; };
template <class T, size_t... Sizes> using Grid = typename GridOf<T, Sizes...>::Type;  // Grid<uint, 2, 3> is uint[2][3]

struct RangeData { uint uMin = 0, uMax = 0; };  // both ends belong to it
struct DataPair { uint uKey1 = 0, uKey2 = 0; };

// The first row that fits, as a shared, read-only row.
template <class List, class Fits> auto First(const List& rows, Fits fits) {
    const auto found = std::ranges::find_if(rows, fits);
    return Row<const typename List::value_type>(found == rows.end() ? nullptr : &*found);
}

template <class T, uint T::*Id = &T::id> class Table {
public:
    using value_type = T;
    auto begin() const { return _rows.begin(); }
    auto end() const { return _rows.end(); }
    size_t size() const { return _rows.size(); }
    const T& operator[](size_t i) const { return _rows[i]; }

    Row<const T> ByIndex(uint i) const { return i < size() ? &_rows[i] : nullptr; }
    Row<const T> Find(uint id) const {  // of equal numbers the first row counts
        if (_slots.empty()) return {};
        for (size_t at = Slot(id);; at = (at + 1) & (_slots.size() - 1)) {
            if (_slots[at] == 0) return {};
            const T& row = _rows[_slots[at] - 1];
            if (row.*Id == id) return &row;
        }
    }
    void reserve(size_t count) { _rows.reserve(count); }
    void push_back(T row) {  // rows move: hold none of them before the table is complete
        if (2 * (size() + 1) > _slots.size()) Grow();
        _rows.push_back(std::move(row));
        Enter(size());
    }

private:
    size_t Slot(uint id) const { return (id * 0x9E3779B97F4A7C15u >> 32) & (_slots.size() - 1); }
    void Enter(size_t number) {
        const uint id = _rows[number - 1].*Id;
        size_t at = Slot(id);
        for (; _slots[at]; at = (at + 1) & (_slots.size() - 1))
            if (_rows[_slots[at] - 1].*Id == id) return;
        _slots[at] = uint(number);
    }
    void Grow() {
        _slots.assign(std::max<size_t>(16, 2 * _slots.size()), 0);
        for (size_t number = 1; number <= size(); ++number) Enter(number);
    }

    std::vector<T> _rows;
    std::vector<uint> _slots;  // open addressing: 1 + position of the row, 0 is free
};

}
