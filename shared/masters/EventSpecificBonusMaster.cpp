/*
 * Works out what a card gains in an event, as percentages on its parameters and on the event
 * points. The character and attribute tests are folded into one match value, which both the
 * parameter and the point calculation read. A separate percentage depends on the card's own
 * highest parameter and ignores the match. Bonus rows that don't exist add nothing.
 */
#include "shared/masters/EventSpecificBonusMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventCardBonusMasters.h"
#include "shared/masters/EventMaster.h"
#include "shared/player/Card.h"

using namespace Shared;

MASTER(EventSpecificBonusMaster)

namespace Shared {

// Combines the two tests as bits, which relies on the order of the enum: Character is 1, Attribute
// is 2, and both together give 3, which is All. An AttributeId of 0 matches no card.
EventSpecificBonusMaster::MatchType EventSpecificBonusMaster::GetMatchType(const CardMaster& card) const {
    return MatchType((card.Character()->IsAnyOf(CharacterIds) ? int(MatchType::Character) : 0) |
                     (AttributeId && card.AttributeId == AttributeId ? int(MatchType::Attribute) : 0));
}

std::array<int, 3> EventSpecificBonusMaster::GetParameterBonusPercents(const CardMaster& card) const {
    std::array<int, 3> percents{};
    const int match = int(GetMatchType(card));
    // A full match collects all three bonuses, since 3 contains the bits of 1, 2 and 3. A card
    // with only the attribute has 2, which fails the tests for 1 and 3.
    for (auto [needed, bonus] : {std::pair(MatchType::Character, CharacterMatchParameterBonus()),
                                 std::pair(MatchType::Attribute, AttributeMatchParameterBonus()),
                                 std::pair(MatchType::All, AllMatchParameterBonus())})
        if (bonus && (match & int(needed)) == int(needed))
            bonus->AddTo(percents);
    return percents;
}

EventSpecificBonusMaster::Row EventSpecificBonusMaster::GetCurrentBonusMaster(DateTime now) {
    auto event = EventMaster::GetWithinAggregationOrDefault(now);
    // Null both when no event is found for this time and when that event has no bonus row.
    return event ? GetOrDefault(event->Id) : nullptr;
}

RowOf<EventMaster> EventSpecificBonusMaster::Event() const { return EventMaster::Get(EventId); }

bool EventSpecificBonusMaster::HasAnyParameterBonus() const {
    return std::ranges::any_of(
        std::array{CharacterMatchParameterBonus(), AttributeMatchParameterBonus(), AllMatchParameterBonus()},
        [](auto& bonus) { return bonus && bonus->Value > 0; });
}

int EventSpecificBonusMaster::GetPointBonusPercent(const CardMaster& card, int stackCount) const {
    const MatchType match = GetMatchType(card);
    auto stack = EventCardStackBonusMaster::Find(EventId, card, stackCount);
    // The full-match value comes on top of the two single ones. With 5 for all, 20 and 10 for the
    // single matches and stack bonuses of 3 and 2, a full match gives 5 + 23 + 12 = 40.
    int percent = match == MatchType::All ? AllMatchPointBonusValue : 0;
    if (int(match) & int(MatchType::Character))
        percent += CharacterMatchPointBonusValue + (stack ? stack->CharacterMatchBonusValue : 0);
    if (int(match) & int(MatchType::Attribute))
        percent += AttributeMatchPointBonusValue + (stack ? stack->AttributeMatchBonusValue : 0);
    return percent;
}

int EventSpecificBonusMaster::GetEventPointParameterBonusPercent(const Card& card,
                                                                 const std::array<int, 3>& parameterLevels) const {
    const auto parameters = card.GetParameters(parameterLevels);
    const int highest = CardMaster::GetMaxParameterIndex(parameters);
    if (highest != EventPointParameterBonusId)
        return 0;
    // A rate below 1 means a flat bonus; returning here also keeps the division below from
    // dividing by zero.
    if (EventPointParameterBonusRate < 1)
        return EventPointParameterBonusValue;
    // Only full steps above the base count: with 5250, a base of 3000, a rate of 500 and a value
    // of 10, the result is 2250 / 500 + 10 = 14. At or below the base the value alone remains.
    const int above = std::max(0, parameters[size_t(highest)] - EventPointParameterBaseValue);
    return above / EventPointParameterBonusRate + EventPointParameterBonusValue;
}

} // namespace Shared
