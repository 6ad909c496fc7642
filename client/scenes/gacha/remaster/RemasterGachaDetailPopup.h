#pragma once
#include "client/scenes/gacha/details/GachaDetailPopup.h"

namespace Zav {

class RemasterGachaSelectableMemberPanel;

/// What a remaster gacha gives. There are no odds until every pickup card is chosen.
class RemasterGachaDetailPopup : public GachaDetailPopup {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when its tabs work.
    Task<> ShowAsync(GachaMaster::Row gachaMaster, std::vector<GachaRateTab> tabs, std::vector<int> pickedCards);

    MORE_FIELDS(GachaDetailPopup, copied(_remasterGachaSelectableMemberPanel))

  private:
    Ptr<RemasterGachaSelectableMemberPanel> _remasterGachaSelectableMemberPanel;
};

} // namespace Zav
