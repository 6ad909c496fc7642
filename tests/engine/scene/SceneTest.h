#pragma once
#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/scene/AssetStore.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <map>

/// Files in memory that a test defines.
class MemoryFiles : public engine::AssetFiles {
  public:
    std::map<std::string, std::string> files;
    bool Has(const std::string& name) const override { return files.contains(name); }

  private:
    engine::AssetFile ReadFile(const std::string& name) const override { return {name, files.at(name)}; }
};

/// A program whose built-in assets are the real ones and, before them, those of the test.
class SceneTest : public testing::Test {
  protected:
    SceneTest() {
        engine::AssetStore::SetBuiltIn(FreshStore());
        engine::Log::SetListener([this](engine::LogLevel level, std::string_view message) {
            if (level == engine::LogLevel::Error)
                errors.emplace_back(message);
        });
    }
    ~SceneTest() override { engine::Log::SetListener({}); }

    /// A store that has loaded nothing yet.
    std::shared_ptr<engine::AssetStore> FreshStore() const {
        return std::make_shared<engine::AssetStore>(_memory, engine::AssetStore::BuiltIn());
    }
    void AddFile(const std::string& name, std::string content) { _memory->files[name] = std::move(content); }

    /// Runs frames until the task has ended, and returns its result.
    template <class T> T Await(engine::Task<T> task) {
        while (!task.IsDone())
            application.RunFrame();
        std::optional<T> result;
        std::exception_ptr error;
        engine::Hold([&, task = std::move(task)](engine::Held) mutable -> engine::Task<> {
            try {
                result.emplace(co_await task);
            } catch (...) {
                error = std::current_exception();
            }
        }).Forget();
        if (error)
            std::rethrow_exception(error);
        return std::move(*result);
    }

    engine::Application application{{.headless = true}};
    std::vector<std::string> errors;

  private:
    std::shared_ptr<MemoryFiles> _memory = std::make_shared<MemoryFiles>();
};
