#include "client/ui/controls/SliderLabel.h"

COMPONENT(Zav::SliderLabel)

namespace Zav {

void SliderLabel::Start() {
    // Polled, because a screen may set the value without a notification.
    EveryChange(*this, [this] { return _slider->Value(); }).Subscribe([this](float value) {
        _label->SetText(Format(_format, value));
    });
}

} // namespace Zav
