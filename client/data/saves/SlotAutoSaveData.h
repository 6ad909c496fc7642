#pragma once
#include "client/api/DateTimeHelper.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The stored state of an event's slot machine.
class SlotAutoSaveData : public Zarodor::SaveData::SaveData<SlotAutoSaveData> {
  public:
    /// The end of the period in which lives earn extra rewards. A date in the distant past if there never was one.
    DateTime BonusTimeEndDate() const { return DateTime(_bonusTimeEndDateTicks); }
    bool IsBonusTime() const { return DateTimeHelper::Now() < BonusTimeEndDate(); }

    FIELDS(_bonusTimeEndDateTicks)

  private:
    int64_t _bonusTimeEndDateTicks = 0;
};

} // namespace Zav
