#pragma once
// How records of the link are held: message, account record, bag and actor share one, so that a change reaches them all.
#include "app/Row.h"
#include <array>
#include <memory>
#include <vector>

namespace game {

using uint = uint32_t;

template <class T> class Shared {  // on none, -> throws
public:
    Shared(std::nullptr_t = nullptr) {}
    template <std::derived_from<T> D> Shared(std::shared_ptr<D> record) : _record(std::move(record)) {}
    template <std::derived_from<T> D> Shared(const Shared<D>& other) : _record(other._record) {}
    static Shared New() { return std::make_shared<T>(); }
    static Shared New(T record) { return std::make_shared<T>(std::move(record)); }

    explicit operator bool() const { return bool(_record); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!_record) engine::ThrowEmpty(typeid(T));
        return *_record;
    }
    operator Row<T>() const { return _record.get(); }
    template <std::derived_from<T> D> Shared<D> As() const { return std::dynamic_pointer_cast<D>(_record); }  // none: it is no D
    bool operator==(const Shared&) const = default;

private:
    template <class> friend class Shared;
    std::shared_ptr<T> _record;
};

// Lists whose every access is checked: most of their indexes come from the server.
template <class T, size_t N> struct Fixed : std::array<T, N> {
    T& operator[](std::integral auto i) { return At(static_cast<std::array<T, N>&>(*this), i); }
    const T& operator[](std::integral auto i) const { return At(static_cast<const std::array<T, N>&>(*this), i); }
};
template <class T> struct List : std::vector<T> {
    using std::vector<T>::vector;
    T& operator[](std::integral auto i) { return At(static_cast<std::vector<T>&>(*this), i); }
    const T& operator[](std::integral auto i) const { return At(static_cast<const std::vector<T>&>(*this), i); }
};
template <class T> using Records = List<Shared<T>>;

}
