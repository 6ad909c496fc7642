/*
 * Loads a card's scene on demand and lets a camera render it into a texture that is kept for later
 * callers. Initialize must come first, since the card id names the asset to load. CoverScreen can
 * then display that texture or an ordinary illustration.
 */
#include "client/ui/cards/premium/PremiumCard.h"

#include "engine/scene/Template.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "engine/ui/layout/Layout.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::PremiumCard)

namespace Zav {

void PremiumCard::Initialize(int cardId) {
    _cardId = cardId;
    gameObject().SetName(std::to_string(cardId));
    // The camera stays off until LoadAsync has given it a texture to render into.
    _camera->SetEnabled(false);
}

Task<std::shared_ptr<RenderTexture>> PremiumCard::LoadAsync() {
    // An id of 0 means that Initialize has not set a card, and the result is then null.
    if (_cardId == 0 || _rendererTexture)
        co_return _rendererTexture;
    const auto source = co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(
        Format("premium_card_{0:D9}", _cardId));
    // The object may have been destroyed during the wait, so this is checked before its members
    // are used again.
    if (!source || !IsAlive())
        co_return nullptr;
    // Without this second check, two calls that waited at the same time would each instantiate the
    // scene.
    if (_rendererTexture) // another call was faster
        co_return _rendererTexture;

    GameObject& scene = source->Instantiate(&transform());
    // Scene and cameras share one layer, the one also given to the texture.
    Zarodor::Extensions::SetLayerRecursively(scene, LayerName);
    for (const auto& camera : scene.GetComponentsInChildren<Camera>(true)) {
        camera->SetLayer(scene.Layer());
        if (camera->gameObject().Name() == "CardCamera")
            _camera = camera;
    }
    _rendererTexture = std::make_shared<RenderTexture>(RenderTextureWidth, RenderTextureHeight, LayerName);
    _camera->SetLayer(scene.Layer());
    // The target is set before the camera is enabled, so that it does not start without the
    // texture.
    _camera->SetTarget(_rendererTexture);
    _camera->SetEnabled(true);
    co_return _rendererTexture;
}

void CoverScreen(RawImage& image, const std::shared_ptr<Texture>& illustration) {
    image.SetTexture(illustration);
    // A render texture marks a premium card. Its own ratio, 1528 / 1016, is about 1.5, but it has
    // to be stretched to 16:9, about 1.78, to look right. Other textures keep their own ratio.
    const bool isPremiumCard = std::dynamic_pointer_cast<RenderTexture>(illustration) != nullptr;
    image.GetComponent<AspectRatioFitter>()->SetAspectRatio(
        isPremiumCard ? PremiumCard::DisplayAspectRatio : float(illustration->Width()) / float(illustration->Height()));
    Layout::Rebuild(image.transform());
}

} // namespace Zav
