#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/ChartMaster.h"

namespace Zav {

/// A button of a `ChartDifficultySelector`.
class ChartDifficultySelectButton : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/ChartDifficultySelectButton";

    const Event<>& OnClick() const { return _button->OnClick(); }
    void SetInteractable(bool value) { _button->SetInteractable(value); }
    /// Without a level its labels are hidden.
    void SetData(const std::optional<std::string>& level, bool isSelected);
    void SetSelected(bool isSelected);
    /// Reserves the row of the level, which the lock covers, even if there is no level.
    void MakeRoomForLock();

    FIELDS(_selectedObject, _unselectedObject, own(_button), _levelLabels)

  private:
    Ptr<GameObject> _selectedObject, _unselectedObject;
    Ptr<Button> _button;
    std::vector<Ptr<Label>> _levelLabels; ///< each is hidden through its parent
};

/// Shows the difficulties of a song, with their levels and locks. It only publishes taps; its owner handles the
/// selection.
class ChartDifficultySelector : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/ChartDifficultySelector";

    Stream<ChartDifficulty> OnChangeDifficulty() const;
    /// Shows the song of a chart, with that chart selected.
    void SetData(const ChartMaster& chart);
    void ChangeSelectDifficulty(ChartDifficulty difficulty);
    /// Selects a difficulty and hides the levels, for several songs at once.
    void SetDifficulty(ChartDifficulty difficulty);
    void SetLockIcon(ChartDifficulty difficulty, bool isUnlock);
    /// For lists without the highest difficulty.
    void HideVantic() { _showVanticDifficult = false; }
    void DisableChange() { SetInteractable(false); }
    void SetInteractable(bool value);

    FIELDS(_difficultyButtons, _chartLockIcons, _showVanticDifficult)

  private:
    /// Calls `action(difficulty, button)` for each difficulty that has a button.
    template <class F> void ForEachButton(F action) const {
        for (size_t i = 1; i < _difficultyButtons.size(); ++i)
            if (_difficultyButtons[i])
                action(ChartDifficulty(i), *_difficultyButtons[i]);
    }

    // By difficulty.
    std::vector<Ptr<ChartDifficultySelectButton>> _difficultyButtons;
    std::vector<Ptr<GameObject>> _chartLockIcons;
    bool _showVanticDifficult = false;
};

} // namespace Zav
