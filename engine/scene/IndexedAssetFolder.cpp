/*
 * Lists a folder once and then answers lookups from memory, translating the paths of screens and
 * popups into the files' real places.
 */
#include "engine/scene/IndexedAssetFolder.h"

#include "engine/core/Error.h"

namespace engine {

IndexedAssetFolder::IndexedAssetFolder(const std::filesystem::path& folder) : _files(folder) {
    // With an error code, a missing folder gives an empty list instead of an exception.
    std::error_code missingFolder;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missingFolder)) {
        if (!entry.is_regular_file())
            continue;
        const std::string& path = *_known.insert(entry.path().lexically_relative(folder)).first;
        // Only the direct parent counts: shop/screens/Home.scene is indexed,
        // screens/old/Home.scene is not.
        const auto parent = entry.path().parent_path().filename();
        Index* index = parent == "screens" ? &_screens : parent == "popups" ? &_popups : nullptr;
        if (!index || entry.path().extension() != ".scene")
            continue;
        if (auto [earlier, isNew] = index->emplace(entry.path().filename(), path); !isNew)
            throw Error("two templates have the same name: " + earlier->second + " and " + path);
    }
}

std::string IndexedAssetFolder::Resolve(const std::string& path) const {
    if (constexpr std::string_view Parts = "Parts/"; path.starts_with(Parts))
        return "defaults/" + path.substr(Parts.size());
    const Index* index = path.starts_with("Scenes/") ? &_screens : path.starts_with("Popup/") ? &_popups : nullptr;
    if (!index)
        return path;
    // Folders in the request are ignored: "Popup/Content/Tips.scene" looks for Tips.scene.
    const auto found = index->find(path.substr(path.rfind('/') + 1));
    // An unknown name stays unchanged, and is then looked up as a plain path.
    return found == index->end() ? path : found->second;
}

} // namespace engine
