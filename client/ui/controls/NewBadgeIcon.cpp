#include "client/ui/controls/NewBadgeIcon.h"

#include "client/app/textures/TextureExtensions.h"
#include "engine/core/Log.h"
#include "framework/assetmanagement/loaders/FileAssetLoader.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::NewBadgeIcon)

namespace Zav {

void NewBadgeIcon::ChangeBadgeIcon(std::string filePath) {
    if (!_newIcon)
        return;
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
        try {
            if (auto texture = co_await loader->LoadAsync<Texture>(filePath))
                _loadedSprites[filePath] = std::move(texture);
        } catch (const OperationCanceled&) {
            throw;
        } catch (const Error& error) {
            Log::Warning("cannot load the badge " + filePath + ": " + error.what());
        }
    }
    co_return Zarodor::Extensions::GetOrDefault(_loadedSprites, filePath, _defaultTexture);
}

} // namespace Zav
