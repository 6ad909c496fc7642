/*
 * Loads the pictures of a card from the paths that the card supplies, and positions its
 * illustration. Card, icon and figure images go through the shared texture cache, while the
 * transparent image is requested from the asset bundle loader directly. Both ways to load a figure
 * end in the overload that takes a costume id.
 */
#include "client/app/textures/CardTextures.h"

#include "client/app/textures/TextureCache.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

Task<std::shared_ptr<Texture>> LoadCardImageAsync(const Card& card) {
    return TextureCache::Instance().GetOrLoadAsync(card.GetCardImagePath());
}

Task<std::shared_ptr<Texture>> LoadIconImageAsync(const Card& card, CardIconTextureSize size) {
    return TextureCache::Instance().GetOrLoadAsync(card.GetIconImagePath(size));
}

Task<std::shared_ptr<Texture>> LoadTransparentImageAsync(const Card& card) {
    return Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Texture>(
        card.GetTransparentImagePath());
}

Task<std::shared_ptr<Texture>> LoadSDImageAsync(const Card& card, Card::SDPose pose, bool isDj) {
    return LoadSDImageAsync(pose, card.Master()->GetClothCardId(), isDj);
}

Task<std::shared_ptr<Texture>> LoadSDImageAsync(Card::SDPose pose, int clothId, bool isDj) {
    return TextureCache::Instance().GetOrLoadAsync(Card::GetSDImagePath(pose, clothId, isDj));
}

Task<std::vector<std::shared_ptr<Sprite>>> LoadSDSpriteAllAsync(int clothId, bool isDj) {
    std::vector<Task<std::shared_ptr<Texture>>> loadings;
    for (auto pose : ValuesOf<Card::SDPose>())
        loadings.push_back(LoadSDImageAsync(pose, clothId, isDj));
    std::vector<std::shared_ptr<Sprite>> sprites;
    // A pose without a picture keeps its place as null, so the later sprites don't move up.
    for (auto& texture : co_await WhenAll(std::move(loadings)))
        sprites.push_back(texture ? std::make_shared<Sprite>(texture) : nullptr);
    co_return sprites;
}

void AdjustCardIllustFullScreenPosition(const Card& card, RectTransform& rect, std::optional<Vector2> overrideSizeDelta,
                                        bool isHome) {
    const auto getPosition = [&](IllustFocusType type, float Vector2::* axis) {
        // The focus distance counts in half sizes of the rectangle: 0.5 at a height of 2000 gives
        // 500.
        const float head = card.GetCardIllustFocusDistance(type, isHome) * rect.Size().*axis / 2;
        // Half of the excess limits the shift to either side. With an excess of 600, the 500 above
        // is cut to 300 and the result is -300. A negative excess becomes 0, because std::clamp
        // needs its lower bound not to exceed the upper one.
        const float spare = std::max(overrideSizeDelta.value_or(rect.SizeDelta()).*axis / 2, 0.f);
        return -std::clamp(head, -spare, spare);
    };
    rect.SetAnchoredPosition({isHome ? getPosition(IllustFocusType::CenterX, &Vector2::x) : rect.AnchoredPosition().x,
                              getPosition(IllustFocusType::HeadY, &Vector2::y)});
}

} // namespace Zav
