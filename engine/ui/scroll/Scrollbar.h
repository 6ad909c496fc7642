#pragma once
#include "engine/ui/Event.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/controls/SlideTrack.h"

namespace engine {

/// Shows which part of something longer is seen, and moves it.
class Scrollbar final : public Selectable, public DragHandler {
  public:
    /// How far it is scrolled, from 0 to 1.
    float Value() const { return _value; }
    void SetValue(float value);
    void SetValueSilently(float value);

    /// The length of the handle, as a part of the bar.
    float HandleSize() const { return _handleSize; }
    void SetHandleSize(float value);

    /// The changes, without the present value.
    const Event<float>& OnChanged() const { return _onChanged; }
    /// The finger left the bar; tells its value.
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
    /// The place of the finger as that of the handle's near end, in parts of its way.
    float ValueAt(const PointerEvent& event) const;

    float _value = 0, _handleSize = 0.2f;
    SlideDirection _direction = SlideDirection::Right;
    Ptr<RectTransform> _handle;
    bool _isHeld = false;
    float _grip = 0; ///< from the finger to the near end of the handle, in parts of the bar

    Event<float> _onChanged{*this}, _onRelease{*this};
};

} // namespace engine
