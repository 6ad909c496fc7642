#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct Inventory;
struct StockMaster;

ENUM(RaidBossLoopType, Loop, FinalLoop)

ENUM(RaidType, SpecialRaid, AllStarRaid)

struct RaidSpecialBossMaster : MasterBase<int, RaidSpecialBossMaster> {
    int Id = 0;
    int EventId = 0;
    std::vector<int> BossIds; ///< in the order in which they come
    RaidBossLoopType BossLoopType = RaidBossLoopType::Loop;

    Shared::RaidType RaidType = RaidType::SpecialRaid;

    /// Null when the event has no special boss.
    static Row OfEvent(int eventId) {
        return FirstOrDefault([=](auto& row) { return row->EventId == eventId; });
    }
    /// The row that lists the boss; null for a normal boss. Bosses of one event can ask for different decks.
    static Row OfBoss(int bossId) {
        return FirstOrDefault([=](auto& row) { return std::ranges::find(row->BossIds, bossId) != row->BossIds.end(); });
    }
    RowOf<StockMaster> RequiredStock() const;
    /// How often a player can challenge it with what is left.
    int ChallengeCount(const Inventory& held) const;
    /// Whether any special boss of the event is there now.
    bool IsOpenSpecialRaid(DateTime now) const;

    FIELDS(Id, EventId, BossIds, BossLoopType, RaidType)
};

} // namespace Shared
