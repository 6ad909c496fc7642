#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Card.h"

namespace Shared {

struct EventMaster;
struct StockMaster;

/// The effects of a bonus time from a number of extensions on, and the price of the next one. Keyed by event and
/// extensions.
struct SlotBonusTimeMaster : MasterBase<std::tuple<int, int>, SlotBonusTimeMaster> {
    int EventId = 0;
    int ExtendCount = 0;
    int PointRate = 0; ///< in thousandths, like the other rates
    int OwnedBonusCardPointRate = 0;
    int ExtraTrainingPointRate = 0;
    int ExtendTime = 0; ///< in seconds, like the other times
    int OwnedBonusCardExtendTime = 0;
    int ExtraTrainingExtendTime = 0;
    int StockId = 0;
    int StockAmount = 0;

    RowOf<EventMaster> Event() const;
    RowOf<StockMaster> Stock() const;

    /// The event point rate with a player's copies of the event's bonus cards: in thousandths if `isRaw`, otherwise in
    /// percent above the normal rate.
    int GetEventPointRate(const CardsById& cards, bool isRaw) const;
    static int ConvertEventPointRawRateToPercentageRate(int rawRate) { return (rawRate - 1000) / 10; }

    struct Extension {
        int Steps = 0;
        int PointPercent = -100;
        DateTime EndDate;
        OrderedMap<int, int> Stocks; ///< what it costs
    };
    /// The result of that many further extensions at once, limited by the event's end.
    static Extension GetExtendDate(const EventMaster& event, int steps, int extendedCount, const CardsById& cards,
                                   DateTime now);

    FIELDS(EventId, ExtendCount, PointRate, OwnedBonusCardPointRate, ExtraTrainingPointRate, ExtendTime,
           OwnedBonusCardExtendTime, ExtraTrainingExtendTime, StockId, StockAmount)
};

} // namespace Shared
