/*
 * Lets tests supply master tables as JSON and have the regular loader read them. Begin points the
 * loader at a plain folder, each Fill writes one table there as a MessagePack file, and End turns
 * plain reading off again. Begin has to come before the first table is read, since the loader's
 * settings are shared by the whole process.
 */
#pragma once
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/Json.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/MasterLoader.h"

namespace engine {

/// Unencrypted tables in the folder of downloads.
struct Tables {
    static void Begin() {
        Loader::SetDirectoryName("Master/");
        Loader::SetUsePlain(true);
        // Drops tables that an earlier test has loaded.
        Loader::ClearCacheAll();
    }
    static void End() { Loader::SetUsePlain(false); }

    /// Replaces a table with these rows, given as JSON. Their first columns are the key.
    template <class Row> static void Fill(std::string_view json) {
        using Table = typename decltype(Row::GetDictionary())::element_type;
        OrderedMap<typename Table::key_type, Row> table;
        for (Row& row : FromJson<std::vector<Row>>(json)) {
            typename Table::key_type key{};
            // The key is copied out before the row is moved from. When two rows have the same key,
            // the later one wins.
            ReadKey(FieldsOf(row), key);
            table[key] = std::move(row);
        }
        auto file = Folders::PersistentData() / "Master" / (std::string(TypeName<Row>()) + ".msgpack");
        WriteFileSafely(file, ToMessagePack(table));
        // Without this, a table that was already loaded would hide the new file.
        Loader::ClearCacheAll();
    }

  private:
    using Loader = Zarodor::AssetManagement::MasterLoader;

    // The cast is unchecked, so the column must have exactly the type of the key.
    template <class T> static void ReadKey(const Fields& row, T& key, size_t column = 0) {
        key = *static_cast<const T*>(row.Value(row.table.fields[column]));
    }
    template <class... T> static void ReadKey(const Fields& row, std::tuple<T...>& key) {
        size_t column = 0;
        // The comma fold runs from left to right, so the first part of the key takes column 0, the
        // next column 1, and so on.
        std::apply([&](auto&... part) { (ReadKey(row, part, column++), ...); }, key);
    }
};

} // namespace engine
