#pragma once
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/game/Player.h"

namespace LocalServer {

/// Adds the stocks that were spent to the changes. Beside the price itself, these are the substitutes of a stock that
/// has run out. `before` is a copy of the player's stocks.
inline Inventory WithSpentStocks(Player& player, const OrderedMap<int, int>& before, Inventory changes) {
    for (const auto& [id, amount] : before)
        if (const int now = Zarodor::Extensions::GetOrDefault(player.data.Stocks(), id); now != amount)
            changes.Stocks[id] = now;
    return changes;
}

} // namespace LocalServer
