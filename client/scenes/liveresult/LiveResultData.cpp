/*
 * Reports a finished live to the server and gathers what the result screens compare: the server's
 * answer next to the player's values from before it. CreateAsync reads the old values from
 * Player::Data(), and only then does UpdatePlayer write the new ones into that same shared object,
 * so the order of its steps matters. SendAsync picks the service by the state of
 * AutoLoopLiveStatus, which also keeps the latest answer of a loop.
 */
#include "client/scenes/liveresult/LiveResultData.h"

#include "client/api/ApiClient.h"
#include "client/data/Player.h"
#include "client/live/engine/flow/LiveStartInfo.h"
#include "client/live/engine/score/LiveModel.h"
#include "client/live/options/AutoLoopLiveStatus.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/ILiveService.h"

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;

Task<LiveResult> SendAsync(LiveFinishRequest request) {
    auto& loop = AutoLoopLiveStatus::Instance();
    if (!loop.IsEnabled)
        co_return co_await ApiClient::Create<ILiveService>().FinishAsync(std::move(request));
    AutoLoopLiveFinishRequest last;
    // Moves the plain request into the base part of the loop's request, which leaves only the
    // field that the loop adds to be set.
    static_cast<LiveFinishRequest&>(last) = std::move(request);
    last.IsManualFinalStep = loop.IsManualFinishRequested;
    loop.AutoLoopLiveResult = co_await ApiClient::Create<IAutoLoopLiveService>().FinishAsync(std::move(last));
    co_return *loop.AutoLoopLiveResult;
}

void UpdatePlayer(const LiveResult& result) {
    UserResponse& player = *Player::Data();
    Player::UpdateStamina(result);
    if (result.HighScoreRating > 0)
        player.Profile->HighScoreRating = result.HighScoreRating;
    if (result.Inventory)
        Player::UpdateInventory(*result.Inventory);
    // A chart without a record in the answer keeps the one the player already has.
    for (auto& [chartId, record] : result.ClearInfos)
        if (record)
            player.ChartClearInfos[chartId] = record;
    if (const auto& rating = result.ChartHighScoreRating) {
        int& best = player.ChartHighScoreRatings[rating->ChartId];
        // A lower rating never replaces a higher one: 150 stays when 120 arrives, while a chart
        // without an entry starts at 0 and takes the 120.
        best = std::max(best, rating->HighScoreRating);
    }
}

} // namespace

bool LiveResultData::IsMedley() const { return LiveModel->Charts.size() > 1; }

Task<std::shared_ptr<LiveResultData>> LiveResultData::CreateAsync(std::shared_ptr<Zav::LiveStartInfo> liveStartInfo,
                                                                  std::shared_ptr<Zav::LiveModel> liveModel,
                                                                  std::shared_ptr<MultiScoreData> multiScore,
                                                                  Shared::LiveFinishRequest request) {
    auto data = std::make_shared<LiveResultData>();
    data->LiveStartInfo = liveStartInfo;
    data->LiveModel = liveModel;
    data->LiveFinishRequest = request;
    data->MultiScore = multiScore;
    // Without a log id nothing is sent: the result then has no answer and no previous values, and
    // the player's data stays as it was.
    if (liveModel->LogId == 0)
        co_return data;

    UserResponse& player = *Player::Data();
    // Has to be asked before the result is sent, as the total could include this live afterwards.
    data->PrevTotalRating = co_await ApiClient::Create<ILiveService>().GetTotalRatingAsync(player.Profile->Id);
    data->LiveResult = co_await SendAsync(std::move(request));

    const int chartId = liveStartInfo->Charts.front()->Master->Id;
    data->PrevMusicRating = GetOrDefault(player.ChartHighScoreRatings, chartId);
    // A medley leaves the previous clear rank unset, because the record found here belongs to its
    // first chart alone.
    if (const auto record = GetOrDefault(player.ChartClearInfos, chartId); record && !liveStartInfo->IsMedley())
        data->PrevClearRank = record->ClearRank;
    data->PrevStocks = player.Stocks();
    if (const auto event = EventAggregationBaseMaster::GetOrDefault(data->LiveResult.EventAggregationId))
        data->StockUseInfo = event->GetStockInfo();
    UpdatePlayer(data->LiveResult);

    auto& loop = AutoLoopLiveStatus::Instance();
    if (loop.IsEnabled)
        loop.SetAutoLoopSessionStartStockStocks(data->PrevStocks);
    else
        loop.ClearAutoLoopSessionStartStocks();
    co_return data;
}

} // namespace Zav
