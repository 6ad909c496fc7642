#pragma once
#include "client/api/DateTimeHelper.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// What the slot machine of an event remembers.
class SlotAutoSaveData : public Zarodor::SaveData::SaveData<SlotAutoSaveData> {
  public:
    /// Lives bring more until then. Long ago when there never was such a time.
    DateTime BonusTimeEndDate() const { return DateTime(_bonusTimeEndDateTicks); }
    bool IsBonusTime() const { return DateTimeHelper::Now() < BonusTimeEndDate(); }

    FIELDS(_bonusTimeEndDateTicks)

  private:
    int64_t _bonusTimeEndDateTicks = 0;
};

} // namespace Zav
