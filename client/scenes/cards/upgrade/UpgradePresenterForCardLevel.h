#pragma once
#include "client/data/player/ExpGaugeModel.h"
#include "client/scenes/cards/upgrade/UpgradePresenterForCard.h"

namespace Zav {

class CardIcon;
class CardTitleView;
class CardUpgradeLeftPanelView;
class CardUpgradeResultOkButtonView;
class CardUpgradeRightPanelView;
class CardUpgradeTrainingCompleteImageView;
class Live2DCharacter;
class UpgradeBackgroundView;
class UpgradeCharacterView;
class UpgradingLevelView;

/// Base of the screens that increase one of a card's levels with items.
class UpgradePresenterForCardLevel : public UpgradePresenterForCard {
  public:
    using UpgradePresenterForCard::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> card) override;

    MORE_FIELDS(UpgradePresenterForCard, _cardTitleView, _cardIcon, _upgradingLevelView, _characterView,
                _upgradeBackgroundView, _cardUpgradeLeftPanelView, _cardUpgradeRightPanelView,
                _trainingCompleteImageView, _resultOkButton, _animationSkipButton, _character)

  protected:
    /// One of a card's levels, and the items that increase it.
    struct Growth {
        StockCategory items;
        Level Card::* level;
        std::optional<int> (Card::*levelToExp)(int level) const;
        bool (Card::*canLevelUp)() const;
    };
    virtual const Growth& GetGrowth() const = 0;
    /// Shows the change: while items are chosen, and in the result animation.
    virtual void SetCardData(const Card& prevCard, const Card& afterCard) = 0;
    /// Animates the improvements from a new level.
    virtual Task<> RevealAsync(CancellationToken cancellationToken) = 0;

    bool CanUseItem(const StockMaster& stockMaster) const override { return stockMaster.Category == GetGrowth().items; }
    void UpdateView(int currentValue) override;
    Task<> ExecuteAsync() override;
    /// Skips the running animation first, because rewards may follow it.
    void GoBack() override;
    /// Reopens the screen for another upgrade, until the level has reached its maximum.
    Task<> OnExecuteAsync(std::shared_ptr<Card> cardBefore) override;

    /// The level for this amount of experience.
    virtual int GetLevelValue(int currentValue) const;
    /// The whole animation up to the OK button. Cancellation jumps to its final state.
    virtual Task<> PlayUpgradeAnimationsAsync(std::shared_ptr<Card> prevCard, std::shared_ptr<Card> afterCard,
                                              CancellationToken cancellationToken);

    Ptr<CardTitleView> _cardTitleView;
    Ptr<CardIcon> _cardIcon;
    Ptr<UpgradingLevelView> _upgradingLevelView;
    Ptr<UpgradeCharacterView> _characterView;
    Ptr<UpgradeBackgroundView> _upgradeBackgroundView;
    Ptr<CardUpgradeLeftPanelView> _cardUpgradeLeftPanelView;
    Ptr<CardUpgradeRightPanelView> _cardUpgradeRightPanelView;
    Ptr<CardUpgradeTrainingCompleteImageView> _trainingCompleteImageView;
    Ptr<CardUpgradeResultOkButtonView> _resultOkButton;
    Ptr<Button> _animationSkipButton;
    Ptr<Live2DCharacter> _character;

    CancellationSource _animationCts; ///< cancelled by the skip button
    std::optional<ExpDiffModel> _diffModel;

  private:
    ExpDiffModel Compare(const Card& before, const Card& after) const;
    /// Ends the animation by showing the OK button.
    Task<> ShowOkButtonAsync(CancellationToken cancellationToken);
};

} // namespace Zav
