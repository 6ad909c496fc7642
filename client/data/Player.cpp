/*
 * Holds the logged-in player's data in one place for the whole program. SetData replaces it as a
 * whole, while the other accessors go through Data(), which throws until it has been set.
 */
#include "client/data/Player.h"

namespace Zav {
namespace {

constexpr int FirstPaidDiamond = 2, LastPaidDiamond = 9;

std::optional<UserResponse> player;

} // namespace

UserResponse& Player::Data() {
    if (!player)
        throw Error("nobody has logged in");
    return *player;
}

void Player::SetData(UserResponse data) { player = std::move(data); }
bool Player::IsLoggedIn() { return player.has_value(); }

int Player::GetStockNum(int stockId, bool sumPaidDiamonds) {
    const auto& stocks = Data().Stocks();
    auto amount = [&](int id) {
        const auto found = stocks.find(id);
        return found == stocks.end() ? 0 : found->second;
    };
    // With 5 of id 2 and 3 of id 9, asking for id 4 gives 8 when summing and 0 otherwise. Id 10 is
    // outside the range and is looked up alone.
    if (!sumPaidDiamonds || stockId < FirstPaidDiamond || stockId > LastPaidDiamond)
        return amount(stockId);
    int sum = 0;
    for (int id = FirstPaidDiamond; id <= LastPaidDiamond; ++id)
        sum += amount(id);
    return sum;
}

void Player::UpdateStocks(const OrderedMap<int, int>& stocks) {
    // Amounts are new totals, not differences: 10 held and 7 received leaves 7. Ids not named keep
    // their amount.
    for (auto& [id, amount] : stocks)
        Data().Stocks()[id] = amount;
}

void Player::UpdateStamina(const OrderedMap<StaminaCategory, Stamina>& staminas) {
    for (auto& [category, stamina] : staminas)
        Data().Staminas[category] = stamina;
}

void Player::UpdateInventory(const std::optional<Inventory>& changes) {
    if (changes)
        Data().Inventory.Merge(*changes);
}

} // namespace Zav
