/*
 * Defines how a grade live differs from other modes: no lane shuffle, no passive skills, and start
 * and finish requests of its own. `StartAsync` reads the run's `PlayId` from `GradeData` but does
 * not store the new one; that is left to the caller.
 */
#include "client/api/ApiClient.h"
#include "client/data/live/GradeData.h"
#include "client/data/live/LiveMode.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/services/IGradeService.h"

namespace Zav {

/// One chart of a grade run, whose HP is carried from chart to chart.
class GradeMode : public LiveMode {
  public:
    bool Applies(const LiveStartInfo& live) const override { return live.IsGrade(); }
    LiveRules GetRules(const LiveStartInfo&) const override { return {.AllowsLaneShuffle = false}; }

    PassiveSkillCards GetPassiveSkillCards(const LiveStartInfo&, int) const override { return {}; }

    std::string GetMedleyTitle(const LiveStartInfo& live) const override {
        // A grade without a name falls back to the title of an ordinary medley.
        return live.GradeMaster->Name.empty() ? LiveMode::GetMedleyTitle(live) : live.GradeMaster->Name;
    }

    Task<int64_t> StartAsync(Live live) const override {
        return ApiClient::Create<IGradeService>().StartAsync(
            {GradeData::Current().PlayId, live->GradeMaster->Id, FirstChartId(*live), live->DeckId});
    }

    /// A failed run is not reported.
    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel>,
                                 LiveFinishRequest request) const override {
        // The earlier record is read first, because it is the result of a failed run. With 0 HP
        // the request is skipped and this record is returned as it is; with 1 HP or more the
        // server's answer replaces it.
        auto record = Zarodor::Extensions::GetOrDefault(Player::Data()->ChartClearInfos, FirstChartId(*live));
        if (request.ScoreData.Hp > 0)
            record = std::make_shared<ClearInfo>(co_await ApiClient::Create<IGradeService>().FinishAsync(request));
        co_return LiveResult{.Cards = GetCards(*live), .ClearInfos = {{FirstChartId(*live), record}}};
    }
};

} // namespace Zav

LIVE_MODE(Zav::GradeMode)
