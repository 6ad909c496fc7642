#pragma once
#include "client/ui/stocks/UseItemSelectModel.h"
#include "shared/player/Card.h"

namespace Zav {

struct LimitBreakItemModel final : UseItemModel {
    enum PriorityWeight { None = 0, Character = 1, Rarity = 2, Stock = 10 };

    LimitBreakItemModel(int stockId, int stockNum);

    int Priority; ///< owned items come first, and among them those that few cards can use
};

/// A choice of items for one or several limit breaks of a card.
class LimitBreakItemSelectModel final : public UseItemSelectModel {
  public:
    LimitBreakItemSelectModel(std::shared_ptr<const Card> card, int neededMaxNum, const OrderedMap<int, int>& items);

    const UseItemModels& ItemModels() const override { return _limitBreakItemModels; }
    /// Chooses exactly what the most steps take that the player can afford.
    void SetRecommendedSelections() override;
    /// The value of all items that the player holds.
    int64_t GetOwnedValue() const { return GetValue(&UseItemModel::OwnedNum); }
    /// The value of the chosen items, also of what exceeds the cap.
    int64_t GetUsingValue() const { return GetValue(&UseItemModel::UsingNum); }

  private:
    int64_t GetValue(int UseItemModel::* number) const;
    int64_t GetAffordableValue() const;
    /// Whether the player holds these amounts.
    static bool IsEnoughStockItem(const OrderedMap<int, int>& requiredItems);

    UseItemModels _limitBreakItemModels;
    std::shared_ptr<const Card> _card;
};

} // namespace Zav
