#pragma once
#include "engine/scene/AssetStore.h"
#include "engine/scene/ValueReader.h"

namespace engine {

/// Reads the values of an asset from its file. Paths lead to other assets of the same store.
class SettingsReader final : public ValueReader {
  public:
    SettingsReader(AssetStore& store, std::string fileName) : _store(store), _fileName(std::move(fileName)) {}

    /// Logs faulty entries and reads the rest.
    void ReadEach(const std::vector<TextEntry>& entries, const Fields& fields);

  private:
    std::shared_ptr<Asset> FindAsset(const std::string& path, const AssetType& type) override;

    AssetStore& _store;
    std::string _fileName;
};

} // namespace engine
