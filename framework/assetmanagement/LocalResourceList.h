#pragma once
#include "framework/Namespace.h"

#include <filesystem>
#include <string>
#include <unordered_map>
#include <vector>

namespace Zarodor::AssetManagement {

/// The files on this device with their revisions, by path. The entry under the list's own name is the revision of the
/// last fully applied server list, 0 on a new device.
///
/// The file holds a full list followed by appended entries. Adding therefore takes constant time, and entries survive a
/// killed process.
class LocalResourceList {
  public:
    using Map = std::unordered_map<std::string, int>;

    /// A damaged file is logged, and its readable part is used.
    explicit LocalResourceList(std::filesystem::path file);

    const Map& Items() const { return _items; }
    /// The revision of a path; `orElse` when it is not there.
    int Find(const std::string& path, int orElse) const;

    /// Adds an entry and persists it.
    void Add(const std::string& path, int revision);

    // These changes are persisted by `Save` or the next `Add`.
    void Remove(const std::string& path);
    void Clear();

    void Save();
    bool IsSaved() const { return _isSaved; }

  private:
    void Read();

    std::filesystem::path _file;
    Map _items;
    bool _isSaved = false; ///< the file holds exactly the items
};

} // namespace Zarodor::AssetManagement
