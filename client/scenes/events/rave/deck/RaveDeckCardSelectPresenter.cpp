/*
 * Lets the player replace the card in one slot of a club's deck. LoadAsync opens the screen with
 * the ids and the slot, InitializeAsync keeps them in fields and fills the trend panel and the
 * card list, and PutAsync later saves the chosen card. BackgroundTexturePath and PutAsync depend
 * on those fields, so they need InitializeAsync to have run.
 */
#include "client/scenes/events/rave/deck/RaveDeckCardSelectPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/screens/OpenScreen.h"
#include "client/data/player/OwnedCards.h"
#include "client/ui/cards/CardListCell.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "client/ui/events/rave/RaveTrendPanel.h"
#include "client/ui/events/rave/ShiftChange.h"

COMPONENT(Zav::RaveDeckCardSelectPresenter)

namespace Zav {

Task<> RaveDeckCardSelectPresenter::LoadAsync(int eventId, int clubId, int index) {
    Player::ResetSelectedCardPair();
    return OpenScreenAsync<RaveDeckCardSelectPresenter>(eventId, clubId, index, ToText(DefinedGameTextType::Unit));
}

Task<> RaveDeckCardSelectPresenter::InitializeAsync(int eventId, int clubId, int index, std::string title) {
    _eventId = eventId;
    _clubId = clubId;
    // A negative index would become a huge size_t here, which the at() calls below then reject.
    _index = size_t(index);
    const auto event = EventMaster::Get(eventId);
    const auto shift = co_await EventRaveClubHelper::RequireShiftAsync(event);
    _trendPanel->Show(shift, clubId, co_await EventRaveClubHelper::FetchTrendsAsync(event, shift, clubId));
    _titleHeaderModule->UpdateData(title, DefinedGameTextType::MemberChangeSelect);

    const std::vector<int> deck = RaveDeckHelper::GetDeck(clubId).CardIds;
    auto context = std::make_shared<CardListContext>();
    // The lambda holds its own copy of the deck, because the context can outlive this coroutine.
    context->IsSelectable = [deck, index](const CardPtr& card) { return CanUseInRaveDeck(deck, index, card->Id); };
    context->EventSpecificBonusMaster = EventSpecificBonusMaster::GetCurrentBonusMaster(DateTimeHelper::Now());
    co_await ShowCardsAsync(clubId, index, GetOwnedCards(), std::move(context),
                            RaveDeckHelper::GetCards(deck).at(_index));
}

Task<> RaveDeckCardSelectPresenter::OpenAsync() {
    RenewWithShift(*this);
    return DeckCardSelectBase::OpenAsync();
}

std::string RaveDeckCardSelectPresenter::BackgroundTexturePath() const {
    return EventRaveClubHelper::GetBackgroundPath(_clubId);
}

Task<bool> RaveDeckCardSelectPresenter::PutAsync(int cardId) {
    // The slot and card are captured by value, so the edit does not depend on this object still
    // existing. at() throws for a slot outside the deck instead of writing past its end.
    return RaveDeckHelper::SaveDeckAsync(
        _eventId, _clubId, [index = _index, cardId](EventRaveDeckMusicSet& deck) { deck.CardIds.at(index) = cardId; });
}

} // namespace Zav
