#pragma once
#include "engine/scene/AssetFiles.h"

#include <map>
#include <unordered_set>

namespace engine {

/// A folder in which screens and popups are stored with their features, and found by name through an index:
///
/// - "Scenes/Home.scene" is the file Home.scene in any folder named `screens`;
/// - "Popup/Content/TipsPopUp.scene" and all other paths below "Popup/" name a file in any folder named `popups`;
/// - "Parts/Button.scene" is `defaults/Button.scene`.
///
/// Every other path is used unchanged. The files are listed once: looking for one that may not exist is frequent, and
/// must not ask the system each time.
class IndexedAssetFolder final : public AssetFiles {
  public:
    /// Throws when two screens or two popups have the same name.
    explicit IndexedAssetFolder(const std::filesystem::path& folder);
    bool Has(const std::string& path) const override { return _known.contains(Resolve(path)); }

  private:
    using Index = std::map<std::string, std::string>; ///< path by file name

    AssetFile ReadFile(const std::string& path) const override { return _files.Read(Resolve(path)); }
    std::string Resolve(const std::string& path) const;

    AssetFolder _files;
    std::unordered_set<std::string> _known; ///< the paths of all files
    Index _screens, _popups;
};

} // namespace engine
