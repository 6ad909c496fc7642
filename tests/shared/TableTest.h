#pragma once
#include "engine/app/Application.h"
#include "tests/shared/Tables.h"

#include <gmock/gmock.h>

/// Tests of rules that read tables.
class TableTest : public testing::Test {
  protected:
    explicit TableTest(engine::Options options = {.headless = true}) : application(std::move(options)) {
        engine::Tables::Begin();
    }
    ~TableTest() override { engine::Tables::End(); }

    /// Replaces a table with these rows, given as JSON.
    template <class Row> static void Fill(std::string_view json) { engine::Tables::Fill<Row>(json); }

    engine::Application application;
};
