#pragma once
#include "engine/core/OrderedMap.h"
#include "shared/player/ClubItem.h"

namespace Shared {

struct ClubItemMaster;

/// A club as it is shown.
struct Club {
    static constexpr int MaxFormationCount = 2;

    OrderedMap<int, std::shared_ptr<ClubItem>> Items; ///< by spot
    int FormationId = 0;

    DECLARE_FIELDS
};

/// One of the layouts that a player keeps for the club.
struct ClubDeck {
    int DeckId = 0;
    std::string Name;
    OrderedMap<int, int> ItemIds; ///< by spot

    /// The items by spot, without those that cannot be used at that time.
    OrderedMap<int, int> ValidItemIds(DateTime now) const;
    std::vector<std::shared_ptr<const ClubItemMaster>> ValidItems(DateTime now) const;
    /// The layout's thumbnail file, below the program's data folder.
    std::string ThumbnailFilePath() const;

    DECLARE_FIELDS
};

struct BuyClubItemResponse {
    std::shared_ptr<ClubItem> Item;
    OrderedMap<int, int> Stocks;

    FIELDS(Item, Stocks)
};

} // namespace Shared
