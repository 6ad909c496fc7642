#pragma once
#include "shared/player/Card.h"
#include "shared/player/ClubItem.h"
#include "shared/player/Reward.h"

#include <set>

namespace Shared {

struct StockMaster;

/// A player's holdings, or the part that a response changes: amounts are the new totals, and sets hold what was added.
struct Inventory {
    CardsById Cards;
    OrderedMap<int, int> Stocks;
    OrderedMap<int, std::shared_ptr<ClubItem>> ClubItems;
    OrderedMap<int, int> DuplicateCards;    ///< spare copies by card
    OrderedMap<int, int> BonusDigRankLevel; ///< by character
    std::set<int> Stamps;
    std::set<int> Honors;
    std::set<int> Musics;
    std::set<int> Movies;
    std::set<int> LiveSEPacks;
    std::set<int> Clothes;
    std::set<int> BirthdayFlowers;
    std::set<int> JukeboxMusics;
    std::set<int> AudioDramas;
    /// Rewards that the player could not hold, each with its replacement.
    std::vector<std::pair<Reward, std::vector<Reward>>> ConvertedRewards;

    /// Applies a response's changes, except its converted rewards.
    void Merge(const Inventory& changes);

    /// The stocks that can be spent as this one, with the amounts held: the stock itself (null if it has no row) and
    /// its substitutes.
    std::vector<std::pair<std::shared_ptr<const StockMaster>, int>> FindConsumableAllStock(int stockId,
                                                                                           bool includeEmpty) const;

    // The protocol does not prescribe the field order.
    DECLARE_FIELDS
};

} // namespace Shared
