#pragma once
#include "client/Namespace.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Stream.h"
#include "shared/masters/StockMaster.h"

namespace Zav {

/// One kind of item that fills something up.
struct UseItemModel {
    /// With `allowMaxOver`, the last item may give more than there is room for.
    UseItemModel(int stockId, int stockNum, bool allowMaxOver);

    StockMaster::Row Master;
    int OwnedNum = 0;
    int UsingNum = 0;     ///< chosen
    int MaxUsableNum = 0; ///< the most that can be chosen now
    int EffectValue = 0;  ///< what one gives

    void CalculateMaxUsableNum(int remainingValue);

  private:
    bool _allowMaxOver;
};

/// A choice of items that raise a value towards a cap. It never holds more than reaching the cap takes.
class UseItemSelectModel {
  public:
    const std::vector<UseItemModel>& ItemModels() const { return _itemModels; }
    void SetUsingNum(size_t index, int value);

    /// What the chosen items lead to: now, and after each choice.
    const Stream<int>& OnRecalculated() const { return _currentValue; }
    int CurrentValue() const { return _currentValue.Value(); }
    /// How many are chosen, by stock.
    OrderedMap<int, int> GetUsedStocks() const;

  protected:
    UseItemSelectModel(int initialValue, int maxValue, std::vector<UseItemModel> itemModels);

  private:
    void Recalculate();
    /// Deselects the largest items while the cap is still reached, and returns the total.
    int64_t ReduceOverflowItems();

    int _initialValue, _maxValue;
    std::vector<UseItemModel> _itemModels;
    ReactiveProperty<int> _currentValue;
};

/// Of the stocks that a player holds, without those that have expired. What expires first comes first.
class StandardUseItemSelectModel : public UseItemSelectModel {
  public:
    StandardUseItemSelectModel(int initialValue, int maxValue, const OrderedMap<int, int>& items);
};

} // namespace Zav
