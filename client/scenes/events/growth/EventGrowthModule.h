#pragma once
#include "client/scenes/events/EventInfoView.h"
#include "client/scenes/events/EventPanels.h"
#include "client/scenes/events/growth/EventGrowthMapButton.h"
#include "shared/events/EventGrowth.h"

namespace Zav {

/// The growth event's part of the event top: the way to the map, and to the SD cards that remain of a run. It is shown
/// until the event is over, because SD cards can be used for so long.
class EventGrowthModule : public EventModuleBase {
  public:
    static bool IsOpen(const EventMaster& event, DateTime now);

    using EventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventGrowthData> data, EventPanelContext context);
    /// Asks for open choices, then points at the map button on the first visit.
    Task<> OpenTaskAsync() override;
    void TryToShowTutorial();

    FIELDS(_parameterOverwriteButton, _mapButton, _aggregateImage, _resultAnnouncementImage)

  private:
    Ptr<Button> _parameterOverwriteButton;
    Ptr<EventGrowthMapButton> _mapButton;
    Ptr<GameObject> _aggregateImage, _resultAnnouncementImage; ///< for the phases after the last run

    EventMaster::Row _master;
    std::shared_ptr<EventGrowthData> _data;
};

/// Also shows the player's latest achievement in these events.
class EventGrowthInfoView : public EventInfoView {
  public:
    void SetEventData(EventMaster::Row event, const EventInfo& info) override;
    /// Shows what the titles of the achievements have in brackets.
    void SetAchievement(std::span<const int> clearedAchievementIds);

    MORE_FIELDS(EventInfoView, _achievementName)

  private:
    Ptr<Label> _achievementName; ///< shown with its parent
};

} // namespace Zav
