#pragma once
#include "client/Namespace.h"
#include "engine/core/DateTime.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The server's last reported daily limit of repeated lives. Each change is saved.
class AutoLoopLimitSaveData : public Zarodor::SaveData::SaveData<AutoLoopLimitSaveData> {
  public:
    /// The limit was raised before, and the player has not been told that this has ended.
    bool WasLimitExtendedBefore() const { return _wasLimitExtendedBefore; }
    /// The number of repeated lives left today.
    int DailyLoopCount() const { return _dailyLoopCount; }
    /// The end of the raised limit; empty without one.
    const std::string& CapExtensionMonthlyResetDateTime() const { return _capExtensionMonthlyResetDateTime; }

    void UpdateDailyLoopLimit(int newDailyLoopLimit, std::optional<DateTime> capExtensionMonthlyResetDateTime);
    void UpdateLimitExtendedStatus(bool wasExtended);

    FIELDS(_wasLimitExtendedBefore, _dailyLoopCount, _capExtensionMonthlyResetDateTime)

  private:
    bool _wasLimitExtendedBefore = false;
    int _dailyLoopCount = 0;
    std::string _capExtensionMonthlyResetDateTime;
};

} // namespace Zav
