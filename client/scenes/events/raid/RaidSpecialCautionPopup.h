#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class RaidSpecialGauge;

/// Tells the player that the special boss of a raid can be challenged.
class RaidSpecialCautionPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup has closed. It only opens when the player's points have just become enough.
    static Task<> ShowConfirmAsync(EventMaster::Row master);
    Task<> ShowAsync(EventMaster::Row master);
    using ZavPopupContentBase::ShowAsync;

    MORE_FIELDS(ZavPopupContentBase, _skipCautionToggle, _currentPointText, _canChallengeText, _raidSpecialGauge)

  private:
    Ptr<Toggle> _skipCautionToggle;
    Ptr<Label> _currentPointText, _canChallengeText;
    Ptr<RaidSpecialGauge> _raidSpecialGauge;
};

} // namespace Zav
