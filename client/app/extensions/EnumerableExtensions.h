#pragma once
#include "client/Namespace.h"
#include "shared/player/Enums.h"

#include <algorithm>

namespace Zav {

/// All combinations of that many elements, in lexicographic order of their indexes.
template <class T> std::vector<std::vector<T>> CreateCombination(const std::vector<T>& list, size_t count) {
    std::vector<std::vector<T>> result;
    std::vector<T> chosen;
    auto choose = [&](auto& self, size_t from) -> void {
        if (chosen.size() == count)
            return result.push_back(chosen);
        for (size_t i = from; i < list.size(); ++i) {
            chosen.push_back(list[i]);
            self(self, i + 1);
            chosen.pop_back();
        }
    };
    choose(choose, 0);
    return result;
}

/// Splits the items into lists of that size; the last list holds the rest.
template <class T> std::vector<std::vector<T>> Chunk(const std::vector<T>& items, int size) {
    std::vector<std::vector<T>> result;
    if (size > 0)
        for (auto item = items.begin(); item != items.end();) {
            const auto end = item + std::min<ptrdiff_t>(size, items.end() - item);
            result.emplace_back(item, end);
            item = end;
        }
    return result;
}

/// Returns a stably sorted copy.
template <class T, class F> std::vector<T> OrderBy(std::vector<T> items, F keySelector, SortDirection direction) {
    const bool isDescending = direction == SortDirection::Descending;
    std::ranges::stable_sort(
        items, [=](const auto& a, const auto& b) { return isDescending ? b < a : a < b; }, keySelector);
    return items;
}

} // namespace Zav
