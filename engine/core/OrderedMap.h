/*
 * Keeps key-value pairs in a vector, which fixes the iteration order, and a hash index from each
 * key to its position in that vector. Lookups go through the index and then to the vector, so the
 * two must agree after every change. Adding appends and leaves the other positions alone, while
 * erasing shifts the later entries and has to renumber them.
 */
#pragma once
#include "engine/core/DateTime.h"

#include <functional>
#include <stdexcept>
#include <tuple>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

/// Hash for keys that the standard library has none for.
struct KeyHash {
    size_t operator()(DateTime key) const { return std::hash<int64_t>()(key.Ticks()); }
    template <class T> size_t operator()(const T& key) const {
        if constexpr (requires { std::hash<T>()(key); })
            return std::hash<T>()(key);
        else {
            size_t hash = 0;
            // The parts are mixed in order, multiplying before each xor, so (1, 2) and (2, 1)
            // normally hash differently. Each part goes through `KeyHash` again, which lets tuples
            // nest and contain a `DateTime`.
            std::apply([&](const auto&... part) { ((hash = hash * 1099511628211u ^ KeyHash()(part)), ...); }, key);
            return hash;
        }
    }
};

/// A map that iterates in insertion order, as tables and saved records require.
template <class K, class V> class OrderedMap {
  public:
    using key_type = K;
    using mapped_type = V;
    using value_type = std::pair<K, V>;
    using iterator = typename std::vector<value_type>::iterator;
    using const_iterator = typename std::vector<value_type>::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        for (auto& [key, value] : entries)
            (*this)[key] = value;
    }

    // The keys are not const here, but changing one through an iterator would leave the index with
    // the old key.
    auto begin() { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    void clear() { _entries.clear(), _index.clear(); }
    void reserve(size_t size) { _entries.reserve(size), _index.reserve(size); }

    iterator find(const K& key) { return _entries.begin() + (std::as_const(*this).find(key) - _entries.cbegin()); }
    const_iterator find(const K& key) const {
        auto found = _index.find(key);
        return found == _index.end() ? _entries.end() : _entries.begin() + ptrdiff_t(found->second);
    }
    bool contains(const K& key) const { return _index.contains(key); }
    V& operator[](const K& key) {
        // For a new key, the current size is the position of the entry appended next. The returned
        // reference points into the vector, so do not keep it across an insertion or erasure.
        auto [place, isNew] = _index.try_emplace(key, _entries.size());
        if (isNew)
            _entries.emplace_back(std::piecewise_construct, std::forward_as_tuple(key), std::tuple());
        return _entries[place->second].second;
    }
    V& at(const K& key) { return const_cast<V&>(std::as_const(*this).at(key)); }
    const V& at(const K& key) const {
        auto found = find(key);
        if (found == end())
            throw std::out_of_range("the map has no such key");
        return found->second;
    }
    size_t erase(const K& key) {
        auto found = _index.find(key);
        if (found == _index.end())
            return 0;
        size_t place = found->second;
        _entries.erase(_entries.begin() + ptrdiff_t(place));
        _index.erase(found);
        // Erasing b from a, b, c moves c from position 2 to 1, so its index entry must follow. The
        // cost grows with the number of entries behind the erased one.
        for (size_t i = place; i < _entries.size(); ++i)
            _index[_entries[i].first] = i;
        return 1;
    }

    bool operator==(const OrderedMap& other) const { return _entries == other._entries; }

  private:
    std::vector<value_type> _entries;
    std::unordered_map<K, size_t, KeyHash> _index;
};

} // namespace engine
