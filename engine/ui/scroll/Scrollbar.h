#pragma once
#include "engine/ui/Event.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/controls/SlideTrack.h"

namespace engine {

/// Shows and controls the visible part of a scroll range.
class Scrollbar final : public Selectable, public DragHandler {
  public:
    /// How far it is scrolled, from 0 to 1.
    void SetValue(float value);
    void SetValueSilently(float value);

    /// The handle's length as a fraction of the bar.
    void SetHandleSize(float value);

    /// Fires on changes; it does not replay the current value.
    const Event<float>& OnChanged() const { return _onChanged; }
    /// Fires with the value when the finger is lifted.
    const Event<float>& OnRelease() const { return _onRelease; }

    void OnEnable() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void FieldsChanged() override;

    MORE_FIELDS(Selectable, _value, _handleSize, _direction, optional(_handle))

  private:
    void Show();
    SlideTrack Track() const { return SlideTrack::Of(_handle, *this, _direction); }
    /// The value at which the handle's near end is under the finger.
    float ValueAt(const PointerEvent& event) const;

    float _value = 0, _handleSize = 0.2f;
    SlideDirection _direction = SlideDirection::Right;
    Ptr<RectTransform> _handle;
    bool _isHeld = false;
    float _grip = 0; ///< from the finger to the handle's near end, as a fraction of the bar

    Event<float> _onChanged{*this}, _onRelease{*this};
};

} // namespace engine
