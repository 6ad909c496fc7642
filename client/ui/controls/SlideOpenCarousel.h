#pragma once
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Carousel.h"
#include "engine/ui/RectMask.h"

namespace Zav {

/// A column of items that opens to the full height of the screen at first. Its frame button and its selected cell
/// collapse and expand it. It fades out at each end behind which there are more items.
template <class T> class SlideOpenCarousel : public Carousel<T> {
  public:
    void Start() override {
        _collapsedSize = this->gameObject().rect().SizeDelta();
        this->OnClickedSelectedCell().Subscribe([this] { ToggleExpanded(); });
        AddSE(_frame->OnClick()).Subscribe([this] { ToggleExpanded(); });
        this->OnScroll().Subscribe([this] { ShowWhereMoreIs(); });
        ToggleExpanded();
    }

    MORE_FIELDS(Carousel<T>, _fullScreenCanvas, _frame, _openArrow)

  private:
    Vector2 Size() const {
        return _isExpanded ? Vector2{_collapsedSize.x, _fullScreenCanvas->Size().y} : _collapsedSize;
    }

    void ToggleExpanded() {
        constexpr float Seconds = 0.1f;
        _isExpanded = !_isExpanded;
        SizeTo(this->transform(), Size(), Seconds);
        Vector3 arrowScale = _openArrow->LocalScale();
        arrowScale.y = _isExpanded ? -1 : 1;
        ScaleTo(*_openArrow, arrowScale, Seconds);
        ShowWhereMoreIs();
    }

    void ShowWhereMoreIs() {
        _openArrow->gameObject().SetActive(this->ItemCount() > 1);
        const auto mask = this->template GetComponentInChildren<RectMask>();
        if (!mask)
            return;
        const float itemLength = CarouselContext::YRange * this->CellInterval();
        const float room = std::max(0.f, (Size().y - itemLength) / 2); // on each side of the selected item
        const auto fade = [&](float itemsBeyond) {
            const float hidden = this->Loops() ? RectMask::EdgeFade : itemsBeyond * itemLength - room;
            return std::clamp(hidden, 0.f, std::min(room, RectMask::EdgeFade));
        };
        mask->SetSoftness(
            {.bottom = fade(float(this->ItemCount() - 1) - this->Position()), .top = fade(this->Position())});
    }

    Ptr<RectTransform> _fullScreenCanvas;
    Ptr<Button> _frame;
    Ptr<Transform> _openArrow;
    Vector2 _collapsedSize;
    bool _isExpanded = false;
};

} // namespace Zav
