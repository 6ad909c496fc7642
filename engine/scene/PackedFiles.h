#pragma once
#include "engine/scene/AssetFiles.h"
#include "engine/storage/FileHandle.h"

#include <map>
#include <memory>
#include <vector>

namespace engine {

/// An archive of files. Damage is detected when a file is read, before it is parsed.
class PackedFiles final : public AssetFiles {
  public:
    /// Reads contents on demand; the file stays open.
    explicit PackedFiles(const std::filesystem::path& file);
    PackedFiles(std::string content, std::string name);

    std::vector<std::string> Names() const;
    bool Has(const std::string& name) const override { return _places.contains(name); }

  private:
    struct Place {
        uint64_t offset;
        uint32_t size;
    };

    AssetFile ReadFile(const std::string& name) const override;
    void ReadIndex();
    std::string ReadBytes(uint64_t offset, uint64_t size) const;

    std::string _name;
    FileHandle _file;
    std::string _content; ///< when there is no file
    uint64_t _size = 0;
    std::map<std::string, Place> _places;
};

/// Packs files into one.
class BundleWriter {
  public:
    /// Throws when the name already exists.
    void Add(const std::string& name, std::string_view content);
    /// Adds everything below a folder, named by `prefix` plus the relative path.
    void AddFolder(const std::filesystem::path& folder, const std::string& prefix = "");

    std::string Pack() const;

  private:
    std::map<std::string, std::string> _packed;
};

} // namespace engine
