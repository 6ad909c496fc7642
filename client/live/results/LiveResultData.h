#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"
#include "shared/masters/EventAggregationBaseMaster.h"

namespace Zav {

class LiveModel;
struct LiveResultExpModel;
struct LiveStartInfo;
struct MultiScoreData;

/// The result of a live, passed from one result screen to the next.
struct LiveResultData {
    std::shared_ptr<Zav::LiveStartInfo> LiveStartInfo;
    std::shared_ptr<Zav::LiveModel> LiveModel;
    Shared::LiveFinishRequest LiveFinishRequest;
    Shared::LiveResult LiveResult;
    std::shared_ptr<MultiScoreData> MultiScore; ///< null for a single player
    std::optional<LiveStartStockInfo> StockUseInfo;
    OrderedMap<int, int64_t> AchievementRewards; ///< of a set in the DJ simulator, by stock

    // The values before the live:
    int PrevTotalRating = 0;
    int PrevMusicRating = 0;
    int PrevMonthlyRating = 0;                     ///< always 0
    ClearRank PrevClearRank = ClearRank::NotClear; ///< for a single chart
    OrderedMap<int, int> PrevStocks;

    // Kept for a player who returns to a result screen:
    std::shared_ptr<const LiveResultExpModel> Experience; ///< once `Player` has it
    std::set<std::string> ShownSteps;                     ///< those that are not repeated
    /// In a series from its start, otherwise once the score screen has compared them.
    std::map<ScoreViewType, int> PrevHighScores;

    int MusicRating() const {
        return LiveResult.ChartHighScoreRating ? LiveResult.ChartHighScoreRating->HighScoreRating : 0;
    }
    /// Creates `Experience`, which stores it in `Player`, unless that was done.
    void StoreExperience();
    bool IsMedley() const;
    /// Whether it was a medley from the player's own club.
    bool IsMyDJBoothMedley() const;
    /// Whether it is the total of a finished grade run.
    bool IsGradeTotal() const;
    /// The score that the live is measured by.
    ScoreViewType MainScoreType() const;
    /// Empty when the live does not show a technical score.
    std::optional<int> ShownTechnicalScore() const;

    /// Sends the finish call and applies its result to the player's record. A live without a play id gets a mock
    /// result.
    static Task<std::shared_ptr<LiveResultData>> CreateAsync(std::shared_ptr<Zav::LiveStartInfo> liveStartInfo,
                                                             std::shared_ptr<Zav::LiveModel> liveModel,
                                                             std::shared_ptr<MultiScoreData> multiScore,
                                                             Shared::LiveFinishRequest request);
    /// For results of the DJ simulator, which has its own finish call. Sends nothing, but stores the experience and the
    /// songs' records.
    static std::shared_ptr<LiveResultData> CreateFromDJSimulator(Shared::LiveResult result, bool isRehearsal,
                                                                 DateTime prevStartDate);
    /// Random values, for developing the result screens.
    static std::shared_ptr<LiveResultData> CreateMock(bool isGrowth = false, bool isRave = false,
                                                      bool isSugoroku = false);
};

} // namespace Zav
