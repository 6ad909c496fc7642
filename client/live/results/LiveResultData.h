#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveResult.h"
#include "shared/masters/EventAggregationBaseMaster.h"

namespace Zav {

class LiveModel;
struct LiveStartInfo;
struct MultiScoreData;

/// The result of a live, passed from one result screen to the next.
struct LiveResultData {
    std::shared_ptr<Zav::LiveStartInfo> LiveStartInfo;
    std::shared_ptr<Zav::LiveModel> LiveModel;
    Shared::LiveFinishRequest LiveFinishRequest;
    Shared::LiveResult LiveResult;
    std::shared_ptr<MultiScoreData> MultiScore; ///< only for several players
    std::optional<LiveStartStockInfo> StockUseInfo;

    // From before the live.
    int PrevTotalRating = 0;
    int PrevMusicRating = 0;
    int PrevMonthlyRating = 0;                     ///< always 0
    ClearRank PrevClearRank = ClearRank::NotClear; ///< of a single chart
    OrderedMap<int, int> PrevStocks;

    int MusicRating() const {
        return LiveResult.ChartHighScoreRating ? LiveResult.ChartHighScoreRating->HighScoreRating : 0;
    }
    bool IsMedley() const;
    /// A medley from the player's own club.
    bool IsMyDJBoothMedley() const;
    /// The live has ended a grade run.
    bool IsGradeTotal() const;
    /// None when the live does not show one.
    std::optional<int> ShownTechnicalScore() const;

    /// Sends the finish call and applies its result to the player's record. A live unknown to the server gets a mock
    /// result.
    static Task<std::shared_ptr<LiveResultData>> CreateAsync(std::shared_ptr<Zav::LiveStartInfo> liveStartInfo,
                                                             std::shared_ptr<Zav::LiveModel> liveModel,
                                                             std::shared_ptr<MultiScoreData> multiScore,
                                                             Shared::LiveFinishRequest request);
    /// For the result of the DJ simulator's own finish call. Nothing is sent, and the player's record is unchanged.
    static std::shared_ptr<LiveResultData> CreateFromDJSimulator(Shared::LiveResult result, bool isRehearsal,
                                                                 DateTime prevStartDate);
    /// The record under the id of the model's first chart. It may be null.
    static OrderedMap<int, std::shared_ptr<ClearInfo>>
    ConvertClearInfoToClearInfos(std::shared_ptr<ClearInfo> clearInfo, const Zav::LiveModel& model);
    /// With random numbers, to look at the screens that show them.
    static std::shared_ptr<LiveResultData> CreateMock(bool isGrowth = false, bool isRave = false,
                                                      bool isSugoroku = false);
};

} // namespace Zav
