#pragma once
#include "shared/masters/ExchangeMaster.h"

namespace Shared {

struct CardMaster;
struct Inventory;
struct UserResponse;

/// How often the player can still take an offer that was taken `exchangedCount` times: 0 or less when it is sold out,
/// `INT_MAX` without a limit.
int GetRemainingCount(const ExchangeItemMaster& offer, int exchangedCount, const UserResponse& player);

/// The card that the player must own before the offer is unlocked. Null when there is none, or the player owns it.
RowOf<CardMaster> GetConditionCard(const ExchangeItemMaster& offer, const UserResponse& player);

/// How much of each stock is really spent on a price: what the player lacks is taken from the stock's substitutes.
OrderedMap<int, int> GetSpentStocks(const std::vector<std::pair<int, int>>& price, int times, const Inventory& held);

/// The shops that offer something at that time, in table order.
std::vector<ExchangeMaster::Row> GetOpenShops(DateTime now);

} // namespace Shared
