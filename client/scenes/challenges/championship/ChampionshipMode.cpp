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
        return {.Skills = LiveSkillUse::None,
                .Goal = LiveGoal::Accuracy,
                .HP = {.Begin = LiveHP::Unlimited, .IsShown = false},
                .AllowsLaneShuffle = false,
                .UsesOverwriteData = true,
                .RetireQuestion = DefinedGameTextType::LiveChampionshipRetireConfirm};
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

    int GetHighScore(const LiveStartInfo& live, ScoreViewType) const override {
        return live.ChampionshipInfo->HighScore;
    }
    bool HasExit(LiveResultExit exit, const LiveResultData& result) const override {
        return exit != LiveResultExit::Recommendations && exit != LiveResultExit::Home &&
               LiveMode::HasExit(exit, result);
    }
};

} // namespace Zav

LIVE_MODE(Zav::ChampionshipMode)
