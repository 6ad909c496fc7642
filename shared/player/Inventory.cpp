#include "shared/player/Inventory.h"

#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/NextConsumeStockMaster.h"
#include "shared/masters/StockMaster.h"

namespace Shared {

DEFINE_FIELDS(Inventory, Cards, Stocks, ClubItems, DuplicateCards, BonusDigRankLevel, Stamps, Honors, Musics, Movies,
              LiveSEPacks, Clothes, BirthdayFlowers, JukeboxMusics, AudioDramas, ConvertedRewards)

using Zarodor::Extensions::GetOrDefault;

void Inventory::Merge(const Inventory& changes) {
    for (auto& [id, card] : changes.Cards) // decks, profiles and screens share the cards
        if (auto& held = Cards[id]; held && card)
            *held = *card;
        else
            held = card;
    auto replace = [&](auto... maps) {
        auto replaceIn = [&](auto map) {
            for (auto& [id, value] : changes.*map)
                (this->*map)[id] = value;
        };
        (replaceIn(maps), ...);
    };
    replace(&Inventory::Stocks, &Inventory::ClubItems, &Inventory::DuplicateCards, &Inventory::BonusDigRankLevel);
    for (auto set :
         {&Inventory::Stamps, &Inventory::Honors, &Inventory::Musics, &Inventory::Movies, &Inventory::LiveSEPacks,
          &Inventory::Clothes, &Inventory::BirthdayFlowers, &Inventory::JukeboxMusics, &Inventory::AudioDramas})
        (this->*set).insert((changes.*set).begin(), (changes.*set).end());
}

std::vector<std::pair<StockMaster::Row, int>> Inventory::FindConsumableAllStock(int stockId, bool includeEmpty) const {
    std::vector<std::pair<StockMaster::Row, int>> found{
        {StockMaster::GetOrDefault(stockId), GetOrDefault(Stocks, stockId)}};
    if (auto next = NextConsumeStockMaster::GetOrDefault(stockId))
        for (auto& stock : next->NextStocks())
            if (int amount = GetOrDefault(Stocks, stock->Id); amount > 0 || includeEmpty)
                found.emplace_back(stock, amount);
    return found;
}

} // namespace Shared
