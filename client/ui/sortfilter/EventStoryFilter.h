#pragma once
#include "client/ui/sortfilter/SortFilterPopup.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// One entry of the list of event stories.
struct EventStorySelectModel {
    Shared::EventMaster::Row EventMaster;
    int EpisodeAverageRating = 0;
    int CommentCount = 0;
};

ENUM(EventStoryFilterCategory, ReadStatus NAMED("Read Status"), EventStoryType NAMED("Category"))
/// Event stories cannot be sorted.
using EventStorySortDummyType = FakeEnum;

struct EventStoryFilterSaveData : SortFilterSaveData<EventStoryFilterSaveData> {
    static constexpr int Version = 1;

    bool IsLatestVersion() const { return SaveVersion == Version; }

    int SaveVersion = 0;
    FIELDS(SaveVersion, SortFilterSetting)
};

/// Filters event stories by their read status and by event type.
class EventStoryFilterModel final : public SortFilterModel<EventStorySelectModel> {
  public:
    explicit EventStoryFilterModel(std::vector<EventStorySelectModel> models);
};

class EventStorySortFilterView
    : public SortFilterViewBase<EventStoryFilterCategory, EventStorySortDummyType, EventStorySelectModel> {};

class EventStoryFilterPopup : public SortFilterPopup<EventStorySortFilterView, EventStoryFilterCategory,
                                                     EventStorySortDummyType, EventStorySelectModel> {
  protected:
    GameText PopupTitle() const override { return DefinedGameTextType::OtherFilter; }
};

} // namespace Zav
