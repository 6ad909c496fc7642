#pragma once
#include "client/ui/controls/Carousel.h"

namespace Zav {

/// A carousel that turns to the next item every few seconds, but not while it is dragged. A single item cannot be
/// moved.
template <class T> class AutoScrollCarousel : public Carousel<T>, public DragHandler {
  public:
    static constexpr float AutoScrollSeconds = 5;

    void SetData(std::vector<T> data) override {
        Carousel<T>::SetData(std::move(data));
        this->_scroller->SetEnabled(this->ItemCount() > 1);
        _secondsShown = 0;
    }

    void Update() override {
        _secondsShown = _isDragged || this->ItemCount() < 2 ? 0 : _secondsShown + Time::Delta();
        if (_secondsShown < AutoScrollSeconds)
            return;
        _secondsShown = 0;
        this->Select((this->SelectedIndex() + 1) % this->ItemCount(), true);
    }
    void OnBeginDrag(const PointerEvent&) override { _isDragged = true; }
    void OnEndDrag(const PointerEvent&) override { _isDragged = false; }

  private:
    float _secondsShown = 0;
    bool _isDragged = false;
};

} // namespace Zav
