#include "client/ui/controls/NumberTextureView.h"

COMPONENT(Zav::NumberTextureView)

namespace Zav {

void NumberTextureView::SetValue(int num) {
    _value = num;
    int shown = -1;
    for (const Ptr<Image>& image : _images) {
        const auto& sprite = num > 0 || shown < 0 ? _sprites.at(size_t(num % 10)) : _emptySprite;
        image->SetSprite(sprite);
        image->SetEnabled(sprite != nullptr);
        if (sprite)
            ++shown, num /= 10;
    }
    if (_shiftWidth != 0 && _container)
        _container->SetAnchoredPosition({_shiftWidth * float(shown), _container->AnchoredPosition().y});
}

} // namespace Zav
