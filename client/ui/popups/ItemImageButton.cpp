/*
 * Adds one picture per item to a button and swaps in an extra text while the button is disabled.
 */
#include "client/ui/popups/ItemImageButton.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::ItemImageButton)

namespace Zav {

void ItemImageButton::AddImage(const StockMaster& stock) {
    Image& image = Copy(*_imageBase, _imagesParent.Get());
    // The texture arrives later; the token ends the binding if the image is destroyed first.
    BindAsync(TextureCache::Instance().GetOrLoadAsync(stock.GetTexturePath()), image, image.DestroyToken()).Forget();
    image.gameObject().SetActive(true);
}

void ItemImageButton::SetInteractable(bool interactable) {
    _button->SetInteractable(interactable);
    _disableText->gameObject().SetActive(!interactable);
}

} // namespace Zav
