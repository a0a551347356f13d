#pragma once
// How records of the link are held: message, account record, bag and actor share one, so that a change reaches them all.
#include "app/Row.h"
#include <array>
#include <memory>
#include <vector>

namespace game {

using uint = uint32_t;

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

}
