#pragma once
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Carousel.h"

namespace Zav {

/// A carousel that opens to the full height of the screen at first. Its frame button and its selected cell collapse and
/// expand it.
template <class T> class SlideOpenCarousel : public Carousel<T> {
  public:
    void Start() override {
        _collapsedSize = this->gameObject().rect().SizeDelta();
        this->OnClickedSelectedCell().Subscribe([this] { ToggleExpanded(); });
        AddSE(_frame->OnClick()).Subscribe([this] { ToggleExpanded(); });
        ToggleExpanded();
    }

    MORE_FIELDS(Carousel<T>, _fullScreenCanvas, _frame, _openArrow)

  private:
    void ToggleExpanded() {
        constexpr float Seconds = 0.1f;
        _isExpanded = !_isExpanded;
        const Vector2 expandedSize{_collapsedSize.x, _fullScreenCanvas->Size().y};
        SizeTo(this->transform(), _isExpanded ? expandedSize : _collapsedSize, Seconds);
        Vector3 arrowScale = _openArrow->LocalScale();
        arrowScale.y = _isExpanded ? -1 : 1;
        ScaleTo(*_openArrow, arrowScale, Seconds);
    }

    Ptr<RectTransform> _fullScreenCanvas;
    Ptr<Button> _frame;
    Ptr<Transform> _openArrow;
    Vector2 _collapsedSize;
    bool _isExpanded = false;
};

} // namespace Zav
