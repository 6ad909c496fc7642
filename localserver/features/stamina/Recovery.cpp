/*
 * Restores stamina for stocks that the player spends, and answers what the client asks about
 * stamina, today's diamond use and automatic recovery. Diamonds follow a price table indexed by
 * the day's count for that stamina, which `DiamondRecoveries` holds and a new day clears. Other
 * stocks restore their own amount for each piece. Voltage paid for room lives also comes back
 * through here.
 */
#include "localserver/features/live/SoloLive.h"
#include "localserver/game/Feature.h"
#include "shared/masters/StockMaster.h"
#include "shared/masters/VoltageRecoverMaster.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

/// How often diamonds restored each stamina today.
struct DiamondRecoveries {
    static constexpr std::string_view Key = "DiamondRecoveries";

    OrderedMap<StaminaCategory, int> counts;

    FIELDS(counts)
};

// A stamina that was not restored today yields 0, because the lookup adds an empty entry.
int CountRecoveries(Player& player, StaminaCategory category) {
    return player.State<DiamondRecoveries>().counts[category];
}

/// The price in diamonds depends on how often they were used today. Other stocks state what they restore.
RecoveryStaminaResponse RecoverStamina(Player& player, StaminaCategory category, const OrderedMap<int, int>& stocks) {
    const int before = player.GetStamina(category);
    for (auto& [id, count] : stocks) {
        player.Spend(id, count);
        const auto stock = StockMaster::Get(id);
        if (stock->Category == StockCategory::Diamond) {
            // Refuses a stamina that has no row in the diamond table before a price is looked up
            // for it.
            Require(VoltageRecoverMaster::Any([=](auto& row) { return row->Category == category; }));
            const auto offer =
                VoltageRecoverMaster::GetByCount(category, ++player.State<DiamondRecoveries>().counts[category]);
            // If the client saw the price of a third use and the day then changed, the count is 1
            // again. The offer is now that of a first use, and a differing amount is refused.
            Require(count == offer->DiamondAmount, ApiStatusCode::TermsNotValid); // a new day has begun
            player.RestoreStamina(category, offer->VoltageRecoverAmount);
        } else {
            Require(std::ranges::count(StaminaManager::GetRecoveryItemMasters(category), stock) > 0);
            // The amount is per piece: a stock with `Exp` 0 and `RecoveryAmount` 10 restores 30
            // when three are used.
            player.RestoreStamina(category, int64_t(stock->Exp + stock->RecoveryAmount) * count);
        }
    }
    // Compares the value after all stocks with the one before the first, so a single stock without
    // effect passes if another one raised the stamina.
    Require(player.GetStamina(category) > before, ApiStatusCode::LimitExceed); // nobody pays for nothing
    return {player.data.Stocks(), player.data.Staminas};
}

} // namespace

FEATURE(StaminaRecovery) {
    feature.Answer(&IUserService::CanSatisfyVoltageForLiveStartAsync,
                   [](Player& player, int voltageUseCount, bool) { return player.CanSpendVoltage(voltageUseCount); });
    feature.Answer(&IUserService::GetStaminaAndUpdatedRecoveryStocksAsync, [](Player& player) {
        // Has to run before the response is built, which copies the stocks and staminas as they
        // are then.
        RepayUnplayedRoomLive(player); // the client asks after it has lost a room
        return std::optional(RecoveryStaminaResponse{player.data.Stocks(), player.data.Staminas});
    });
    feature.Answer(&IUserService::RepayMultiVoltageAsync, [](Player& player, int amount) {
        RepayRoomLive(player, amount);
        return player.data.Staminas;
    });
    feature.Answer(&IUserService::RecoveryVoltageAsync, RecoverStamina);
    feature.Answer(&IUserService::GetTodayVoltageDiamondCountAsync, CountRecoveries);
    feature.Answer(&IUserService::GetAutoStaminaRecoverySettingsAsync,
                   [](Player& player) { return player.State<AutoRecovery>().isEnabled; });
    feature.Answer(&IUserService::ProcessAutoStaminaRecoverySettingsAsync,
                   [](Player& player, bool isEnabled) { player.State<AutoRecovery>().isEnabled = isEnabled; });
    feature.On<DayBegan>([](Player& player, auto&) { player.State<DiamondRecoveries>() = {}; });
}

} // namespace LocalServer
