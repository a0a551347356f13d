#pragma once
// How records of the link are held: message, account record, bag and actor share one, so that a change reaches them all.
#include "app/Row.h"
#include <algorithm>
#include <array>
#include <memory>
#include <vector>

namespace game {

using uint = uint32_t;
constexpr uint NONE = 0xffffffff;  // where 0 is a value: no place in a list, no round, everybody

template <class T> class Shared : public std::shared_ptr<T> {  // on none, -> throws
public:
    using std::shared_ptr<T>::shared_ptr;
    Shared() = default;
    Shared(std::shared_ptr<T> record) : std::shared_ptr<T>(std::move(record)) {}
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) engine::ThrowEmpty(typeid(T));
        return *this->get();
    }
    operator Row<T>() const { return this->get(); }
};

// Lists whose every access is checked: most of their indexes come from the server.
template <class T, size_t N> struct Fixed : std::array<T, N> {
    T& operator[](Index auto i) { return At(static_cast<std::array<T, N>&>(*this), i); }
    const T& operator[](Index auto i) const { return At(static_cast<const std::array<T, N>&>(*this), i); }
};
template <class T> struct List : std::vector<T> {
    using std::vector<T>::vector;
    T& operator[](Index auto i) { return At(static_cast<std::vector<T>&>(*this), i); }
    const T& operator[](Index auto i) const { return At(static_cast<const std::vector<T>&>(*this), i); }
};
template <class T> using Records = List<Shared<T>>;

// Entries of such lists; none when there is no such one.
template <class T> Shared<T> ByIndex(const Records<T>& list, std::integral auto idx) { return Has(list, idx) ? list[idx] : nullptr; }
template <class T> Shared<T> ByField(const Records<T>& list, auto field, const auto& value) {
    for (const Shared<T>& record : list)
        if ((*record).*field == value) return record;
    return {};
}
template <class T> void EraseFirst(Records<T>& list, const Shared<T>& record) {
    if (const auto found = std::find(list.begin(), list.end(), record); found != list.end()) list.erase(found);
}

}
