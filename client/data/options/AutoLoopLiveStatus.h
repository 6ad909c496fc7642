#pragma once
#include "client/Namespace.h"
#include "shared/live/AutoLoopLive.h"

namespace Zav {

struct LiveResultData;
struct LiveStartInfo;

/// The state of a series of automatically repeated lives. It is not stored.
struct AutoLoopLiveStatus {
    static AutoLoopLiveStatus& Instance();

    bool IsEnabled = false;
    int SettingLoopCount = 0;             ///< the chosen number of lives; kept while the series is off
    int CurrentLoopCount = 0;             ///< the current live, from 1
    bool IsManualFinishRequested = false; ///< the series ends after the current live
    int DeckId = 0;
    // The last live after which the series continued.
    std::shared_ptr<Zav::LiveStartInfo> LiveStartInfo;
    std::shared_ptr<Zav::LiveResultData> LiveResultData;
    std::optional<Shared::AutoLoopLiveResult> AutoLoopLiveResult; ///< the result of the last finished live
    std::vector<bool> SlotBonusTimes; ///< whether each finished live began in the bonus time of a slot event
    std::optional<DateTime> CapExtensionMonthlyResetDateTime; ///< the end of the raised daily limit

    bool IsFirstLoop() const { return IsEnabled && CurrentLoopCount == 1; }
    bool HasFinishedLive() const { return IsEnabled && CurrentLoopCount > 1 && LiveResultData; }
    bool IsMaxLoopCountReached() const { return CurrentLoopCount >= SettingLoopCount; }
    bool IsExtendedDailyLimit() const { return CapExtensionMonthlyResetDateTime.has_value(); }

    void Reset();
    void FinishAutoLoopLive() { Reset(); }
    void SetLoopEnabled(bool isEnabled);
    void SetLoopCount(int settingLoopCount) { SettingLoopCount = settingLoopCount; }
    void SetDeckId(int deckId) { DeckId = deckId; }
    void SetManualFinishRequested(bool isRequested) { IsManualFinishRequested = isRequested; }
    void IncrementLoopCount();
    void SetExtendedDailyLimitResetDate(std::optional<DateTime> resetDate) {
        CapExtensionMonthlyResetDateTime = resetDate;
    }

    /// Records the player's stocks before the series' first live. Only the first call counts.
    void SetAutoLoopSessionStartStockStocks(const OrderedMap<int, int>& prevStocks);
    void ClearAutoLoopSessionStartStocks() { _autoLoopSessionStartStocks.clear(); }
    int GetAutoLoopSessionStockGainSinceStart(int stockId, int currentStock) const;

  private:
    OrderedMap<int, int> _autoLoopSessionStartStocks; ///< empty until set
};

} // namespace Zav
