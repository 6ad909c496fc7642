/*
 * Builds a numbered scale along a slider, marks the values below the minimum, and pushes the
 * slider back when it goes under it.
 */
#include "client/ui/controls/ScaleSlider.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"

COMPONENT(Zav::ScaleSlider)

namespace Zav {

void ScaleSlider::Initialize(int maxValue, int minValue) {
    for (int n = 0; n <= maxValue; ++n) {
        // The position is a fraction of the width: 3 of 10 sits at 0.3. `maxValue` must be above
        // 0, as it is the divisor.
        const float x = float(n) / float(maxValue);
        Label& number = n == 0 ? *_scaleElement : Clone(*_scaleElement);
        SetInt(number, n);
        number.rect().SetAnchors({x, 0}, {x, 1});
        if (n < minValue) {
            GameObject& mark = _markCannotElement->gameObject().Copy(_markCannotElement->Parent());
            mark.rect().SetAnchors({x, 0}, {x, 1});
            mark.SetActive(true);
        }
    }
    _slider->SetWholeNumbers(true);
    _slider->SetBounds(0, float(maxValue));
    // Corrects the value silently, so that the correction does not raise the event again.
    _slider->OnChanged()
        .Subscribe([this, minValue](float value) { _slider->SetValueSilently(std::max(value, float(minValue))); })
        .AddTo(*this);
}

} // namespace Zav
