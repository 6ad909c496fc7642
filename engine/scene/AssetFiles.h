#pragma once
#include <filesystem>
#include <string>

namespace engine {

class AssetFiles;

/// The source file of an asset.
struct AssetFile {
    std::string name; ///< its location, for error messages
    std::string content;
    std::string path = {}; ///< relative to its `AssetFiles`
    const AssetFiles* files = nullptr;
};

/// A thread-safe source of files by path.
class AssetFiles {
  public:
    virtual ~AssetFiles() = default;
    virtual bool Has(const std::string& path) const = 0;
    AssetFile Read(const std::string& path) const {
        AssetFile file = ReadFile(path);
        file.path = path;
        file.files = this;
        return file;
    }

  protected:
    virtual AssetFile ReadFile(const std::string& path) const = 0;
};

class AssetFolder final : public AssetFiles {
  public:
    explicit AssetFolder(std::filesystem::path folder) : _folder(std::move(folder)) {}
    bool Has(const std::string& path) const override;

  private:
    AssetFile ReadFile(const std::string& path) const override;

    std::filesystem::path _folder;
};

} // namespace engine
