/*
 * Saves when a bonus time ends, so that its state can be computed from the clock.
 */
#pragma once
#include "client/api/DateTimeHelper.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

struct SlotAutoSaveData : Zarodor::SaveData::SaveData<SlotAutoSaveData> {
    DateTime BonusTimeEndDate;

    // False from the end date itself on.
    bool IsBonusTime() const { return DateTimeHelper::Now() < BonusTimeEndDate; }

    FIELDS(BonusTimeEndDate)
};

} // namespace Zav
