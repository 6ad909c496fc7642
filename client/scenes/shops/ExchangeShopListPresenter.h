#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/ExchangeMaster.h"

namespace Zav {

class ExchangeShopButtonView;
class ShopCategoryCarousel;
struct ShopCategoryCarouselContext;

/// The exchange shops that are open, by category.
class ExchangeShopListPresenter : public StandardSceneBase {
  public:
    static constexpr int MusicShopId = 5; ///< the shop that stands for the song shop

    /// Opens the list on a category, or on the first one.
    static Task<> LoadAsync(std::string category = {});
    /// Opens one shop. `counts` is what `ExchangeShopTopPresenter` takes.
    static Task<> LoadShopAsync(ExchangeMaster::Row shop, std::shared_ptr<OrderedMap<int, int>> counts = nullptr);

    using StandardSceneBase::InitializeAsync;
    /// The context follows the selected category. Keep it in the initializer, so that going back finds it again.
    Task<> InitializeAsync(std::shared_ptr<ShopCategoryCarouselContext> context);

    FIELDS(_carousel, _shopView, _pollingView)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::ExchangeShop); }

  private:
    Ptr<ShopCategoryCarousel> _carousel;
    Ptr<ExchangeShopButtonView> _shopView, _pollingView;
};

} // namespace Zav
