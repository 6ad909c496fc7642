/*
 * Adds up a rarity's bonuses for limit breaks and card stacks, which are stored as one increment
 * per step, and draws its stars as text.
 */
#include "shared/masters/RarityMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(RarityMaster)

namespace Shared {
namespace {

// A count beyond the table adds nothing more: of 10, 20 and 30, a count of 2 gives 30 and a count
// of 5 gives 60. Zero or less gives 0.
int SumOfFirst(const std::vector<int>& bonuses, int count) {
    int sum = 0;
    for (int i = 0; i < std::min(count, int(bonuses.size())); ++i)
        sum += bonuses[size_t(i)];
    return sum;
}

} // namespace

int RarityMaster::GetLimitBreakBonus(int limitBreak) const { return SumOfFirst(LimitBreakBonuses, limitBreak); }
std::string RarityMaster::GetStarsCountStringText() const {
    std::string stars;
    for (int i = 0; i < StarCount; ++i)
        stars += "★";
    return stars;
}

int RarityMaster::GetCardStackBonus(int stackCount) const { return SumOfFirst(CardStackBonuses, stackCount); }

} // namespace Shared
