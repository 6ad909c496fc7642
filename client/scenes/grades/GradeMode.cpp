/*
 * Connects the generic live flow to a grade run, whose progress lives in the shared GradeData.
 * GetRules starts a chart with the life stored there, Prepare files the chart's model under the
 * current index, and FinishAsync stores the life that remains. StartNextAsync then advances the
 * index and opens the next chart, until IsRunOver ends the sequence and the results lead to an
 * exit.
 */
#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/score/LiveModel.h"
#include "client/scenes/grades/GradeData.h"
#include "client/scenes/grades/GradeLivePresenter.h"
#include "client/scenes/grades/GradeLiveResultDetailPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/services/IGradeService.h"

namespace Zav {

/// One chart of a grade run, whose HP is carried from chart to chart.
class GradeMode : public LiveMode {
  public:
    bool Applies(const LiveStartInfo& live) const override { return live.IsGrade(); }
    LiveRules GetRules(const LiveStartInfo& live) const override {
        const GradeMusicListMaster& grade = *live.GradeMaster;
        const GradeData& run = GradeData::Current();
        // Begin is the life left by the previous chart, while Full is the grade's maximum. A chart
        // entered with, say, 350 of 1000 HP therefore starts at 350.
        return {.Skills = LiveSkillUse::None,
                .HP = {.Begin = run.Life,
                       .Full = grade.MaxHP,
                       .Danger = 200,
                       .Changes = {grade.EvaluationRate.begin(), grade.EvaluationRate.end()},
                       .IsFatal = true},
                .AllowsAssists = false,
                .AllowsLaneShuffle = false,
                .CountsForFanActivity = false,
                .HasHighScore = false};
    }

    PassiveSkillCards GetPassiveSkillCards(const LiveStartInfo&, int) const override { return {}; }

    std::string GetMedleyTitle(const LiveStartInfo& live) const override {
        return live.GradeMaster->Name.empty() ? LiveMode::GetMedleyTitle(live) : live.GradeMaster->Name;
    }

    Task<int64_t> StartAsync(Live live) const override {
        return ApiClient::Create<IGradeService>().StartAsync(
            {GradeData::Current().PlayId, live->GradeMaster->Id, FirstChartId(*live), live->DeckId});
    }

    void Prepare(const LiveStartInfo&, const std::shared_ptr<LiveModel>& model) const override {
        GradeData& run = GradeData::Current();
        if (!run.LiveModel)
            return;
        // The slot is filled before the list goes to the total, so that its parts include this
        // chart. The count is a zero-based index, and `at` throws if it runs past the list.
        run.LiveModels.at(size_t(run.MusicCount)) = model;
        run.LiveModel->Parts = run.LiveModels;
        run.LiveModel->RefleshBaseScore(run.MusicCount);
        GradeData::SaveDiscovery();
    }

    std::shared_ptr<LiveModel> GetTotal() const override { return GradeData::Current().LiveModel; }
    std::vector<LiveRunSong> GetRun(const LiveStartInfo& live) const override {
        return GradeData::GetSongs(*live.GradeMaster);
    }
    bool IsRunOver() const override { return GradeData::Current().IsEnd(); }
    Task<> StartNextAsync(Ptr<Zarodor::Scene::IModule> results) const override {
        GradeData& run = GradeData::Current();
        // Advances first, because Prepare uses the count as the index for the next chart's model.
        // If opening throws, a count that went from 1 to 2 goes back to 1, provided that `results`
        // is not null.
        ++run.MusicCount;
        try {
            co_await LiveStart::OpenAsync<GradeLivePresenter>(results, run.CurrentStartInfo());
        } catch (...) {
            if (results) // so that another attempt starts the same chart
                --run.MusicCount;
            throw;
        }
    }
    Task<> ShowRunAsync(ScoreViewType type) const override {
        co_await ShowPopupAsync<GradeLiveResultDetailPopup>(type);
    }

    /// A failed run is not reported.
    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel> model,
                                 LiveFinishRequest request) const override {
        // The stored record is the fallback: a run that ended without HP sends nothing, so the
        // results are built from the earlier record, if there is one.
        auto record = Zarodor::Extensions::GetOrDefault(Player::Data()->ChartClearInfos, FirstChartId(*live));
        if (request.ScoreData.Hp > 0)
            record = std::make_shared<ClearInfo>(co_await ApiClient::Create<IGradeService>().FinishAsync(request));
        // Set after the request, so a request that throws leaves the old life in place. GetRules
        // reads this value for the next chart.
        GradeData::Current().Life = model->HP();
        co_return LiveResult{.Cards = GetCards(*live), .ClearInfos = ConvertClearInfoToClearInfos(record, *live)};
    }

    LiveResultStep GetNextStep(const LiveResult&) const override {
        return IsRunOver() ? LiveResultStep::Exits : LiveResultStep::NextLive;
    }
    std::vector<std::string> GetShareTexts(const LiveStartInfo& live, ClearRank rank) const override {
        using Text = DefinedGameTextType;
        if (rank == ClearRank::NotClear)
            return {live.GradeMaster->Name, ToText(Text::ShareGradeResultFail)};
        // The count is zero-based, so a run standing at count 1 is announced as chart 2.
        return {live.GradeMaster->Name,
                IsRunOver() ? ToText(Text::ShareGradeResultSuccess)
                            : Format(Text::ShareGradeResultPlaying, GradeData::Current().MusicCount + 1)};
    }
    bool HasExit(LiveResultExit exit, const LiveResultData& result) const override {
        return exit != LiveResultExit::Recommendations && exit != LiveResultExit::Home &&
               LiveMode::HasExit(exit, result);
    }
};

} // namespace Zav

LIVE_MODE(Zav::GradeMode)
