#pragma once
#include "tools/pack/Problems.h"
#include "tools/pack/Recipe.h"

namespace Packing {

/// The encrypted files that players download, and the list of their revisions.
class Release {
  public:
    /// Files of the previous release that are still up to date are kept.
    explicit Release(std::filesystem::path folder) : _folder(std::move(folder)) {}

    /// Adds a file, unless its path was added before.
    void Add(const std::string& path, Recipe recipe) { _files.try_emplace(path, std::move(recipe)); }

    /// Builds the changed files. Returns the release's revision, which grows when anything has changed.
    uint32_t Publish(Problems& problems);

  private:
    std::filesystem::path _folder;
    std::map<std::string, Recipe> _files;
};

} // namespace Packing
