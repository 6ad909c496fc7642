#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct Episode;
struct UserResponse;

ENUM(ConditionCategory, None, UserLevel, UnitLevel, ClubItem, Story, EventPoint, CharacterRank, CardId, Unreleased = 99)

/// A condition that a player must meet.
struct ConditionMaster : MasterBase<int, ConditionMaster> {
    int Id = 0;
    ConditionCategory Category = ConditionCategory::None;
    /// Depending on the type: the level; a target (0 for any) and an amount; or a story's category and id.
    std::vector<int> Value;

    /// The points and main cards are those of the event or live for which the condition is checked.
    bool IsSatisfied(const UserResponse& player, int eventPoint = 0, std::span<const int> playMainCardIds = {}) const;
    /// A description for players.
    std::string Expression() const;
    /// Whether the condition requires that story.
    bool IsUnlockConditionEpisode(const Episode& episode) const;

    FIELDS(Id, Category, Value)
};

bool AreSatisfied(const std::vector<int>& conditionIds, const UserResponse& player, int eventPoint = 0,
                  std::span<const int> playMainCardIds = {});

/// Whether a player meets all conditions of a row with ConditionIds.
template <class Row>
bool IsAvailable(const Row& row, const UserResponse& player, int eventPoint = 0,
                 std::span<const int> playMainCardIds = {}) {
    return AreSatisfied(row.ConditionIds, player, eventPoint, playMainCardIds);
}

} // namespace Shared
