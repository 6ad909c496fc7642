/*
 * Tracks a series of repeated lives in one shared state per login. SetLoopEnabled starts the count
 * at 1, and IncrementLoopCount advances it between lives.
 */
#include "client/data/options/AutoLoopLiveStatus.h"

#include "client/data/account/PerLogin.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zav {

AutoLoopLiveStatus& AutoLoopLiveStatus::Instance() {
    static PerLogin<AutoLoopLiveStatus> status;
    return *status;
}

void AutoLoopLiveStatus::Reset() {
    // DeckId, the last live's data and the extended limit survive a reset.
    IsEnabled = IsManualFinishRequested = false;
    SettingLoopCount = CurrentLoopCount = 0;
    SlotBonusTimes.clear();
    ClearAutoLoopSessionStartStocks();
}

void AutoLoopLiveStatus::SetLoopEnabled(bool isEnabled) {
    IsEnabled = isEnabled;
    CurrentLoopCount = isEnabled ? 1 : 0;
    SlotBonusTimes.clear();
    ClearAutoLoopSessionStartStocks();
}

void AutoLoopLiveStatus::IncrementLoopCount() {
    // The count stops at the chosen number, so it never runs past the last live.
    if (IsEnabled && CurrentLoopCount < SettingLoopCount)
        ++CurrentLoopCount;
}

void AutoLoopLiveStatus::SetAutoLoopSessionStartStockStocks(const OrderedMap<int, int>& prevStocks) {
    if (_autoLoopSessionStartStocks.empty())
        _autoLoopSessionStartStocks = prevStocks;
}

int AutoLoopLiveStatus::GetAutoLoopSessionStockGainSinceStart(int stockId, int currentStock) const {
    // Without a starting record, the whole stock would otherwise count as gained.
    if (_autoLoopSessionStartStocks.empty())
        return 0;
    // From 30 to 45 the gain is 15; from 30 to 20 it is 0, not negative.
    return std::max(0, currentStock - Zarodor::Extensions::GetOrDefault(_autoLoopSessionStartStocks, stockId));
}

} // namespace Zav
