#pragma once
#include "engine/ui/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

class ToggleGroup;

/// An on/off control that flips when tapped.
class Toggle : public Selectable, public ClickHandler {
  public:
    bool IsOn() const { return _isOn; }
    /// Notifies listeners if the value changes. In a group, the previous toggle turns off first.
    void SetOn(bool value) { Set(value, true); }
    /// Sets the value without notifying listeners.
    void SetOnSilently(bool value) { Set(value, false); }

    /// Fires on changes; it does not replay the current value.
    const Event<bool>& OnChanged() const { return _onChanged; }

    void SetGroup(Ptr<ToggleGroup> value);

    void Awake() override;
    void OnPointerClick(const PointerEvent&) override;
    void FieldsChanged() override;

    MORE_FIELDS(Selectable, _isOn, optional(_group), optional(_mark))

  private:
    void Set(bool value, bool tells);
    void ShowMark();

    bool _isOn = false;
    Ptr<ToggleGroup> _group;
    Ptr<Graphic> _mark; ///< shown only while it is on, such as a check mark
    Event<bool> _onChanged{*this};
};

/// Toggles of which at most one is on.
class ToggleGroup final : public Component {
  public:
    /// Whether a tap may turn off the active toggle. Code always may.
    bool AllowsNone() const { return _allowsNone; }
    void SetAllowsNone(bool value) { _allowsNone = value; }

    /// The one that is on, or none.
    Ptr<Toggle> Current() const;

    FIELDS(_allowsNone)

  private:
    friend class Toggle;

    bool _allowsNone = false;
    Ptr<Toggle> _current;
};

} // namespace engine
