#pragma once
#include "framework/Namespace.h"

#include <filesystem>
#include <string>
#include <unordered_map>
#include <vector>

namespace Zarodor::AssetManagement {

/// The files that this device holds, by their paths, with their revisions. Under the list's own name stands the
/// revision of the server's list that was applied as a whole, 0 on a new device.
///
/// The list lies in a file: a whole list, followed by what was added since. So adding costs the same however long it
/// is, and what was added before the program is killed is there at the next start.
class LocalResourceList {
  public:
    using Map = std::unordered_map<std::string, int>;

    /// A damaged file is reported. What can be read of it counts.
    explicit LocalResourceList(std::filesystem::path file);

    const Map& Items() const { return _items; }
    /// The revision of a path; `orElse` when it is not there.
    int Find(const std::string& path, int orElse) const;

    /// Adds one and keeps it.
    void Add(const std::string& path, int revision);

    // Changes that are kept by `Save`, or with the next `Add`.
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
