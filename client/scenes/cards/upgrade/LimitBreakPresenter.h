#pragma once
#include "client/scenes/cards/upgrade/UpgradePresenterForCard.h"

namespace Zav {

class LimitBreakIcon;
class LimitBreakItemSelectModel;
class RequiredStockList;
class UsingNumberGauge;

/// The screen for increasing a card's maximum level, by one or more steps at once.
class LimitBreakPresenter : public UpgradePresenterForCard {
  public:
    using UpgradePresenterForCard::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> card) override;

    MORE_FIELDS(UpgradePresenterForCard, _cardIcons, _requiredStockList, _limitBreakItemUsageIndicator,
                _exchangeShopButton, _inBulkToggle)

  protected:
    static constexpr int LimitBreakItemId = 401; ///< the basic item, which is always listed

    bool CanUseItem(const StockMaster& stockMaster) const override;
    std::shared_ptr<UseItemSelectModel> CreateModel(const OrderedMap<int, int>& items) override;
    void UpdateView(int usingNum) override;
    std::string UpgradeName() const override { return ToText(DefinedGameTextType::LimitBreak); }
    const ConnectMethod& GetConnectMethod(const ICardService& client) const override;
    Task<> OnExecuteAsync(std::shared_ptr<Card> cardBefore) override;

  private:
    const LimitBreakItemSelectModel& SelectModel() const;
    int GetCrystalValue(int lastStep) const;
    /// Shows the other items required for the steps up to this one.
    void UpdateRequireStockData(const Card& card, int nextLevel);
    /// If the player has too few limit-break items, replaces the confirm button by a link to the shop.
    void LeadExchangeShop(int64_t itemNum);
    void OpenExchangeShop();

    Ptr<LimitBreakIcon> _cardIcons;
    Ptr<RequiredStockList> _requiredStockList;
    Ptr<UsingNumberGauge> _limitBreakItemUsageIndicator;
    Ptr<Button> _exchangeShopButton;
    Ptr<Toggle> _inBulkToggle;

    int _baseLimitBreakItemEffect = 0;   ///< the value of one unit on the gauge
    int _neededMaxLimitBreakItemNum = 0; ///< the items required for all remaining steps, and for the next one
    int _neededNextLimitBreakItemNum = 0;
    bool _enoughItems = false; ///< whether the player owns all other required items
};

} // namespace Zav
