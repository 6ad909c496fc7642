/*
 * Calculates what extending an event's bonus time brings and costs. Both public calculations first
 * count the player's bonus cards, since owned cards and their stacks raise the point rate and the
 * length of each step. GetExtendDate walks through the coming steps and adds up time and stock,
 * stopping early when no usable step follows or the event's reception closes.
 */
#include "shared/masters/SlotBonusTimeMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/events/EventSlot.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/SlotMasters.h"
#include "shared/masters/StockMaster.h"

using namespace Shared;

MASTER(SlotBonusTimeMaster)

namespace Shared {
namespace {

/// How many bonus cards a player has, and how often they are stacked.
std::pair<int, int> CountBonusCards(int eventId, const CardsById& cards) {
    // Both stay 0 if the event has no bonus row. Stacks count on top of ownership: two owned cards
    // with 0 and 3 stacks give 2 and 3.
    int owned = 0, stacked = 0;
    if (auto bonus = SlotSpecificBonusMaster::GetOrDefault(eventId))
        for (int id : bonus->BonusCardIds)
            if (auto card = Zarodor::Extensions::GetOrDefault(cards, id)) {
                ++owned;
                stacked += card->StackCount;
            }
    return {owned, stacked};
}

} // namespace

int SlotBonusTimeMaster::GetEventPointRate(const CardsById& cards, bool isRaw) const {
    auto [owned, stacked] = CountBonusCards(EventId, cards);
    // For example, a PointRate of 100 with 2 owned cards at 10 each and 3 stacks at 5 each gives a
    // raw rate of 135.
    const int rate = PointRate + owned * OwnedBonusCardPointRate + stacked * ExtraTrainingPointRate;
    return isRaw ? rate : ConvertEventPointRawRateToPercentageRate(rate);
}

SlotBonusTimeMaster::Extension SlotBonusTimeMaster::GetExtendDate(const EventMaster& event, int steps,
                                                                  int extendedCount, const CardsById& cards,
                                                                  DateTime now) {
    Extension extension;
    auto [owned, stacked] = CountBonusCards(event.Id, cards);
    int64_t seconds = 0;
    for (int i = 1; i <= steps; ++i) {
        // Steps already taken come first, so after 2 extensions the first new one is step 3.
        auto step = EventSlot::GetSlotBonusTimeMaster(event.Id, extendedCount + i);
        const int length =
            step ? step->ExtendTime + owned * step->OwnedBonusCardExtendTime + stacked * step->ExtraTrainingExtendTime
                 : 0;
        if (length <= 0) // nothing follows, or it would never reach the end
            break;
        extension.Steps = i;
        // Steps can ask for different stocks, so the costs are summed for each stock id.
        extension.Stocks[step->StockId] += step->StockAmount;
        // The rate is that of the last step reached, not a sum over the steps.
        extension.PointPercent = step->GetEventPointRate(cards, false);
        // Time adds up from now: steps of 600 and 780 seconds end 1380 seconds from now.
        seconds += length;
        extension.EndDate = now.AddSeconds(double(seconds));
        // The step that passes the close still counts and costs its full stock; only the end date
        // is cut. Later steps would cost more without adding time.
        if (extension.EndDate > event.ReceptionCloseDate) {
            extension.EndDate = event.ReceptionCloseDate;
            break;
        }
    }
    return extension;
}

RowOf<EventMaster> SlotBonusTimeMaster::Event() const { return EventMaster::Get(EventId); }
RowOf<StockMaster> SlotBonusTimeMaster::Stock() const { return StockMaster::Get(StockId); }

} // namespace Shared
