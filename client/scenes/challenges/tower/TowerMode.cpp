#include "client/api/ApiClient.h"
#include "client/data/live/DeckMode.h"
#include "shared/services/ITowerService.h"

namespace Zav {

/// A stage of a tower, with a deck of 16 cards and a score to reach.
class TowerMode : public DeckMode {
  public:
    LiveRules GetRules(const LiveStartInfo&) const override { return {.AllowsLaneShuffle = false}; }

    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel>,
                                 LiveFinishRequest request) const override {
        auto [inventory, record, stampCards] = co_await ApiClient::Create<ITowerService>().FinishAsync(request);
        co_return LiveResult{.Cards = GetCards(*live),
                             .ClearInfos = {{FirstChartId(*live), std::make_shared<ClearInfo>(record)}},
                             .Inventory = std::move(inventory),
                             .UpdatedStampCards = std::move(stampCards)};
    }

  protected:
    const ModeDeck* GetDeck(const LiveStartInfo& live) const override { return live.TowerInfo.get(); }
};

} // namespace Zav

LIVE_MODE(Zav::TowerMode)
