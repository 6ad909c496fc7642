/*
 * Builds the data that the result screens show, from a finished live, from a set in the DJ
 * simulator or from sample values. For a finished live the order is strict: values from before the
 * live are saved around the finish call, then the result is written into the shared Player data,
 * and last the experience is stored. Reading an earlier value after that write would give the new
 * one. The helpers at the top do the writing and make the sample result.
 */
#include "client/live/results/LiveResultData.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/data/live/LiveMode.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/Player.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/prelive/deckselect/LiveDeckSelectSaveData.h"
#include "client/live/results/exp/LiveResultExpModel.h"
#include "client/live/score/LiveModel.h"
#include "client/live/score/LiveSkillModel.h"
#include "client/scenes/club/ClubPresenter.h"
#include "engine/core/Log.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/services/ILiveService.h"

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;

void UpdateTutorial(const LiveStartInfo& live) {
    // The phase set here is the one that GoHomeAsync checks for the tutorial's last step. A lesson
    // of the second tutorial does not set it, because its formal live is still to come.
    if (TutorialManager::IsTutorialV2() && !live.IsTutorialLesson)
        TutorialManager::UpdatePhase(TutorialPhase::FinishLiveResultVersion2);
    else if (TutorialManager::IsTutorialV1() && TutorialManager::IsTutorialInProgress())
        TutorialManager::UpdatePhase(TutorialPhase::FinishLive);
}

void UpdatePlayer(const LiveResult& result) {
    UserResponse& player = Player::Edit();
    Player::UpdateStamina(result);
    // A rating of zero leaves the stored one as it is.
    if (result.HighScoreRating > 0)
        player.Profile->HighScoreRating = result.HighScoreRating;
    if (result.Inventory)
        Player::UpdateInventory(*result.Inventory);
    for (auto& [chartId, record] : result.ClearInfos)
        if (record)
            player.ChartClearInfos[chartId] = record;
    if (const auto& rating = result.ChartHighScoreRating) {
        int& best = player.ChartHighScoreRatings[rating->ChartId];
        // The best rating is kept: with 1450 stored, a result of 1430 changes nothing.
        best = std::max(best, rating->HighScoreRating);
    }
}

/// Stores the records of the songs of a set in the DJ simulator. Returns the rewards for their achievements, by stock.
OrderedMap<int, int64_t> UpdateRecords(const LiveResult& result) {
    auto& records = Player::Edit().ChartClearInfos;
    OrderedMap<int, int64_t> rewards;
    for (const auto& [chartId, record] : result.ClearInfos) {
        const auto chart = ChartMaster::GetOrDefault(chartId);
        // Charts that the masters do not know are skipped, as are entries without a record.
        if (!chart || !record)
            continue;
        // Read before the new record is stored below, because both the achievements and the kept
        // ranks need the earlier one. It is null for a song without a record.
        const auto before = GetOrDefault(records, chartId);
        for (const auto& [row, state] : chart->GetAchieves(before.get(), record.get()))
            if (state == AchieveState::JustComplete)
                rewards[row->RewardStockId] += row->RewardAmount;
        // A copy, so that restoring the ranks does not alter the record inside the result.
        const auto after = records[chartId] = std::make_shared<ClearInfo>(*record);
        // The simulator awards no ranks, so the previous ones are kept.
        after->ComboRank = before ? before->ComboRank : std::nullopt;
        after->ScoreRank = before ? before->ScoreRank : std::nullopt;
    }
    return rewards;
}

// Experience is a running total and is not reduced on a level-up. Say level 3 has 250 and gains
// 200, with level 4 at 300, level 5 at 450 and level 6 at 600: the total of 450 passes 4, just
// reaches 5 and stops there. Beyond the last level levelToExp gives no value, and INT_MAX then
// ends the loop.
Level WithExp(Level level, int gain, const std::function<std::optional<int>(int)>& levelToExp) {
    level.Exp += gain;
    while (levelToExp(level.Value + 1).value_or(INT_MAX) <= level.Exp)
        ++level.Value;
    return level;
}

EventResponse CreateMockEvent() {
    using enum DefinedGameTextType;
    // Sample numbers for the mock result, with three drawn cards and a breakdown of the points.
    EventPokerData poker;
    poker.Ranks[{5, 0}].Point = 1000;
    poker.ResultGetPoint = 100;
    for (int number = 1; number <= 3; ++number)
        poker.DrawCards.push_back({.Number = number, .CharacterId = number});
    return {.EventId = 2,
            .EventData = std::move(poker),
            .ParameterBonusPoint = 1000,
            .PointDetails = {{ToText(NormalScore), 999, 4},
                             {ToText(ComboBonusPointHeader), 100},
                             {ToText(LiveMemberBonus), 60}},
            .TimeEfficiencyCoefficient = 1};
}

