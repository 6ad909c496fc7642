/*
 * Shows the difficulties of a song as a row of buttons, and reports clicks on them as one stream.
 * A click does not move the selection by itself: the owner reacts to `OnChangeDifficulty` and
 * calls `SetData` or `ChangeSelectDifficulty`. `SetData` derives levels, selection and locks from
 * the master data, whereas `SetDifficulty` marks a difficulty without any level.
 */
#include "client/ui/music/ChartDifficultySelector.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/music/ChartModel.h"
#include "client/data/tutorial/TutorialManager.h"

COMPONENT(Zav::ChartDifficultySelectButton)
COMPONENT(Zav::ChartDifficultySelector)

namespace Zav {

void ChartDifficultySelectButton::SetData(const std::optional<std::string>& level, bool isSelected) {
    for (const auto& label : _levelLabels) {
        // The level is hidden together with its parent, so that no empty frame remains.
        SetActiveFromParent(*label, level.has_value());
        label->SetText(level.value_or(""));
    }
    SetSelected(isSelected);
}

void ChartDifficultySelectButton::SetSelected(bool isSelected) {
    _selectedObject->SetActive(isSelected);
    _unselectedObject->SetActive(!isSelected);
}

// Undoes the hiding in `SetData` for a button without a level, since a lock is about to be shown
// on it.
void ChartDifficultySelectButton::MakeRoomForLock() {
    for (const auto& label : _levelLabels)
        SetActiveFromParent(*label, true);
}

Stream<ChartDifficulty> ChartDifficultySelector::OnChangeDifficulty() const {
    std::vector<Stream<ChartDifficulty>> clicks;
    ForEachButton([&](ChartDifficulty difficulty, auto& button) {
        // Each click is turned into the difficulty of its button, so that the merged stream tells
        // them apart.
        clicks.push_back(button.OnClick().Select([difficulty](Unit) { return difficulty; }));
    });
    return AddSE(Merge(std::move(clicks)), OutgameSE::Select);
}

void ChartDifficultySelector::SetData(const ChartMaster& chart) {
    ForEachButton([&](ChartDifficulty difficulty, auto& button) {
        // The row is null if the song has no chart of this difficulty. The button then stays in
        // place, disabled and without a level.
        const auto row = ChartMaster::Get(chart.MusicPrimaryKey, difficulty);
        button.SetInteractable(row != nullptr);
        button.SetData(row ? std::optional(row->LevelText()) : std::nullopt, row && row->Id == chart.Id);
        // Unlike the others, this button disappears when it has no chart, when the selector is not
        // set up to show it, or during the tutorial.
        if (difficulty == ChartDifficulty::Vantic)
            button.gameObject().SetActive(row && _showVanticDifficult && !TutorialManager::IsTutorialInProgress());
        // A missing chart counts as unlocked, so that no lock appears on its button. This follows
        // `SetData`, which could otherwise hide the labels again.
        SetLockIcon(difficulty, !row || ChartModel::Create(row)->IsUnlockedChart());
    });
}

void ChartDifficultySelector::ChangeSelectDifficulty(ChartDifficulty difficulty) {
    // Levels and locks stay as they are; this is enough when the song has not changed.
    ForEachButton([&](ChartDifficulty own, auto& button) { button.SetSelected(own == difficulty); });
}

void ChartDifficultySelector::SetDifficulty(ChartDifficulty difficulty) {
    ForEachButton([&](ChartDifficulty own, auto& button) { button.SetData(std::nullopt, own == difficulty); });
}

void ChartDifficultySelector::SetLockIcon(ChartDifficulty difficulty, bool isUnlock) {
    const auto index = size_t(difficulty);
    // Index 0 has no lock, and the list may be shorter than the difficulties or have gaps. With
    // three entries, indices 1 and 2 can show a lock and 3 is skipped.
    if (index == 0 || index >= _chartLockIcons.size() || !_chartLockIcons[index])
        return;
    _chartLockIcons[index]->SetActive(!isUnlock);
    if (!isUnlock && _difficultyButtons.at(index))
        _difficultyButtons[index]->MakeRoomForLock();
}

void ChartDifficultySelector::SetInteractable(bool value) {
    ForEachButton([value](ChartDifficulty, auto& button) { button.SetInteractable(value); });
}

} // namespace Zav
