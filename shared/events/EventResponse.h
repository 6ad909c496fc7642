#pragma once
#include "shared/events/EventBingo.h"
#include "shared/events/EventGrowth.h"
#include "shared/events/EventMedley.h"
#include "shared/events/EventPoker.h"
#include "shared/events/EventRaid.h"
#include "shared/events/EventRave.h"
#include "shared/events/EventSlot.h"
#include "shared/outgame/Information.h"

#include <variant>

namespace Shared {

/// The data of an event of any kind; the tag is its `EventType`.
using AnyEventData = std::variant<std::monostate, EventBingoData, EventMedleyData, EventPokerData, EventRaidData,
                                  EventSlotData, EventGrowthData, EventRaveData>;

/// The data that all kinds of events share; null when there is no data.
EventDataBase* BaseOf(AnyEventData& data);
inline const EventDataBase* BaseOf(const AnyEventData& data) { return BaseOf(const_cast<AnyEventData&>(data)); }

struct EventInfo {
    AnyEventData EventData;
    OrderedMap<int, int> AffectedStocks;
    OrderedMap<int, int> LastRewardRequiredPoints; ///< the points of the last reward received, by aggregation
    int MissionRewardCount = 0;
    std::optional<Shared::Information> Information;
    bool HasFreeReward = false;
    std::pair<int64_t, std::string> TotalPlayersScoreData; ///< the points of all players, and their date

    DECLARE_FIELDS
};

/// One line of the breakdown of a live's event points.
struct EventPointDetail {
    std::string Name;
    int Point = 0;
    int Rank = 0;

    FIELDS(Name, Point, Rank)
};

/// The result of a live in an event.
struct EventResponse {
    int EventId = 0;
    AnyEventData EventData;
    int ParameterBonusPoint = 0;
    OrderedMap<int, int> LastRewardRequiredPoints; ///< by aggregation
    std::vector<EventPointDetail> PointDetails;
    float TimeEfficiencyCoefficient = 0;

    DECLARE_FIELDS
};

struct EventNoticeData {
    int EventId = 0;
    std::string CustomHref;
    InformationCategory Category = InformationCategory::Information;

    FIELDS(EventId, CustomHref, Category)
};

} // namespace Shared
