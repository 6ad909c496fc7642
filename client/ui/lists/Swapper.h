#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// A mode for reordering: the first tap selects a member, the second swaps it with another. The swapper's own object is
/// active only in this mode.
class Swapper : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/lists/Swapper";

    /// Connects the mode buttons. Call once.
    void Initialize();
    bool IsActive() const { return gameObject().IsActive(); }
    bool Interactable() const { return _modeToggleButtons.at(0)->IsInteractable(); }
    void SetInteractable(bool value) { _modeToggleButtons.at(0)->SetInteractable(value); }

    /// Handles a tap on a member. Taps during a running swap are ignored. After a failed swap the selection is kept,
    /// after a cancelled one it is dropped.
    Task<> SelectSwapTargetAsync(int targetIndex, Ptr<RectTransform> targetObject,
                                 std::function<Task<>(int first, int second)> onSwap);

    FIELDS(optional(_modeToggleButtons), _targetFrame)

  private:
    void ToggleMode();
    void DropMark();

    std::vector<Ptr<Button>> _modeToggleButtons;
    Ptr<RectTransform> _targetFrame;
    std::optional<int> _targetIndex;
    bool _isSwapping = false;
};

} // namespace Zav
