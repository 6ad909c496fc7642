/*
 * Stores the event bonus filter as comma-separated text and repairs what it loads.
 */
#include "client/data/saves/CardListSaveData.h"

#include "client/data/saves/FilterSelectionText.h"

TYPE_NAME(Zav::CardListSaveData)

namespace Zav {

void CardListSaveData::OnBeforeSerialize() const {
    _eventBonusMatchTypeFilterString = Join(EventBonusMatchTypeFilter, ",");
}

void CardListSaveData::OnAfterDeserialize() {
    EventBonusMatchTypeFilter = ParseSelection(_eventBonusMatchTypeFilterString).value_or(FilterSelection());
    // An unreadable or empty selection falls back to index 0.
    if (EventBonusMatchTypeFilter.empty())
        EventBonusMatchTypeFilter = {0};
    // The exchange returns the stored version while raising it to the current one.
    if (std::exchange(_version, Version) < Version)
        SortFilterSetting.reset();
}

} // namespace Zav
