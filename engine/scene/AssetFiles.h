#pragma once
#include <filesystem>
#include <string>

namespace engine {

/// The content of one file that an asset is made from.
struct AssetFile {
    std::string name; ///< for messages: where it lies
    std::string content;
};

/// Files by name, wherever they lie. Any thread may ask.
class AssetFiles {
  public:
    virtual ~AssetFiles() = default;
    virtual bool Has(const std::string& name) const = 0;
    virtual AssetFile Read(const std::string& name) const = 0;
};

class AssetFolder final : public AssetFiles {
  public:
    explicit AssetFolder(std::filesystem::path folder) : _folder(std::move(folder)) {}
    bool Has(const std::string& name) const override;
    AssetFile Read(const std::string& name) const override;

  private:
    std::filesystem::path _folder;
};

} // namespace engine
