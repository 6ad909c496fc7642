#pragma once
#include "shared/masters/EventMaster.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct StockMaster;

struct EventAllPlayerRewardMaster;
struct EventPointRewardMaster;
struct EventRankingRewardMaster;

/// What starting a live costs in an event.
struct LiveStartStockInfo {
    RowOf<Shared::StockMaster> StockMaster;
    int UseAmount = 0;
    bool CanUseBoost = false; ///< players may spend several times as much, for as many times the reward
};

/// One of the ways in which an event counts what players reach, with rewards and a ranking of its own.
struct EventAggregationBaseMaster : MasterBase<int, EventAggregationBaseMaster> {
    int Id = 0;
    int EventId = 0;
    EventAggregationType AggregationType = EventAggregationType::MainAddPoint;
    std::string PointTypeName;
    std::string PointTypeIconName;
    int PointRewardTemplateId = 0;   ///< rewards that it shares with others, or 0
    int RankingRewardTemplateId = 0; ///< the same

    EventMaster::Row Event() const { return EventMaster::Get(EventId); }
    /// When it counts; its event when it has no term of its own.
    DateTime StartDate() const;
    DateTime ReceptionCloseDate() const;

    /// None when starting costs nothing.
    std::optional<LiveStartStockInfo> GetStockInfo() const;
    std::string GetName() const;
    std::string GetPointTypeIconPath() const;

    // What it brings, in the order in which players get there. Clubs and seasons of a rave have rewards of their own.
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

/// By aggregation.
struct EventAggregationTermMaster : MasterBase<int, EventAggregationTermMaster> {
    int AggregationId = 0;
    DateTime StartDate;
    DateTime ReceptionCloseDate;

    FIELDS(AggregationId, StartDate, ReceptionCloseDate)
};

} // namespace Shared
