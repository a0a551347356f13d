#pragma once
// Checked access to what may be absent: rows of tables, records, entries of lists.
#include "engine/ref.h"
#include <stdexcept>
#include <string>
#include <utility>

namespace game {

template <class T> class Row {  // a table row or a record; on none, -> throws
public:
    Row(T* row = nullptr) : _row(row) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Row(const Row<U>& other) : _row(other.Get()) {}
    explicit operator bool() const { return _row; }
    T* Get() const { return _row; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!_row) engine::ThrowEmpty(typeid(T));
        return *_row;
    }
    bool operator==(const Row&) const = default;

private:
    T* _row;
};

// Every number that comes from a server or a file and is an index goes through here.
template <class T>
concept Index = std::integral<decltype(+std::declval<T>())>;  // enumerations too
template <class List> bool Has(const List& list, Index auto i) {
    return std::cmp_greater_equal(+i, 0) && std::cmp_less(+i, std::size(list));
}
template <class List> auto& At(List& list, Index auto i) {
    if (!Has(list, i)) throw std::out_of_range("index " + std::to_string(+i) + " of " + std::to_string(std::size(list)));
    return list[size_t(i)];
}

}
