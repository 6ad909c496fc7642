#pragma once
#include "client/live/results/events/LiveResultEventModuleBase.h"

namespace Zav {

class RaidResultViewBase;

/// The raid boss that a live has attacked, with what the event counts beside its points.
class LiveResultEventRaidModule : public LiveResultEventModuleBase {
  public:
    static bool HasResult(const EventRaidData& data) { return data.TargetBossInfo.has_value(); }

    using LiveResultEventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventRaidData> data, LiveResultEventContext context);
    Task<> AnimateResultAsync(CancellationToken skip) override;

    DECLARE_FIELDS

  private:
    Ptr<RaidResultViewBase> _normalView, _specialView, _localPointView, _currentView;
    bool _isAnimated = true;
};

} // namespace Zav
