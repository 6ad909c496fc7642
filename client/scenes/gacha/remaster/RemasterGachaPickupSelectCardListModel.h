#pragma once
#include "client/scenes/gacha/remaster/RemasterGachaPickupCardListSaveData.h"
#include "client/ui/cards/CardFilterGroups.h"
#include "client/ui/sortfilter/SortFilterPopup.h"

namespace Zav {

ENUM(RemasterGachaCardFilterType, Unit, Attribute NAMED("Style"), Skill, PassiveSkill NAMED("Passive"),
     LimitedType NAMED("Limited Types"))
/// `Filter` is the name of the group; the others are its items.
ENUM(RemasterGachaCardListFilter, Filter, Unowned NAMED("Not owned"), Owned)

/// The cards of a remaster gacha, sorted and filtered. Cards with equal sort keys are ordered by character, rarity,
/// debut and id.
class RemasterGachaPickupSelectCardListModel final : public SortFilterModel<CardPtr> {
  public:
    explicit RemasterGachaPickupSelectCardListModel(std::vector<CardPtr> cards);

    std::vector<CardPtr> CurrentFilteredData() const override;

    /// The filters for all cards, cards not owned, and owned cards. A card must match every selected one.
    const FilterGroup<CardPtr>& CardListFilters() const { return _cardListFilters; }
    const FilterSelection& CardListFilter() const { return _saveData->CardListFilter; }
    void UpdateCardListFilter(FilterSelection newValue);

  private:
    std::shared_ptr<RemasterGachaPickupCardListSaveData> _saveData = RemasterGachaPickupCardListSaveData::LoadShared();
    FilterGroup<CardPtr> _cardListFilters;
};

class RemasterGachaCardSortFilterView
    : public SortFilterViewBase<RemasterGachaCardFilterType, RemasterCardParameterType, CardPtr> {};

class RemasterGachaCardSortFilterPopUp
    : public SortFilterPopup<RemasterGachaCardSortFilterView, RemasterGachaCardFilterType, RemasterCardParameterType,
                             CardPtr> {
  protected:
    GameText PopupTitle() const override { return DefinedGameTextType::MemberSortFilter; }
};

} // namespace Zav
