#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct Card;
struct Club;

// Decks and clubs that lives prescribe, one row per slot.

/// By deck and place.
struct QuestDeckMaster : MasterBase<std::tuple<int, int>, QuestDeckMaster> {
    int Id = 0;
    int Order = 0;
    int CardId = 0;
    CardIllustType IllustType = CardIllustType::Normal;

    /// Fully grown cards.
    static std::vector<std::shared_ptr<Card>> CreateCards(int deckId);

    FIELDS(Id, Order, CardId, IllustType)
};

/// By club and spot.
struct QuestClubDeckMaster : MasterBase<std::tuple<int, int>, QuestClubDeckMaster> {
    int Id = 0;
    int SpotId = 0;
    int ItemId = 0;
    int EffectIndex = 0;

    /// With items at their highest level; none when there is no such club.
    static std::shared_ptr<Club> CreateClub(int clubDeckId, int formationId);

    FIELDS(Id, SpotId, ItemId, EffectIndex)
};

} // namespace Shared
