/*
 * Checks the built-in scene templates for mistakes that would otherwise show up while the game
 * runs. The three tests walk the same list of paths: one loads every template, one reads the files
 * as plain text, and one creates the objects of screens and popups and follows the references
 * between them. Failures name the template, and mostly say what to write in it.
 */
#include "engine/app/Application.h"
#include "engine/core/Log.h"
#include "engine/core/References.h"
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
    // An empty list would let the loops of all tests pass without checking anything.
    EXPECT_FALSE(paths.empty());
    return paths;
}

// Goes on into the children after a failure, so one run reports all cameras of a file. Just the
// presence of the entry is checked, not its value.
void ExpectLayers(const TextNode& node, const std::string& path) {
    if (node.isComponent && node.name == "Camera")
        EXPECT_NE(std::ranges::find(node.entries, "layers", &TextEntry::name), node.entries.end())
            << path << ":" << node.line
            << " also draws the club, which stays loaded; write layers=1, or 1025 if it should";
    for (const TextNode& child : node.children)
        ExpectLayers(child, path);
}

/// What a component lacks, because no template connects it.
std::string FindGap(const Component& component, const std::set<const Object*>& used) {
    const Fields fields = component.Class().fields(component);
    // A component with this field is judged by it alone; its asset fields are not looked at. An
    // enabled one whose flag is false passes if some other field refers to it, since code can then
    // play it.
    if (const Field* begins = fields.table.Find("_playsWhenEnabled")) {
        const bool isPlayed = !component.IsEnabled() || *static_cast<const bool*>(fields.Value(*begins));
        return isPlayed || used.contains(&component) ? "" : "nothing plays it; write playsWhenEnabled";
    }
    // Reports the first asset that exists but has no path. A null asset is no gap.
    for (const Field& field : fields)
        if (field.type->kind == Kind::Asset)
            if (const Asset* asset = Cast<AssetType>(*field.type).get(fields.Value(field));
                asset && asset->Path().empty())
                return std::string(field.name) + " has only defaults; name its settings, or write `none`";
    return "";
}

} // namespace

/// Every built-in template loads without errors, and has an object for each field of its components.
TEST(AssetsTest, AllTemplatesAreSound) {
    Application application{{.headless = true}};
    // Counted after the application has started, so errors from its start are not blamed on a
    // template.
    int errors = Log::ErrorCount();
    for (const std::string& path : Templates()) {
        const auto loaded = AssetStore::BuiltIn()->Load<Template>(path);
        // Stops the test here, because the next line dereferences the result.
        ASSERT_TRUE(loaded) << path;
        for (const std::string& field : loaded->GeneratedParts())
            ADD_FAILURE() << path << " has no object for " << field << "; add it, mend its name, or write `none`";
    }
    EXPECT_EQ(Log::ErrorCount(), errors);
}

// Works on the text alone and so needs no application.
TEST(AssetsTest, EveryCameraNamesItsLayers) {
    for (const std::string& path : Templates())
        ExpectLayers(ParseTextTree(ReadFile(Folders::BuiltInAssets() / path), path), path);
}

/// Clips play and settings are named, at least in whole screens and popups: code plays some clips of the templates that
/// it loads by itself.
TEST(AssetsTest, ScreensAndPopupsAreConnected) {
    Application application{{.headless = true}};
    for (const std::string& path : Templates()) {
        // Looks at the innermost folder: "screens/A.scene" is checked, "screens/parts/A.scene" is
        // not.
        const auto folder = std::filesystem::path(path).parent_path().filename();
        if (folder != "screens" && folder != "popups")
            continue;
        GameObject& stage = GameObject::Create("Stage");
        // Switched off before the template is placed below it, so the instance starts under an
        // inactive parent.
        stage.SetActive(false);
        AssetStore::BuiltIn()->Load<Template>(path)->Instantiate(&stage.transform());
        const auto components = stage.GetComponentsInChildren<Component>(true);
        std::set<const Object*> used;
        // Needs a pass of its own: a component may be referred to by one that comes later, so the
        // set must be complete before FindGap asks it.
        for (const auto& component : components)
            for (const Fields fields = component->Class().fields(*component); const Field& field : fields)
                VisitReferences(*field.type, fields.MutableValue(field),
                                [&](const ReferenceType& type, void* value) { used.insert(type.get(value)); });
        for (const auto& component : components)
            EXPECT_EQ(FindGap(*component, used), "") << path << ": " << component->gameObject().FullPath();
        stage.Destroy();
    }
}
