#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/ExchangeMaster.h"

namespace Zav {

/// The offers of one exchange shop.
class ExchangeShopTopPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(ExchangeMaster::Row /*shop*/, std::optional<int> /*exchangeItemId*/ = {}) {
        NotBuilt("the exchange shop");
    }
};

} // namespace Zav
