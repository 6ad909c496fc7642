/*
 * Swaps the badge's image for one loaded from the built-in files. `ChangeBadgeIcon` starts the
 * work, `LoadAsync` finds the texture in its cache or loads it, and `ChangeAsync` binds the result
 * and resizes the image.
 */
#include "client/ui/controls/NewBadgeIcon.h"

#include "client/app/OrGoWithout.h"
#include "client/app/textures/TextureExtensions.h"
#include "framework/assetmanagement/loaders/FileAssetLoader.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::NewBadgeIcon)

namespace Zav {

void NewBadgeIcon::ChangeBadgeIcon(std::string filePath) {
    if (!_newIcon)
        return;
    // The default must be captured before the first replacement, or a replaced image would later
    // be taken for it.
    if (!_defaultTexture && _newIcon->Sprite())
        _defaultTexture = _newIcon->Sprite()->GetTexture();
    ChangeAsync(std::move(filePath), _canceller.Token()).Forget();
}

Task<> NewBadgeIcon::ChangeAsync(std::string filePath, CancellationToken token) {
    co_await BindAsync(LoadAsync(std::move(filePath)), *_newIcon, token);
    token.ThrowIfCanceled();
    _newIcon->SetNativeSize();
}

Task<std::shared_ptr<Texture>> NewBadgeIcon::LoadAsync(std::string filePath) {
    if (!filePath.empty() && !_loadedSprites.contains(filePath)) {
        const auto loader = std::make_shared<Zarodor::AssetManagement::StreamingAssetsAssetLoader>();
        // A load without a result is not cached: this call falls back to the default, and the next
        // one tries again.
        if (auto texture = co_await OrGoWithoutAsync(loader->LoadAsync<Texture>(filePath), "a badge"))
            _loadedSprites[filePath] = std::move(texture);
    }
    co_return Zarodor::Extensions::GetOrDefault(_loadedSprites, filePath, _defaultTexture);
}

} // namespace Zav
