#pragma once
#include "engine/core/ComponentClass.h"
#include "engine/core/OrderedMap.h"
#include "framework/assetmanagement/KeyNotFoundException.h"
#include "framework/assetmanagement/MasterSequence.h"

namespace Zarodor::AssetManagement {

/// Base of a table's row class, with static access to the table:
///
///     struct CardMaster : MasterBase<int, CardMaster> {
///         int Id = 0;
///         std::string Name;
///         FIELDS(Id, Name)
///     };
///     MASTER(CardMaster) // in the .cpp file, see MasterTable.h; the table's file has this name
///
///     auto card = CardMaster::Get(5);
///     for (auto& card : CardMaster::Where([](auto& card) { return card->Name.empty(); }))
///
/// A `Row` is immutable and stays valid while held, even after the tables are cleared. Rows are in file order. The
/// first use loads the whole table; a missing file is an empty table, and a damaged one throws on every use.
/// Thread-safe, but a row must not query tables while it is being loaded.
template <class TKey, class TValue> class MasterBase {
  public:
    using Row = std::shared_ptr<const TValue>;
    using Table = OrderedMap<TKey, Row>;

    static std::shared_ptr<const Table> GetDictionary();
    /// Reloads the table on its next use.
    static void ClearCache();

    /// Throws `KeyNotFoundException` when there is none.
    static Row Get(const TKey& key) {
        if (Row row = GetOrDefault(key))
            return row;
        throw KeyNotFoundException(ShortTypeName<TValue>(), key);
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

    /// Throws when there is none.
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
    struct Cache;
    static Cache& GetCache();
};

} // namespace Zarodor::AssetManagement
