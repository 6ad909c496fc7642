#pragma once
#include "client/data/saves/SortFilterSaveData.h"

#include <set>

namespace Zav {

/// How the player sorts and filters cards. All card lists share it.
struct CardListSaveData : SortFilterSaveData<CardListSaveData> {
    /// Indexes into `CardListModel::EventBonusFilters`.
    std::set<int> EventBonusMatchTypeFilter{0};

    void OnBeforeSerialize() const;
    void OnAfterDeserialize();

    FIELDS(_version, SortFilterSetting, _eventBonusMatchTypeFilterString)

  private:
    static constexpr int Version = 3; ///< older records refer to other filter groups

    int _version = Version;
    mutable std::string _eventBonusMatchTypeFilterString;
};

} // namespace Zav