LiveResult CreateMockResult(const LiveStartInfo& live) {
    constexpr int UserExp = 1000, UnitExpPerCard = 100, CardGain = 200;
    const UserResponse& player = *Player::Data();
    const ClearInfo record{.Score = 2'000'000, .MaxCombo = 300, .ClearCount = 1};
    const auto drop = [](int stockId, LiveDropRewardPlayType type) {
        return LiveReward{{RewardCategory::Stock, stockId, 10}, type};
    };
    using enum LiveDropRewardPlayType;
    // The record goes to the first chart of the live, so the start info must have at least one.
    LiveResult result{.Rewards = {drop(StockMaster::First()->Id, Solo), drop(StockMaster::CoinId, Multi),
                                  drop(StockMaster::CoinId, Event)},
                      .BoostMultiplier = 2,
                      .ModifiedUserLevel = WithExp(player.Profile->Level, UserExp, UserExpMaster::LevelToExp),
                      .ClearInfos = {{live.ChartIds().front(), std::make_shared<ClearInfo>(record)}},
                      .EventData = {CreateMockEvent()},
                      .UserExp = UserExp,
                      .CardAffectionExp = CardGain,
                      .UnitExp = UnitExpPerCard};
    for (const auto& owned : player.MainDeckMainCards()) {
        // The cards are copied, so that the gains of the mock do not reach the player's real data.
        const auto card = result.Cards.emplace_back(std::make_shared<Card>(*owned));
        card->Level = WithExp(card->Level, CardGain, [&](int level) { return card->LevelToExp(level); });
        card->Affection += CardGain;
        const int unitId = card->Master()->Character()->LatestCharacter()->UnitId;
        // Cards of the same unit build on each other: the level already changed in this loop is
        // used first, and the player's stored level otherwise. Three cards of one unit thus add
        // 300 to it.
        const Level unit = GetOrDefault(result.ModifiedUnits, unitId, GetOrDefault(player.UnitLevels, unitId));
        result.ModifiedUnits[unitId] = WithExp(unit, UnitExpPerCard, UnitExpMaster::LevelToExp);
    }
    return result;
}

} // namespace

bool LiveResultData::IsGradeTotal() const { return LiveStartInfo->Mode().IsRunOver(); }

// Modes that are about accuracy show the technical score as the main one, and the rest show the
// normal score.
ScoreViewType LiveResultData::MainScoreType() const {
    const LiveGoal goal = LiveStartInfo->Mode().GetRules(*LiveStartInfo).Goal;
    return goal == LiveGoal::Accuracy ? ScoreViewType::TechnicalScore : ScoreViewType::Score;
}

std::optional<int> LiveResultData::ShownTechnicalScore() const {
    return LiveModel->ShowTechnicalScore ? std::optional(LiveModel->TechnicalScore()) : std::nullopt;
}

std::shared_ptr<LiveResultData> LiveResultData::CreateFromDJSimulator(Shared::LiveResult result, bool isRehearsal,
                                                                      DateTime prevStartDate) {
    auto data = std::make_shared<LiveResultData>();
    const auto live = data->LiveStartInfo = std::make_shared<Zav::LiveStartInfo>();
    live->WayBack = ClubPresenter::WayBack();
    live->IsRehearsal = isRehearsal;
    live->IsDJSimulator = true;
    live->DeckId = LiveDeckSelectSaveData::Load().DeckId;
    // Compares the end of the bonus with the start of the set, not with the present. A set begun
    // at 20:00 still counts when the bonus ended at 20:10 and the results open at 20:30.
    live->IsActiveSlotBonusTime = SlotAutoSaveData::Load().BonusTimeEndDate() > prevStartDate;
    data->LiveModel = std::make_shared<Zav::LiveModel>(live->GetDeckPower());
    data->LiveResult = std::move(result);
    data->PrevStocks = Player::Data()->Stocks();
    // The player may leave before the screen that shows them.
    data->AchievementRewards = UpdateRecords(data->LiveResult);
    // The experience model is built from the whole object, so this follows the filling of its
    // fields.
    Scheduler::Call([&] { data->StoreExperience(); });
    return data;
}

void LiveResultData::StoreExperience() {
    // Built once; a later call keeps the first model.
    if (!Experience)
        Experience = std::make_shared<LiveResultExpModel>(*this);
}

