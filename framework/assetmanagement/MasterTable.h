/*
 * Loads a table of rows on first use and shares it until the cache is cleared. `GetDictionary`
 * locks the cache of its row type, calls `Load` if there is no table yet, and hands out shared
 * ownership, so callers keep a consistent table even when `ClearCache` drops it. `MASTER`
 * instantiates both methods in the file that registers the row, so other files can call them
 * without this header.
 */
#pragma once
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/MasterBase.h"
#include "framework/assetmanagement/MasterClass.h"
#include "framework/assetmanagement/MasterLoader.h"

#include <mutex>

// The loading code behind `MasterBase`. It is slow to compile, so only files that register a row class include it.

namespace Zarodor::AssetManagement {

template <class TKey, class TValue> struct MasterBase<TKey, TValue>::Cache {
    std::mutex mutex;
    std::shared_ptr<const Table> table;
    // Declared last, so it is destroyed first: the registration ends while the mutex and the table
    // still exist.
    const Disposable clearing = MasterLoader::OnClearCacheAll(&MasterBase::ClearCache);

    // The handler covers the whole body, so an `Error` from reading, decompressing or decoding is
    // reported under the table's type name. `GetDictionary` then stores nothing, and the next call
    // loads again.
    static std::shared_ptr<const Table> Load() try {
        auto table = std::make_shared<Table>();
        auto bytes = MasterLoader::LoadBytes(TypeName<TValue>());
        // Without data the result is an empty table. It is cached like any other and stays empty
        // until `ClearCache`.
        if (!bytes)
            return table;
        const std::string message = DecompressMessage(*bytes);
        MessagePackReader reader(message);
        uint32_t count = reader.ReadMap();
        table->reserve(count);
        for (; count > 0; --count) {
            // With a count of 3, three pairs of key and row are read. A repeated key replaces the
            // earlier row.
            TKey key{};
            auto row = std::make_shared<TValue>();
            ReadMessagePack(reader, key);
            ReadMessagePack(reader, *row);
            (*table)[key] = std::move(row);
        }
        if (!reader.AtEnd())
            reader.Fail("nothing more");
        return table;
    } catch (const Error& error) {
        MasterLoader::ThrowDamaged(TypeName<TValue>(), error.what());
    }
};

template <class TKey, class TValue> auto MasterBase<TKey, TValue>::GetCache() -> Cache& {
    // One cache exists for each row type. It is built on first use, and the language makes that
    // safe for concurrent first calls.
    static Cache cache;
    return cache;
}

template <class TKey, class TValue> auto MasterBase<TKey, TValue>::GetDictionary() -> std::shared_ptr<const Table> {
    Cache& cache = GetCache();
    // Held during the load as well, so simultaneous callers wait for one load instead of starting
    // their own, and `ClearCache` waits too.
    std::lock_guard lock(cache.mutex);
    if (!cache.table)
        cache.table = Cache::Load();
    return cache.table;
}

template <class TKey, class TValue> void MasterBase<TKey, TValue>::ClearCache() {
    std::shared_ptr<const Table> old; // destroyed after the lock is released, with all its rows
    std::lock_guard lock(GetCache().mutex);
    old.swap(GetCache().table);
}

// Declared only for overload resolution and never called. For a row derived from `MasterBase<int,
// Row>`, `TableOf<Row>` deduces exactly that base.
template <class TKey, class TValue> MasterBase<TKey, TValue> FindTable(const MasterBase<TKey, TValue>&);
template <class TValue> using TableOf = decltype(FindTable(std::declval<const TValue&>()));

} // namespace Zarodor::AssetManagement

/// Registers the row of a table by its name, once, at global scope of a .cpp file: `MASTER(CardMaster)`.
#define MASTER(...)                                                                                                    \
    TYPE_NAME(__VA_ARGS__)                                                                                             \
    [[maybe_unused]] static const bool ENGINE_JOIN(masterRegistered, __COUNTER__) =                                    \
        ::Zarodor::AssetManagement::MasterClass::Register<__VA_ARGS__>();                                              \
    template auto ::Zarodor::AssetManagement::TableOf<__VA_ARGS__>::GetDictionary()                                    \
        ->std::shared_ptr<const ::Zarodor::AssetManagement::TableOf<__VA_ARGS__>::Table>;                              \
    template void ::Zarodor::AssetManagement::TableOf<__VA_ARGS__>::ClearCache();
