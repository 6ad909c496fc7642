#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

class GachaResultInfoPanel;

/// Lists the cards of the accepted result.
class GachaResultSelectedCardsPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup is closed. A negative `sequence` hides the number of the result.
    Task<> ShowAsync(GachaResponse response, std::vector<GachaCard> drawCards, GachaDrawMaster::Row drawMaster,
                     GameText title, int sequence);

    MORE_FIELDS(ZavPopupContentBase, _infoPanel)

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<GachaResultInfoPanel> _infoPanel;
};

} // namespace Zav
