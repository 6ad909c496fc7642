#include "shared/events/EventRaid.h"

#include "shared/masters/RaidBossMaster.h"

namespace Shared {

RaidBossMaster::Row RaidBossInfo::Master() const { return RaidBossMaster::GetOrDefault(BossId); }

int64_t RaidBossInfo::ShownHp(int64_t hp) const {
    auto master = Master();
    return master && master->IsIncreaseHpMode() ? master->Hp - hp : hp;
}

} // namespace Shared
