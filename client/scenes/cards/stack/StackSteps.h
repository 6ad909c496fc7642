#pragma once
#include "client/ui/characters/SDCharacter.h"
#include "client/ui/lists/DiffObjectContainer.h"
#include "engine/ui/Label.h"

namespace Zav {

// The row of extra training steps, and the small figure on the current step.

using StackCells = std::vector<Ptr<DiffObjectContainer>>; ///< by stack count, from 0

/// Marks the steps as completed, current or open. Steps that the card does not have are hidden.
void ShowSteps(const StackCells& cells, const Card& card);
/// The position of the figure on the card's current step.
Vector3 GetFigurePosition(const StackCells& cells, const SDCharacter& figure, const Card& card);
std::string GetFunctionName(NavigationCardUnlockFunctionCategory function);
/// Shows what each step unlocks on a navigation card.
void ShowUnlockedFunctions(const std::vector<Ptr<Label>>& texts, const Card& card);

} // namespace Zav
