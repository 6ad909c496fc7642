#pragma once
#include "client/Namespace.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Stream.h"
#include "shared/masters/StockMaster.h"

namespace Zav {

/// An item that can be used to increase a value.
struct UseItemModel {
    /// With `allowMaxOver`, the last item may exceed the maximum.
    UseItemModel(int stockId, int stockNum, bool allowMaxOver);
    virtual ~UseItemModel() = default;

    StockMaster::Row Master;
    int OwnedNum = 0;
    int UsingNum = 0;     ///< the selected number; owners change it with `UseItemSelectModel::SetUsingNum`
    int MaxUsableNum = 0; ///< the maximum that can be selected now
    int EffectValue = 0;  ///< the increase by one item

    void CalculateMaxUsableNum(int remainingValue);
    /// Whether its row is highlighted as especially useful.
    virtual bool IsEmphasized() const { return false; }

  private:
    bool _allowMaxOver;
};

using UseItemModels = std::vector<std::shared_ptr<UseItemModel>>;

/// The selected items that increase a value up to a cap. It never contains more items than necessary to reach the cap.
///
/// A derived class creates its items and then calls `Recalculate`: last in the constructor of a `final` class, or in a
/// factory function.
class UseItemSelectModel {
  public:
    virtual ~UseItemSelectModel() = default;

    /// In display order.
    virtual const UseItemModels& ItemModels() const = 0;
    /// Selects the items to reach the cap, preferring small ones.
    virtual void SetRecommendedSelections();
    /// Changes the cap, and deselects the items that it does not require.
    virtual void SelectInBulk(int maxValue);
    /// The selected numbers by stock.
    virtual OrderedMap<int, int> GetUsedStocks() const;

    void SetUsingNum(size_t index, int value);
    /// Clears the selection, optionally with a new initial value.
    void Reset(std::optional<int> initialValue = {});

    /// Takes over the cap, the initial value and the selection of a model for earlier stocks.
    void Continue(const UseItemSelectModel& earlier);

    /// Publishes the value including the selected items: at once, and after every recalculation.
    const Stream<int>& OnRecalculated() const { return _currentValue; }
    int CurrentValue() const { return _currentValue.Value(); }

  protected:
    UseItemSelectModel(int initialValue, int maxValue) : _initialValue(initialValue), _maxValue(maxValue) {}

    /// Updates the value and the items' limits for the selected numbers, and notifies subscribers.
    void Recalculate();
    /// Selects all of these items, then deselects those that are not necessary. Returns the total.
    int64_t TryUseAllItems(const UseItemModels& models, int64_t initialValue, std::optional<int> maxValue = {}) const;
    /// Deselects the largest items while the cap is still reached. Returns the total.
    int64_t ReduceOverflowItems(const UseItemModels& models, int64_t initialValue,
                                std::optional<int> maxValue = {}) const;

    int _initialValue, _maxValue;

  private:
    ReactiveProperty<int> _currentValue;
};

/// A selection from the player's stocks. Expired stocks are omitted, and those that expire first are listed first.
class StandardUseItemSelectModel final : public UseItemSelectModel {
  public:
    StandardUseItemSelectModel(int initialValue, int maxValue, const OrderedMap<int, int>& items);

    const UseItemModels& ItemModels() const override { return _itemModels; }

  private:
    UseItemModels _itemModels;
};

} // namespace Zav
