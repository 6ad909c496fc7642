#pragma once
#include "shared/outgame/Enums.h"
#include "shared/player/Inventory.h"
#include "shared/player/UserProfile.h"

// Invitations, visits, fliers, the weather, and what others achieved.

namespace Shared {

struct InviteCampaignUserProfile {
    std::shared_ptr<UserProfile> Profile;
    DateTime RegisteredAt;
    FriendStatus Status = FriendStatus::None;

    FIELDS(Profile, RegisteredAt, Status)
};

/// The result of a location check-in.
struct GeolocationCheckinResponse {
    Shared::Inventory Inventory;
    GeolocationResponseStatus ResponseStatus = GeolocationResponseStatus::Success;
    std::vector<Reward> Rewards;

    FIELDS(Inventory, ResponseStatus, Rewards)
};

struct VoteForSharedFlierResponse {
    std::vector<int> FlierIds;      ///< those that the player voted for
    OrderedMap<int, int> FlierVote; ///< votes by flier

    FIELDS(FlierIds, FlierVote)
};

struct GetSharedFlierAndVoteInfoResponse : VoteForSharedFlierResponse {
    OrderedMap<int, int> FlierVoteRank; ///< ranks by flier, from 1

    MORE_FIELDS(VoteForSharedFlierResponse, FlierVoteRank)
};

struct WeatherInfoResponse {
    WeatherResponseStatus Status = WeatherResponseStatus::Success;
    int Temperature = 0;
    WeatherConditionType Condition = WeatherConditionType::Unknown;

    FIELDS(Status, Temperature, Condition)
};

struct ScoreAchivement {
    UserScoreAchievementsType TargetAchievementType = UserScoreAchievementsType::None;
    int64_t TargetScoreValue = 0;

    FIELDS(TargetAchievementType, TargetScoreValue)
};

/// News of a player's new best score.
struct UserScoreAchievementResponse {
    std::string UserName;
    ScoreAchivement AchievementData;
    LikeAvailable IsLikeAvailable = LikeAvailable::None;

    FIELDS(UserName, AchievementData, IsLikeAvailable)
};

} // namespace Shared
