#include "client/data/saves/CardListSaveData.h"

#include <sstream>

TYPE_NAME(Zav::CardListSaveData)

namespace Zav {

void CardListSaveData::OnBeforeSerialize() const {
    std::string& text = _eventBonusMatchTypeFilterString;
    text.clear();
    for (int index : EventBonusMatchTypeFilter)
        text += (text.empty() ? "" : ",") + std::to_string(index);
}

void CardListSaveData::OnAfterDeserialize() {
    EventBonusMatchTypeFilter.clear();
    std::istringstream pieces(_eventBonusMatchTypeFilterString);
    for (int index = 0; pieces >> index; pieces.ignore())
        EventBonusMatchTypeFilter.insert(index);
    if (EventBonusMatchTypeFilter.empty())
        EventBonusMatchTypeFilter = {0};
    if (std::exchange(_version, Version) < Version)
        SortFilterSetting.reset();
}

} // namespace Zav
