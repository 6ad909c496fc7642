/*
 * Copies a card's title and its character's full name from master data into two labels, and hands
 * the card to the unit logo.
 */
#include "client/ui/cards/CardTitleView.h"

#include "shared/masters/CardMaster.h"
#include "shared/player/Card.h"

COMPONENT(Zav::CardTitleView)

namespace Zav {

void CardTitleView::SetData(const Card& card) {
    _cardName->SetText(card.Master()->CardName);
    _characterName->SetText(card.Master()->Character()->FullName);
    _unitLogo->Show(card);
}

} // namespace Zav
