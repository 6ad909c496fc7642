#include "engine/scene/AssetFiles.h"

#include "engine/storage/Files.h"

namespace engine {

bool AssetFolder::Has(const std::string& path) const {
    std::error_code error;
    try {
        return std::filesystem::is_regular_file(PathInside(_folder, path), error);
    } catch (const Error&) {
        return false; // a path that leads out of the folder matches no file
    }
}

AssetFile AssetFolder::ReadFile(const std::string& path) const {
    auto file = PathInside(_folder, path);
    return {file, engine::ReadFile(file)};
}

} // namespace engine
