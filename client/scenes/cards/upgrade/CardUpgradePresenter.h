#pragma once
#include "client/scenes/cards/upgrade/UpgradePresenterForCardLevel.h"

namespace Zav {

class CardParameterView;
class CardUpgradeParameterDetailViewGroup;

/// The screen for increasing a card's level.
class CardUpgradePresenter : public UpgradePresenterForCardLevel {
  public:
    MORE_FIELDS(UpgradePresenterForCardLevel, _cardParameterView, _cardUpgradeParameterDetailViewGroup)

  protected:
    std::string UpgradeName() const override { return ToText(DefinedGameTextType::Training); }
    const Growth& GetGrowth() const override;
    std::shared_ptr<UseItemSelectModel> CreateModel(const OrderedMap<int, int>& items) override;
    const ConnectMethod& GetConnectMethod(const ICardService& client) const override;
    void SetCardData(const Card& prevCard, const Card& afterCard) override;
    Task<> RevealAsync(CancellationToken cancellationToken) override;
    /// Opens the limit break if the card has reached its current maximum level.
    Task<> OnExecuteAsync(std::shared_ptr<Card> cardBefore) override;

  private:
    Ptr<CardParameterView> _cardParameterView;
    Ptr<CardUpgradeParameterDetailViewGroup> _cardUpgradeParameterDetailViewGroup;
};

} // namespace Zav
