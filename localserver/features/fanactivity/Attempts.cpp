/*
 * Tracks the attempts that let a song bring rewards: a starting live claims one, a repaid live
 * gives it back, and a cleared live turns it into rewards. BeginLive leaves its outcome in the
 * player's FanAttempts, and the later two events act on nothing else, so one live is tracked at a
 * time. Calls that buy attempts, apply a boost or change the use of paid attempts write to the
 * same state, and the next start reads it.
 */
#include "localserver/features/fanactivity/Attempts.h"

#include "localserver/features/live/SoloLive.h"
#include "localserver/game/Feature.h"
#include "shared/masters/StockMaster.h"
#include "shared/masters/Term.h"
#include "shared/masters/VadozaderMasters.h"
#include "shared/services/IVadozaderService.h"

// Songs bring tickets, which are votes, if they take an attempt. A few attempts a day are free, others are bought.

namespace LocalServer {
namespace {

int GetFreeAttempts(const Player& player) {
    // The first row whose term covers now decides; without such a row there are no free attempts.
    const auto rule =
        VadozaderFreePlayCountMaster::FirstOrDefault([&](auto& row) { return IsValidTerm(*row, player.now); });
    return rule ? rule->MaxPlayCount : 0;
}

/// A live that is not paid for would bring nothing, so it takes no attempt.
bool TakeAttempt(Player& player, const LiveStartRequest& live) {
    auto& attempts = player.State<FanAttempts>();
    // Reset before the early returns, since ReturnAttempt reads it to know which count to restore.
    attempts.isPaidTaken = false;
    if (!live.VadozaderData || !live.VadozaderData->IsVadozaderValid || GetMultiplier(live) < 1)
        return false;
    // Free attempts go first. The incremented count is at least 1, so it returns as true.
    if (GetAttempts(player).RemainingFreePlayCount > 0)
        return ++attempts.usedToday;
    // A paid attempt needs the request's consent or the player's setting. With 5 of 5 free ones
    // used and 2 paid, a request with neither leaves paid at 2.
    if (attempts.paid < 1 || !(live.VadozaderData->IsConsumePaidVadozaderPlay || attempts.isPaidUsedUnasked))
        return false;
    --attempts.paid;
    return attempts.isPaidTaken = true;
}

void BeginLive(Player& player, const LiveStarted& event) {
    auto& attempts = player.State<FanAttempts>();
    attempts.isTaken = TakeAttempt(player, event.start);
    // Noted at the start, so a boost that expires during the song still counts for it.
    attempts.isBoosted = attempts.isTaken && GetBoost(player);
}

void ReturnAttempt(Player& player, const LiveRepaid&) {
    auto& attempts = player.State<FanAttempts>();
    // Clearing the flag makes a second repayment of the same live do nothing.
    if (!std::exchange(attempts.isTaken, false))
        return;
    if (attempts.isPaidTaken)
        ++attempts.paid;
    else
        attempts.usedToday = std::max(attempts.usedToday - 1, 0); // a new day may have begun
}

void GiveTickets(Player& player, const LiveFinished& event) {
    auto& attempts = player.State<FanAttempts>();
    // Both flags are cleared even if the live failed, so an uncleared song keeps its attempt used.
    const bool isTaken = std::exchange(attempts.isTaken, false), isBoosted = std::exchange(attempts.isBoosted, false);
    if (!isTaken || !event.isCleared)
        return;
    event.result.IsVadozaderBoostApplied = isBoosted;
    // A boost doubles the live's own multiplier: 3 becomes 6.
    GiveLiveRewards(player, player.world.Settings<FanActivitySettings>().Attempt,
                    event.result.BoostMultiplier * (isBoosted ? 2 : 1), event.result);
}

VadozaderPlayCountData SetUse(Player& player, bool isPaidUsedUnasked) {
    player.State<FanAttempts>().isPaidUsedUnasked = isPaidUsedUnasked;
    return GetAttempts(player);
}

std::optional<VadozaderPurchasePlayCountResponse> Buy(Player& player,
                                                      const VadozaderPurchasePlayCountRequest& request) {
    constexpr int MostAttempts = 9999;
    auto& paid = player.State<FanAttempts>().paid;
    Require(request.PurchaseCount > 0);
    // Compared by subtraction so that a huge count cannot overflow. With 9990 paid attempts, at
    // most 9 more can be bought.
    Require(request.PurchaseCount <= MostAttempts - paid, ApiStatusCode::LimitExceed);
    player.Spend(StockMaster::MasterPaidDiamondId,
                 request.PurchaseCount * GetValue(CommonValueType::VadozaderPlayCountRecoveryCost));
    paid += request.PurchaseCount;
    return VadozaderPurchasePlayCountResponse{GetAttempts(player), player.data.Stocks()};
}

VadozaderApplyBoostResponse ApplyBoost(Player& player, const VadozaderApplyBoostRequest& request) {
    const auto stock = StockMaster::GetOrDefault(request.BoostItemId);
    // A running boost is refused before the item is spent; boosts neither stack nor extend each
    // other.
    Require(stock && stock->Category == StockCategory::TicketBoost && !GetBoost(player));
    player.Spend(stock->Id, 1);
    // The item's RecoveryAmount is read as minutes.
    const VadozaderBoostData boost{stock->Id, player.now.AddMinutes(stock->RecoveryAmount)};
    player.State<FanAttempts>().boost = boost;
    return {boost, player.data.Stocks()};
}

void PrepareVeteran(Player& player, const VeteranPrepared&) {
    constexpr int Tickets = 50, PaidAttempts = 3;
    player.State<FanAttempts>().paid = PaidAttempts;
    for (const auto& stock : StockMaster::GetList())
        if (stock->Category == StockCategory::TesselTicket || stock->Category == StockCategory::TicketBoost)
            player.data.Stocks()[stock->Id] = stock->Category == StockCategory::TesselTicket ? Tickets : 1;
}

} // namespace

VadozaderPlayCountData GetAttempts(Player& player) {
    const auto& attempts = player.State<FanAttempts>();
    // The floor matters when a rule with a lower limit takes over during the day: 5 used of 3
    // gives 0, not -2.
    return {std::max(GetFreeAttempts(player) - attempts.usedToday, 0), attempts.paid, attempts.isPaidUsedUnasked};
}

std::optional<VadozaderBoostData> GetBoost(Player& player) {
    const auto& boost = player.State<FanAttempts>().boost;
    // An expired boost stays in the state and is merely hidden here; at the exact expiration time
    // it is already over.
    return boost && player.now < boost->ExpirationDateTime ? boost : std::nullopt;
}

FEATURE(FanAttempts) {
    feature.Answer(&IVadozaderService::GetAvailablePlayCountAsync, [](Player& player) {
        return player.data.TutorialPhase == TutorialPhase::None ? std::optional(GetAttempts(player)) : std::nullopt;
    });
    feature.Answer(&IVadozaderService::SetAutoUsePlayCountAsync, SetUse);
    feature.Answer(&IVadozaderService::PurchasePlayCountAsync, Buy);
    feature.Answer(&IVadozaderService::ApplyBoostAsync, ApplyBoost);
    feature.On<LiveStarted>(BeginLive);
    feature.On<LiveRepaid>(ReturnAttempt);
    feature.On<LiveFinished>(GiveTickets);
    // Paid attempts are left alone and carry over to the next day.
    feature.On<DayBegan>([](Player& player, auto&) { player.State<FanAttempts>().usedToday = 0; });
    feature.On<VeteranPrepared>(PrepareVeteran);
}

} // namespace LocalServer
