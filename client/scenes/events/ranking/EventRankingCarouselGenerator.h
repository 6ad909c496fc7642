#pragma once
#include "client/Namespace.h"
#include "framework/list/SharedList.h"
#include "shared/events/EventRaid.h"
#include "shared/events/EventRave.h"
#include "shared/masters/EventAggregationBaseMaster.h"

namespace Zav {

/// One row of a ranking.
struct EventRankingData {
    std::string OverwriteRankText; ///< shown instead of the rank, unless it is empty
    int Rank = 0;
    std::shared_ptr<Shared::UserProfile> UserProfile;
    std::string PointTypeName, PointTypeIconPath;
    std::string OverwritePointText; ///< shown instead of the points, unless it is empty
    int Point = 0;
};

/// One ranking: a page of the ranking screen. It has a list for each tab, by the tab's label.
struct EventRankingInfoCarouselCellData {
    using Lists = OrderedMap<std::string, Zarodor::List::SharedList<EventRankingData>>;

    std::string RankingName;
    std::shared_ptr<std::vector<int>> TabIndices; ///< the selected tab of each page, shared by all of them
    Lists RankingDataLists;
    int DayNumber = 0; ///< from 1; 0 for a ranking that is not daily
    int AggregationId = 0;
    int RaveSeasonId = 0; ///< the season whose logo replaces the name, or 0
};

/// What the player has selected on the ranking screen. It outlives the screen, for the way back.
struct EventRankingContext {
    int AggregationId = 0; ///< of the page on screen, or of the one to begin with; 0 for the first one
    std::shared_ptr<std::vector<int>> TabIndices = std::make_shared<std::vector<int>>(); ///< grows as tabs are selected
};

/// Makes the pages of the ranking screen from the answers of the server.
struct EventRankingCarouselGenerator {
    using Context = EventRankingContext;
    using Pages = std::vector<EventRankingInfoCarouselCellData>;

    static Pages GetCommonEventCarouselCellDataList(const Context& context, const EventRankings& rankings);
    static Pages GetRaidEventCarouselCellDataList(const Context& context, const RaidRankingData& ranking,
                                                  const RaidBossInfo& bossInfo);
    static Pages GetRaveEventCarouselCellDataList(const Context& context, const EventRaveRanking& rankings,
                                                  int eventId);

    static EventRankingInfoCarouselCellData::Lists
    CreateEventRankingDataLists(const EventRankingInfo& rankingInfo,
                                const EventAggregationBaseMaster& aggregationBaseMaster, EventType eventType);
    static EventRankingData CreateRaidBossHpBonusData(const RaidBossHpBonusUser& hpBonusUser);
};

} // namespace Zav
