#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"

namespace Zav {

/// A slider of whole numbers from 0, each of which is written beside it.
class ScaleSlider : public Component {
  public:
    engine::Slider& Slider() const { return *_slider; }

    /// Once. What lies below `minValue` is marked, and cannot be chosen.
    void Initialize(int maxValue, int minValue = 0);

    FIELDS(_slider, _scaleElement, copied(_markCannotElement))

  private:
    Ptr<engine::Slider> _slider;
    Ptr<Label> _scaleElement; ///< the 0, of which the others are copies
    Ptr<RectTransform> _markCannotElement;
};

} // namespace Zav
