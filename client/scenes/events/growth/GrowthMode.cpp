#include "client/api/ApiClient.h"
#include "client/data/live/DeckMode.h"
#include "shared/services/ILiveService.h"

namespace Zav {

/// A battle of a growth event, with the members that were trained on its map.
class GrowthMode : public DeckMode {
  public:
    LiveRules GetRules(const LiveStartInfo&) const override { return {.AllowsLaneShuffle = false}; }
    int GetEventAggregationId(const LiveStartInfo& live) const override {
        const auto enemy = live.GrowthInfo->BattleEnemyMaster();
        return enemy ? enemy->AggregationId : 0;
    }

    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel>,
                                 LiveFinishRequest request) const override {
        auto result = co_await ApiClient::Create<ILiveService>().FinishAsync(request);
        if (result.Cards.empty())
            result.Cards = GetCards(*live);
        co_return result;
    }

  protected:
    const ModeDeck* GetDeck(const LiveStartInfo& live) const override { return live.GrowthInfo.get(); }
};

} // namespace Zav

LIVE_MODE(Zav::GrowthMode)
