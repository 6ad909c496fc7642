/*
 * Sends the result of a finished live to the service for its mode and returns a common
 * `LiveResult`. `SendFinishAsync` chooses the mode, and the helpers fill in what an answer lacks,
 * such as the cards or the clear record. A usual live goes to one of two services, depending on
 * whether a series is running, and a recording gets its event data added afterwards. Errors of the
 * finishing call pass to the caller; only the extra request for event data tolerates a failed
 * call.
 */
#include "client/live/results/LiveFinishCall.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/data/Term.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/Player.h"
#include "client/live/score/LiveModel.h"
#include "client/live/score/SugorokuEnemyLiveScoreModel.h"
#include "engine/core/Log.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/IChampionshipService.h"
#include "shared/services/IEventRaidService.h"
#include "shared/services/IEventService.h"
#include "shared/services/IGradeService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IQuestService.h"
#include "shared/services/ISugorokuService.h"
#include "shared/services/ITowerService.h"

namespace Zav {
namespace {

using Live = std::shared_ptr<const LiveStartInfo>;
using Zarodor::Extensions::GetOrDefault;

// The live needs at least one chart, since `front` must not be called on an empty list.
int FirstChartId(const Live& live) { return live->Charts.front()->Master->Id; }

// The answer names no cards, so they come from the tower's own info. Its record is wrapped as a
// `ClearInfo` and filed under the chart's id, the form in which the other modes deliver it.
Task<LiveResult> FinishTowerAsync(Live live, LiveFinishRequest request) {
    auto [inventory, record, stampCards] = co_await ApiClient::Create<ITowerService>().FinishAsync(request);
    co_return LiveResult{.Cards = live->TowerInfo->ValidCards(),
                         .ClearInfos = {{FirstChartId(live), std::make_shared<ClearInfo>(record)}},
                         .Inventory = std::move(inventory),
                         .UpdatedStampCards = std::move(stampCards)};
}

// Unlike the tower's, this answer already holds a `ClearInfo`, and it brings rewards and event
// data too. Only the cards are taken from the live.
Task<LiveResult> FinishRaidAllStarAsync(Live live, LiveFinishRequest request) {
    auto answer = co_await ApiClient::Create<IEventRaidService>().FinishRaidAllStarLiveAsync(request);
    co_return LiveResult{.Rewards = std::move(answer.Rewards),
                         .Cards = live->RaidAllStarInfo->ValidCards(),
                         .ClearInfos = {{FirstChartId(live), answer.ClearInfo}},
                         .EventData = std::move(answer.EventData),
                         .Inventory = std::move(answer.Inventory),
                         .UpdatedStampCards = std::move(answer.UpdatedStampCards)};
}

// Nothing is read from the answer, so the result has the cards of the player's deck and no rewards
// or clear record.
Task<LiveResult> FinishChampionshipAsync(Live live, LiveFinishRequest request) {
    co_await ApiClient::Create<IChampionshipService>().FinishAsync(request);
    co_return LiveResult{.Cards = live->GetOwnDeckCards()};
}

/// Sends the result of a grade run. A failed run is not reported.
Task<LiveResult> FinishGradeAsync(Live live, LiveFinishRequest request) {
    // With `Hp` at 0 the result carries this stored record; otherwise the server's answer replaces
    // it.
    auto record = GetOrDefault(Player::Data()->ChartClearInfos, FirstChartId(live));
    if (request.ScoreData.Hp > 0)
        record = std::make_shared<ClearInfo>(co_await ApiClient::Create<IGradeService>().FinishAsync(request));
    co_return LiveResult{.Cards = live->GetOwnDeckCards(), .ClearInfos = {{FirstChartId(live), record}}};
}

/// Sends the result of a quest. Only values that the player could choose are included.
Task<LiveResult> FinishQuestAsync(Live live, LiveFinishRequest request) {
    const auto block = live->QuestBlockMaster;
    // 0 takes the place of a value that the quest dictates. On a map with fixed charts, a block
    // with `ChartId` 12 sends 0, while a block with `ChartId` 0 sends the id of the live's first
    // chart.
    const int chartId = block->Map()->HasFixedChart() && block->ChartId > 0 ? 0 : FirstChartId(live);
    const int deckId = live->HasQuestDeck() ? 0 : live->DeckId;
    auto result = co_await ApiClient::Create<IQuestService>().FinishAsync(request, chartId, deckId);
    // The cards must match the deck played: the block's cards for a quest deck, otherwise the
    // player's own.
    result.Cards = live->HasQuestDeck() ? block->GetCards() : live->GetOwnDeckCards();
    co_return result;
}

// Cards named by the server take precedence; the growth deck's cards fill in only if there are
// none.
Task<LiveResult> FinishGrowthAsync(Live live, LiveFinishRequest request) {
    auto result = co_await ApiClient::Create<ILiveService>().FinishAsync(request);
    if (result.Cards.empty())
        result.Cards = live->GrowthInfo->ValidCards();
    co_return result;
}

Task<LiveResult> FinishSugorokuAsync(Live live, LiveFinishRequest request, int enemyScore) {
    // The usual request is moved into a larger one that adds the map, the enemy and the enemy's
    // score.
    const SugorokuLiveFinishRequest whole{std::move(request), live->SugorokuInfo->MapMaster->Id,
                                          live->SugorokuInfo->BattleEnemyId, enemyScore};
    auto answer = co_await ApiClient::Create<ISugorokuService>().FinishLiveAsync(whole);
    // Moved into the start info, so this part is to be read there and not from the returned
    // result. `live` is const, but the info it points to can be changed.
    live->SugorokuInfo->Result = std::move(answer.SugorokuLiveResult);
    co_return std::move(answer);
}

// The answer is also kept in the shared status of the series, where it remains available after
// this task. Whether the player asked to finish is read at the moment of sending.
Task<LiveResult> FinishRepeatedAsync(LiveFinishRequest request) {
    auto& loop = AutoLoopLiveStatus::Instance();
    const AutoLoopLiveFinishRequest whole{std::move(request), loop.IsManualFinishRequested};
    loop.AutoLoopLiveResult = co_await ApiClient::Create<IAutoLoopLiveService>().FinishAsync(whole);
    co_return *loop.AutoLoopLiveResult;
}

/// Whether the live's score, including the card bonus, beats the previous recording.
bool IsNewRecording(const LiveResult& result, int score) {
    // Only the main cards, which come first, count for the bonus. The minimum guards against a
    // result with fewer cards than a full deck.
    std::vector<int> cardIds;
    for (size_t i = 0; i < std::min<size_t>(result.Cards.size(), Deck::MainCardInDeckCount); ++i)
        cardIds.push_back(result.Cards[i]->Id);
    const auto record = result.ClearInfos.empty() ? nullptr : result.ClearInfos.begin()->second;
    // The comparison is strict, so 1000 against a previous 1000 is not new. Without a record the
    // previous score counts as 0.
    return EventRaveRecordingBonusCardMaster::GetRecordingBonusTotalEffectValue(score, cardIds) >
           (record ? record->EventRaveRecordingLivePrevScore : 0);
}

/// Adds the recording of the running rave event, which the result does not contain.
Task<LiveResult> AddRecordingAsync(LiveResult result, int score) {
    const auto raves =
        EventMaster::Where([](auto& event) { return event->Type == EventType::Rave && IsValidTerm(*event); }).ToList();
    // Without a running rave event the result is returned unchanged.
    if (raves.empty())
        co_return result;
    EventInfo info;
    try {
        info = co_await ApiClient::Create<IEventService>().GetInfoAsync(raves.back()->Id);
    } catch (const RpcException& error) { // the server has already granted the result, so the error is only logged
        Log::Warning(std::string("The result has no recording: ") + error.what());
    }
    // `get_if` gives null unless the variant holds rave data, so event data of another type adds
    // nothing to the result.
    if (auto* rave = std::get_if<EventRaveData>(&info.EventData)) {
        // Set before the data is moved into the result on the next line.
        rave->UpdateRecordingLive = IsNewRecording(result, score);
        result.EventData.push_back({.EventId = raves.back()->Id, .EventData = std::move(*rave)});
    }
    co_return result;
}

// The request is passed on as a copy, not moved, because its score is needed again for the
// recording.
Task<LiveResult> FinishUsualAsync(Live live, LiveFinishRequest request) {
    LiveResult result =
        co_await (AutoLoopLiveStatus::Instance().IsEnabled ? FinishRepeatedAsync(request)
                                                           : ApiClient::Create<ILiveService>().FinishAsync(request));
    if (live->PlayType == SinglePlayType::Recording)
        co_return co_await AddRecordingAsync(std::move(result), request.ScoreData.Score);
    co_return result;
}

} // namespace

// Not a coroutine itself: it returns the task of the first mode that matches, so the order of the
// checks decides if several apply. The helpers take their arguments by value because this function
// has returned by the time they resume.
Task<LiveResult> SendFinishAsync(Live live, std::shared_ptr<const LiveModel> model, LiveFinishRequest request) {
    if (live->IsTower())
        return FinishTowerAsync(live, std::move(request));
    if (live->IsRaidAllStar())
        return FinishRaidAllStarAsync(live, std::move(request));
    if (live->IsChampionship())
        return FinishChampionshipAsync(live, std::move(request));
    if (live->IsGrade())
        return FinishGradeAsync(live, std::move(request));
    if (live->IsQuest())
        return FinishQuestAsync(live, std::move(request));
    if (live->IsGrowth())
        return FinishGrowthAsync(live, std::move(request));
    // The helper does not get the model, so the enemy's score is read here; without an enemy model
    // 0 is sent.
    if (const auto& enemy = model->EnemyLiveModel(); live->IsSugoroku())
        return FinishSugorokuAsync(live, std::move(request), enemy ? enemy->Score() : 0);
    return FinishUsualAsync(live, std::move(request));
}

} // namespace Zav
