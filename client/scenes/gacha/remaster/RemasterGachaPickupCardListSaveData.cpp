/*
 * Converts the card list filter to and from comma-separated text and updates older saves.
 */
#include "client/scenes/gacha/remaster/RemasterGachaPickupCardListSaveData.h"

#include "client/data/saves/FilterSelectionText.h"

TYPE_NAME(Zav::RemasterGachaPickupCardListSaveData)

namespace Zav {

void RemasterGachaPickupCardListSaveData::OnBeforeSerialize() const {
    _cardListFilterString = Join(CardListFilter, ",");
}

void RemasterGachaPickupCardListSaveData::OnAfterDeserialize() {
    CardListFilter = ParseSelection(_cardListFilterString).value_or(FilterSelection());
    // Empty or unreadable text selects index 0, the filter for all cards.
    if (CardListFilter.empty())
        CardListFilter = {0};
    // Storing the current version makes this reset happen once per old save.
    if (std::exchange(_version, Version) < Version)
        SortFilterSetting.reset();
}

} // namespace Zav
