#include "engine/scene/AssetBundle.h"

#include "engine/core/Background.h"
#include "engine/scene/PackedFiles.h"

namespace engine {

Task<std::shared_ptr<AssetBundle>> AssetBundle::OpenAsync(std::filesystem::path file) {
    std::error_code error;
    if (!std::filesystem::is_regular_file(file, error))
        co_return nullptr;
    co_return std::make_shared<AssetBundle>(co_await Background::Run(
        "bundle " + file.string(), [file] { return std::make_shared<const PackedFiles>(file); }));
}

Task<std::shared_ptr<AssetBundle>> AssetBundle::OpenAsync(std::string content, std::string name) {
    // This reads only the index, which is fast enough for the main thread.
    co_return std::make_shared<AssetBundle>(std::make_shared<const PackedFiles>(std::move(content), std::move(name)));
}

} // namespace engine
