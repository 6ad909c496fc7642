/*
 * Lists the raid bosses that can be chosen in an event and finds the stored choice among them.
 */
#include "client/data/saves/EventSpecificSelectSaveData.h"

#include "client/data/Term.h"

TYPE_NAME(Zav::EventSpecificSelectSaveData)

namespace Zav {

std::vector<RaidBossMaster::Row> GetSelectableRaidBosses(int eventId) {
    return RaidBossMaster::Where([=](auto& boss) {
               return boss->EventId == eventId && boss->OverrideImageNumber == 0 && IsValidTerm(*boss);
           })
        .ToList();
}

RaidBossMaster::Row GetSelectedRaidBoss(int eventId) {
    const auto bosses = GetSelectableRaidBosses(eventId);
    // The stored id may belong to another event or to a boss that has left. The search then fails
    // and the first boss is taken: with 4 and 7 on the list, 9 gives 4.
    const int wanted = EventSpecificSelectSaveData::Load().AggregationId;
    const auto found = std::ranges::find(bosses, wanted, [](auto& boss) { return boss->Id; });
    return found != bosses.end() ? *found : bosses.empty() ? nullptr : bosses.front();
}

} // namespace Zav
