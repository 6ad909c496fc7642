/*
 * Collects the player's items once, when the model is created, and narrows them down in steps for
 * the screen's list. The inherited sort and filter come first, and GetVisibleItems then keeps what
 * fits the selected spot and the keyword. The layout comes from the player's data until EditCopy
 * makes a private copy; from then on the reading methods use that copy.
 */
#include "client/scenes/club/customize/ClubCustomizeModel.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/customize/ClubCustomizeCells.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/Term.h"

TYPE_NAME(Zav::ClubItemListSaveData)

namespace Zav {
namespace {

using Item = ClubCustomizeModel::Item;

// Skips items that have no master entry or are outside their term. The check is made once, so an
// item that expires later stays in the list.
std::vector<Item> GetOwnedItems(const std::function<bool(const ClubItem&)>& predicate) {
    std::vector<Item> items;
    for (const auto& [id, item] : Player::Data()->ClubItems())
        if (const auto master = ClubItemMaster::GetOrDefault(id);
            master && IsValidTerm(*master, DateTimeHelper::Now()) && predicate(*item))
            items.push_back(item);
    return items;
}

float GetEffectValue(const Item& item) {
    const auto detail = item->GetDetail();
    return detail ? detail->EffectValue : 0;
}

std::vector<Item> SortByEffect(std::vector<Item> items) {
    // Orders by target type, then target id, then value, so effects on the same target stand
    // together: (1, 5, 0.2) comes before (1, 5, 0.3) and both before (1, 6, 0.1). Items without
    // detail use None, 0, 0, and ties keep their incoming order.
    std::ranges::stable_sort(items, {}, [](const Item& item) {
        const auto detail = item->GetDetail();
        return detail ? std::tuple(detail->TargetType, detail->TargetId, detail->EffectValue)
                      : std::tuple(ClubItemTargetType::None, 0, 0.f);
    });
    return items;
}

std::vector<SortItem<Item>> GetSortItems() {
    using enum ClubItemSortType;
    using Sort = SortItem<Item>;
    return {Sort::CreateItem(Id, [](const Item& item) { return SortKey(item->Id); }),
            Sort::CreateItem(Level, [](const Item& item) { return SortKey(item->Level); }),
            Sort::CreateItem(EffectType, SortByEffect),
            Sort::CreateItem(EffectValue, [](const Item& item) { return SortKey(double(GetEffectValue(item))); })};
}

std::vector<FilterGroup<Item>> GetFilterGroups() {
    FilterGroup<Item> categories;
    // The id is captured by value, because the filter is used after the loop has ended.
    for (const auto& category : ClubItemCategoryMaster::GetList())
        categories.push_back(
            {category->Name, [id = category->Id](const Item& item) { return item->Master()->CategoryId == id; }});
    return {categories, {{ToText(DefinedGameTextType::Favorite), [](const Item& item) { return item->IsFavorite; }}}};
}

} // namespace

ClubCustomizeModel::ClubCustomizeModel(List& list, std::function<bool(const ClubItem&)> predicate)
    : SelectedSpot(ClubItemSpotMaster::First()) {
    Initialize(GetOwnedItems(predicate), ClubItemListSaveData::LoadShared(), GetSortItems(), GetFilterGroups());
    // The list is keyed by the merged id and not by the spot, which is how spots with the same
    // merged id come to share a scroll position.
    const auto show = ScrollToggleExtensions::Bind(
        SelectedSpot.Select([](const ClubItemSpotMaster::Row& spot) { return spot->MergedId(); }), list);
    // Captures `this`, so it may be called only while the model exists.
    SetList = [this, show] { show(GetVisibleItems(), SelectedSpot.Value()->MergedId()); };
}

std::vector<Item> ClubCustomizeModel::GetVisibleItems() const {
    std::vector<Item> items = CurrentFilteredData();
    std::erase_if(items, [&](const Item& item) {
        const auto master = item->Master();
        const auto contains = [&](const std::string& text) { return text.find(SearchKeyword) != std::string::npos; };
        // An item must fit the spot and contain the keyword in at least one of its three texts.
        // The search is case-sensitive, and an empty keyword is found in every text.
        return !master->Spot()->CanSet(*SelectedSpot.Value()) ||
               !(contains(master->Name) || contains(master->Description) || contains(master->SearchWords));
    });
    return items;
}

const ClubDeck& ClubCustomizeModel::CurrentDeck() const {
    // The returned reference changes its target with the first EditCopy, so do not keep one from
    // before that call.
    return _copy ? *_copy : Player::Data()->ClubDecks.at(Player::Data()->ClubVisualDeckId);
}

ClubDeck ClubCustomizeModel::CopyValidDeck() const {
    ClubDeck deck = CurrentDeck();
    deck.ItemIds = deck.ValidItemIds(DateTimeHelper::Now());
    return deck;
}

ClubDeck& ClubCustomizeModel::EditCopy() {
    // Later calls return the same copy with its edits. The player's own deck is not touched by
    // them.
    if (!_copy)
        _copy = CopyValidDeck();
    return *_copy;
}

int ClubCustomizeModel::SelectedSpotCurrentItemId() const {
    // Expiry is checked at each call, so a spot whose item 12 has just expired gives 0, not 12.
    return Zarodor::Extensions::GetOrDefault(CurrentDeck().ValidItemIds(DateTimeHelper::Now()),
                                             SelectedSpot.Value()->Id);
}

void ClubCustomizeModel::Search(std::string keyword) {
    // The keyword is stored first, because GetVisibleItems reads it when the list is rebuilt. The
    // sort and filter setting itself stays the same.
    SearchKeyword = std::move(keyword);
    UpdateSetting(CurrentSetting());
}

} // namespace Zav
