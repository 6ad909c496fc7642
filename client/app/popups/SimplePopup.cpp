/*
 * Fills a popup's column with texts and pictures. Each element is awaited until it exists, which
 * keeps the order of the calls, while a picture loads on its own and takes its height once its
 * texture and width are known.
 */
#include "client/app/popups/SimplePopup.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "engine/ui/layout/LayoutElement.h"

COMPONENT(Zav::PictureElement)
COMPONENT(Zav::SimplePopup)

namespace Zav {

Task<> PictureElement::ShowAsync(std::string path) {
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(std::move(path)), *_image, DestroyToken());
}

void PictureElement::LateUpdate() {
    const float width = _image->rect().Size().x;
    if (!_image->Texture() || width == _fittedWidth)
        return;
    _fittedWidth = width; // unknown until the popup is laid out
    const Vector2 size = _image->Texture()->Size();
    // Keeps the picture's proportions: a texture of 800 by 400 in a width of 600 gets a height of
    // 600 * 400 / 800 = 300.
    GetComponent<LayoutElement>()->SetPreferredSize({-1, width * size.y / size.x});
}

Task<> SimplePopup::AddTextAsync(GameText text) {
    auto element = co_await AddComponentAsync<Zarodor::Popup::TextElement>();
    element->Text().SetText(text);
}

Task<> SimplePopup::AddScrollImageAsync(std::string path) {
    auto element = co_await AddComponentAsync<PictureElement>();
    element->ShowAsync(std::move(path)).Forget();
}

} // namespace Zav
