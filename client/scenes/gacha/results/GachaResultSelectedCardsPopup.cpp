/*
 * Fills the panel with the accepted cards before the popup appears, so the player never sees it
 * empty. The result number is set before the cards are prepared, and the inherited ShowAsync opens
 * the popup afterwards.
 */
#include "client/scenes/gacha/results/GachaResultSelectedCardsPopup.h"

#include "client/scenes/gacha/results/GachaResultInfoPanel.h"

COMPONENT(Zav::GachaResultSelectedCardsPopup)

namespace Zav {

Task<> GachaResultSelectedCardsPopup::ShowAsync(GachaResponse response, std::vector<GachaCard> drawCards,
                                                GachaDrawMaster::Row drawMaster, GameText title, int sequence) {
    SetTitle(title);
    co_await AddCloseButtonAsync(DefinedGameTextType::Next, true);
    _infoPanel->SetResultSequence(sequence);
    co_await _infoPanel->PrepareGachaResultsAsync(response, drawCards, drawMaster, true, false);
    co_await ZavPopupContentBase::ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
