/*
 * Builds the sort items, filter groups and ownership filters for the cards of a remaster gacha.
 * The base model applies the ordinary filters, and CurrentFilteredData then narrows its result by
 * the ownership selection kept in the shared save data.
 */
#include "client/scenes/gacha/remaster/RemasterGachaPickupSelectCardListModel.h"

#include "client/data/player/Player.h"

COMPONENT(Zav::RemasterGachaCardSortFilterView)
COMPONENT(Zav::RemasterGachaCardSortFilterPopUp)

namespace Zav {

RemasterGachaPickupSelectCardListModel::RemasterGachaPickupSelectCardListModel(std::vector<CardPtr> cards) {
    auto sortItems = SortItem<CardPtr>::CreateItems<RemasterCardParameterType>([](RemasterCardParameterType type) {
        return [type](const CardPtr& card) {
            return std::visit([](const auto& key) { return SortKey(key); }, card->GetParameter(type, *Player::Data()));
        };
    });
    // In the order of `RemasterGachaCardFilterType`.
    Initialize(InBaseOrder(std::move(cards)), _saveData, std::move(sortItems),
               {GroupCardsByUnit(), GroupCardsByAttribute(), GroupCardsBySkill(), GroupCardsByPassiveSkill(),
                GroupCardsByLimitedType()});

    // Saves store positions in this list: 0 is all, 1 not owned and 2 owned. Reordering would
    // change the meaning of existing saves.
    _cardListFilters.push_back(_all);
    for (auto type : {RemasterGachaCardListFilter::Unowned, RemasterGachaCardListFilter::Owned})
        _cardListFilters.push_back({Zarodor::Helpers::EnumHelper::GetName(type), [type](const CardPtr& card) {
                                        // For an owned card, `contains` is true, so Owned matches
                                        // and Unowned does not. The player's data is read at each
                                        // test, so new cards count at once.
                                        return Player::Data()->Cards().contains(card->Id) ==
                                               (type == RemasterGachaCardListFilter::Owned);
                                    }});
}

std::vector<CardPtr> RemasterGachaPickupSelectCardListModel::CurrentFilteredData() const {
    std::vector<CardPtr> cards = SortFilterModel::CurrentFilteredData();
    // Each selected filter removes what it does not match, so choosing both 1 and 2 leaves
    // nothing. The cast turns a negative index into a huge one, which the bounds check skips.
    for (int index : CardListFilter())
        if (size_t(index) < _cardListFilters.size())
            std::erase_if(cards, std::not_fn(_cardListFilters[size_t(index)].IsMatch));
    return cards;
}

// Saves at once but refreshes no view. The next call of CurrentFilteredData uses the new
// selection.
void RemasterGachaPickupSelectCardListModel::UpdateCardListFilter(FilterSelection newValue) {
    _saveData->CardListFilter = std::move(newValue);
    _saveData->Save();
}

} // namespace Zav
