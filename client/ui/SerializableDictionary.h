#pragma once
#include "client/Namespace.h"
#include "engine/core/Fields.h"
#include "framework/extensions/CollectionExtensions.h"

#include <map>
#include <ranges>

namespace Zav {

/// A map that templates write as a list: `colors=[{Key: Event, Value: coral}, {Key: Gacha, Value: sun}]`. If a key
/// occurs twice, the later entry is used; null keys are ignored.
template <class TKey, class TValue> class SerializableDictionary {
  public:
    struct KeyValuePair {
        TKey Key{};
        TValue Value{};

        FIELDS(Key, Value)
    };

    int Count() const { return int(_dictionary.size()); }
    auto Keys() const { return std::views::keys(_dictionary); }
    bool ContainsKey(const TKey& key) const { return _dictionary.contains(key); }

    std::optional<TValue> TryGetValue(const TKey& key) const {
        return Zarodor::Extensions::GetNullable(_dictionary, key);
    }
    TValue GetValueOrDefault(const TKey& key, TValue defaultValue = {}) const {
        return TryGetValue(key).value_or(std::move(defaultValue));
    }
    TValue operator[](const TKey& key) const { return GetValueOrDefault(key); }

    /// Replaces the value if the key exists.
    void Add(const TKey& key, TValue value) {
        if (IsNull(key))
            return;
        if (_dictionary.insert_or_assign(key, value).second)
            _entries.push_back({key, std::move(value)});
        else
            std::ranges::find(_entries, key, &KeyValuePair::Key)->Value = std::move(value);
    }

    /// If the key is listed twice, only the later entry is removed.
    bool Remove(const TKey& key) {
        if (!_dictionary.erase(key))
            return false;
        _entries.erase(std::ranges::find(_entries.rbegin(), _entries.rend(), key, &KeyValuePair::Key).base() - 1);
        return true;
    }

    void Clear() { _entries.clear(), _dictionary.clear(); }

    void UpdateDictionaryFromList() {
        _dictionary.clear();
        for (const auto& [key, value] : _entries)
            if (!IsNull(key))
                _dictionary.insert_or_assign(key, value);
    }
    void OnAfterDeserialize() { UpdateDictionaryFromList(); }

    FIELDS(_entries)

  private:
    static bool IsNull(const TKey& key) {
        if constexpr (requires { *key; })
            return !key;
        else
            return false;
    }

    std::vector<KeyValuePair> _entries;
    std::map<TKey, TValue> _dictionary;
};

} // namespace Zav
