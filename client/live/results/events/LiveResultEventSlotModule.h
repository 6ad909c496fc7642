#pragma once
#include "client/live/results/events/LiveResultEventModuleBase.h"

namespace Zav {

class LiveResultEventSlotPointView;
class SlotCommonView;

/// The medals that a live has earned for the slot machine.
class LiveResultEventSlotModule : public LiveResultEventModuleBase {
  public:
    using LiveResultEventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventSlotData> eventSlotData, LiveResultEventContext context);
    /// Also offers to extend a bonus time that has just ended.
    Task<> ShowAsync(CancellationToken skip) override;
    Task<> AnimateResultAsync(CancellationToken skip) override;

    FIELDS(_liveResultEventSlotPointView, _slotCommonView)

  private:
    Ptr<LiveResultEventSlotPointView> _liveResultEventSlotPointView;
    Ptr<SlotCommonView> _slotCommonView;

    EventMaster::Row _master;
    std::shared_ptr<LiveResultData> _resultData;
    float _animDuration = 0;
};

} // namespace Zav
