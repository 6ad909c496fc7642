#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/GachaMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

/// What a gacha gives, and how likely.
class GachaDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(GachaMaster::Row /*gachaMaster*/, std::vector<GachaRateTab> /*rateTabs*/,
                     std::shared_ptr<const GachaStatus> /*status*/) {
        NotBuilt("the details of a gacha");
    }
};

} // namespace Zav
