#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"

namespace Zav {

/// Shows the value of a slider.
class SliderLabel : public Component {
  public:
    void Start() override;

    FIELDS(_slider, _label, _format)

  private:
    Ptr<Slider> _slider;
    Ptr<Label> _label;
    std::string _format = "{0}";
};

} // namespace Zav
