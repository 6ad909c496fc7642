#pragma once
#include "client/scenes/events/EventPanels.h"

namespace Zav {

class EventSlotBonusTimeView;
class LiveButton;
class SlotCommonView;

/// The slot event's part of the event top: the way to the machine, and to the songs that earn its medals.
class EventSlotModule : public EventModuleBase {
  public:
    using EventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventSlotData> data, EventPanelContext context);

    /// Medals can be spent until the event is over.
    static bool IsOpen(const EventMaster& event, DateTime now);

    FIELDS(_liveButton, _slotCommonView, _bonusTimeView, _aggregateImage, _resultAnnouncementImage)

  private:
    Ptr<LiveButton> _liveButton;
    Ptr<SlotCommonView> _slotCommonView;
    Ptr<EventSlotBonusTimeView> _bonusTimeView;
    Ptr<GameObject> _aggregateImage, _resultAnnouncementImage; ///< shown while points are counted, and with the results
};

} // namespace Zav
