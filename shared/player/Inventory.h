#pragma once
#include "shared/player/Card.h"
#include "shared/player/ClubItem.h"
#include "shared/player/Reward.h"

#include <set>

namespace Shared {

struct StockMaster;

/// What a player holds, or the part of it that an answer changes: amounts are the new ones, sets are what was added.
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
    /// Rewards that the player could not hold, with what was given in their place.
    std::vector<std::pair<Reward, std::vector<Reward>>> ConvertedRewards;

    /// Takes over what an answer changed. What was converted stays with the answer.
    void Merge(const Inventory& changes);

    /// What can be spent as this stock, with the amounts held: the stock itself, none when it has no row, and those
    /// that are spent in its place.
    std::vector<std::pair<std::shared_ptr<const StockMaster>, int>> FindConsumableAllStock(int stockId,
                                                                                           bool includeEmpty) const;

    // Order chosen here.
    DECLARE_FIELDS
};

} // namespace Shared
