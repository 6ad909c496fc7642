/*
 * Draws the recommended deck with one view for each party and locks the remaining views, then
 * waits for the player's answer.
 */
#include "client/scenes/events/rave/deck/EventRaveRecommendDeckConfirmPopup.h"

#include "client/scenes/events/rave/deck/RaveDeckView.h"

COMPONENT(Zav::EventRaveRecommendDeckConfirmPopup)

namespace Zav {

Task<bool> EventRaveRecommendDeckConfirmPopup::ShowAsync(EventRaveDeckMusicSet recommend, int partyDeckCount) {
    SetTitle(DefinedGameTextType::Confirm);
    for (int i = 0; i < std::ssize(_deckViews); ++i) {
        RavePlayerDeckView& view = *_deckViews[size_t(i)];
        if (i < partyDeckCount) {
            view.Initialize(i);
            view.ShowDeck(recommend, CardIcon::Settings::NoDetail, 0);
        } else
            view.ShowLock("");
    }
    co_await AddCancelButtonAsync();
    const auto ok = co_await AddOKButtonAsync(true);
    MarkAsCommitting(*ok);
    // Only the OK button is handed to `AskAsync`, so an empty answer means that the deck was
    // declined.
    co_return (co_await AskAsync({ok->Button()})).has_value();
}

} // namespace Zav
