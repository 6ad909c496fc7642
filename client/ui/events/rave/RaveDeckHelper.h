#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/events/EventRave.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// The player's decks, by club, and what the server expects of them.
struct RaveDeckData {
    OrderedMap<int, EventRaveDeckMusicSet> Decks;
    OrderedMap<int, std::vector<EventRaveTurnExpectationScore>> DeckPowers; ///< by party
};

/// The decks that all screens of a rave show, in the state that the server has accepted.
///
/// Party `i` of a club's deck has the card slots 4 `i` to 4 `i` + 3 and song slot `i`. An empty slot holds 0.
struct RaveDeckHelper {
    using Cards = std::vector<std::shared_ptr<Card>>;

    static const RaveDeckData& RaveDeck();
    /// Replaces all decks by those of the event information.
    static void Initialize(const EventRaveData& eventRaveData);
    /// Fetches the player's state in a rave, and replaces the decks. If the event is over, the player is led home.
    static Task<EventRaveData> FetchAsync(EventMaster::Row event);

    /// The club's deck with all its slots.
    static const EventRaveDeckMusicSet& GetDeck(int clubId);
    static const std::vector<int>& GetDeckMusicFromClubId(int clubId) { return GetDeck(clubId).MusicIds; }
    /// The player's cards in these slots; null in empty ones.
    static Cards GetCards(const std::vector<int>& cardIds);
    /// The player's cards of one party, null in empty slots.
    static Cards GetDeckCardFromDeckIndex(int clubId, int deckIndex);
    /// One party of all cards of a deck, as far as there are cards.
    static Cards GetCardFromDeckIndex(const Cards& cardList, int deckIndex);
    /// Empty if the club has none.
    static std::vector<EventRaveTurnExpectationScore> GetExpectationScores(int clubId);

    /// Lets `converter` edit a copy of the club's deck, and sends it. The decks only change if the server accepts it;
    /// otherwise the player reads why, and the result is false.
    static Task<bool> SaveDeckAsync(int eventId, int clubId, std::function<void(EventRaveDeckMusicSet&)> converter);
};

} // namespace Zav
