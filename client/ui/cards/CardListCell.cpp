/*
 * Applies a list's context to one icon, for cells that are reused for different cards.
 */
#include "client/ui/cards/CardListCell.h"

#include "shared/masters/CardMaster.h"

COMPONENT(Zav::CardListCell)

namespace Zav {

void CardListContext::Fill(CardIcon& icon, const CardPtr& card, CancellationToken token) const {
    // Must come first, because it hides the bonus that is set below.
    icon.SetDataAsync(card, IconSettings, std::move(token)).Forget();
    icon.SetInteractable(IsSelectable(card));
    if (EventSpecificBonusMaster)
        icon.PlayShinyEffect(EventSpecificBonusMaster->GetMatchType(*card->Master()));
    else if (IsSpecialSpecificBonus)
        icon.PlayShinyEffect(IsSpecialSpecificBonus(card));
    icon.ShowGrowthIcon(*card, false);
    const auto [eventType, bonusText] = DisplaySpecialScoreBonus(card);
    icon.ShowEventSpecialScoreBonus(eventType, bonusText);
    // Relies on `SetInteractable` above: a card that cannot be selected gets no selection mark,
    // even if it is `SelectingCard`.
    icon.SetSelectedNotationActive(icon.Interactable() && SelectingCard && SelectingCard->Id == card->Id);
}

} // namespace Zav
