/*
 * Supplies the rules, server calls and results for a live on a tower floor. StartAsync checks the
 * server's best scores and may mark the floor as cleared, FinishAsync sends the result, and
 * ShowRewardPopup then decides whether the first clear is to be celebrated. These steps share the
 * start info's TowerInfo, which also serves as the deck.
 */
#include "client/api/ApiClient.h"
#include "client/data/live/LiveStartTowerInfo.h"
#include "client/live/modes/allstar/AllStarMode.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/score/LiveModel.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/ITowerService.h"

namespace Zav {

/// A stage of a tower, with a deck of 16 cards and a score to reach.
class TowerMode : public AllStarMode {
  public:
    LiveRules GetRules(const LiveStartInfo&) const override {
        return {.Skills = LiveSkillUse::All,
                .Goal = LiveGoal::Target,
                .Cutins = LiveCutins::AllStar,
                .AllowsLaneShuffle = false,
                .RetireQuestion = {},
                .HasScoreRank = false,
                .CountsForFanActivity = false,
                .HasHighScore = false,
                .TopRank = ScoreRank::S};
    }
    int GetTargetScore(const LiveStartInfo& live) const override { return live.TowerInfo->Master->TargetScore; }

    // Reaching the target exactly is a success: with a target of 100000, a score of 100000 passes
    // and 99999 fails.
    LiveFinishType GetFinishType(const LiveStartInfo& live, const ScoreData& score) const override {
        return score.Score < GetTargetScore(live) ? LiveFinishType::MissionFailed : LiveFinishType::MissionSuccess;
    }

    std::vector<int> GetClothIds(const LiveStartInfo& live) const override {
        return ChooseClothIds(GetCards(live), true);
    }

    Task<int64_t> StartAsync(Live live) const override {
        const auto service = ApiClient::Create<ITowerService>();
        // This shares ownership of the live's TowerInfo, so the status set below is also seen by
        // later steps that read the same live.
        const auto floor = live->TowerInfo;
        // The player may have cleared the floor since it was chosen, and then come back to the deck.
        const auto best = co_await service.GetHighScoresAsync(floor->Master->TowerId);
        // The scores are keyed by the floor's order. The status has to be settled before the live
        // starts, because afterwards the best score could include this very attempt.
        if (Zarodor::Extensions::GetOrDefault(best, floor->Master->Order) >= floor->Master->TargetScore)
            floor->Status = TowerStageStatus::Cleared;
        co_return co_await service.StartAsync(floor->ToRequest(FirstChartId(*live)));
    }
    Task<LiveResult> FinishAsync(Live live, std::shared_ptr<const LiveModel>,
                                 LiveFinishRequest request) const override {
        auto [inventory, record, stampCards] = co_await ApiClient::Create<ITowerService>().FinishAsync(request);
        co_return LiveResult{.Cards = GetCards(*live),
                             .ClearInfos = ConvertClearInfoToClearInfos(std::make_shared<ClearInfo>(record), *live),
                             .Inventory = std::move(inventory),
                             .UpdatedStampCards = std::move(stampCards)};
    }

    bool HasExit(LiveResultExit exit, const LiveResultData&) const override { return exit == LiveResultExit::Return; }
    /// A floor pays once, for its first clear.
    void ShowRewardPopup(const LiveResultData& result) const override {
        const LiveStartTowerInfo& floor = *result.LiveStartInfo->TowerInfo;
        // Status still describes the floor before this live, as FinishAsync does not update it. A
        // player who passes a floor for the first time therefore gets the popup, while a repeated
        // clear or a failed attempt shows nothing.
        if (result.LiveModel->Score() < floor.Master->TargetScore || floor.Status == TowerStageStatus::Cleared)
            return;
        std::vector<Reward> rewards;
        for (const auto& row : floor.Master->Rewards())
            rewards.push_back(ToReward(*row));
        RewardListPopup::ShowAsync(Format(DefinedGameTextType::QuestRewardTitleFormat, floor.Master->StageName()), "",
                                   std::move(rewards))
            .Forget();
    }

  protected:
    // The pointer does not own the deck, so it must not be used after the live's TowerInfo is
    // gone.
    const ModeDeck* GetDeck(const LiveStartInfo& live) const override { return live.TowerInfo.get(); }
};

} // namespace Zav

LIVE_MODE(Zav::TowerMode)
