/*
 * Translates a card's stack count into the row of steps, the place of the small figure and the
 * labels of unlocked functions, for both the detail tab and the training screen. Nothing is
 * remembered between calls, so callers repeat them when the count changes. Marks and position are
 * separate calls, which lets the training screen animate the figure from one step to the next.
 */
#include "client/scenes/cards/stack/StackSteps.h"

#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/NavigationCardConfigMaster.h"

namespace Zav {

void ShowSteps(const StackCells& cells, const Card& card) {
    for (int i = 0; i < std::ssize(cells); ++i) {
        // Count 0 has a cell of its own, so a maximum of 4 shows five cells.
        cells[size_t(i)]->gameObject().SetActive(i <= card.Master()->MaxStackCount());
        // The sign carries the state: at a count of 2, cell 1 gets -1, cell 2 gets 0 and cell 3
        // gets 1.
        cells[size_t(i)]->Render(i - card.StackCount);
    }
}

Vector3 GetFigurePosition(const StackCells& cells, const SDCharacter& figure, const Card& card) {
    Vector3 position = figure.transform().LocalPosition();
    // Only x is taken from the cell, so the figure keeps its own height. A count beyond the row
    // ends at the last cell, and an empty row leaves the position as it is, since there would be
    // no valid index.
    if (!cells.empty())
        position.x =
            cells[size_t(std::clamp(card.StackCount, 0, int(cells.size()) - 1))]->transform().LocalPosition().x;
    return position;
}

std::string GetFunctionName(NavigationCardUnlockFunctionCategory function) {
    switch (function) {
    case NavigationCardUnlockFunctionCategory::None:
        return "";
    case NavigationCardUnlockFunctionCategory::OutgameUI:
        return "Menu Design";
    case NavigationCardUnlockFunctionCategory::Voice:
        return "Voice";
    case NavigationCardUnlockFunctionCategory::DJTime:
        return "DJ Time";
    case NavigationCardUnlockFunctionCategory::Gadget:
        return "Gadget";
    case NavigationCardUnlockFunctionCategory::BirthdayFrame:
        return "Birthday Frame";
    }
    // Reached for a value that is not among the enumerators.
    return "";
}

void ShowUnlockedFunctions(const std::vector<Ptr<Label>>& texts, const Card& card) {
    const auto config = card.IsNavigationCard() ? NavigationCardConfigMaster::GetOrDefault(card.Id) : nullptr;
    for (size_t i = 0; i < texts.size(); ++i) {
        // The order matters: the config and the list's length are tested before the entry is read.
        // A failed test or an entry of 0 hides the label.
        const bool isUnlocking =
            config && i < config->UnlockFunctionsByStackCount.size() && config->UnlockFunctionsByStackCount[i] > 0;
        texts[i]->gameObject().SetActive(isUnlocking);
        if (isUnlocking)
            texts[i]->SetText(Format(DefinedGameTextType::UnlockCardStackFunctionHeader,
                                     GetFunctionName(config->GetUnlockFunctionsByStackCount(int(i)).front())));
    }
}

} // namespace Zav
