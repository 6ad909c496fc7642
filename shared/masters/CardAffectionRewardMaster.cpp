/*
 * Converts between affection and bond level, and lists the rewards between two levels. Both
 * conversions read the last row's Affection as a step size and the earlier ones as ascending
 * thresholds, so they must change together.
 */
#include "shared/masters/CardAffectionRewardMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(CardAffectionRewardMaster)

namespace Shared {

int GetLevelFromAffection(std::span<const CardAffectionRewardMaster::Row> rows, int affection) {
    const int count = int(rows.size());
    if (count < 2)
        return 0;
    for (int level = 0; level < count - 1; ++level)
        if (affection < rows[size_t(level)]->Affection)
            return level;
    const int step = rows.back()->Affection;
    // With values 10, 30 and 20, affection 75 gives 2 + (75 - 30) / 20 = 4.
    return step > 0 ? count - 1 + (affection - rows[size_t(count - 2)]->Affection) / step : 0;
}

int GetAffectionFromLevel(std::span<const CardAffectionRewardMaster::Row> rows, int level) {
    const int count = int(rows.size());
    if (count < 2 || level <= 0)
        return 0;
    // The inverse for the same rows: level 4 begins at 20 * 2 + 30 = 70.
    return level < count ? rows[size_t(level - 1)]->Affection
                         : rows.back()->Affection * (level - count + 1) + rows[size_t(count - 2)]->Affection;
}

std::vector<std::pair<bool, CardAffectionRewardMaster::Row>>
GetLevelUpRewards(std::span<const CardAffectionRewardMaster::Row> rows, int beforeLevel, int afterLevel) {
    std::vector<std::pair<bool, CardAffectionRewardMaster::Row>> rewards;
    const int last = int(rows.size()) - 1;
    // Row n rewards the step from level n to n + 1, so beforeLevel must not be negative. With
    // three rows, going from 1 to 4 yields rows 1, 2 and 2, the last two marked as repeating.
    if (last >= 0)
        for (int level = beforeLevel; level < afterLevel; ++level)
            rewards.emplace_back(level >= last, rows[size_t(std::min(level, last))]);
    return rewards;
}

} // namespace Shared
