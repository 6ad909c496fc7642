#pragma once
#include "client/data/saves/CardListSaveData.h"
#include "client/ui/cards/CardFilterGroups.h"
#include "client/ui/cards/CardFilterType.h"
#include "client/ui/sortfilter/SortFilterModel.h"
#include "shared/masters/EventSpecificBonusMaster.h"

namespace Zav {

/// Sorts cards by any `CardParameterType` and filters them by the groups of `CardFilterType`. Cards with equal sort
/// keys are ordered by character, rarity, debut and id.
class CardListModel final : public SortFilterModel<CardPtr> {
  public:
    /// With a `bonusMaster` it also filters by that event bonus. Cards without a row are omitted.
    explicit CardListModel(std::vector<CardPtr> cards, RowOf<EventSpecificBonusMaster> bonusMaster = nullptr);

    std::vector<CardPtr> CurrentFilteredData() const override;

    /// The filters for all cards, the same character, and the same style; empty without an event bonus. A card must
    /// match every selected one.
    const FilterGroup<CardPtr>& EventBonusFilters() const { return _eventBonusFilters; }
    const std::set<int>& EventBonusMatchTypeFilter() const { return _saveData->EventBonusMatchTypeFilter; }
    void UpdateEventBonusFilter(std::set<int> indexes);

  private:
    std::shared_ptr<CardListSaveData> _saveData = CardListSaveData::LoadShared();
    FilterGroup<CardPtr> _eventBonusFilters;
};

} // namespace Zav
