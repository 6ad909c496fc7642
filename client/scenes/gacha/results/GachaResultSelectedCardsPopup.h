#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

/// Shows the cards that a decision has brought.
class GachaResultSelectedCardsPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed. `sequence` is -1 for a gacha with a single result.
    Task<> ShowAsync(GachaResponse /*response*/, std::vector<GachaCard> /*drawCards*/,
                     GachaDrawMaster::Row /*drawMaster*/, GameText /*title*/, int /*sequence*/) {
        NotBuilt("the cards of a decided draw");
    }
};

} // namespace Zav
