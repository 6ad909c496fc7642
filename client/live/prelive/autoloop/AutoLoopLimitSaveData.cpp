#include "client/live/prelive/autoloop/AutoLoopLimitSaveData.h"

#include "engine/core/Format.h"

TYPE_NAME(Zav::AutoLoopLimitSaveData)

namespace Zav {

void AutoLoopLimitSaveData::UpdateDailyLoopLimit(int newDailyLoopLimit,
                                                 std::optional<DateTime> capExtensionMonthlyResetDateTime) {
    _dailyLoopCount = std::max(newDailyLoopLimit, 0); // more lives may have been played while the limit was raised
    _capExtensionMonthlyResetDateTime = Format("{0:o}", capExtensionMonthlyResetDateTime);
    Save();
}

void AutoLoopLimitSaveData::UpdateLimitExtendedStatus(bool wasExtended) {
    _wasLimitExtendedBefore = wasExtended;
    Save();
}

} // namespace Zav
