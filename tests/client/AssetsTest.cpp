#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "engine/storage/Folders.h"

#include <gtest/gtest.h>

using namespace engine;

/// Every scene and template that comes with the program says only what its classes understand.
TEST(AssetsTest, AllTemplatesAreSound) {
    Application application{{.headless = true}};
    int errors = Log::ErrorCount(), files = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::BuiltInAssets()))
        if (entry.path().extension() == ".scene") {
            EXPECT_TRUE(
                AssetStore::BuiltIn()->Load<Template>(entry.path().lexically_relative(Folders::BuiltInAssets())));
            ++files;
        }
    EXPECT_GT(files, 0);
    EXPECT_EQ(Log::ErrorCount(), errors);
}
