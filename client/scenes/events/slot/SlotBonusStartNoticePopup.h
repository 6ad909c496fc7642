#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// Tells the player that a bonus time has begun, and offers the way to the songs.
class SlotBonusStartNoticePopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup has closed; at once if the player does not want to see it again.
    Task<> ShowAsync(EventMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _toggle)

  private:
    Ptr<Toggle> _toggle; ///< "don't show again"
};

} // namespace Zav
