/*
 * Keeps the story loader that the host installs and puts a path check in front of it. Loads go
 * through Loader to the CheckedLoader, which passes only accepted paths to the host's loader.
 */
#include "framework/adv/ADVAssetLoader.h"

#include "engine/device/ApplicationEvents.h"
#include "engine/storage/Files.h"
#include "framework/adv/ADVDebugLog.h"

namespace Zarodor::ADV {

using AssetManagement::IAssetLoader;

namespace {

class CheckedLoader final : public IAssetLoader {
  public:
    explicit CheckedLoader(std::shared_ptr<IAssetLoader> inner) : _inner(std::move(inner)) {}

    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override {
        // A rejected path gives null, not an exception, and the inner loader is not called.
        if (!ADVAssetLoader::CheckPath(request.path))
            co_return nullptr;
        co_return co_await _inner->LoadAssetAsync(std::move(request));
    }

  private:
    std::shared_ptr<IAssetLoader> _inner;
};

std::shared_ptr<IAssetLoader> installedLoader;

} // namespace

void ADVAssetLoader::SetLoader(std::shared_ptr<IAssetLoader> loader) {
    // Templates in the loader's bundles must be released before the engine ends.
    ApplicationEvents::Quitting().Subscribe([] { installedLoader = nullptr; });
    // Null is not wrapped, so that Loader reports the missing loader instead of calling through a
    // null pointer.
    installedLoader = loader ? std::make_shared<CheckedLoader>(std::move(loader)) : nullptr;
}

bool ADVAssetLoader::CheckPath(const std::string& path) {
    try {
        // The resulting path is not needed: only whether PathInside throws counts.
        PathInside("stories", path);
        return true;
    } catch (const Error&) {
        ADVDebugLog::LogError("The story path leaves the asset root: " + path);
        return false;
    }
}

IAssetLoader& ADVAssetLoader::Loader() {
    if (!installedLoader)
        throw Error("no story asset loader is installed");
    return *installedLoader;
}

} // namespace Zarodor::ADV
