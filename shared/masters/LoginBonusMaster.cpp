/*
 * Merges the rewards of a login bonus by day and finds where each one is drawn. The rows of an
 * event take the place of the regular ones in a map ordered by day, and each item then uses its
 * own position or that of its bonus's template.
 */
#include "shared/masters/LoginBonusMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/RewardMaster.h"

using namespace Shared;

MASTER(LoginBonusMaster)
MASTER(LoginBonusItemMaster)
MASTER(EventLoginBonusItemMaster)
MASTER(LoginBonusPositionTemplateMaster)

namespace Shared {

std::vector<RowOf<LoginBonusItemMaster>> LoginBonusMaster::GetItems(int eventId) const {
    std::map<int, RowOf<LoginBonusItemMaster>> items;
    for (auto& row : LoginBonusItemMaster::Where([this](auto& row) { return row->LoginBonusId == Id; }))
        items[row->Sequence] = row;
    if (eventId > 0)
        for (auto& row : EventLoginBonusItemMaster::Where(
                 [=, this](auto& row) { return row->LoginBonusId == Id && row->EventId == eventId; })) {
            // Table rows are shared and const, so the event's day becomes a new item. Its
            // Positions stay empty, which sends GetPositions() to the template through
            // LoginBonusId.
            auto item = std::make_shared<LoginBonusItemMaster>();
            item->LoginBonusId = Id;
            item->Sequence = row->Sequence;
            item->RewardIds = row->RewardIds;
            items[row->Sequence] = item;
        }
    std::vector<RowOf<LoginBonusItemMaster>> sorted;
    for (auto& [sequence, item] : items)
        sorted.push_back(item);
    return sorted;
}

int LoginBonusMaster::GetIndexOfStepUpDay(int day) const {
    int index = -1;
    // The last match wins, so the days must ascend: with 1, 8 and 15, day 10 gives index 1 and
    // GetStepUpDate() returns 8.
    for (int i = 0; i < int(StepUpShiftDays.size()); ++i)
        if (StepUpShiftDays[size_t(i)] <= day)
            index = i;
    return index;
}

int LoginBonusMaster::GetStepUpDate(int day) const {
    const int index = GetIndexOfStepUpDay(day);
    return index < 0 ? 0 : StepUpShiftDays[size_t(index)];
}

std::vector<RowOf<RewardMaster>> LoginBonusItemMaster::Rewards() const { return GetRows<RewardMaster>(RewardIds); }

std::vector<int> LoginBonusItemMaster::GetPositions() const {
    if (Positions.size() == 2)
        return Positions;
    auto row = LoginBonusPositionTemplateMaster::GetOrDefault({LoginBonus()->PositionId, Sequence});
    return row ? row->Positions : std::vector<int>();
}

} // namespace Shared
