#pragma once
#include "client/ui/characters/SDCharacter.h"
#include "client/ui/lists/DiffObjectContainer.h"
#include "engine/ui/Label.h"

namespace Zav {

// The row of extra training steps, and the card's figure that stands on the current one.

using StackCells = std::vector<Ptr<DiffObjectContainer>>; ///< by stack count, from 0

/// Marks what is done, current and ahead. Steps that the card does not have are hidden.
void ShowSteps(const StackCells& cells, const Card& card);
/// Where the figure stands on the card's current step.
Vector3 GetFigurePosition(const StackCells& cells, const SDCharacter& figure, const Card& card);
std::string GetFunctionName(NavigationCardUnlockFunctionCategory function);
/// Names what each step unlocks on a navigation card.
void ShowUnlockedFunctions(const std::vector<Ptr<Label>>& texts, const Card& card);

} // namespace Zav
