/*
 * Models the items that can be spent on a card's level or skill, and the list from which they are
 * chosen. An item works out its match with the card and its effect once, at construction. The list
 * then sorts by these values and relies on that order when it recommends a selection. Card and
 * skill upgrades share this code and differ only in the multiplier given to the template.
 */
#pragma once
#include "client/ui/stocks/UseItemSelectModel.h"
#include "shared/masters/CardMaster.h"
#include "shared/player/CardGrowth.h"

namespace Zav {

/// An item that increases a level or skill of a card.
struct UpgradeItemModel : UseItemModel {
    // Fixed at construction, because the sort order and the recommendation groups depend on it.
    const UpgradeItemType Type;

    /// The multiplier for items that match the card.
    virtual int BuffMultiplier() const = 0;
    bool IsEmphasized() const override {
        return Type == UpgradeItemType::SameRarity || Type == UpgradeItemType::SameCharacter;
    }

  protected:
    // The multiplier comes in as an argument because `BuffMultiplier()` is still pure virtual
    // while this constructor runs. The base is constructed first, so `Master` can be used for the
    // type and the effect.
    UpgradeItemModel(int stockId, int stockNum, const CardMaster& upgradeCard, int buffMultiplier)
        : UseItemModel(stockId, stockNum, true), Type(GetUpgradeItemType(*Master, upgradeCard)) {
        EffectValue = GetUpgradeEffect(*Master, upgradeCard, buffMultiplier);
    }
};

template <int Multiplier> struct BuffedItemModel final : UpgradeItemModel {
    BuffedItemModel(int stockId, int stockNum, const CardMaster& upgradeCard)
        : UpgradeItemModel(stockId, stockNum, upgradeCard, Multiplier) {}

    int BuffMultiplier() const override { return Multiplier; }
};
using CardUpgradeItemModel = BuffedItemModel<StockMaster::BuffExpMultiplier>;
using SkillUpgradeItemModel = BuffedItemModel<StockMaster::BuffSkillExpMultiplier>;

/// The selectable items: matching ones first, and small ones before large ones.
template <std::derived_from<UpgradeItemModel> T> class UpgradeItemSelectModel final : public UseItemSelectModel {
  public:
    UpgradeItemSelectModel(int initialValue, int maxValue, const OrderedMap<int, int>& items,
                           const CardMaster& upgradeCard)
        : UseItemSelectModel(initialValue, maxValue) {
        for (const auto& [id, count] : items)
            _models.push_back(std::make_shared<T>(id, count, upgradeCard));
        // Compares the type first and the effect second, so effects of 500 and 100 within one type
        // are listed as 100, 500. Equal pairs keep the order of `items`.
        std::ranges::stable_sort(_models, {}, [](auto& model) { return std::pair(TypeOf(model), model->EffectValue); });
        Recalculate();
    }

    const UseItemModels& ItemModels() const override { return _models; }

    /// Selects matching items before ordinary ones, and no items that match other cards.
    void SetRecommendedSelections() override {
        // Clears earlier choices, so that the recommendation starts from the card's own value.
        for (const auto& model : _models)
            model->UsingNum = 0;
        int64_t value = _initialValue;
        // Each group continues from the value that the previous one reached, so ordinary items
        // only fill what the matching ones have left. For a type that is not in this list, the
        // count stays 0.
        for (auto type : {UpgradeItemType::SameRarity, UpgradeItemType::SameCharacter, UpgradeItemType::Normal}) {
            UseItemModels group;
            // The group shares its models with `_models` and keeps their order, so counts set
            // through it also appear in the full list.
            std::ranges::copy_if(_models, std::back_inserter(group), [=](auto& item) { return TypeOf(item) == type; });
            value = TryUseAllItems(group, value);
        }
        Recalculate();
    }

  private:
    static UpgradeItemType TypeOf(const std::shared_ptr<UseItemModel>& model) {
        // The cast is valid because the constructor fills `_models` with objects of type `T` only.
        return static_cast<const T&>(*model).Type;
    }

    UseItemModels _models;
};
using CardUpgradeItemSelectModel = UpgradeItemSelectModel<CardUpgradeItemModel>;
using SkillUpgradeItemSelectModel = UpgradeItemSelectModel<SkillUpgradeItemModel>;

} // namespace Zav
