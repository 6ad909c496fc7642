#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "engine/storage/Folders.h"

#include <gtest/gtest.h>

using namespace engine;

/// Every built-in template loads without errors, and has an object for each field of its components.
TEST(AssetsTest, AllTemplatesAreSound) {
    Application application{{.headless = true}};
    int errors = Log::ErrorCount(), files = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::BuiltInAssets()))
        if (entry.path().extension() == ".scene") {
            const std::string path = entry.path().lexically_relative(Folders::BuiltInAssets());
            const auto loaded = AssetStore::BuiltIn()->Load<Template>(path);
            ASSERT_TRUE(loaded) << path;
            for (const std::string& field : loaded->GeneratedParts())
                ADD_FAILURE() << path << " has no object for " << field << "; add it, mend its name, or write `none`";
            ++files;
        }
    EXPECT_GT(files, 0);
    EXPECT_EQ(Log::ErrorCount(), errors);
}
