#pragma once
#include "engine/core/Format.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Random.h"
#include "framework/Namespace.h"

#include <array>
#include <functional>
#include <optional>
#include <set>
#include <utility>
#include <vector>

// Helpers for standard lists and maps. An out-of-range index throws.

namespace Zarodor {

/// Reading a missing key inserts a default value.
template <class TKey, class TValue> using AutoInitializeDictionary = OrderedMap<TKey, TValue>;

namespace Extensions {

/// The position of the first match; -1 when there is none.
template <class List, class F> int FirstIndexOf(const List& self, F match) {
    int index = 0;
    for (const auto& element : self) {
        if (match(element))
            return index;
        ++index;
    }
    return -1;
}

/// Calls back for each pair at the same index, up to the end of the shorter list.
template <class A, class B, class F> void ZipExecute(A&& self, B&& second, F action) {
    auto other = std::begin(second);
    for (auto&& element : self) {
        if (other == std::end(second))
            return;
        action(element, *other++);
    }
}

/// Compares two keys by their own order: -1, 0 or 1.
struct DefaultComparer {
    template <class Key> int operator()(const Key& a, const Key& b) const { return (b < a) - (a < b); }
};

namespace detail {
template <class List, class F, class Comparer>
auto MinOrMaxBy(const List& self, F keySelector, Comparer comparer, int sign) {
    const auto end = std::end(self);
    auto best = end;
    std::optional<std::remove_cvref_t<std::invoke_result_t<F, decltype(*best)>>> bestKey;
    for (auto element = std::begin(self); element != end; ++element)
        if (auto key = keySelector(*element); !bestKey || comparer(key, *bestKey) == sign) {
            best = element;
            bestKey = std::move(key);
        }
    return best == end ? std::remove_cvref_t<decltype(*best)>() : *best;
}
} // namespace detail

/// The element with the largest key, the first of equal ones; a default one when there is none.
template <class List, class F, class Comparer = DefaultComparer>
auto MaxBy(const List& self, F keySelector, Comparer comparer = {}) {
    return detail::MinOrMaxBy(self, keySelector, comparer, 1);
}
template <class List, class F, class Comparer = DefaultComparer>
auto MinBy(const List& self, F keySelector, Comparer comparer = {}) {
    return detail::MinOrMaxBy(self, keySelector, comparer, -1);
}

/// Drops elements whose key equals that of an earlier one.
template <class List, class F> auto DistinctBy(const List& self, F keySelector) {
    using T = std::remove_cvref_t<decltype(*std::begin(self))>;
    std::vector<T> result;
    std::set<std::remove_cvref_t<std::invoke_result_t<F, const T&>>> seen;
    for (const T& element : self)
        if (seen.insert(keySelector(element)).second)
            result.push_back(element);
    return result;
}

/// A random element; a default value for an empty list.
template <class T> T RandomOrDefault(const std::vector<T>& self) {
    if (self.size() < 2)
        return self.empty() ? T() : self.front();
    return self[size_t(Random::Shared().Int(0, int(self.size())))];
}

template <class T> void Shuffle(std::vector<T>& self) { Random::Shared().Shuffle(self); }

template <class T> void Swap(std::vector<T>& self, int i, int j) { std::swap(self.at(size_t(i)), self.at(size_t(j))); }

template <class T> T GetAndRemove(std::vector<T>& self, int i) {
    T element = std::move(self.at(size_t(i)));
    self.erase(self.begin() + i);
    return element;
}
template <class T> T Dequeue(std::vector<T>& self) { return GetAndRemove(self, 0); }
template <class T> T Pop(std::vector<T>& self) { return GetAndRemove(self, int(self.size()) - 1); }

/// Formats a list for logs: "prefix[1, 2, 3]". The selector returns what is shown of an element.
template <class List, class F = std::identity>
std::string Dump(const List& self, std::string_view prefix = "", F selector = {}) {
    std::vector<std::string> texts;
    for (const auto& element : self)
        texts.push_back(ToString(selector(element)));
    return std::string(prefix) + '[' + Join(texts, ", ") + ']';
}

/// The first elements of a list: `auto [width, height] = Deconstruct<2>(sizes)`.
template <size_t Count, class T> std::array<T, Count> Deconstruct(const std::vector<T>& l) {
    return [&]<size_t... I>(std::index_sequence<I...>) {
        return std::array<T, Count>{l.at(I)...};
    }(std::make_index_sequence<Count>());
}

template <class Map>
auto GetOrDefault(const Map& dic, const typename Map::key_type& key, typename Map::mapped_type orElse = {}) {
    auto found = dic.find(key);
    return found == dic.end() ? orElse : found->second;
}
/// A pointer to the stored value; null when there is none.
template <class Map> auto* GetOrNull(Map& dic, const typename Map::key_type& key) {
    auto found = dic.find(key);
    return found == dic.end() ? nullptr : &found->second;
}
template <class Map>
std::optional<typename Map::mapped_type> GetNullable(const Map& dic, const typename Map::key_type& key) {
    auto found = dic.find(key);
    return found == dic.end() ? std::nullopt : std::optional(found->second);
}

} // namespace Extensions
} // namespace Zarodor
