#include "client/app/popups/SimplePopup.h"

#include "client/app/pictures/TextureCache.h"
#include "client/app/pictures/TextureExtensions.h"
#include "engine/ui/layout/LayoutElement.h"

COMPONENT(Zav::PictureElement)
COMPONENT(Zav::SimplePopup)

namespace Zav {

Task<> PictureElement::ShowAsync(std::string path) {
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_image, DestroyToken());
    // A picture that was loaded before arrives ahead of the popup's first layout.
    co_await Until([this] { return !IsAlive() || _image->rect().Size().x > 0; });
    if (!IsAlive() || !_image->Texture())
        co_return;
    const Vector2 size = _image->Texture()->Size();
    GetComponent<LayoutElement>()->SetPreferredSize({-1, _image->rect().Size().x * size.y / size.x});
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
