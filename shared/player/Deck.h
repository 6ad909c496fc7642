#pragma once
#include "engine/core/OrderedMap.h"
#include "shared/masters/EventSpecificBonusMaster.h"

namespace Shared {

struct ClubItem;
struct DeckParameterDetail;
struct EventMaster;
class IParameterBonusMaster;
class IParameterCalculable;
struct UserResponse;

struct Deck {
    static constexpr int MaxDeckCount = 15;
    static constexpr int MainCardInDeckCount = 4;

    int DeckId = 0;
    std::string Name;
    std::vector<int> CardIds; ///< the main cards, then the support cards; 0 is an empty slot
    int DjPositionIndex = 0;

    std::vector<int> MainCardIds() const;
    bool IsFilledMainCards() const;
    /// The card ids, extended or cut to that many slots.
    std::vector<int> GetExpandedCardIds(int maxNumber) const;
    /// The costumes of the main cards, as card ids with the DJ first, given the costumes that the player chose for
    /// characters.
    std::vector<int> GetClothCardIds(const OrderedMap<int, int>& characterClothes = {}) const;

    /// The equipment that affects the main cards, by spot. It is independent of the items that the club shows.
    OrderedMap<int, int> GetClubEffectItemIds(const UserResponse& player) const;
    OrderedMap<int, std::shared_ptr<ClubItem>> GetClubEffectItems(const UserResponse& player) const;

    /// The power of the deck with its owner's cards. Any bonus may be null.
    DeckParameterDetail GetParameterDetail(const IParameterCalculable& owner,
                                           const EventSpecificBonusMaster* bonusMaster = nullptr,
                                           const IParameterBonusMaster* otherBonusMaster = nullptr,
                                           const OrderedMap<int, std::shared_ptr<ClubItem>>& clubItems = {}) const;
    /// Like the above, with the bonus of an event.
    DeckParameterDetail GetParameterDetail(const IParameterCalculable& owner, const EventMaster& eventMaster,
                                           const IParameterBonusMaster* otherBonusMaster = nullptr,
                                           const OrderedMap<int, std::shared_ptr<ClubItem>>& clubItems = {}) const;

    FIELDS(DeckId, Name, CardIds, DjPositionIndex)
};

} // namespace Shared
