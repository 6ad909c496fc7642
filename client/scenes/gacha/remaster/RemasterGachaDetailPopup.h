#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/masters/GachaMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

/// What a remaster gacha gives with the chosen pickup cards, and how likely.
class RemasterGachaDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(GachaMaster::Row /*gachaMaster*/, std::vector<GachaRateTab> /*rateTabs*/,
                     std::vector<int> /*selectedCards*/) {
        NotBuilt("the details of a remaster gacha");
    }
};

} // namespace Zav
