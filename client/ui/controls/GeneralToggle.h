#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// A toggle that can be set with or without notifying its listeners.
class GeneralToggleNotify : public Component {
  public:
    const Event<bool>& OnValueChanged() const { return _toggle->OnChanged(); }
    bool IsOn() const { return _toggle->IsOn(); }
    void SetIsOn(bool value) { _toggle->SetOn(value); }
    void SetIsOnWithoutNotify(bool newValue) { _toggle->SetOnSilently(newValue); }
    bool Interactable() const { return _toggle->IsInteractable(); }
    void SetInteractable(bool value) { _toggle->SetInteractable(value); }

    FIELDS(own(_toggle))

  private:
    Ptr<Toggle> _toggle;
};

/// A group of toggles with a parent that selects or clears them all. The parent is on if every child is.
class GeneralToggleBoxGroup : public Component {
  public:
    /// Publishes the indexes of the selected children after each change by the player.
    const Stream<std::set<int>>& OnValueChanged() const { return _onValueChanged; }
    /// Does not notify listeners.
    void SetValue(const std::set<int>& selectIndices);
    std::set<int> GetOnValues() const;
    /// Locks or unlocks the children.
    void SetStateValue(bool isLock);
    void SetParentToggleValue();

    void Start() override;

    FIELDS(_generalToggleBoxParent, _generalToggleBoxChildren)

  private:
    Ptr<GeneralToggleNotify> _generalToggleBoxParent;
    std::vector<Ptr<GeneralToggleNotify>> _generalToggleBoxChildren;
    Subject<std::set<int>> _onValueChanged;
};

} // namespace Zav
