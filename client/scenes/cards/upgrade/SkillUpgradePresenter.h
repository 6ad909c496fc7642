#pragma once
#include "client/scenes/cards/upgrade/UpgradePresenterForCardLevel.h"

namespace Zav {

class CardSkillView;

/// Raises the level of a card's skill.
class SkillUpgradePresenter : public UpgradePresenterForCardLevel {
  public:
    using UpgradePresenterForCardLevel::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> card) override;

    MORE_FIELDS(UpgradePresenterForCardLevel, _cardSkillView)

  protected:
    bool CanUseItem(const StockMaster& stockMaster) const override;
    std::shared_ptr<UseItemSelectModel> CreateModel(const OrderedMap<int, int>& items) override;
    void UpdateView(int currentValue) override;
    std::string UpgradeName() const override { return ToText(DefinedGameTextType::SkillUp); }
    const ConnectMethod& GetConnectMethod(const ICardService& client) const override;
    Task<> OnExecuteAsync(std::shared_ptr<Card> cardBefore) override;
    int GetLevelValue(int currentValue) const override;
    Task<> PlayUpgradeAnimationsAsync(std::shared_ptr<Card> prevCard, std::shared_ptr<Card> afterCard,
                                      CancellationToken cancellationToken) override;
    void SetCardData(const Card& prevCard, const Card& afterCard) override;

  private:
    Ptr<CardSkillView> _cardSkillView;
};

} // namespace Zav
