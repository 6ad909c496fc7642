/*
 * Declares the screen that raises a skill level, as a thin layer over the shared flow for card
 * levels.
 */
#pragma once
#include "client/scenes/cards/upgrade/UpgradePresenterForCardLevel.h"

namespace Zav {

class CardSkillView;

/// The screen for increasing the level of a card's skill.
class SkillUpgradePresenter : public UpgradePresenterForCardLevel {
  public:
    MORE_FIELDS(UpgradePresenterForCardLevel, _cardSkillView)

  protected:
    std::string UpgradeName() const override { return ToText(DefinedGameTextType::SkillUp); }
    // Selects the skill level for the base, which uses it to filter items, compute levels and
    // decide whether another upgrade is possible.
    const Growth& GetGrowth() const override;
    std::shared_ptr<UseItemSelectModel> CreateModel(const OrderedMap<int, int>& items) override;
    const ConnectMethod& GetConnectMethod(const ICardService& client) const override;
    // Shows only `afterCard`; the implementation ignores the previous card.
    void SetCardData(const Card& prevCard, const Card& afterCard) override;
    Task<> RevealAsync(CancellationToken cancellationToken) override;

  private:
    Ptr<CardSkillView> _cardSkillView;
};

} // namespace Zav
