#pragma once
#include "shared/masters/EventMaster.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct StockMaster;

struct EventAllPlayerRewardMaster;
struct EventPointRewardMaster;
struct EventRankingRewardMaster;

/// The cost of starting a live in an event.
struct LiveStartStockInfo {
    RowOf<Shared::StockMaster> StockMaster;
    int UseAmount = 0;
    bool CanUseBoost = false; ///< players may spend several times as much, for as many times the reward
};

/// One of an event's ways of scoring, with its own rewards and ranking.
struct EventAggregationBaseMaster : MasterBase<int, EventAggregationBaseMaster> {
    int Id = 0;
    int EventId = 0;
    EventAggregationType AggregationType = EventAggregationType::MainAddPoint;
    std::string PointTypeName;
    std::string PointTypeIconName;
    int PointRewardTemplateId = 0;   ///< rewards that it shares with others, or 0
    int RankingRewardTemplateId = 0; ///< likewise for ranking rewards

    EventMaster::Row Event() const { return EventMaster::Get(EventId); }
    /// Its term; the event's when it has none of its own.
    DateTime StartDate() const;
    DateTime ReceptionCloseDate() const;

    /// Empty when starting costs nothing.
    std::optional<LiveStartStockInfo> GetStockInfo() const;
    std::string GetName() const;
    std::string GetPointTypeIconPath() const;

    // Its rewards in the order they are reached. Clubs and seasons of a rave have their own.
    std::vector<RowOf<EventPointRewardMaster>> GetEventPointRewardMasters() const;
    std::vector<RowOf<EventPointRewardMaster>> GetEventRavePointRewardMasters(int clubId = 0) const;
    std::vector<RowOf<EventRankingRewardMaster>> GetEventRankingRewardMasters() const;
    std::vector<RowOf<EventRankingRewardMaster>> GetEventRaveShiftRankingRewardMasters() const;
    std::vector<RowOf<EventRankingRewardMaster>> GetEventRaveSplitRankingRewardMasters(int seasonId) const;
    /// The repeated ones last.
    std::vector<RowOf<EventAllPlayerRewardMaster>> GetEventAllPlayerPointRewardMasters() const;

    FIELDS(Id, EventId, AggregationType, PointTypeName, PointTypeIconName, PointRewardTemplateId,
           RankingRewardTemplateId)
};

/// Keyed by aggregation.
struct EventAggregationTermMaster : MasterBase<int, EventAggregationTermMaster> {
    int AggregationId = 0;
    DateTime StartDate;
    DateTime ReceptionCloseDate;

    FIELDS(AggregationId, StartDate, ReceptionCloseDate)
};

} // namespace Shared
