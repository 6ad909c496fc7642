#pragma once
#include "client/ui/stocks/UseItemSelectModel.h"
#include "shared/player/Card.h"

namespace Zav {

struct LimitBreakItemModel final : UseItemModel {
    enum PriorityWeight { None = 0, Character = 1, Rarity = 2, Stock = 10 };

    LimitBreakItemModel(int stockId, int stockNum);

    int Priority; ///< owned items first, then those that fewer cards can use
};

/// The selected items for one or more limit breaks of a card.
class LimitBreakItemSelectModel final : public UseItemSelectModel {
  public:
    LimitBreakItemSelectModel(std::shared_ptr<const Card> card, int neededMaxNum, const OrderedMap<int, int>& items);

    const UseItemModels& ItemModels() const override { return _limitBreakItemModels; }
    /// Selects exactly the items for as many steps as the player can afford.
    void SetRecommendedSelections() override;
    /// The total value of the player's items.
    int64_t GetOwnedValue() const { return GetValue(&UseItemModel::OwnedNum); }
    /// The value of the selected items, including any excess.
    int64_t GetUsingValue() const { return GetValue(&UseItemModel::UsingNum); }

  private:
    int64_t GetValue(int UseItemModel::* number) const;
    int64_t GetAffordableValue() const;
    /// Whether the player owns these amounts.
    static bool IsEnoughStockItem(const OrderedMap<int, int>& requiredItems);

    UseItemModels _limitBreakItemModels;
    std::shared_ptr<const Card> _card;
};

} // namespace Zav
