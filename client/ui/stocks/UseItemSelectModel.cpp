/*
 * Works out how many items to spend to raise a value to a cap. Changes to the selection end in
 * `Recalculate`, which removes surplus items, updates each item's limit and then publishes the new
 * value. The removal changes `UsingNum` in the shared models, so a number that was just set can
 * come back lower. Sums are made in 64 bits because amounts times effects can exceed an `int`.
 */
#include "client/ui/stocks/UseItemSelectModel.h"

#include "client/api/DateTimeHelper.h"

namespace Zav {

UseItemModel::UseItemModel(int stockId, int stockNum, bool allowMaxOver)
    : Master(StockMaster::Get(stockId)), OwnedNum(stockNum), EffectValue(Master->Exp + Master->RecoveryAmount),
      _allowMaxOver(allowMaxOver) {}

void UseItemModel::CalculateMaxUsableNum(int remainingValue) {
    // Avoids a division by zero; `MaxUsableNum` keeps its previous value.
    if (EffectValue == 0)
        return;
    // With 25 remaining and an effect of 10, two more items fit. With `_allowMaxOver` it is (25 +
    // 9) / 10 = 3, so the last one may overshoot.
    const int64_t more = (int64_t(remainingValue) + (_allowMaxOver ? EffectValue - 1 : 0)) / EffectValue;
    // `remainingValue` already accounts for the selected items, so they are added back.
    MaxUsableNum = int(std::min<int64_t>(UsingNum + more, OwnedNum));
}

void UseItemSelectModel::SetRecommendedSelections() {
    TryUseAllItems(ItemModels(), _initialValue);
    Recalculate();
}

void UseItemSelectModel::SelectInBulk(int maxValue) {
    _maxValue = maxValue;
    Recalculate();
}

OrderedMap<int, int> UseItemSelectModel::GetUsedStocks() const {
    OrderedMap<int, int> used;
    for (const auto& model : ItemModels())
        if (model->UsingNum > 0)
            used[model->Master->Id] += model->UsingNum;
    return used;
}

void UseItemSelectModel::SetUsingNum(size_t index, int value) {
    if (std::exchange(ItemModels().at(index)->UsingNum, value) != value)
        Recalculate();
}

void UseItemSelectModel::Reset(std::optional<int> initialValue) {
    _initialValue = initialValue.value_or(_initialValue);
    for (const auto& model : ItemModels())
        model->UsingNum = 0;
    Recalculate();
}

void UseItemSelectModel::Continue(const UseItemSelectModel& earlier) {
    _initialValue = earlier._initialValue;
    _maxValue = earlier._maxValue;
    const OrderedMap<int, int> used = earlier.GetUsedStocks();
    for (const auto& model : ItemModels())
        if (const auto number = used.find(model->Master->Id); number != used.end())
            model->UsingNum = std::min(number->second, model->OwnedNum);
    Recalculate();
}

void UseItemSelectModel::Recalculate() {
    // The total can still exceed the cap when removing one more item would fall below it, so the
    // published value is limited.
    const int current = int(std::min<int64_t>(ReduceOverflowItems(ItemModels(), _initialValue), _maxValue));
    for (const auto& model : ItemModels())
        model->CalculateMaxUsableNum(_maxValue - current);
    _currentValue.ForceValue(current);
}

int64_t UseItemSelectModel::TryUseAllItems(const UseItemModels& models, int64_t initialValue,
                                           std::optional<int> maxValue) const {
    for (const auto& model : models)
        model->UsingNum = model->OwnedNum;
    return ReduceOverflowItems(models, initialValue, maxValue);
}

// For a cap of 100 and a start of 0, three items of 50 and four of 10 give 190. The excess of 90
// removes one 50, then the remaining 40 removes all four 10s, leaving exactly 100.
int64_t UseItemSelectModel::ReduceOverflowItems(const UseItemModels& models, int64_t initialValue,
                                                std::optional<int> maxValue) const {
    int64_t total = initialValue;
    for (const auto& model : models)
        total += int64_t(model->UsingNum) * model->EffectValue;
    // The copy shares its models with the original, so the numbers change there while the display
    // order stays.
    UseItemModels largestFirst = models;
    std::ranges::stable_sort(largestFirst, std::greater(), &UseItemModel::EffectValue);
    for (const auto& model : largestFirst) {
        const int64_t excess = total - maxValue.value_or(_maxValue);
        if (excess < 0)
            break;
        // Rounding down keeps the total at or above the cap. Items without an effect are dropped
        // entirely once the cap is reached.
        const int64_t needless =
            model->EffectValue > 0 ? std::min<int64_t>(excess / model->EffectValue, model->UsingNum) : model->UsingNum;
        model->UsingNum -= int(needless);
        total -= needless * model->EffectValue;
    }
    return total;
}

StandardUseItemSelectModel::StandardUseItemSelectModel(int initialValue, int maxValue,
                                                       const OrderedMap<int, int>& items)
    : UseItemSelectModel(initialValue, maxValue) {
    for (const auto& [id, count] : items)
        if (const auto stock = StockMaster::GetOrDefault(id); stock && stock->EndDate > DateTimeHelper::Now())
            _itemModels.push_back(std::make_shared<UseItemModel>(id, count, false));
    std::ranges::sort(_itemModels, {},
                      [](auto& model) { return std::pair(model->Master->EndDate, model->Master->Id); });
    // Comes last because it reads the finished list through the virtual `ItemModels`, which the
    // base constructor could not do.
    Recalculate();
}

} // namespace Zav
