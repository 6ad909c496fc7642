#pragma once
#include "engine/core/ComponentClass.h"
#include "engine/core/Format.h"
#include "engine/core/OrderedMap.h"
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/KeyNotFoundException.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "framework/assetmanagement/MasterSequence.h"

#include <mutex>

namespace Zarodor::AssetManagement {

/// Base of the rows of a table, and the way to that table:
///
///     struct CardMaster : MasterBase<int, CardMaster> {
///         int Id = 0;
///         std::string Name;
///         FIELDS(Id, Name)
///     };
///     TYPE_NAME(CardMaster) // in the .cpp file; the table's file has this name
///
///     auto card = CardMaster::Get(5);
///     for (auto& card : CardMaster::Where([](auto& card) { return card->Name.empty(); }))
///
/// A row is always a `Row`, which stays what it is as long as somebody holds it, also when the tables are cleared. Rows
/// come in the order of the file. The first use reads the whole table; a missing file is an empty table, a damaged one
/// an error each time. Any thread may ask, but no row while it is being read.
template <class TKey, class TValue> class MasterBase {
  public:
    using Row = std::shared_ptr<const TValue>;
    using Table = OrderedMap<TKey, Row>;

    static std::shared_ptr<const Table> GetDictionary() {
        Cache& cache = GetCache();
        std::lock_guard lock(cache.mutex);
        if (!cache.table)
            cache.table = Load();
        return cache.table;
    }
    static void ClearCache() {
        std::shared_ptr<const Table> old; // its rows end after the lock
        Cache& cache = GetCache();
        std::lock_guard lock(cache.mutex);
        old.swap(cache.table);
    }

    /// Raises a `KeyNotFoundException` when there is none.
    static Row Get(const TKey& key) {
        if (Row row = GetOrDefault(key))
            return row;
        throw KeyNotFoundException(Format("Type: {0} Key: {1}", ShortTypeName<TValue>(), KeyText(key)));
    }
    static Row GetOrDefault(const TKey& key, Row orElse = nullptr) {
        auto table = GetDictionary();
        auto found = table->find(key);
        return found == table->end() ? orElse : found->second;
    }

    static auto GetList() { return MasterSequence(GetDictionary(), EveryRow(), std::identity()); }
    template <class F> static auto Where(F predicate) {
        return MasterSequence(GetDictionary(), std::move(predicate), std::identity());
    }
    template <class F> static auto Select(F selector) {
        return MasterSequence(GetDictionary(), EveryRow(), std::move(selector));
    }

    template <class F> static bool All(F predicate) { return !FirstOrDefault(std::not_fn(std::move(predicate))); }
    template <class F = EveryRow> static bool Any(F predicate = {}) {
        return FirstOrDefault(std::move(predicate)) != nullptr;
    }

    /// Raises an error when there is none.
    template <class F = EveryRow> static Row First(F predicate = {}) {
        if (Row row = FirstOrDefault(std::move(predicate)))
            return row;
        throw Error(std::string(ShortTypeName<TValue>()) + " has no such row");
    }
    template <class F = EveryRow> static Row FirstOrDefault(F predicate = {}) {
        for (const Row& row : Where(std::move(predicate)))
            return row;
        return nullptr;
    }

  private:
    struct Cache {
        std::mutex mutex;
        std::shared_ptr<const Table> table;
    };

    static Cache& GetCache() {
        static Cache cache;
        static const Disposable clearing = MasterLoader::OnClearCacheAll(&MasterBase::ClearCache);
        return cache;
    }

    static std::shared_ptr<const Table> Load() {
        auto table = std::make_shared<Table>();
        auto bytes = MasterLoader::LoadBytes(TypeName<TValue>());
        if (!bytes)
            return table;
        const std::string message = DecompressMessage(*bytes);
        MessagePackReader reader(message);
        uint32_t count = reader.ReadMap();
        table->reserve(count);
        for (; count > 0; --count) {
            TKey key{};
            auto row = std::make_shared<TValue>();
            ReadMessagePack(reader, key);
            ReadMessagePack(reader, *row);
            (*table)[key] = std::move(row);
        }
        if (!reader.AtEnd())
            reader.Fail("nothing more");
        return table;
    }

    template <class T> static std::string KeyText(const T& key) {
        if constexpr (requires { std::tuple_size<T>::value; })
            return "(" + std::apply([](const auto&... part) { return Join(std::array{KeyText(part)...}, ", "); }, key) +
                   ")";
        else
            return ToString(key);
    }
};

} // namespace Zarodor::AssetManagement
