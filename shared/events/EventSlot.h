#pragma once
#include "shared/events/EventDataBase.h"

#include <array>

namespace Shared {

struct SlotBonusTimeMaster;

/// A period in which spins win more.
struct SlotBonusTime {
    DateTime EndDate;
    int ExtendCount = 0; ///< in a row

    FIELDS(EndDate, ExtendCount)
};

struct EventSlotData : EventDataBase {
    static constexpr EventType UnionTag = EventType::Slot;
    static constexpr std::array<int, 3> SelectableMultipliers = {1, 10, 30};
    static constexpr int MaxMultiplier = 30;

    int ChanceTimeCount = 0; ///< spins left in it; 0 outside of it
    int ResultGetMedalBaseAmount = 0;
    std::optional<Shared::SlotBonusTime> SlotBonusTime;
    std::vector<int> SlotPlayCounts; ///< by index in `SelectableMultipliers`
    int SelectedToggleIndexInChanceTime = 0;

    MORE_FIELDS(EventDataBase, ChanceTimeCount, ResultGetMedalBaseAmount, SlotBonusTime, SlotPlayCounts,
                SelectedToggleIndexInChanceTime)
};

struct SlotResult {
    int SlotRewardId = 0;
    OrderedMap<int, int> Stocks;
    int ChanceTimeCount = 0;
    int SlotEffectId = 0;
    std::optional<Shared::SlotBonusTime> SlotBonusTime; ///< when the spin began or changed it
    std::vector<int> SlotPlayCounts;

    FIELDS(SlotRewardId, Stocks, ChanceTimeCount, SlotEffectId, SlotBonusTime, SlotPlayCounts)
};

namespace EventSlot {
/// The row for that many extensions; null when the event has no bonus time.
std::shared_ptr<const SlotBonusTimeMaster> GetSlotBonusTimeMaster(int eventId, int extendCount);
} // namespace EventSlot

} // namespace Shared
