/*
 * Holds one shared copy of the player's rave decks and their expected scores, and keeps it in step
 * with the server. `FetchAsync` replaces the whole copy through `Initialize`, while
 * `SaveDeckAsync` changes a single club after the server has answered. Readers go through
 * `GetDeck`, which fills up missing slots, and cut parties out of the flat card list by index.
 */
#include "client/ui/events/rave/RaveDeckHelper.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/FailedCalls.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IEventRaveService.h"
#include "shared/services/IEventService.h"

namespace Zav {
namespace {

PerLogin<RaveDeckData> raveDeck;

} // namespace

const RaveDeckData& RaveDeckHelper::RaveDeck() { return *raveDeck; }

// Builds the new set aside and swaps it in whole, so clubs that are missing from the new data do
// not keep their old decks.
void RaveDeckHelper::Initialize(const EventRaveData& eventRaveData) {
    RaveDeckData decks;
    for (const auto& [clubId, deck] : eventRaveData.DeckWithPowers) {
        decks.Decks[clubId] = deck.first;
        decks.DeckPowers[clubId] = deck.second;
    }
    *raveDeck = std::move(decks);
}

Task<EventRaveData> RaveDeckHelper::FetchAsync(EventMaster::Row event) {
    const EventInfo info =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventService>().GetInfoAsync(event->Id), event);
    Player::UpdateStocks(info.AffectedStocks);
    // Gives null if the event information holds another kind of event data. The decks are then
    // emptied and a default state is returned.
    const auto* found = std::get_if<EventRaveData>(&info.EventData);
    EventRaveData data = found ? *found : EventRaveData();
    Initialize(data);
    co_return data;
}

// Creates the entry for an unknown club and pads short lists with zeros, so any valid slot can be
// indexed. Longer lists are not cut. The reference points into the shared store: do not hold it
// across a fetch, which replaces the map.
const EventRaveDeckMusicSet& RaveDeckHelper::GetDeck(int clubId) {
    EventRaveDeckMusicSet& deck = raveDeck->Decks[clubId];
    deck.CardIds.resize(std::max<size_t>(deck.CardIds.size(), EventRaveData::TotalDeckCount));
    deck.MusicIds.resize(std::max<size_t>(deck.MusicIds.size(), EventRaveData::TotalMusicCount));
    return deck;
}

// Keeps order and length, so position `i` of the result still means slot `i`.
RaveDeckHelper::Cards RaveDeckHelper::GetCards(const std::vector<int>& cardIds) {
    Cards cards;
    for (const int id : cardIds)
        cards.push_back(Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), id));
    return cards;
}

RaveDeckHelper::Cards RaveDeckHelper::GetDeckCardFromDeckIndex(int clubId, int deckIndex) {
    return GetCardFromDeckIndex(GetCards(GetDeck(clubId).CardIds), deckIndex);
}

// Both ends are clamped to the list. With four cards per party, index 1 of twelve cards gives
// places 4 to 7, of six cards only 4 and 5, and of three cards nothing. A negative index also
// gives an empty list.
RaveDeckHelper::Cards RaveDeckHelper::GetCardFromDeckIndex(const Cards& cardList, int deckIndex) {
    const auto place = [&](int party) {
        return cardList.begin() + std::clamp<ptrdiff_t>(party * EventRaveData::PartyDeckCount, 0, std::ssize(cardList));
    };
    return {place(deckIndex), place(deckIndex + 1)};
}

std::vector<EventRaveTurnExpectationScore> RaveDeckHelper::GetExpectationScores(int clubId) {
    return Zarodor::Extensions::GetOrDefault(RaveDeck().DeckPowers, clubId);
}

Task<bool> RaveDeckHelper::SaveDeckAsync(int eventId, int clubId,
                                         std::function<void(EventRaveDeckMusicSet&)> converter) {
    // Works on a copy, so the screens keep showing the accepted deck while the request runs or if
    // it fails. As `GetDeck` has padded it, the converter can write to any slot.
    EventRaveDeckMusicSet deck = GetDeck(clubId);
    converter(deck);
    auto scores = co_await OrShowErrorAsync(
        ApiClient::Create<IEventRaveService>().ModifyDeckAsync(eventId, clubId, deck.CardIds, deck.MusicIds));
    if (!scores)
        co_return false;
    // Scores and deck are stored with no suspension between them, so no other coroutine on this
    // thread sees one without the other.
    raveDeck->DeckPowers[clubId] = std::move(*scores);
    raveDeck->Decks[clubId] = std::move(deck);
    co_return true;
}

} // namespace Zav
