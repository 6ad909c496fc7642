/*
 * Holds the items that can pay for limit breaks and proposes a selection. The constructor sorts
 * them by priority and value. For a proposal, GetAffordableValue finds the cost of the furthest
 * step within reach, and the priority groups then fill this amount in order, each continuing from
 * the value that the previous one reached.
 */
#include "client/scenes/cards/upgrade/LimitBreakItemModel.h"

#include "client/data/player/Player.h"
#include "shared/masters/CardMaster.h"
#include "shared/player/CardGrowth.h"

namespace Zav {
namespace {

int PriorityOf(const std::shared_ptr<UseItemModel>& model) {
    return static_cast<const LimitBreakItemModel&>(*model).Priority;
}

} // namespace

// Ownership outweighs the kind of item: an owned character item has 10 + 1 = 11, but a rarity item
// that isn't owned has only 2.
LimitBreakItemModel::LimitBreakItemModel(int stockId, int stockNum)
    : UseItemModel(stockId, stockNum, true),
      Priority((stockNum >= 1 ? Stock : None) + (Master->Rarity >= 1            ? Rarity
                                                 : Master->BuffCharacterId >= 1 ? Character
                                                                                : None)) {
    EffectValue = Master->Exp;
}

LimitBreakItemSelectModel::LimitBreakItemSelectModel(std::shared_ptr<const Card> card, int neededMaxNum,
                                                     const OrderedMap<int, int>& items)
    : UseItemSelectModel(0, neededMaxNum), _card(std::move(card)) {
    for (const auto& [id, count] : items)
        _limitBreakItemModels.push_back(std::make_shared<LimitBreakItemModel>(id, count));
    // Highest priority first, then highest value. SetRecommendedSelections relies on equal
    // priorities being adjacent.
    std::ranges::stable_sort(_limitBreakItemModels, std::greater(),
                             [](auto& model) { return std::pair(PriorityOf(model), model->EffectValue); });
    Recalculate();
}

int64_t LimitBreakItemSelectModel::GetValue(int UseItemModel::* number) const {
    int64_t total = 0;
    for (const auto& model : _limitBreakItemModels)
        total += int64_t((*model).*number) * model->EffectValue;
    return total;
}

bool LimitBreakItemSelectModel::IsEnoughStockItem(const OrderedMap<int, int>& requiredItems) {
    return std::ranges::all_of(requiredItems,
                               [](auto& item) { return Player::GetStockNum(item.first) >= item.second; });
}

int64_t LimitBreakItemSelectModel::GetAffordableValue() const {
    const auto master = _card->Master();
    const int64_t owned = GetOwnedValue();
    int64_t target = 0;
    for (int step = _card->LimitBreakCount + 1; step <= master->MaxLimitBreakCount(); ++step) {
        // The cost is the total from the next step up to this one. If the steps cost 10 and 20,
        // the totals are 10 and 30, and with a value of 25 the target stays 10.
        const LimitBreakCost cost = GetLimitBreakCost(*master, _card->LimitBreakCount + 1, step);
        if (cost.CrystalValue > owned || !IsEnoughStockItem(cost.OtherStocks))
            break;
        target = cost.CrystalValue;
    }
    return target;
}

void LimitBreakItemSelectModel::SetRecommendedSelections() {
    // The target is capped because the selection counts in int. It is 0 if not even the next step
    // is affordable.
    const int target = int(std::min<int64_t>(GetAffordableValue(), INT_MAX));
    int64_t value = 0;
    for (auto first = _limitBreakItemModels.begin(); first != _limitBreakItemModels.end();) {
        const auto last = std::find_if(first, _limitBreakItemModels.end(),
                                       [&](auto& model) { return PriorityOf(model) != PriorityOf(*first); });
        value = TryUseAllItems({first, last}, value, target);
        first = last;
    }
    Recalculate();
}

} // namespace Zav
