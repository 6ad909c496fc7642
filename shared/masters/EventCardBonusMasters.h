#pragma once
#include "shared/masters/EventMaster.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct CardMaster;

/// What stacked copies of a card add in events of a type. Values are in percent.
struct EventCardStackBonusMaster : MasterBase<std::tuple<EventType, int, int>, EventCardStackBonusMaster> {
    Shared::EventType EventType = EventType::None;
    int RarityId = 0;
    int StackCount = 0;
    // To the points, ...
    int CharacterMatchBonusValue = 0;
    int AttributeMatchBonusValue = 0;
    // ... and to the parameters.
    int CharacterMatchParameterBonusValue = 0;
    int CardMatchParameterBonusValue = 0;

    /// None where there is nothing.
    static Row Find(int eventId, const CardMaster& card, int stackCount);

    FIELDS(EventType, RarityId, StackCount, CharacterMatchBonusValue, AttributeMatchBonusValue,
           CharacterMatchParameterBonusValue, CardMatchParameterBonusValue)
};

/// By how much a certain card increases the points of an event. By event and card.
struct EventCardBonusMaster : MasterBase<std::tuple<int, int>, EventCardBonusMaster> {
    int EventId = 0;
    int CardId = 0;
    int BonusValue = 0; ///< in percent

    EventMaster::Row Event() const { return EventMaster::Get(EventId); }

    FIELDS(EventId, CardId, BonusValue)
};

} // namespace Shared
