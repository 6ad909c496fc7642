#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "engine/scene/TextTree.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// The paths of all built-in templates, below the folder of the assets.
std::vector<std::string> Templates() {
    std::vector<std::string> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::BuiltInAssets()))
        if (entry.path().extension() == ".scene")
            paths.push_back(entry.path().lexically_relative(Folders::BuiltInAssets()));
    EXPECT_FALSE(paths.empty());
    return paths;
}

void ExpectLayers(const TextNode& node, const std::string& path) {
    if (node.isComponent && node.name == "Camera")
        EXPECT_NE(std::ranges::find(node.entries, "layers", &TextEntry::name), node.entries.end())
            << path << ":" << node.line
            << " also draws the club, which stays loaded; write layers=1, or 1025 if it should";
    for (const TextNode& child : node.children)
        ExpectLayers(child, path);
}

} // namespace

/// Every built-in template loads without errors, and has an object for each field of its components.
TEST(AssetsTest, AllTemplatesAreSound) {
    Application application{{.headless = true}};
    int errors = Log::ErrorCount();
    for (const std::string& path : Templates()) {
        const auto loaded = AssetStore::BuiltIn()->Load<Template>(path);
        ASSERT_TRUE(loaded) << path;
        for (const std::string& field : loaded->GeneratedParts())
            ADD_FAILURE() << path << " has no object for " << field << "; add it, mend its name, or write `none`";
    }
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST(AssetsTest, EveryCameraNamesItsLayers) {
    for (const std::string& path : Templates())
        ExpectLayers(ParseTextTree(ReadFile(Folders::BuiltInAssets() / path), path), path);
}
