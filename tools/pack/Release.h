#pragma once
#include "tools/pack/Problems.h"
#include "tools/pack/Recipe.h"

namespace Packing {

/// The files that players download, encrypted, with the list that gives each its revision.
class Release {
  public:
    /// What lies there from the last time stays where it is still right.
    explicit Release(std::filesystem::path folder) : _folder(std::move(folder)) {}

    /// A path that is there already stays what it is.
    void Add(const std::string& path, Recipe recipe) { _files.try_emplace(path, std::move(recipe)); }

    /// Makes what is new. Returns the revision of the whole, which grows when anything has changed.
    uint32_t Publish(Problems& problems);

  private:
    std::filesystem::path _folder;
    std::map<std::string, Recipe> _files;
};

} // namespace Packing
