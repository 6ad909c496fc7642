#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/masters/ParameterBonusMaster.h"

namespace Shared {

struct Card;
struct CardMaster;
struct EventMaster;

/// The bonuses of an event for cards that match it. Keyed by event.
struct EventSpecificBonusMaster : MasterBase<int, EventSpecificBonusMaster> {
    NESTED_ENUM(MatchType, None, Character NAMED("Same Character"), Attribute NAMED("Same Style"), All)

    int EventId = 0;
    std::vector<int> CharacterIds;
    int AttributeId = 0;
    int CharacterMatchParameterBonusId = 0;
    int AttributeMatchParameterBonusId = 0;
    int AllMatchParameterBonusId = 0;
    int CharacterMatchPointBonusValue = 0;
    int AttributeMatchPointBonusValue = 0;
    int AllMatchPointBonusValue = 0;
    int EventPointParameterBonusId = 0; ///< the parameter that earns points, from 0 on
    int EventPointParameterBonusValue = 0;
    int EventPointParameterBonusRate = 0;
    int EventPointParameterBaseValue = 0;

    /// The bonuses of the open event, or null.
    static Row GetCurrentBonusMaster(DateTime now);
    RowOf<EventMaster> Event() const;
    // Each is null if there is no bonus.
    ParameterBonusMaster::Row CharacterMatchParameterBonus() const {
        return ParameterBonusMaster::GetOrDefault(CharacterMatchParameterBonusId);
    }
    ParameterBonusMaster::Row AttributeMatchParameterBonus() const {
        return ParameterBonusMaster::GetOrDefault(AttributeMatchParameterBonusId);
    }
    ParameterBonusMaster::Row AllMatchParameterBonus() const {
        return ParameterBonusMaster::GetOrDefault(AllMatchParameterBonusId);
    }
    bool HasAnyParameterBonus() const;
    /// The percentage by which a card increases the event points.
    int GetPointBonusPercent(const CardMaster& card, int stackCount) const;
    /// The percentage for its highest parameter, given the player's levels for its character.
    int GetEventPointParameterBonusPercent(const Card& card, const std::array<int, 3>& parameterLevels) const;

    MatchType GetMatchType(const CardMaster& card) const;
    /// The percentages by which it increases each parameter of a main card.
    std::array<int, 3> GetParameterBonusPercents(const CardMaster& card) const;

    FIELDS(EventId, CharacterIds, AttributeId, CharacterMatchParameterBonusId, AttributeMatchParameterBonusId,
           AllMatchParameterBonusId, CharacterMatchPointBonusValue, AttributeMatchPointBonusValue,
           AllMatchPointBonusValue, EventPointParameterBonusId, EventPointParameterBonusValue,
           EventPointParameterBonusRate, EventPointParameterBaseValue)
};

} // namespace Shared
