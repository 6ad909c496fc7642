/*
 * Splits a number into digit sprites from the last digit up, then sets the separators and the
 * container's offset from the digit count.
 */
#include "client/ui/controls/NumberTextureView.h"

#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::NumberTextureView)

namespace Zav {

void NumberTextureView::SetValue(int num) {
    _value = num;
    int shown = -1;
    for (const Ptr<Image>& image : _images) {
        // `shown < 0` lets the value 0 still display one digit, while higher positions get no
        // leading zeros.
        const auto& sprite = num > 0 || shown < 0 ? _sprites.at(size_t(num % 10)) : _emptySprite;
        image->SetSprite(sprite);
        image->SetEnabled(sprite != nullptr);
        if (sprite)
            ++shown, num /= 10;
    }
    // Without an empty sprite, 1234 ends with `shown` at 3, giving one separator; 999 ends at 2,
    // giving none.
    const int separators = std::min(std::max(shown, 0) / 3, int(_separators.size()));
    for (int i = 0; i < int(_separators.size()); ++i)
        _separators[size_t(i)]->SetActive(i < separators);
    if (_shiftWidth != 0 && _container)
        Zarodor::Extensions::SetAnchoredPositionX(*_container,
                                                  _shiftWidth * float(shown) + _separatorWidth * float(separators));
}

} // namespace Zav
