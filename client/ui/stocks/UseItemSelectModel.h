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
    virtual ~UseItemModel() = default;

    StockMaster::Row Master;
    int OwnedNum = 0;
    int UsingNum = 0;     ///< how many are chosen; owners change it with `UseItemSelectModel::SetUsingNum`
    int MaxUsableNum = 0; ///< the most that can be chosen now
    int EffectValue = 0;  ///< what one item adds

    void CalculateMaxUsableNum(int remainingValue);
    /// Whether its row is marked as especially useful.
    virtual bool IsEmphasized() const { return false; }

  private:
    bool _allowMaxOver;
};

using UseItemModels = std::vector<std::shared_ptr<UseItemModel>>;

/// A choice of items that increase a value towards a cap. It never holds more items than reaching the cap takes.
///
/// A derived class builds its items and then calls `Recalculate`: last in the constructor of a `final` class, or in a
/// factory function.
class UseItemSelectModel {
  public:
    virtual ~UseItemSelectModel() = default;

    /// In display order.
    virtual const UseItemModels& ItemModels() const = 0;
    /// Chooses what reaches the cap, preferring small items.
    virtual void SetRecommendedSelections();
    /// Moves the cap, and gives back what the new one does not need.
    virtual void SelectInBulk(int maxValue);
    /// How many are chosen, by stock.
    virtual OrderedMap<int, int> GetUsedStocks() const;

    void SetUsingNum(size_t index, int value);
    /// Chooses nothing, optionally from a new start value.
    void Reset(std::optional<int> initialValue = {});

    /// The value that the chosen items lead to: at once, and after every recalculation.
    const Stream<int>& OnRecalculated() const { return _currentValue; }
    int CurrentValue() const { return _currentValue.Value(); }

  protected:
    UseItemSelectModel(int initialValue, int maxValue) : _initialValue(initialValue), _maxValue(maxValue) {}

    /// Brings the value and the items' limits up to date with the chosen numbers, and notifies.
    void Recalculate();
    /// Chooses all of these items, then gives back those that are not needed. Returns the total.
    int64_t TryUseAllItems(const UseItemModels& models, int64_t initialValue, std::optional<int> maxValue = {}) const;
    /// Gives back the largest items for as long as the cap is still reached. Returns the total.
    int64_t ReduceOverflowItems(const UseItemModels& models, int64_t initialValue,
                                std::optional<int> maxValue = {}) const;

    int _initialValue, _maxValue;

  private:
    ReactiveProperty<int> _currentValue;
};

/// A choice among stocks that the player holds. Expired ones are left out, and what expires first comes first.
class StandardUseItemSelectModel final : public UseItemSelectModel {
  public:
    StandardUseItemSelectModel(int initialValue, int maxValue, const OrderedMap<int, int>& items);

    const UseItemModels& ItemModels() const override { return _itemModels; }

  private:
    UseItemModels _itemModels;
};

} // namespace Zav
