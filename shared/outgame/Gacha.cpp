/*
 * Reads from a box's remaining rewards whether the selected jackpot is gone and how much is left.
 */
#include "shared/outgame/Gacha.h"

namespace Shared {

bool BoxGachaStatus::GotJackpot() const {
    if (SelectedJackpotId <= 0)
        return false;
    auto left = LeftRewards.find(SelectedJackpotId);
    // A row missing from the map counts as used up, like a 0.
    return left == LeftRewards.end() || left->second == 0;
}

int64_t BoxGachaStatus::LeftCount() const {
    int64_t count = 0;
    for (auto& [row, left] : LeftRewards)
        count += left;
    return count;
}

} // namespace Shared
