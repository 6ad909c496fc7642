/*
 * Links a special boss row to its event's stock and to the terms of its bosses. The event names
 * the stock and the price of one challenge, so both lookups throw or succeed with the event's row.
 */
#include "shared/masters/RaidSpecialBossMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/masters/Term.h"

using namespace Shared;

MASTER(RaidSpecialBossMaster)

namespace Shared {

RowOf<StockMaster> RaidSpecialBossMaster::RequiredStock() const {
    return StockMaster::Get(EventMaster::Get(EventId)->StockId);
}

int RaidSpecialBossMaster::ChallengeCount(const Inventory& held) const {
    const int price = EventMaster::Get(EventId)->StockAmountPerUse;
    // Division drops a remainder: 25 held at a price of 10 allow 2 challenges. A price of 0 gives
    // 0 instead of dividing by zero.
    return price > 0 ? RequiredStock()->GetStockNumOnConsume(held) / price : 0;
}

bool RaidSpecialBossMaster::IsOpenSpecialRaid(DateTime now) const {
    // An event can have several rows, so this looks at the bosses of all of them, not just this
    // one's.
    return Any([&](auto& special) {
        return special->EventId == EventId && std::ranges::any_of(special->BossIds, [&](int id) {
                   auto boss = RaidBossMaster::GetOrDefault(id);
                   return boss && IsValidTerm(*boss, now);
               });
    });
}

} // namespace Shared
