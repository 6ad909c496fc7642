#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct Card;
struct Club;

// Decks and clubs that lives prescribe, one row per slot.

/// Keyed by deck and position.
struct QuestDeckMaster : MasterBase<std::tuple<int, int>, QuestDeckMaster> {
    int Id = 0;
    int Order = 0;
    int CardId = 0;
    CardIllustType IllustType = CardIllustType::Normal;

    /// Creates the deck's cards, fully grown.
    static std::vector<std::shared_ptr<Card>> CreateCards(int deckId);

    FIELDS(Id, Order, CardId, IllustType)
};

/// Keyed by club and spot.
struct QuestClubDeckMaster : MasterBase<std::tuple<int, int>, QuestClubDeckMaster> {
    int Id = 0;
    int SpotId = 0;
    int ItemId = 0;
    int EffectIndex = 0;

    /// Creates the club with items at their highest level; null if there is no such club.
    static std::shared_ptr<Club> CreateClub(int clubDeckId, int formationId);

    FIELDS(Id, SpotId, ItemId, EffectIndex)
};

} // namespace Shared
