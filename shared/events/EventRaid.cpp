/*
 * Looks up a raid boss's row, builds its name and converts its HP for display.
 */
#include "shared/events/EventRaid.h"

#include "shared/DefinedGameTextType.h"
#include "shared/masters/RaidBossMaster.h"

namespace Shared {

RaidBossMaster::Row RaidBossInfo::Master() const { return RaidBossMaster::GetOrDefault(BossId); }

std::string RaidBossInfo::Name() const {
    return RaidBossMaster::Get(BossId)->Name + " " + Format(DefinedGameTextType::RaidBossNoIs, Number);
}

// With 1000 HP in the table and 300 left, a fill-up boss shows 700.
int64_t RaidBossInfo::ShownHp(int64_t hp) const {
    auto master = Master();
    return master && master->IsIncreaseHpMode() ? master->Hp - hp : hp;
}

} // namespace Shared
