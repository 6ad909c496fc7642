#include "client/api/ApiClient.h"
#include "client/data/live/DeckMode.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/player/Club.h"
#include "shared/services/IEventRaidService.h"

namespace Zav {

/// What a boss brings to a live, whatever deck it is played with.
template <class Mode> class WithRaidBoss : public Mode {
  public:
    std::shared_ptr<Shared::Club> GetClub(const LiveStartInfo& live) const override {
        return live.RaidBossMaster->GetClub();
    }
    int GetEventAggregationId(const LiveStartInfo& live) const override { return live.RaidBossMaster->Id; }
    const IParameterBonusMaster* GetParameterBonus(const LiveStartInfo& live) const override {
        return live.RaidBossMaster.get();
    }
};

/// A live against a raid boss with a deck of the player.
class RaidMode : public WithRaidBoss<LiveMode> {
  public:
    bool Applies(const LiveStartInfo& live) const override { return live.IsRaid() && !live.IsRaidAllStar(); }
};

/// A live against a special raid boss with a deck of 16 cards.
class RaidAllStarMode : public WithRaidBoss<DeckMode> {
  public:
    /// The server chooses them.
    OrderedMap<int, int> GetClubItems(const LiveStartInfo& live) const override { return live.ClubEffectItemIds; }

    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel>,
                                 LiveFinishRequest request) const override {
        auto answer = co_await ApiClient::Create<IEventRaidService>().FinishRaidAllStarLiveAsync(request);
        co_return LiveResult{.Rewards = std::move(answer.Rewards),
                             .Cards = GetCards(*live),
                             .ClearInfos = {{FirstChartId(*live), answer.ClearInfo}},
                             .EventData = std::move(answer.EventData),
                             .Inventory = std::move(answer.Inventory),
                             .UpdatedStampCards = std::move(answer.UpdatedStampCards)};
    }

  protected:
    const ModeDeck* GetDeck(const LiveStartInfo& live) const override { return live.RaidAllStarInfo.get(); }
};

} // namespace Zav

LIVE_MODE(Zav::RaidMode)
LIVE_MODE(Zav::RaidAllStarMode)
