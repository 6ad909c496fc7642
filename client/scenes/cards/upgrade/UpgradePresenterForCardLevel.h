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

/// Base of the screens that give a card experience of some kind. A derived class sets `_diffModel` before it calls this
/// class's `InitializeAsync`.
class UpgradePresenterForCardLevel : public UpgradePresenterForCard {
  public:
    using UpgradePresenterForCard::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> card) override;

    MORE_FIELDS(UpgradePresenterForCard, _cardTitleView, _cardIcon, _upgradingLevelView, _characterView,
                _upgradeBackgroundView, _cardUpgradeLeftPanelView, _cardUpgradeRightPanelView,
                _trainingCompleteImageView, _resultOkButton, _animationSkipButton, _character)

  protected:
    void UpdateView(int currentValue) override;
    Task<> ExecuteAsync() override;

    /// The level that this much experience leads to.
    virtual int GetLevelValue(int currentValue) const = 0;
    /// The whole show up to the OK button. Cancelling leads to its final look.
    virtual Task<> PlayUpgradeAnimationsAsync(std::shared_ptr<Card> prevCard, std::shared_ptr<Card> afterCard,
                                              CancellationToken cancellationToken) = 0;
    /// Prepares what the show reveals.
    virtual void SetCardData(const Card& prevCard, const Card& afterCard) = 0;

    /// The beginning that all these shows share, up to the filled gauge.
    Task<> PlayGainAsync(std::shared_ptr<Card> afterCard, ExpDiffModel diff, CancellationToken cancellationToken);
    /// Their end: the OK button.
    Task<> FinishAsync(CancellationToken cancellationToken);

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
};

} // namespace Zav
