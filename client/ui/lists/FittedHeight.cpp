#include "client/ui/lists/FittedHeight.h"

COMPONENT(Zav::FittedHeight)

namespace Zav {

void FittedHeight::Awake() {
    Extent height;
    _layout->Apply(Axis::Vertical, height);
    _maxHeight = height.preferred;
    const auto scrollView = GetComponentInChildren<ScrollView>();
    scrollView->OnMoved().Subscribe([this, scrollView](Vector2) { Fit(*scrollView); }).AddTo(*this);
}

void FittedHeight::Fit(const ScrollView& scrollView) {
    constexpr float EmptyHeight = 320; // of the message that an empty list shows
    const float rows = scrollView.Content()->Size().y;
    const float height = std::min(rows > 0 ? rows : EmptyHeight, _maxHeight);
    if (std::exchange(_height, height) != height) // most movements are those of a finger
        _layout->SetPreferredSize({-1, height});
}

} // namespace Zav
