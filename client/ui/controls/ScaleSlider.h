#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"

namespace Zav {

/// A slider for whole numbers from 0, with a label for each.
class ScaleSlider : public Component {
  public:
    engine::Slider& Slider() const { return *_slider; }

    /// Call once. Values below `minValue` are marked and cannot be selected.
    void Initialize(int maxValue, int minValue = 0);

    FIELDS(_slider, _scaleElement, copied(_markCannotElement))

  private:
    Ptr<engine::Slider> _slider;
    Ptr<Label> _scaleElement; ///< the label for 0, from which the others are copied
    Ptr<RectTransform> _markCannotElement;
};

} // namespace Zav
