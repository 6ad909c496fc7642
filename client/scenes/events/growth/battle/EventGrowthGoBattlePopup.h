#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/GrowthMasters.h"

namespace Zav {

/// Announces the opponent that waits on the block. The player goes on to choose a song, or leaves to the event top.
class EventGrowthGoBattlePopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(GrowthBattleEnemyMaster::Row, EventMaster::Row) {
        NotBuilt("the announcement of a growth battle");
    }
    /// The player wants to choose a song.
    const Event<>& OnGoLive() const { return _onGoLive; }

  private:
    Event<> _onGoLive{*this};
};

} // namespace Zav
