#pragma once
#include "client/Namespace.h"
#include "shared/events/EventResponse.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/RaidBossMaster.h"

namespace Zav {

/// What a page of the rewards screen lists.
ENUM(EventRewardsType, Point, Ranking, RaidBoss, SpecialRaidBoss, RavePoint, RaveSplitRanking, RaveShiftRanking,
     AggregationPoint)

/// A page of the rewards screen. Only the fields of its type are set.
struct EventRewardsInfo {
    EventRewardsType Type = EventRewardsType::Point;
    EventAggregationBaseMaster::Row Aggregation;
    int CurrentRank = 0;     ///< the player's rank, or the points or audience that count here; 0 for none
    int LastRewardPoint = 0; ///< the points of the last reward received, in a rave
    std::shared_ptr<const EventInfo> EventInformation;
    RaidBossMaster::Row RaidBoss;
    std::optional<RaidBossInfo> SpecialRaidBossInfo;
    int64_t AllScoreMinContribution = 0; ///< the points that a player needs for the rewards of all players
};

/// Derives the pages from the tables and the player's ranks. Where an aggregation may be missing, it has no page.
struct EventRewardInfoExtractor {
    using Aggregation = EventAggregationBaseMaster::Row;
    using Aggregations = std::vector<Aggregation>;
    using Infos = std::vector<EventRewardsInfo>;

    /// The aggregations that have begun, as have their set lists and raid bosses.
    static Aggregations GetCurrentEventAggregations(const EventMaster& currentEvent);

    static Infos GetInfoList(const Aggregation& aggregation, const EventRanks& myRankings);
    static Infos GetAggregationPointRewardInfos(const Aggregation& aggregation,
                                                std::shared_ptr<const EventInfo> eventInfo,
                                                int64_t minContributionValue);
    static Task<Infos> GetSpecialRaidBossAsync(EventMaster::Row currentEvent);

    /// All pages of a rave.
    static Infos GetRaveRewardInfo(const Aggregation& splitAggregation, const Aggregations& aggregations,
                                   const EventInfo& eventInfo, int splitRank);
    static Infos GetRaveRewardInfos(const Aggregation& aggregation, int audience, int lastRewardPoint);
    static Infos GetRaveAudienceRankingRewardInfos(const Aggregation& aggregation, const EventRanks& myRanking);
    static Infos GetRaveShiftRankingRewardInfos(const Aggregation& aggregation, const EventRanks& myRanking);
    static Infos GetRaveSplitRankingRewardInfos(const Aggregation& aggregation, int splitRank);
};

} // namespace Zav
