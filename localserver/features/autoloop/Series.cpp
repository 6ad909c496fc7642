/*
 * Carries a run of repeated lives from call to call in the player's state. `StartFirst` checks the
 * whole series and begins it; `Finish` and `StartNext` take it out of the state and put it back
 * while it goes on. A last finish or a break leaves it out and emits `LiveSeriesEnded`, so that
 * listeners can add their totals. Event handlers drop a series that another live replaces and keep
 * the daily count right.
 */
#include "localserver/features/autoloop/Series.h"

#include "localserver/features/home/Home.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/game/Economy.h"
#include "localserver/game/Feature.h"
#include "shared/masters/StockMaster.h"
#include "shared/services/IAutoLoopLiveService.h"

// Each live of a series is paid for at its start and rewarded at its end. Results contain the totals.

namespace LocalServer {
namespace {

/// A live that repeats itself.
struct LiveSeries {
    // Used again for each live, with the assist status that `StartNext` was given last.
    LiveStartRequest live;
    int left = 0;                                             ///< lives that have not started
    AutoLoopLiveBreakResponse gained;                         ///< by the finished lives
    OrderedMap<int, AutoLoopLiveEventPointsData> eventPoints; ///< of the same lives
    std::vector<StampCardProgressData> stamps;                ///< that they earned

    FIELDS(live, left, gained, eventPoints, stamps)
};

struct AutoLoop {
    static constexpr std::string_view Key = "AutoLoop";

    std::optional<LiveSeries> series; ///< until its last live is finished
    // Counts lives as they start, not when a series is agreed on. A repaid live is taken off
    // again.
    int livesToday = 0;
    DateTime extensionEnd; ///< until when the daily limit is higher

