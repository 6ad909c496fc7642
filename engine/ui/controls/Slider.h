#pragma once
#include "engine/ui/Event.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/controls/SlideTrack.h"

namespace engine {

/// A number that is set by sliding a handle, or by a tap on the track.
class Slider : public Selectable, public DragHandler {
  public:
    float Value() const { return _value; }
    /// Clamps the value, and notifies listeners if it changes.
    void SetValue(float value) { Set(value, true); }
    /// Sets the value without notifying listeners.
    void SetValueSilently(float value) { Set(value, false); }

    void SetBounds(float min, float max);
    void SetWholeNumbers(bool value);
    /// Whether a finger holds it.
    bool IsHeld() const { return _isHeld; }

    /// From 0 to 1 between its bounds.
    float NormalizedValue() const { return _max > _min ? (_value - _min) / (_max - _min) : 0; }
    void SetNormalizedValue(float value) { SetValue(Lerp(_min, _max, value)); }

    /// Fires on changes; it does not replay the current value.
    const Event<float>& OnChanged() const { return _onChanged; }
    /// Fires with the value when the finger is lifted.
    const Event<float>& OnRelease() const { return _onRelease; }

    void OnEnable() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    bool Follows(Axis axis) const override { return axis == AxisOf(_direction); }
    void FieldsChanged() override;

    MORE_FIELDS(Selectable, _value, _min, _max, _isWhole, _direction, optional(_fill), optional(_handle))

  private:
    void Set(float value, bool tells);
    void Show();
    SlideTrack Track() const { return SlideTrack::Of(_handle ? _handle : _fill, *this, _direction); }

    float _value = 0, _min = 0, _max = 1;
    bool _isWhole = false;
    SlideDirection _direction = SlideDirection::Right;
    Ptr<RectTransform> _fill, _handle;
    bool _isHeld = false;
    float _grip = 0; ///< from the finger to the handle's centre, as a fraction of the track
    float _valueBefore = 0;

    Event<float> _onChanged{*this}, _onRelease{*this};
};

} // namespace engine
