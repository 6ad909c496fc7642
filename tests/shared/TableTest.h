#pragma once
#include "engine/app/Application.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/Json.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/MasterLoader.h"

#include <gmock/gmock.h>

/// Tests of rules that read tables.
class TableTest : public testing::Test {
  protected:
    explicit TableTest(engine::Options options = {.headless = true}) : application(std::move(options)) {
        Loader::SetDirectoryName("Master/");
        Loader::SetUsePlain(true);
        Loader::ClearCacheAll();
    }
    ~TableTest() override { Loader::SetUsePlain(false); }

    /// Makes rows, given as JSON, the whole table. Their first columns are the key.
    template <class Row> static void Fill(std::string_view json) {
        using Table = typename decltype(Row::GetDictionary())::element_type;
        engine::OrderedMap<typename Table::key_type, Row> table;
        for (Row& row : engine::FromJson<std::vector<Row>>(json)) {
            typename Table::key_type key{};
            ReadKey(engine::FieldsOf(row), key);
            table[key] = std::move(row);
        }
        auto file = engine::Folders::PersistentData() / "Master" / (std::string(engine::TypeName<Row>()) + ".msgpack");
        engine::WriteFileSafely(file, engine::ToMessagePack(table));
        Loader::ClearCacheAll();
    }

  private:
    using Loader = Zarodor::AssetManagement::MasterLoader;

    template <class T> static void ReadKey(const engine::Fields& row, T& key, size_t column = 0) {
        key = *static_cast<const T*>(row.Value(row.table.fields[column]));
    }
    template <class... T> static void ReadKey(const engine::Fields& row, std::tuple<T...>& key) {
        size_t column = 0;
        std::apply([&](auto&... part) { (ReadKey(row, part, column++), ...); }, key);
    }

  protected:
    engine::Application application;
};
