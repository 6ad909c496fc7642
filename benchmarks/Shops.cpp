#include "benchmarks/SampleGame.h"
#include "client/scenes/shops/ExchangeShopListPresenter.h"
#include "client/scenes/shops/ExchangeShopTopPresenter.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "shared/masters/StockMaster.h"

namespace Zav {
namespace {

/// The game with 1,000 shops, of which the first has 1,000 offers and the others one each. Their banners do not exist,
/// which is logged once for each that is seen.
class ManyShops : public SampleGame {
  public:
    void SetUp(benchmark::State& state) override {
        SampleGame::SetUp(state);
        constexpr int Count = 1000, Rewards[] = {101, 102, 103, 201, 601};
        OrderedMap<int, ExchangeMaster> shops;
        OrderedMap<int, ExchangeItemMaster> offers;
        const auto add = [&](int shopId) {
            ExchangeItemMaster offer;
            offer.Id = int(offers.size()) + 1;
            offer.ExchangeId = shopId;
            offer.RewardCategory = RewardCategory::Stock;
            offer.RewardId = Rewards[offers.size() % std::size(Rewards)];
            offer.RewardAmount = 1;
            offer.RequiredStockId1 = StockMaster::CoinId;
            offer.RequiredAmount1 = 10;
            offer.EndDate = DateTime::Max();
            offers[offer.Id] = offer;
        };
        for (int id = 101; id <= 100 + Count; ++id) {
            ExchangeMaster shop;
            shop.Id = id;
            shop.Name = Format("Shop {0}", id);
            shop.CategoryName = Format("Category {0}", id % 10);
            shop.IsTabVisible = true;
            shops[id] = shop;
            add(id);
        }
        while (offers.size() < 2 * Count)
            add(101);
        WriteTable(shops);
        WriteTable(offers);
        Zarodor::AssetManagement::MasterLoader::ClearCacheAll();
    }

    /// Measures the whole way, from the tap until the screen has faded in. The shared modules and pictures are loaded.
    void Measure(benchmark::State& state, const std::function<Task<>()>& open) {
        Run(open());
        for (auto _ : state)
            Run(open());
    }
};

/// The budget is 100 ms.
BENCHMARK_DEFINE_F(ManyShops, OpenList)(benchmark::State& state) {
    Measure(state, [] { return ExchangeShopListPresenter::LoadAsync(); });
}
BENCHMARK_REGISTER_F(ManyShops, OpenList)->Unit(benchmark::kMillisecond);

/// The budget is 100 ms.
BENCHMARK_DEFINE_F(ManyShops, OpenShop)(benchmark::State& state) {
    Measure(state, [] { return ExchangeShopListPresenter::LoadShopAsync(ExchangeMaster::Get(101)); });
}
BENCHMARK_REGISTER_F(ManyShops, OpenShop)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Zav
