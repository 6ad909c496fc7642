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

/// What came of a live. The result screens hand it on.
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
    ClearRank PrevClearRank = ClearRank::NotClear; ///< of a single chart
    OrderedMap<int, int> PrevStocks;

    int MusicRating() const {
        return LiveResult.ChartHighScoreRating ? LiveResult.ChartHighScoreRating->HighScoreRating : 0;
    }
    bool IsMedley() const;
    /// A medley from the player's own club.
    bool IsMyDJBoothMedley() const;

    /// Tells the server of the end, and the player's record of what it brought. A live that the server does not know of
    /// has a mock result.
    static Task<std::shared_ptr<LiveResultData>> CreateAsync(std::shared_ptr<Zav::LiveStartInfo> liveStartInfo,
                                                             std::shared_ptr<Zav::LiveModel> liveModel,
                                                             std::shared_ptr<MultiScoreData> multiScore,
                                                             Shared::LiveFinishRequest request);
    /// With random numbers, to look at the screens that show them.
    static std::shared_ptr<LiveResultData> CreateMock(bool isGrowth = false, bool isRave = false,
                                                      bool isSugoroku = false);
};

} // namespace Zav
