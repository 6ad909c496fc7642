#pragma once
#include "engine/ui/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

class ToggleGroup;

/// Something that is on or off, and changes when it is tapped.
class Toggle : public Selectable, public ClickHandler {
  public:
    bool IsOn() const { return _isOn; }
    /// Tells its listeners when that changes it. In a group, the one that was on before goes off first.
    void SetOn(bool value) { Set(value, true); }
    /// The same without telling anyone.
    void SetOnSilently(bool value) { Set(value, false); }

    /// The changes, without the present value.
    const Event<bool>& OnChanged() const { return _onChanged; }

    Ptr<ToggleGroup> Group() const { return _group; }
    void SetGroup(Ptr<ToggleGroup> value);

    /// What is seen only while it is on, such as a check mark.
    Ptr<Graphic> Mark() const { return _mark; }

    void Awake() override;
    void OnPointerClick(const PointerEvent&) override;
    void FieldsChanged() override;

    MORE_FIELDS(Selectable, _isOn, optional(_group), optional(_mark))

  private:
    void Set(bool value, bool tells);
    void ShowMark();

    bool _isOn = false;
    Ptr<ToggleGroup> _group;
    Ptr<Graphic> _mark;
    Event<bool> _onChanged{*this};
};

/// Toggles of which at most one is on.
class ToggleGroup final : public Component {
  public:
    /// Whether a tap may switch off the one that is on. The game may always do so.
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
