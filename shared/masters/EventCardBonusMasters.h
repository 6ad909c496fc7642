#pragma once
#include "shared/masters/EventMaster.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct CardMaster;

/// The bonuses for stacked copies of a card in events of a type, in percent.
struct EventCardStackBonusMaster : MasterBase<std::tuple<EventType, int, int>, EventCardStackBonusMaster> {
    Shared::EventType EventType = EventType::None;
    int RarityId = 0;
    int StackCount = 0;
    // The bonus to the event points.
    int CharacterMatchBonusValue = 0;
    int AttributeMatchBonusValue = 0;
    // The bonus to the card's parameters.
    int CharacterMatchParameterBonusValue = 0;
    int CardMatchParameterBonusValue = 0;

    /// Null if there is no bonus.
    static Row Find(int eventId, const CardMaster& card, int stackCount);

    FIELDS(EventType, RarityId, StackCount, CharacterMatchBonusValue, AttributeMatchBonusValue,
           CharacterMatchParameterBonusValue, CardMatchParameterBonusValue)
};

/// The bonus to event points for a certain card. Keyed by event and card.
struct EventCardBonusMaster : MasterBase<std::tuple<int, int>, EventCardBonusMaster> {
    int EventId = 0;
    int CardId = 0;
    int BonusValue = 0; ///< in percent

    EventMaster::Row Event() const { return EventMaster::Get(EventId); }

    FIELDS(EventId, CardId, BonusValue)
};

} // namespace Shared