bool LiveResultData::IsMedley() const { return LiveModel->Charts.size() > 1; }

bool LiveResultData::IsMyDJBoothMedley() const {
    // A live without a DJ booth gives false before the owner is compared.
    return LiveStartInfo->DJBoothData && LiveStartInfo->DJBoothData->UserIdx == Player::Data()->Profile->Id;
}

std::shared_ptr<LiveResultData> LiveResultData::CreateMock(bool isGrowth, bool isRave, bool isSugoroku) {
    auto data = std::make_shared<LiveResultData>();
    const auto live = data->LiveStartInfo = LiveStartInfo::CreateMock(false, isGrowth, isRave, isSugoroku);
    const auto cards = live->GetOwnDeckCards();
    data->LiveModel = LiveModel::CreateMock(*live, LiveSkillModel::CreateLiveSkillModel(cards), live->GetDeckPower());
    data->LiveFinishRequest.ScoreData.Score = 12'345'678;
    data->LiveResult = CreateMockResult(*live);
    return data;
}

Task<std::shared_ptr<LiveResultData>> LiveResultData::CreateAsync(std::shared_ptr<Zav::LiveStartInfo> liveStartInfo,
                                                                  std::shared_ptr<Zav::LiveModel> liveModel,
                                                                  std::shared_ptr<MultiScoreData> multiScore,
                                                                  Shared::LiveFinishRequest request) {
    // A log id of 0 gets the sample result. Nothing is sent to the server and the player's data
    // stays unchanged.
    if (liveModel->LogId == 0)
        co_return CreateMock();
    auto data = std::make_shared<LiveResultData>();
    data->LiveStartInfo = liveStartInfo;
    data->LiveModel = liveModel;
    // Copied here, because the original is moved into the finish call below.
    data->LiveFinishRequest = request;
    data->MultiScore = multiScore;

    const int64_t userId = Player::Data()->Profile->Id;
    try {
        // The rating has to be fetched before the finish call, which may change it.
        data->PrevTotalRating = co_await ApiClient::Create<ILiveService>().GetTotalRatingAsync(userId);
    } catch (const RpcException& error) { // the result of the live must still be sent
        Log::Warning(std::string("The result has no previous rating: ") + error.what());
    }
    data->PrevStocks = Player::Data()->Stocks(); // a copy, because the call updates the stocks before it returns
    // If this call fails, the exception leaves before the records and the tutorial phase are
    // updated below.
    data->LiveResult =
        co_await LiveExit::CallAsync(liveStartInfo->Mode().FinishAsync(liveStartInfo, liveModel, std::move(request)));

    const UserResponse& player = *Player::Data();
    const int chartId = liveStartInfo->Charts.front()->Master->Id;
    // Like the record below, this is read after the call but before UpdatePlayer replaces it with
    // the new value.
    data->PrevMusicRating = Player::GetNewChartHighScoreRating(chartId);
    auto& loop = AutoLoopLiveStatus::Instance();
    // The record belongs to the first chart alone, so it says nothing about a medley as a whole. A
    // chart played for the first time has none, and the previous rank then stays unset.
    if (const auto record = GetOrDefault(player.ChartClearInfos, chartId); record && !liveStartInfo->IsMedley()) {
        data->PrevClearRank = record->ClearRank;
        if (loop.IsEnabled) // the chart's model keeps the record from before the series
            for (const auto type : ValuesOf<ScoreViewType>())
                data->PrevHighScores[type] = record->GetScore(type);
    }
    if (const auto event = EventAggregationBaseMaster::GetOrDefault(data->LiveResult.EventAggregationId))
        data->StockUseInfo = event->GetStockInfo();
    // From here on the player's data holds the new records, so reads of earlier values belong
    // above this line.
    UpdatePlayer(data->LiveResult);
    UpdateTutorial(*liveStartInfo);

    if (loop.IsEnabled)
        loop.SetAutoLoopSessionStartStockStocks(data->PrevStocks);
    else
        loop.ClearAutoLoopSessionStartStocks();
    // A series shows the experience of all its lives at its end. The player may leave before the screen that shows it.
    const bool isContinued = loop.IsEnabled && !(loop.AutoLoopLiveResult && loop.AutoLoopLiveResult->IsLoopEnd);
    // With the loop enabled, a missing loop result also counts as continued, so the experience
    // waits until IsLoopEnd is set. Without a modified user level there is none to store.
    if (data->LiveResult.ModifiedUserLevel && !isContinued)
        Scheduler::Call([&] { data->StoreExperience(); });
    co_return data;
}

} // namespace Zav
