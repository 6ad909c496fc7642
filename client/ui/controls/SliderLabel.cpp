#include "client/ui/controls/SliderLabel.h"

COMPONENT(Zav::SliderLabel)

namespace Zav {

void SliderLabel::Start() {
    // Polled, because values that a screen sets silently must show as well.
    EveryChange(*this, [this] { return _slider->Value(); }).Subscribe([this](float value) {
        _label->SetText(Format(_format, value));
    });
}

} // namespace Zav
