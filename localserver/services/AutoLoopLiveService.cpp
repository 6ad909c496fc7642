/*
 * Answers the calls that repeat a live as a series. The first start checks the whole series, and
 * `StartLive` stores it in `player.series`. Each later start or finish takes it out from there and
 * stores it again if it goes on, so a series that is not put back is over. Starts count against a
 * limit for the day, which paid diamonds raise for some days.
 */
#include "localserver/Refusal.h"
#include "localserver/Services.h"
#include "localserver/SoloLive.h"
#include "shared/masters/StockMaster.h"
#include "shared/services/IAutoLoopLiveService.h"

// Each live of a series is paid for when it begins, and brings its gains when it is finished. Results tell the sums.

namespace LocalServer {
namespace {

// The stored count belongs to `repeatDay` and reads as 0 on any other day, without a reset.
// `StartLive` writes day and count together, which keeps them matched.
AutoLoopLiveStatusResponse GetStatus(Player& player) {
    const bool isExtended = player.now < player.repeatExtensionEnd;
    return {.DailyLoopLimit = GetValue(isExtended ? CommonValueType::AutoLoopLiveMaxCountPass
                                                  : CommonValueType::AutoLoopLiveMaxCountNormal),
            .DailyLoopCount = player.repeatDay == player.Today() ? player.repeats : 0,
            .CapExtensionMonthlyResetDateTime = isExtended ? std::optional(player.repeatExtensionEnd) : std::nullopt};
}

// Leaves no series behind: a caller that wants it to go on must store it again.
LiveSeries TakeSeries(Player& player) {
    if (!player.series)
        throw Refusal(ApiStatusCode::LiveAlreadyEnded);
    return *std::exchange(player.series, std::nullopt);
}

AutoLoopLiveStartResponse StartLive(Player& player, LiveSeries series) {
    const auto status = GetStatus(player);
    if (status.DailyRemainingCount() < 1)
        throw Refusal(ApiStatusCode::DailyLimitExceed);
    // Counts down as a live begins. A series of 3 is stored with 2, 1 and then 0 left, and the
    // finish that finds 0 is the last.
    if (--series.left < 0)
        throw Refusal(ApiStatusCode::LimitExceed);
    const LiveStartResponse started = StartSoloLive(player, series.live);
    // Comes before the series and the count are stored, so a live that is refused here is not
    // counted.
    player.series = std::move(series);
    player.repeatDay = player.Today();
    player.repeats = status.DailyLoopCount + 1;
    return {started.PlayIdx, RecoveryStaminaResponse{started.AffectedStocks, started.Staminas}};
}

AutoLoopLiveStartResponse StartFirst(Player& player, const AutoLoopLiveInitialStartRequest& request) {
    if (request.LoopNum < 1 || request.VoltageUseCount < 0 || request.BoostUseCount != 0)
        throw Refusal(ApiStatusCode::ConditionNotSatisfied);
    if (request.LoopNum > GetStatus(player).DailyRemainingCount())
        throw Refusal(ApiStatusCode::DailyLimitExceed);
    // The voltage for all lives must be there at the start, though each is paid for singly. The
    // product is taken in 64 bits and capped: 100000 times 100000 would overflow an int and turn
    // into some smaller demand.
    if (!player.CanSpendVoltage(int(std::min<int64_t>(int64_t(request.VoltageUseCount) * request.LoopNum, INT_MAX))))
        throw Refusal(ApiStatusCode::ValueNotEnough);
    return StartLive(player, {.live = request, .left = request.LoopNum});
}

AutoLoopLiveStartResponse StartNext(Player& player, const AutoLoopLiveStartRequest& request) {
    LiveSeries series = TakeSeries(player);
    // Chart and event must stay those of the first start. Of the new request just the assist
    // status is taken over; the voltage for each live remains as stored.
    if (request.ChartIds != series.live.ChartIds || request.EventAggregationId != series.live.EventAggregationId)
        throw Refusal(ApiStatusCode::ConditionNotSatisfied);
    series.live.AssistStatus = request.AssistStatus;
    return StartLive(player, std::move(series));
}

void Add(std::vector<Reward>& sums, const Reward& reward) {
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
    static_cast<LiveResult&>(result) = FinishLive(player, request);

    auto& gained = series.gained;
    // Empties the list of this live into the sums, so that it can be refilled with the totals
    // below.
    for (const Reward& reward : std::exchange(result.Rewards, {}))
        if (reward.Num > 0)
            Add(gained.Rewards, reward);
    if (series.live.VoltageUseCount == 0 && result.Inventory)
        for (const Reward& reward : player.world.economy.RepeatedWithoutVoltage) {
            // `Give` hands the reward to the player, while `Add` just counts it for the display.
            result.Inventory->Merge(player.Give({reward}));
            Add(gained.Rewards, reward);
        }
    for (const Reward& sum : gained.Rewards)
        static_cast<Reward&>(result.Rewards.emplace_back()) = sum;
    // Works from right to left: with 120 gained before and 30 now, both the sum and the result
    // become 150.
    result.UserExp = gained.UserExp += result.UserExp;
    result.UnitExp = gained.UnitExp += result.UnitExp;
    result.CardAffectionExp = gained.CardAffectionExp += result.CardAffectionExp;

    result.IsLoopEnd = request.IsManualFinalStep || series.left == 0;
    if (!result.IsLoopEnd)
        player.series = std::move(series);
    return result;
}

// Drops the live that is running and answers the sums of those finished before it.
AutoLoopLiveBreakResponse Break(Player& player) {
    player.live.reset();
    return TakeSeries(player).gained;
}

ExtendAutoLoopLiveDailyLimitResponse ExtendLimit(Player& player) {
    // An extension cannot be prolonged while it lasts, so nobody pays for days that overlap.
    if (player.now < player.repeatExtensionEnd)
        throw Refusal(ApiStatusCode::LimitExceed);
    player.Spend(StockMaster::MasterPaidDiamondId, GetValue(CommonValueType::AutoLoopLiveLimitExtensionPrice));
    player.repeatExtensionEnd = player.now.AddDays(GetValue(CommonValueType::AutoLoopLiveLimitExtensionDurationDays));
    return {player.data.Stocks(), player.repeatExtensionEnd, GetStatus(player).DailyRemainingCount()};
}

} // namespace

void Services::AddRepeatedLives() {
    players.On(&IAutoLoopLiveService::GetStatusAsync, GetStatus);
    players.On(&IAutoLoopLiveService::InitialStartAsync, StartFirst);
    players.On(&IAutoLoopLiveService::StartAsync, StartNext);
    players.On(&IAutoLoopLiveService::FinishAsync, Finish);
    players.On(&IAutoLoopLiveService::BreakAsync, Break);
    players.On(&IAutoLoopLiveService::ExtendAutoLoopLiveDailyLimitAsync, ExtendLimit);
}

} // namespace LocalServer
