#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

struct ShopCategoryCarouselContext;

/// The list of all exchange shops.
class ExchangeShopListPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    /// Without a context it opens on the default category.
    Task<> InitializeAsync(std::shared_ptr<ShopCategoryCarouselContext> /*context*/) {
        NotBuilt("the list of exchange shops");
    }
};

} // namespace Zav
