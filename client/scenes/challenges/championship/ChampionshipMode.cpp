#include "client/api/ApiClient.h"
#include "client/data/live/LiveMode.h"
#include "shared/masters/ChampionshipSetlistMaster.h"
#include "shared/services/IChampionshipService.h"

namespace Zav {

/// A set list of the championship. Only the accuracy counts, so skills and HP have no effect.
class ChampionshipMode : public LiveMode {
  public:
    bool Applies(const LiveStartInfo& live) const override { return live.IsChampionship(); }
    LiveRules GetRules(const LiveStartInfo&) const override {
        return {.AllowsLaneShuffle = false, .UsesOverwriteData = true};
    }

    PassiveSkillCards GetPassiveSkillCards(const LiveStartInfo&, int) const override { return {}; }

    std::string GetMedleyTitle(const LiveStartInfo& live) const override {
        const auto setlist = live.ChampionshipInfo->Master();
        return setlist ? setlist->Name : LiveMode::GetMedleyTitle(live);
    }

    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel>,
                                 LiveFinishRequest request) const override {
        co_await ApiClient::Create<IChampionshipService>().FinishAsync(request);
        co_return LiveResult{.Cards = GetCards(*live)};
    }
};

} // namespace Zav

LIVE_MODE(Zav::ChampionshipMode)
