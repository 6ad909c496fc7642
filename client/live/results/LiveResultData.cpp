#include "client/live/results/LiveResultData.h"

#include "client/api/ApiClient.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/results/LiveFinishCall.h"
#include "client/live/score/LiveModel.h"
#include "client/live/score/LiveSkillModel.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/ILiveService.h"

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;

void UpdateTutorial(const LiveStartInfo& live) {
    if (TutorialManager::IsTutorialV2() && !live.IsTutorialLesson)
        TutorialManager::UpdatePhase(TutorialPhase::FinishLiveResultVersion2);
    else if (TutorialManager::IsTutorialV1() && TutorialManager::IsTutorialInProgress())
        TutorialManager::UpdatePhase(TutorialPhase::FinishLive);
}

void UpdatePlayer(const LiveResult& result) {
    UserResponse& player = *Player::Data();
    Player::UpdateStamina(result);
    if (result.HighScoreRating > 0)
        player.Profile->HighScoreRating = result.HighScoreRating;
    if (result.Inventory)
        Player::UpdateInventory(*result.Inventory);
    for (auto& [chartId, record] : result.ClearInfos)
        if (record)
            player.ChartClearInfos[chartId] = record;
    if (const auto& rating = result.ChartHighScoreRating) {
        int& best = player.ChartHighScoreRatings[rating->ChartId];
        best = std::max(best, rating->HighScoreRating);
    }
}

} // namespace

bool LiveResultData::IsMedley() const { return LiveModel->Charts.size() > 1; }

bool LiveResultData::IsMyDJBoothMedley() const {
    return LiveStartInfo->DJBoothData && LiveStartInfo->DJBoothData->UserIdx == Player::Data()->Profile->Id;
}

std::shared_ptr<LiveResultData> LiveResultData::CreateMock(bool isGrowth, bool isRave, bool isSugoroku) {
    auto data = std::make_shared<LiveResultData>();
    const auto live = data->LiveStartInfo = LiveStartInfo::CreateMock(false, isGrowth, isRave, isSugoroku);
    const auto cards = live->GetOwnDeckCards();
    data->LiveModel = LiveModel::CreateMock(*live, LiveSkillModel::CreateLiveSkillModel(cards), live->GetDeckPower());
    data->LiveFinishRequest.ScoreData.Score = 12'345'678;
    const ClearInfo record{.Score = 2'000'000, .MaxCombo = 300, .ClearCount = 1};
    data->LiveResult = {.BoostMultiplier = 2,
                        .Cards = cards,
                        .ClearInfos = {{live->ChartIds().front(), std::make_shared<ClearInfo>(record)}}};
    return data;
}

Task<std::shared_ptr<LiveResultData>> LiveResultData::CreateAsync(std::shared_ptr<Zav::LiveStartInfo> liveStartInfo,
                                                                  std::shared_ptr<Zav::LiveModel> liveModel,
                                                                  std::shared_ptr<MultiScoreData> multiScore,
                                                                  Shared::LiveFinishRequest request) {
    if (liveModel->LogId == 0)
        co_return CreateMock();
    auto data = std::make_shared<LiveResultData>();
    data->LiveStartInfo = liveStartInfo;
    data->LiveModel = liveModel;
    data->LiveFinishRequest = request;
    data->MultiScore = multiScore;

    const int64_t userId = Player::Data()->Profile->Id;
    data->PrevTotalRating = co_await ApiClient::Create<ILiveService>().GetTotalRatingAsync(userId);
    data->PrevStocks = Player::Data()->Stocks(); // the answer changes them before it is returned
    data->LiveResult = co_await LiveExit::CallAsync(SendFinishAsync(liveStartInfo, liveModel, std::move(request)));

    UserResponse& player = *Player::Data();
    const int chartId = liveStartInfo->Charts.front()->Master->Id;
    data->PrevMusicRating = Player::GetNewChartHighScoreRating(chartId);
    if (const auto record = GetOrDefault(player.ChartClearInfos, chartId); record && !liveStartInfo->IsMedley())
        data->PrevClearRank = record->ClearRank;
    if (const auto event = EventAggregationBaseMaster::GetOrDefault(data->LiveResult.EventAggregationId))
        data->StockUseInfo = event->GetStockInfo();
    UpdatePlayer(data->LiveResult);
    UpdateTutorial(*liveStartInfo);

    auto& loop = AutoLoopLiveStatus::Instance();
    if (loop.IsEnabled)
        loop.SetAutoLoopSessionStartStockStocks(data->PrevStocks);
    else
        loop.ClearAutoLoopSessionStartStocks();
    co_return data;
}

} // namespace Zav
