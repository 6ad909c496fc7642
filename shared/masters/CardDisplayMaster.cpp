/*
 * Draws one illustration of a group at random, weighted by Rate.
 */
#include "shared/masters/CardDisplayMaster.h"

#include "engine/core/Random.h"
#include "framework/assetmanagement/MasterTable.h"
#include "shared/player/Card.h"

using namespace Shared;

MASTER(CardDisplayMaster)

namespace Shared {

std::pair<std::shared_ptr<Card>, CardDisplayMaster::Row> CardDisplayMaster::GetRandom(int groupId) {
    // Rows without a positive rate are dropped first, so a group that has only such rows counts as
    // empty.
    auto rows = Where([=](auto& row) { return row->GroupId == groupId && row->Rate > 0; }).ToList();
    if (rows.empty())
        return {};
    // The rates stay parallel to the rows, so the drawn index fits both.
    std::vector<int> rates;
    for (const Row& row : rows)
        rates.push_back(row->Rate);
    auto& row = rows[Random::Shared().WeightedIndex(rates)];
    return {std::make_shared<Card>(Card{.Id = row->CardId, .IllustType = row->CardType}), row};
}

} // namespace Shared
