#include "engine/scene/AssetFiles.h"

#include "engine/storage/Files.h"

namespace engine {

bool AssetFolder::Has(const std::string& name) const {
    std::error_code error;
    try {
        return std::filesystem::is_regular_file(PathInside(_folder, name), error);
    } catch (const Error&) {
        return false; // a name that leads out of the folder names nothing in it
    }
}

AssetFile AssetFolder::Read(const std::string& name) const {
    auto path = PathInside(_folder, name);
    return {path, ReadFile(path)};
}

} // namespace engine
