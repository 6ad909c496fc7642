/*
 * Leads a stamina recovery from the choice of a method to the updated player data. It fetches
 * today's number of diamond recoveries, asks for the method and opens the matching popup, which
 * returns the stocks to spend. These go to the server, whose answer updates the local stamina and
 * stocks. After a purchase with diamonds the flow starts again at the diamond offer, with a newly
 * fetched count.
 */
#include "client/ui/stocks/recovery/StaminaRecoveryUseCase.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/PlayerStamina.h"
#include "client/ui/stocks/recovery/StaminaRecoveryMethodSelectPopup.h"
#include "client/ui/stocks/recovery/VoltageRecoveryDiamondSelectPopup.h"
#include "client/ui/stocks/recovery/VoltageRecoveryItemSelectPopUp.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IUserService.h"

namespace Zav {
namespace {

/// Spends the stocks and shows the result. Returns false if the server did not accept them.
Task<bool> RecoverAsync(StaminaCategory category, OrderedMap<int, int> useStocks) {
    const std::string name = StaminaManager::GetStaminaName(category);
    std::optional<RecoveryStaminaResponse> answer;
    bool isFull = false;
    try {
        answer = co_await ApiClient::Create<IUserService>().RecoveryVoltageAsync(category, std::move(useStocks));
    } catch (const RpcException& error) {
        // A handler can't contain co_await, so it just records the reason, and the popups for the
        // two expected refusals follow after it.
        isFull = error.Is(ApiStatusCode::LimitExceed);
        if (!isFull && !error.Is(ApiStatusCode::TermsNotValid)) {
            Scheduler::ReportUnobserved(std::current_exception()); // shown like any other unexpected error
            co_return false;
        }
    }
    if (answer) {
        // Read before the update, since the message names the actual difference: 40 before and 90
        // after are reported as 50.
        const int before = PlayerStamina().GetCurrentValue(category);
        Player::UpdateStamina(*answer);
        Player::UpdateStocks(answer->Stocks);
        const int gain = PlayerStamina().GetCurrentValue(category) - before;
        co_await Popup(Format(DefinedGameTextType::StaminaRecovery, name))
            .ShowOkPopupAsync(Format(DefinedGameTextType::VoltageRecovered, name, gain));
    } else if (isFull)
        co_await Popup().ShowOkPopupAsync(Format(DefinedGameTextType::StaminaCanBeRecoveredUpTo, name,
                                                 GetValue(CommonValueType::VoltageMaxAllowCount)));
    else
        co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::ProcessInterruptedDueToDateChanged);
    co_return answer.has_value();
}

} // namespace

Task<StaminaRecoveryChoices>
StaminaRecoveryUseCase::ShowStaminaRecoveryPopupAsync(StaminaCategory staminaCategory, bool showRehearsalButton,
                                                      std::function<void()> onRecoveryStamina, bool autoChoice) {
    using enum StaminaRecoveryChoices;
    // Fetched on each pass, because a purchase raises the count and the price depends on it.
    const int recoveryCount =
        co_await ApiClient::Create<IUserService>().GetTodayVoltageDiamondCountAsync(staminaCategory);
    // Preset for `autoChoice`, which skips the choice of a method and goes straight to the diamond
    // offer.
    auto choice = UseDiamond;
    if (!autoChoice) {
        choice = co_await ShowPopupAsync<StaminaRecoveryMethodSelectPopup>(recoveryCount, showRehearsalButton,
                                                                           staminaCategory);
    }
    // Stays empty for Cancel, Rehearsal and GoRaveRecordingLive, and also if the player leaves the
    // item or diamond popup without confirming. One check below covers all these cases, and the
    // server is not asked to spend anything.
    OrderedMap<int, int> useStocks;
    if (choice == UseItem) {
        useStocks = co_await ShowPopupAsync<VoltageRecoveryItemSelectPopUp>(staminaCategory);
    } else if (choice == UseDiamond) {
        useStocks = co_await ShowPopupAsync<VoltageRecoveryDiamondSelectPopup>(recoveryCount, staminaCategory);
    }
    if (useStocks.empty() || !co_await RecoverAsync(staminaCategory, std::move(useStocks)))
        co_return choice;
    if (onRecoveryStamina)
        onRecoveryStamina();
    // Not awaited, so the caller gets its result after the first purchase. The callback is passed
    // on and runs after further purchases too. The repetition ends when the player declines an
    // offer or the server refuses one.
    if (choice == UseDiamond)
        ShowStaminaRecoveryPopupAsync(staminaCategory, showRehearsalButton, onRecoveryStamina, true).Forget();
    co_return choice;
}

} // namespace Zav
