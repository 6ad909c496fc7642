#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/ExchangeMaster.h"

namespace Zav {

class ExchangeShopButtonView;
class ShopCategoryCarousel;
struct ShopCategoryCarouselContext;

/// Lists the open exchange shops by category.
class ExchangeShopListPresenter : public StandardSceneBase {
  public:
    static constexpr int MusicShopId = 5; ///< the row that represents the song shop

    /// Opens the list with a category; by default the first one.
    static Task<> LoadAsync(std::string category = {});
    /// Opens one shop. `counts` is passed to `ExchangeShopTopPresenter`.
    static Task<> LoadShopAsync(ExchangeMaster::Row shop, std::shared_ptr<OrderedMap<int, int>> counts = nullptr);

    using StandardSceneBase::InitializeAsync;
    /// The context stores the selected category. Keep it in the initializer, so that it is restored when the player
    /// returns.
    Task<> InitializeAsync(std::shared_ptr<ShopCategoryCarouselContext> context);

    FIELDS(_carousel, _shopView, _pollingView)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::ExchangeShop); }

  private:
    Ptr<ShopCategoryCarousel> _carousel;
    Ptr<ExchangeShopButtonView> _shopView, _pollingView;
};

} // namespace Zav
