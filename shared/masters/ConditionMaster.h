#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct Episode;
struct UserResponse;

ENUM(ConditionCategory, None, UserLevel, UnitLevel, ClubItem, Story, EventPoint, CharacterRank, CardId, Unreleased = 99)

/// Something that a player must have reached.
struct ConditionMaster : MasterBase<int, ConditionMaster> {
    int Id = 0;
    ConditionCategory Category = ConditionCategory::None;
    /// The level; or what it is about (0 for anything) and how much of it; or a kind of story and its id.
    std::vector<int> Value;

    /// The points and the main cards are those of the event or the live that it is asked for.
    bool IsSatisfied(const UserResponse& player, int eventPoint = 0, std::span<const int> playMainCardIds = {}) const;
    /// For people.
    std::string Expression() const;
    /// Whether it asks for that story.
    bool IsUnlockConditionEpisode(const Episode& episode) const;

    FIELDS(Id, Category, Value)
};

bool AreSatisfied(const std::vector<int>& conditionIds, const UserResponse& player, int eventPoint = 0,
                  std::span<const int> playMainCardIds = {});

/// Whether a player has reached all that a row with ConditionIds asks for.
template <class Row>
bool IsAvailable(const Row& row, const UserResponse& player, int eventPoint = 0,
                 std::span<const int> playMainCardIds = {}) {
    return AreSatisfied(row.ConditionIds, player, eventPoint, playMainCardIds);
}

} // namespace Shared
