/*
 * Builds the filter choices for event stories and connects them to the saved selection. The
 * constructor loads the shared record, converts it if its version differs, and passes the models,
 * record and two filter groups to Initialize.
 */
#include "client/ui/sortfilter/EventStoryFilter.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "shared/masters/ChapterEpisodeMasters.h"

TYPE_NAME(Zav::EventStoryFilterSaveData)
COMPONENT(Zav::EventStorySortFilterView)
COMPONENT(Zav::EventStoryFilterPopup)

namespace Zav {
namespace {

using Item = FilterItem<EventStorySelectModel>;

Item ByReadStatus(std::string name, bool isUnread) {
    // The test runs when the list is filtered, so it uses the player data and time of that moment.
    return {std::move(name), [isUnread](const EventStorySelectModel& entry) {
                return isUnread == HasNewEpisode(entry.EventMaster->GetEpisodes(), *Player::Data(),
                                                 std::numeric_limits<int>::max(), DateTimeHelper::Now());
            }};
}

Item ByStoryType(std::string name, EventStoryFilterType type) {
    return {std::move(name),
            [type](const EventStorySelectModel& entry) { return entry.EventMaster->StoryFilterType == type; }};
}

void ConvertVersion(EventStoryFilterSaveData& saveData) {
    // Version 0 or a missing setting gets position 0 in both groups; a setting with another
    // version is kept and only restamped.
    if (saveData.SaveVersion == 0 || !saveData.SortFilterSetting)
        saveData.SortFilterSetting = SortFilterSetting(
            0, SortDirection::Ascending, FilterSelections(ValuesOf<EventStoryFilterCategory>().size(), {0}));
    saveData.SaveVersion = EventStoryFilterSaveData::Version;
    saveData.Save();
}

} // namespace

EventStoryFilterModel::EventStoryFilterModel(std::vector<EventStorySelectModel> models) {
    const auto saveData = EventStoryFilterSaveData::LoadShared();
    // Must come before Initialize, which checks the stored setting.
    if (!saveData->IsLatestVersion())
        ConvertVersion(*saveData);
    // Selections are saved as positions: after the "all" item at 0, "Read" is 1 and "Unread" is 2.
    // Reordering would change what saved selections mean.
    const FilterGroup<EventStorySelectModel> readStatus{ByReadStatus("Read", false), ByReadStatus("Unread", true)};
    const FilterGroup<EventStorySelectModel> storyType{
        ByStoryType("Relations", EventStoryFilterType::Relation),
        ByStoryType("Collaboration", EventStoryFilterType::Collaboration),
        ByStoryType("Other", EventStoryFilterType::None)};
    Initialize(std::move(models), saveData, {}, {readStatus, storyType});
}

} // namespace Zav
