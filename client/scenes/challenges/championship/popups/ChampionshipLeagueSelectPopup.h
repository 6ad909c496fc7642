#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "shared/masters/ChampionshipMaster.h"

namespace Zav {

/// Asks whether the player really wants that league, and joins it.
class ChampionshipLeagueSelectPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(ChampionshipLeagueMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _confirmText, _leagueSummaryButton)

  private:
    Ptr<Label> _confirmText;
    Ptr<Button> _leagueSummaryButton;
};

} // namespace Zav
