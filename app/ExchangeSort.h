#pragma once
// The order that the game's lists have, ties included.
#include <cstddef>
#include <utility>

namespace game {

template <class L> void ExchangeSort(L& list, auto&& isBefore) {
    for (size_t i = 0; i < list.size(); ++i)
        for (size_t j = i + 1; j < list.size(); ++j)
            if (isBefore(list[j], list[i])) std::swap(list[i], list[j]);
}

// The same as adding `item` at the end and sorting, for a list that is in order.
template <class L> void ExchangeInsert(L& list, typename L::value_type item, auto&& isBefore) {
    for (auto& other : list)
        if (isBefore(item, other)) std::swap(item, other);
    list.push_back(std::move(item));
}

}
