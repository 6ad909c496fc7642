#pragma once
#include "client/scenes/gacha/details/GachaDetailPopup.h"

namespace Zav {

class RemasterGachaSelectableMemberPanel;

/// The details of a remaster gacha. The odds are shown only after all featured cards are chosen.
class RemasterGachaDetailPopup : public GachaDetailPopup {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the tabs are ready.
    Task<> ShowAsync(GachaMaster::Row gachaMaster, std::vector<GachaRateTab> tabs, std::vector<int> pickedCards);

    MORE_FIELDS(GachaDetailPopup, copied(_remasterGachaSelectableMemberPanel))

  private:
    Ptr<RemasterGachaSelectableMemberPanel> _remasterGachaSelectableMemberPanel;
};

} // namespace Zav
