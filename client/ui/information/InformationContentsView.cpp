/*
 * Turns a list of contents into cloned text and image blocks. RenderAsync swaps the blocks and
 * returns a task that covers the image loads, and LoadImageAsync fills one image and keeps it
 * fitted to the view's width. Link taps from all the texts go out through one subject.
 */
#include "client/ui/information/InformationContentsView.h"

#include "client/app/OrGoWithout.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/links/TextLinkNotifier.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "engine/ui/layout/LayoutElement.h"

COMPONENT(Zav::InformationContentsView)

namespace Zav {

Task<> InformationContentsView::RenderAsync(std::vector<InformationContent> contents) {
    for (const auto& block : std::exchange(_blocks, {}))
        block->Destroy();
    std::vector<Task<>> loads;
    for (InformationContent& content : contents) {
        if (content.Type == InformationContentType::Text) {
            Label& text = Clone(*_text);
            text.SetText(std::move(content.Data));
            text.GetComponent<TextLinkNotifier>()->OnClickLinkAsCustomHref().Subscribe(
                [this](const CustomHrefCommand& command) { _onClickLink.Publish(command); });
            _blocks.emplace_back(text.gameObject());
        } else {
            Image& image = Clone(*_image);
            _blocks.emplace_back(image.gameObject());
            loads.push_back(LoadImageAsync(image, std::move(content.Data)));
        }
    }
    for (const auto& block : _blocks)
        block->SetActive(true);
    return WhenAll(std::move(loads));
}

Task<> InformationContentsView::LoadImageAsync(Ptr<Image> image, std::string path) {
    // The texts are worth reading without it.
    const bool isLoaded = co_await OrGoWithoutAsync(BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *image),
                                                    "the picture " + path);
    // A newer RenderAsync may have destroyed the block during the wait.
    if (!image)
        co_return;
    if (!isLoaded)
        co_return image->gameObject().SetActive(false);
    // Without a sprite this is zero, which the scale below checks before it divides.
    const Vector2 native = image->Sprite() ? image->PreferredSize() : Vector2();
    // An image has its native size unless that is wider than the view, whose layout may not be ready yet.
    EveryChange(*image, [this] { return gameObject().rect().Size().x; }).Subscribe([image, native](float width) {
        // A 1200 x 800 image in a view 600 wide gets the scale 0.5 and becomes 600 x 400; one 300
        // wide is clamped to 1. A width of 0 gives size 0 until the next change.
        const float scale = native.x > 0 ? Clamp01(width / native.x) : 0;
        image->GetComponent<LayoutElement>()->SetPreferredSize(native * scale);
    });
}

} // namespace Zav