    FIELDS(series, livesToday, extensionEnd)
};

AutoLoopLiveStatusResponse GetStatus(Player& player) {
    const auto& state = player.State<AutoLoop>();
    const bool isExtended = player.now < state.extensionEnd;
    const int limit =
        GetValue(isExtended ? CommonValueType::AutoLoopLiveMaxCountPass : CommonValueType::AutoLoopLiveMaxCountNormal);
    // After 8 lives under a limit of 10, a limit that falls back to 5 shows 5 of 5, not 8 of 5.
    return {.DailyLoopLimit = limit,
            .DailyLoopCount = std::min(state.livesToday, limit), // the limit may have been higher
            .CapExtensionMonthlyResetDateTime = isExtended ? std::optional(state.extensionEnd) : std::nullopt};
}

// Takes the series out of the state. A caller that wants it to go on has to store it again.
LiveSeries TakeSeries(Player& player) {
    auto& series = player.State<AutoLoop>().series;
    Require(series.has_value(), ApiStatusCode::LiveAlreadyEnded);
    return *std::exchange(series, std::nullopt);
}

AutoLoopLiveStartResponse StartLive(Player& player, LiveSeries series) {
    // Counts the live that starts now. With 1 left it starts and leaves 0; with 0 left the series
    // is over and the call is refused.
    if (--series.left < 0)
        throw Refusal(ApiStatusCode::LimitExceed);
    const LiveStartResponse started = StartSoloLive(player, series.live);
    if (series.live.VadozaderData) // the player has answered for one live
        series.live.VadozaderData->IsConsumePaidVadozaderPlay = false;
    // Stored only after the start, because the `LiveStarted` handler clears whatever series the
    // state holds.
    player.State<AutoLoop>().series = std::move(series);
    ++player.State<AutoLoop>().livesToday;
    return {started.PlayIdx, RecoveryStaminaResponse{started.AffectedStocks, started.Staminas}};
}

/// The day's limit counts for the whole series, which may go on when a higher one has expired.
AutoLoopLiveStartResponse StartFirst(Player& player, const AutoLoopLiveInitialStartRequest& request) {
    if (request.LoopNum < 1 || request.VoltageUseCount < 0 || request.BoostUseCount != 0)
        throw Refusal(ApiStatusCode::ConditionNotSatisfied);
    // Compares the length of the whole series with what the day has left, although `livesToday`
    // grows by one with each start.
    if (request.LoopNum > GetStatus(player).DailyRemainingCount())
        throw Refusal(ApiStatusCode::DailyLimitExceed);
    // The product is formed in 64 bits and capped: 100000 times 100000 would not fit an int and
    // could pass as a small or negative cost. This only checks; each live pays when it starts.
    if (!player.CanSpendVoltage(int(std::min<int64_t>(int64_t(request.VoltageUseCount) * request.LoopNum, INT_MAX))))
        throw Refusal(ApiStatusCode::ValueNotEnough);
    return StartLive(player, {.live = request, .left = request.LoopNum});
}

AutoLoopLiveStartResponse StartNext(Player& player, const AutoLoopLiveStartRequest& request) {
    LiveSeries series = TakeSeries(player);
    // The songs and the event must stay those of the first start. Only the assist status may
    // change between lives.
    if (request.ChartIds != series.live.ChartIds || request.EventAggregationId != series.live.EventAggregationId)
        throw Refusal(ApiStatusCode::ConditionNotSatisfied);
    series.live.AssistStatus = request.AssistStatus;
    return StartLive(player, std::move(series));
}

void Add(std::vector<Reward>& sums, const Reward& reward) {
    // Rewards are the same if category and id agree: 3 and then 2 of one item become one entry of
    // 5. Entries keep the order in which they first came.
    const auto same = std::ranges::find_if(
        sums, [&](const Reward& sum) { return sum.Category == reward.Category && sum.Id == reward.Id; });
    if (same == sums.end())
        sums.push_back(reward);
    else
        same->Num += reward.Num;
}

AutoLoopLiveResult Finish(Player& player, const AutoLoopLiveFinishRequest& request) {
    LiveSeries series = TakeSeries(player);
    AutoLoopLiveResult result;
    // `left` was lowered at the start, so 0 means that this was the last live. The player may also
    // end the series early.
    result.IsLoopEnd = request.IsManualFinalStep || series.left == 0;
    static_cast<LiveResult&>(result) = FinishLive(player, request, !result.IsLoopEnd);

    // Comes before the totals are formed, so that what it adds to the result is counted in them.
    if (series.live.VoltageUseCount == 0 && result.Inventory)
        GiveLiveRewards(player, player.world.Settings<Economy>().RepeatedWithoutVoltage, 1, result);
    auto& gained = series.gained;
    // Empties the list of this live, which then receives the totals. Entries without a positive
    // number are dropped.
    for (const Reward& reward : std::exchange(result.Rewards, {}))
        if (reward.Num > 0)
            Add(gained.Rewards, reward);
    for (const Reward& sum : gained.Rewards)
        static_cast<Reward&>(result.Rewards.emplace_back()) = sum;
    // Adds to the total and reports it in one step: 300 gained before and 100 now make both 400.
    result.UserExp = gained.UserExp += result.UserExp;
    result.UnitExp = gained.UnitExp += result.UnitExp;
    result.CardAffectionExp = gained.CardAffectionExp += result.CardAffectionExp;

    // Each answer repeats what the earlier ones said, because the player may break off the series.
    result.EventPointDatas = series.eventPoints;
    series.stamps.insert(series.stamps.end(), result.UpdatedStampCards.begin(), result.UpdatedStampCards.end());
    result.UpdatedStampCards = series.stamps;
    if (result.IsLoopEnd) {
        // The series is not stored again, so it is over. Listeners can still add to the result
        // before it is returned.
        player.Emit(LiveSeriesEnded{result});
        return result;
    }
    // These points join only after the result got the earlier ones. This answer has its own in
    // `EventData`; the next one repeats them as earlier points.
    for (const EventResponse& event : result.EventData) {
        auto& earlier = series.eventPoints[event.EventId];
        earlier.ParameterBonusPoints.push_back(event.ParameterBonusPoint);
        earlier.LoopLiveEventPointDetails.push_back(event.PointDetails);
    }
    player.State<AutoLoop>().series = std::move(series);
    return result;
}

// Returns what the finished lives gained. Listeners fill an otherwise empty result, of which only
// the rewards are carried over.
AutoLoopLiveBreakResponse Break(Player& player) {
    AbandonLive(player);
    AutoLoopLiveResult unseen;
    player.Emit(LiveSeriesEnded{unseen});
    // Without a series this refuses the call, which also takes back the steps above.
    AutoLoopLiveBreakResponse gained = TakeSeries(player).gained;
    for (const Reward& reward : unseen.Rewards)
        Add(gained.Rewards, reward);
    return gained;
}

ExtendAutoLoopLiveDailyLimitResponse ExtendLimit(Player& player) {
    auto& state = player.State<AutoLoop>();
    if (player.now < state.extensionEnd)
        throw Refusal(ApiStatusCode::LimitExceed);
    // Spending comes first: if the player cannot pay, the call ends before the limit is extended.
    player.Spend(StockMaster::MasterPaidDiamondId, GetValue(CommonValueType::AutoLoopLiveLimitExtensionPrice));
    state.extensionEnd = player.now.AddDays(GetValue(CommonValueType::AutoLoopLiveLimitExtensionDurationDays));
    return {player.data.Stocks(), state.extensionEnd, GetStatus(player).DailyRemainingCount()};
}

} // namespace

FEATURE(AutoLoop) {
    feature.Answer(&IAutoLoopLiveService::GetStatusAsync, GetStatus);
    feature.Answer(&IAutoLoopLiveService::InitialStartAsync, StartFirst);
    feature.Answer(&IAutoLoopLiveService::StartAsync, StartNext);
    feature.Answer(&IAutoLoopLiveService::FinishAsync, Finish);
    // Repaying must precede the break. The `LiveRepaid` handler gives back one live of the day
    // only while the state still has the series, and `Break` removes it.
    feature.Answer(&IAutoLoopLiveService::BreakAsync, [](Player& player) {
        RepayAbandonedLive(player); // as the player was told
        return Break(player);
    });
    feature.Answer(&IAutoLoopLiveService::ExtendAutoLoopLiveDailyLimitAsync, ExtendLimit);
    // Breaks off the series without repaying the live, unlike the call above, and shows the gains
    // on the home screen.
    feature.On<HomeVisited>([](Player& player, const HomeVisited& visit) {
        if (player.State<AutoLoop>().series) // the game was closed in the middle of it
            visit.response.AutoLoopLiveHomeData = AutoLoopLiveHomeData{true, Break(player)};
    });
    // Any other live that starts ends a stored series. `StartLive` is not affected, since it
    // stores its own afterwards.
    feature.On<LiveStarted>([](Player& player, auto&) { player.State<AutoLoop>().series.reset(); });
    feature.On<LiveRepaid>([](Player& player, auto&) {
        auto& state = player.State<AutoLoop>();
        if (state.series)
            state.livesToday = std::max(state.livesToday - 1, 0); // a new day may have begun
    });
    feature.On<DayBegan>([](Player& player, auto&) { player.State<AutoLoop>().livesToday = 0; });
}

} // namespace LocalServer
