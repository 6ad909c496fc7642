#pragma once
#include <filesystem>
#include <string>

namespace engine {

class AssetFiles;

/// One file that an asset is made from.
struct AssetFile {
    std::string name; ///< for messages: where it lies
    std::string content;
    std::string path = {}; ///< among the files that it belongs to
    const AssetFiles* files = nullptr;
};

/// Files by their paths, wherever they lie. Any thread may ask.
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
