#pragma once
#include "client/scenes/cards/upgrade/UpgradePresenterForCardLevel.h"

namespace Zav {

class CardParameterView;
class CardUpgradeParameterDetailViewGroup;

/// Raises a card's level.
class CardUpgradePresenter : public UpgradePresenterForCardLevel {
  public:
    using UpgradePresenterForCardLevel::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> card) override;

    MORE_FIELDS(UpgradePresenterForCardLevel, _cardParameterView, _cardUpgradeParameterDetailViewGroup)

  protected:
    bool CanUseItem(const StockMaster& stockMaster) const override;
    std::shared_ptr<UseItemSelectModel> CreateModel(const OrderedMap<int, int>& items) override;
    void UpdateView(int currentValue) override;
    std::string UpgradeName() const override { return ToText(DefinedGameTextType::Training); }
    const ConnectMethod& GetConnectMethod(const ICardService& client) const override;
    Task<> OnExecuteAsync(std::shared_ptr<Card> cardBefore) override;
    int GetLevelValue(int currentValue) const override;
    Task<> PlayUpgradeAnimationsAsync(std::shared_ptr<Card> prevCard, std::shared_ptr<Card> afterCard,
                                      CancellationToken cancellationToken) override;
    void SetCardData(const Card& prevCard, const Card& afterCard) override;

  private:
    Ptr<CardParameterView> _cardParameterView;
    Ptr<CardUpgradeParameterDetailViewGroup> _cardUpgradeParameterDetailViewGroup;
};

} // namespace Zav
