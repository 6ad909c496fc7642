#pragma once
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/MasterBase.h"
#include "shared/masters/RewardMaster.h"

namespace Shared {

/// A reward for reaching a number of points. It belongs to an aggregation, or to a template that several share.
struct EventPointRewardMaster : MasterBase<int, EventPointRewardMaster> {
    int Id = 0;
    int AggregationId = 0;
    int TemplateId = 0;
    int ClubId = 0; ///< the only club of a rave that grants it, or 0
    int RequiredPoint = 0;
    RewardCategory Category{};
    int RewardId = 0;
    int Amount = 0;

    EventAggregationBaseMaster::Row Aggregation() const { return EventAggregationBaseMaster::Get(AggregationId); }
    /// The rewards between two numbers of points.
    static std::vector<Reward> GetRewards(int aggregationId, int prevPoint, int currentPoint);

    FIELDS(Id, AggregationId, TemplateId, ClubId, RequiredPoint, Category, RewardId, Amount)
};

/// A reward for a rank, organized like the above.
struct EventRankingRewardMaster : MasterBase<int, EventRankingRewardMaster> {
    int Id = 0;
    int AggregationId = 0;
    int TemplateId = 0;
    int SeasonId = 0; ///< the only season of a rave that grants it, or 0
    int HighestRanking = 0;
    int LowestRanking = 0;
    RewardCategory Category{};
    int RewardId = 0;
    int Amount = 0;

    EventAggregationBaseMaster::Row Aggregation() const { return EventAggregationBaseMaster::Get(AggregationId); }
    /// The rewards for a rank; 0 earns none.
    static std::vector<Reward> GetRewards(int aggregationId, int rank);

    FIELDS(Id, AggregationId, TemplateId, SeasonId, HighestRanking, LowestRanking, Category, RewardId, Amount)
};

/// A reward for the total of all players.
struct EventAllPlayerRewardMaster : MasterBase<int, EventAllPlayerRewardMaster> {
    int Id = 0;
    int AggregationId = 0;
    int64_t RequiredPoints = 0;
    RewardCategory Category{};
    int RewardId = 0;
    int Amount = 0;
    bool IsRepeatedReward = false; ///< repeats each time that many more points are reached

    FIELDS(Id, AggregationId, RequiredPoints, Category, RewardId, Amount, IsRepeatedReward)
};

/// A reward for every player.
struct EventFreeRewardMaster : MasterBase<int, EventFreeRewardMaster> {
    int Id = 0;
    int EventId = 0;
    RewardCategory Category{};
    int RewardId = 0;
    int Amount = 0;

    EventMaster::Row Event() const { return EventMaster::Get(EventId); }

    FIELDS(Id, EventId, Category, RewardId, Amount)
};

} // namespace Shared
