/*
 * Looks up where a player level starts and sums what a rise in level restores.
 */
#include "shared/masters/UserExpMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(UserExpMaster)

namespace Shared {

std::optional<int> UserExpMaster::LevelToExp(int level) {
    auto row = GetOrDefault(level);
    return row ? std::optional(row->TotalExp) : std::nullopt;
}

int UserExpMaster::GetRecoveryVoltage(int prevLevel, int currentLevel) {
    int voltage = 0;
    // The old level is excluded and the new one included: going from 10 to 12 adds rows 11 and 12.
    for (auto& row : Where([=](auto& row) { return prevLevel < row->Level && row->Level <= currentLevel; }))
        voltage += row->RecoveryVoltage;
    return voltage;
}

} // namespace Shared
