/*
 * Fills an asset's fields entry by entry and resolves asset paths through the store it was given.
 */
#include "engine/scene/SettingsReader.h"

#include "engine/core/Log.h"

namespace engine {

void SettingsReader::ReadEach(const std::vector<TextEntry>& entries, const Fields& fields) {
    for (const TextEntry& entry : entries) {
        try {
            // Passes one entry a call, so that an error costs only that entry and is logged with
            // its line.
            ReadFields({entry}, fields);
        } catch (const Error& error) {
            Log::Error(_fileName + ":" + std::to_string(entry.value.line) + ": " + error.what());
        }
    }
}

std::shared_ptr<Asset> SettingsReader::FindAsset(const std::string& path, const AssetType& type) {
    auto asset = _store.Load({&type, path});
    if (!asset)
        throw Error("there is no asset \"" + path + "\"");
    return asset;
}

} // namespace engine
