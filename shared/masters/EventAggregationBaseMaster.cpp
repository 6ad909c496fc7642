/*
 * Answers what belongs to one way of scoring in an event: its dates, starting cost, display name
 * and rewards. Dates and cost draw on the owning event, reached through EventId. The reward
 * methods filter a whole reward table on each call through Find and then order the result with
 * Sorted. Own rewards match on AggregationId, shared ones on a template id, and both are merged
 * before sorting.
 */
#include "shared/masters/EventAggregationBaseMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/masters/StockMaster.h"

using namespace Shared;

MASTER(EventAggregationBaseMaster)
MASTER(EventAggregationTermMaster)

namespace Shared {
namespace {

template <class T, class F> std::vector<RowOf<T>> Find(F belongs) { return T::Where(belongs).ToList(); }

// The sort is stable, so rows with equal values keep the order in which they came.
// GetEventAllPlayerPointRewardMasters needs this to sort by two columns.
template <class T, class V> std::vector<RowOf<T>> Sorted(std::vector<RowOf<T>> rows, V T::* column) {
    std::ranges::stable_sort(rows, {}, [=](auto& row) { return (*row).*column; });
    return rows;
}

} // namespace

// A term row replaces both dates together; a single date missing from it is not filled in from the
// event.
DateTime EventAggregationBaseMaster::StartDate() const {
    auto term = EventAggregationTermMaster::GetOrDefault(Id);
    return term ? term->StartDate : Event()->StartDate;
}
DateTime EventAggregationBaseMaster::ReceptionCloseDate() const {
    auto term = EventAggregationTermMaster::GetOrDefault(Id);
    return term ? term->ReceptionCloseDate : Event()->ReceptionCloseDate;
}

std::optional<LiveStartStockInfo> EventAggregationBaseMaster::GetStockInfo() const {
    auto event = Event();
    const bool isSpecialRaid = RaidSpecialBossMaster::OfBoss(Id) != nullptr;
    // An amount of 0 means that starting is free. Growth events never charge here, and a raid
    // charges only if this aggregation has a special boss.
    if (event->StockAmountPerUse == 0 || event->Type == EventType::Growth ||
        (event->Type == EventType::Raid && !isSpecialRaid))
        return {};
    // A special raid charges the fixed amount, without the choice to spend a multiple of it.
    return LiveStartStockInfo{StockMaster::Get(event->StockId), event->StockAmountPerUse, !isSpecialRaid};
}

// Several medleys in one event may share a point type, so the setlist's name goes in front.
// Setlists are keyed by aggregation, which is why Id finds the right one.
std::string EventAggregationBaseMaster::GetName() const {
    if (AggregationType == EventAggregationType::Highscore && Event()->Type == EventType::Medley)
        if (auto setlist = EventMedleySetlistMaster::GetOrDefault(Id))
            return setlist->Name + " " + PointTypeName;
    return PointTypeName;
}

std::string EventAggregationBaseMaster::GetPointTypeIconPath() const {
    return "ondemand/event/point_type_icon/" + PointTypeIconName + ".png";
}

std::vector<RowOf<EventPointRewardMaster>> EventAggregationBaseMaster::GetEventPointRewardMasters() const {
    // Rows without a template have TemplateId 0, so without the check for a nonzero id an
    // aggregation with no template would collect all of them.
    auto rewards = Find<EventPointRewardMaster>(
        [this](auto& row) { return PointRewardTemplateId && row->TemplateId == PointRewardTemplateId; });
    // Rewards bound to one club are left out here; GetEventRavePointRewardMasters returns those.
    std::ranges::copy(
        Find<EventPointRewardMaster>([this](auto& row) { return row->AggregationId == Id && !row->ClubId; }),
        std::back_inserter(rewards));
    // Sorting comes after merging, so shared and own rewards interleave by points. At equal points
    // the shared ones stay first.
    return Sorted(std::move(rewards), &EventPointRewardMaster::RequiredPoint);
}

// Club 0 selects the aggregation's own rewards that are bound to no club. Template rewards are not
// included.
std::vector<RowOf<EventPointRewardMaster>>
EventAggregationBaseMaster::GetEventRavePointRewardMasters(int clubId) const {
    return Sorted(Find<EventPointRewardMaster>(
                      [=, this](auto& row) { return row->AggregationId == Id && row->ClubId == clubId; }),
                  &EventPointRewardMaster::RequiredPoint);
}

// Own rewards without a season come first and the shared ones are appended, so own rewards lead
// where both start at the same rank.
std::vector<RowOf<EventRankingRewardMaster>> EventAggregationBaseMaster::GetEventRankingRewardMasters() const {
    auto rewards = GetEventRaveShiftRankingRewardMasters();
    std::ranges::copy(Find<EventRankingRewardMaster>([this](auto& row) {
                          return RankingRewardTemplateId && row->TemplateId == RankingRewardTemplateId;
                      }),
                      std::back_inserter(rewards));
    return Sorted(std::move(rewards), &EventRankingRewardMaster::HighestRanking);
}

std::vector<RowOf<EventRankingRewardMaster>> EventAggregationBaseMaster::GetEventRaveShiftRankingRewardMasters() const {
    return GetEventRaveSplitRankingRewardMasters(0);
}

std::vector<RowOf<EventRankingRewardMaster>>
EventAggregationBaseMaster::GetEventRaveSplitRankingRewardMasters(int seasonId) const {
    return Sorted(Find<EventRankingRewardMaster>(
                      [=, this](auto& row) { return row->AggregationId == Id && row->SeasonId == seasonId; }),
                  &EventRankingRewardMaster::HighestRanking);
}

// Sorts by the secondary column first, then by the flag, where false precedes true. A repeated
// reward at 100 and single ones at 500 and 200 come out as 200, 500, then the repeated 100.
std::vector<RowOf<EventAllPlayerRewardMaster>> EventAggregationBaseMaster::GetEventAllPlayerPointRewardMasters() const {
    auto rewards = Sorted(Find<EventAllPlayerRewardMaster>([this](auto& row) { return row->AggregationId == Id; }),
                          &EventAllPlayerRewardMaster::RequiredPoints);
    return Sorted(std::move(rewards), &EventAllPlayerRewardMaster::IsRepeatedReward);
}

} // namespace Shared
