#pragma once
#include "client/app/extensions/AnimationExtensions.h"
#include "engine/ui/controls/Button.h"
#include "shared/player/Card.h"

namespace Zav {

class CardUpgradeParameterDetailViewGroup;
class CardUpgradeResultOkButtonView;
class CardUpgradeTrainingCompleteImageView;
class Live2DCharacter;
class UpgradeBackgroundView;
class UpgradeCharacterView;
class UpgradingLevelView;

/// The animation for a card's new level, without the choice of items that precedes it on the upgrade screens.
class AutoTrainingCardUpgradeAnimation : public Component {
  public:
    /// Completes when the OK button is visible. The skip button jumps there.
    Task<> PlayUpgradeAnimationsAsync(std::shared_ptr<Card> prevCard, std::shared_ptr<Card> afterCard);
    /// Prepares the animation for the next card.
    Task<> ResetAnimatedViewsPosition();
    Task<> RemoveCharacter();
    /// Called by controls and animation clips:
    void PlayParameterAnimation();

    void Awake() override;

    FIELDS(_upgradingLevelView, _characterView, _upgradeBackgroundView, _resultOkButton,
           _cardUpgradeParameterDetailViewGroup, _trainingCompleteImageView, _animationSkipButton,
           _parameterAnimationSequencer, _mainAnimationSequencer, _character)

  private:
    Ptr<UpgradingLevelView> _upgradingLevelView;
    Ptr<UpgradeCharacterView> _characterView;
    Ptr<UpgradeBackgroundView> _upgradeBackgroundView;
    Ptr<CardUpgradeResultOkButtonView> _resultOkButton;
    Ptr<CardUpgradeParameterDetailViewGroup> _cardUpgradeParameterDetailViewGroup;
    Ptr<CardUpgradeTrainingCompleteImageView> _trainingCompleteImageView;
    Ptr<Button> _animationSkipButton;
    Ptr<AnimationSequencer> _parameterAnimationSequencer; ///< moves the parameters in and out
    Ptr<AnimationSequencer> _mainAnimationSequencer;      ///< its third clip resets everything else
    Ptr<Live2DCharacter> _character;

    CancellationSource _animationCts; ///< cancelled by the skip button
};

} // namespace Zav
