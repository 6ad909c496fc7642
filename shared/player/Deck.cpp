/*
 * Answers questions about a deck from its list of card ids, in which the position decides the
 * role: the first MainCardInDeckCount slots are main cards and the rest are support cards. For
 * equipment, the main cards go to ClubItemRecommender, whose choice of ids is then turned into the
 * player's items. For power, the ids are resolved to the owner's cards and handed to
 * DeckParameterDetail with the equipment that the caller passes; the recommended items are not
 * applied by themselves.
 */
#include "shared/player/Deck.h"

#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/player/ClubItemRecommender.h"
#include "shared/player/DeckParameterDetail.h"
#include "shared/player/UserResponse.h"

namespace Shared {

using Zarodor::Extensions::GetOrDefault;

// The minimum keeps the end of the range inside the vector when the deck has fewer slots than
// MainCardInDeckCount.
std::vector<int> Deck::MainCardIds() const {
    return {CardIds.begin(), CardIds.begin() + std::min(ptrdiff_t(CardIds.size()), ptrdiff_t(MainCardInDeckCount))};
}

bool Deck::IsFilledMainCards() const {
    // Counts against the full number, so a deck with too few slots is not filled even if none of
    // them is empty.
    return std::ranges::count_if(MainCardIds(), [](int id) { return id > 0; }) == MainCardInDeckCount;
}

std::vector<int> Deck::GetExpandedCardIds(int maxNumber) const {
    std::vector<int> ids = CardIds;
    // Added slots get the id 0, which means empty. A negative number is treated as 0 and gives an
    // empty list.
    ids.resize(size_t(std::max(maxNumber, 0)));
    return ids;
}

std::vector<int> Deck::GetClothCardIds(const OrderedMap<int, int>& characterClothes) const {
    std::vector<int> ids = MainCardIds();
    // Moves the DJ to the front and shifts the cards before it back by one: with index 2, 10, 20,
    // 30, 40 becomes 30, 10, 20, 40. Index 0 is in place already, and an index outside the main
    // cards leaves the order alone.
    if (DjPositionIndex > 0 && size_t(DjPositionIndex) < ids.size())
        std::rotate(ids.begin(), ids.begin() + DjPositionIndex, ids.begin() + DjPositionIndex + 1);
    for (int& id : ids)
        if (id > 0)
            id = CardMaster::Get(id)->GetClothCardId(characterClothes);
    return ids;
}

OrderedMap<int, int> Deck::GetClubEffectItemIds(const UserResponse& player) const {
    std::vector<std::shared_ptr<Card>> cards;
    // An empty slot or a card that the player does not own yields null, which Calculate skips.
    for (int id : MainCardIds())
        cards.push_back(GetOrDefault(player.Cards(), id));
    OrderedMap<int, int> items;
    ClubItemRecommender::Calculate(player, cards, items);
    return items;
}

OrderedMap<int, std::shared_ptr<ClubItem>> Deck::GetClubEffectItems(const UserResponse& player) const {
    OrderedMap<int, std::shared_ptr<ClubItem>> items;
    for (auto& [spot, id] : GetClubEffectItemIds(player))
        items[spot] = player.Inventory.ClubItems.at(id);
    return items;
}

DeckParameterDetail Deck::GetParameterDetail(const IParameterCalculable& owner,
                                             const EventSpecificBonusMaster* bonusMaster,
                                             const IParameterBonusMaster* otherBonusMaster,
                                             const OrderedMap<int, std::shared_ptr<ClubItem>>& clubItems) const {
    std::vector<DeckMember> members;
    // The slot index decides between main and support, so an empty main slot does not move a
    // support card up into a main role.
    for (size_t i = 0; i < CardIds.size(); ++i)
        if (auto card = GetOrDefault(owner.Cards(), CardIds[i]))
            members.push_back({card, card->GetParameters(owner), i >= size_t(MainCardInDeckCount)});
    std::vector<ClubItemDetailMaster::Row> details;
    // Items without a row for their level are left out, because DeckParameterDetail dereferences
    // each detail that it gets.
    for (auto& [spot, item] : clubItems)
        if (auto detail = item->GetDetail())
            details.push_back(detail);
    return {members, details, bonusMaster, otherBonusMaster, true, CountSympathyCards(owner)};
}

DeckParameterDetail Deck::GetParameterDetail(const IParameterCalculable& owner, const EventMaster& eventMaster,
                                             const IParameterBonusMaster* otherBonusMaster,
                                             const OrderedMap<int, std::shared_ptr<ClubItem>>& clubItems) const {
    // The row behind `get()` is held by a temporary that lives until the call has returned, so the
    // raw pointer stays valid throughout it.
    return GetParameterDetail(owner, EventSpecificBonusMaster::GetOrDefault(eventMaster.Id).get(), otherBonusMaster,
                              clubItems);
}

} // namespace Shared
