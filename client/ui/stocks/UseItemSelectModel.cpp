#include "client/ui/stocks/UseItemSelectModel.h"

#include "client/api/DateTimeHelper.h"

namespace Zav {
namespace {

std::vector<UseItemModel> GetUsableItems(const OrderedMap<int, int>& items) {
    std::vector<UseItemModel> models;
    for (auto& [id, count] : items)
        if (StockMaster::Get(id)->EndDate > DateTimeHelper::Now())
            models.emplace_back(id, count, false);
    std::ranges::sort(models, {}, [](auto& model) { return std::pair(model.Master->EndDate, model.Master->Id); });
    return models;
}

} // namespace

UseItemModel::UseItemModel(int stockId, int stockNum, bool allowMaxOver)
    : Master(StockMaster::Get(stockId)), OwnedNum(stockNum), EffectValue(Master->Exp + Master->RecoveryAmount),
      _allowMaxOver(allowMaxOver) {}

void UseItemModel::CalculateMaxUsableNum(int remainingValue) {
    if (EffectValue == 0)
        return;
    const int more = (remainingValue + (_allowMaxOver ? EffectValue - 1 : 0)) / EffectValue;
    MaxUsableNum = std::min(UsingNum + more, OwnedNum);
}

UseItemSelectModel::UseItemSelectModel(int initialValue, int maxValue, std::vector<UseItemModel> itemModels)
    : _initialValue(initialValue), _maxValue(maxValue), _itemModels(std::move(itemModels)) {
    Recalculate();
}

void UseItemSelectModel::SetUsingNum(size_t index, int value) {
    if (std::exchange(_itemModels.at(index).UsingNum, value) != value)
        Recalculate();
}

OrderedMap<int, int> UseItemSelectModel::GetUsedStocks() const {
    OrderedMap<int, int> used;
    for (auto& model : _itemModels)
        if (model.UsingNum > 0)
            used[model.Master->Id] += model.UsingNum;
    return used;
}

void UseItemSelectModel::Recalculate() {
    const int current = int(std::min<int64_t>(ReduceOverflowItems(), _maxValue));
    for (auto& model : _itemModels)
        model.CalculateMaxUsableNum(_maxValue - current);
    _currentValue.ForceValue(current);
}

int64_t UseItemSelectModel::ReduceOverflowItems() {
    int64_t total = _initialValue;
    std::vector<UseItemModel*> largestFirst;
    for (auto& model : _itemModels) {
        total += int64_t(model.UsingNum) * model.EffectValue;
        largestFirst.push_back(&model);
    }
    std::ranges::stable_sort(largestFirst, std::greater(), &UseItemModel::EffectValue);
    for (UseItemModel* model : largestFirst)
        for (; model->UsingNum > 0 && total - model->EffectValue >= _maxValue; --model->UsingNum)
            total -= model->EffectValue;
    return total;
}

StandardUseItemSelectModel::StandardUseItemSelectModel(int initialValue, int maxValue,
                                                       const OrderedMap<int, int>& items)
    : UseItemSelectModel(initialValue, maxValue, GetUsableItems(items)) {}

} // namespace Zav
