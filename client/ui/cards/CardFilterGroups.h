#pragma once
#include "client/ui/sortfilter/SortFilterItems.h"
#include "shared/player/Card.h"

// The filter groups for card lists, without their "all" item.

namespace Zav {

using CardPtr = std::shared_ptr<Card>;

/// Sorts by character, rarity, debut and id. Cards without a row are removed.
std::vector<CardPtr> InBaseOrder(std::vector<CardPtr> cards);

FilterGroup<CardPtr> GroupCardsByUnit();
FilterGroup<CardPtr> GroupCardsByAttribute();
FilterGroup<CardPtr> GroupCardsBySkill();
FilterGroup<CardPtr> GroupCardsByPassiveSkill();
FilterGroup<CardPtr> GroupCardsByLimitedType();

/// Returns one item per row, which matches the cards for which `idOf` returns the row's id.
template <class Rows, class Name>
FilterGroup<CardPtr> GroupCardsByRow(const Rows& rows, Name nameOf, int (*idOf)(const CardMaster&)) {
    FilterGroup<CardPtr> group;
    for (const auto& row : rows)
        group.push_back({nameOf(*row), [=, id = row->Id](const CardPtr& card) { return idOf(*card->Master()) == id; }});
    return group;
}

template <class T>
FilterGroup<CardPtr> GroupCardsByValue(const std::vector<T>& values, std::type_identity_t<bool (*)(const Card&, T)> has,
                                       std::string (*nameOf)(T) = Zarodor::Helpers::EnumHelper::GetName) {
    FilterGroup<CardPtr> group;
    for (T value : values)
        group.push_back({nameOf(value), [=](const CardPtr& card) { return has(*card, value); }});
    return group;
}

} // namespace Zav
