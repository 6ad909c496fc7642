/*
 * Keeps what a growth event needs between sessions. ClearRandomEnemyImageIds raises a flag for a
 * new run, and the next TrySetAndSaveRandomEnemyImageId uses it up by drawing one id per opponent,
 * which GetRandomEnemyImageId then reads by position.
 */
#include "client/data/saves/EventGrowthSaveData.h"

#include "client/api/ActionLog.h"
#include "client/data/saves/GameDay.h"
#include "framework/extensions/CollectionExtensions.h"

using namespace Zav;

TYPE_NAME(EventGrowthSaveData)

namespace Zav {

void EventGrowthSaveData::ClearRandomEnemyImageIds() {
    _randomEnemyImageIds.clear();
    _isStartNewGrowth = true;
}

void EventGrowthSaveData::TrySetAndSaveRandomEnemyImageId(std::span<const int> sequences,
                                                          std::span<const UnitMaster::Row> memberUnits) {
    // Reads and lowers the flag in one step, so a second call in the same run keeps the first
    // drawing.
    if (!std::exchange(_isStartNewGrowth, false))
        return;
    std::vector<int> candidates(RandomUnitIds.begin(), RandomUnitIds.end());
    std::erase_if(candidates, [&](int id) {
        return std::ranges::any_of(memberUnits, [id](const auto& unit) { return unit->Id == id; });
    });
    // Only the number of sequences counts here, not their values, so the lookup relies on them
    // running from 1.
    for (size_t i = 0; i < sequences.size(); ++i)
        _randomEnemyImageIds.push_back(Zarodor::Extensions::RandomOrDefault(candidates));
    Save();
}

int EventGrowthSaveData::GetRandomEnemyImageId(GrowthEnemyType enemyType, int sequence) const {
    if (enemyType != GrowthEnemyType::Normal)
        return 0;
    // Sequence 3 reads index 2, and 0 or less reads index 0. One past the end of the list gets the
    // first of RandomUnitIds.
    const auto position = size_t(std::max(sequence - 1, 0));
    return position < _randomEnemyImageIds.size() ? _randomEnemyImageIds[position] : RandomUnitIds.front();
}

// The stored day stops matching when the game day changes, so nothing has to clear it.
bool EventGrowthSaveData::IsSkipLiveResultTips() const { return _skipResultTipsDate == GetGameDay(); }

void EventGrowthSaveData::SaveSkipLiveResultTips(bool isSkip) {
    _skipResultTipsDate = isSkip ? GetGameDay() : "";
    Save();
}

void EventGrowthSaveData::SaveSkipADV(bool isSkip) {
    IsSkipAdv = isSkip;
    if (std::string today = GetGameDay(); today != _skipADVDate) {
        _skipADVDate = std::move(today);
        SendAsync(ActionLogType::GrowthMapSkipADV, isSkip).Forget();
    }
    Save();
}

} // namespace Zav
