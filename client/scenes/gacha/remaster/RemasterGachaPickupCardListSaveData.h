#pragma once
#include "client/data/saves/SortFilterSaveData.h"

namespace Zav {

/// How the player sorts and filters the cards of remaster gachas. Shared by the two screens that list them.
struct RemasterGachaPickupCardListSaveData : SortFilterSaveData<RemasterGachaPickupCardListSaveData> {
    /// Indexes into `RemasterGachaPickupSelectCardListModel::CardListFilters`. The default hides owned cards.
    FilterSelection CardListFilter{1};

    void OnBeforeSerialize() const;
    void OnAfterDeserialize();

    FIELDS(_version, SortFilterSetting, _cardListFilterString)

  private:
    static constexpr int Version = 1;

    int _version = Version;
    mutable std::string _cardListFilterString;
};

} // namespace Zav
