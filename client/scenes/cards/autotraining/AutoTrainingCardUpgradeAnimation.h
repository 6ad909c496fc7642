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

/// The show of a card's new level, without the choice of items that precedes it on the upgrade screens.
class AutoTrainingCardUpgradeAnimation : public Component {
  public:
    /// Completes when the OK button is there. The skip button leads there at once.
    Task<> PlayUpgradeAnimationsAsync(std::shared_ptr<Card> prevCard, std::shared_ptr<Card> afterCard);
    /// Prepares the show for the next card.
    Task<> ResetAnimatedViewsPosition();
    Task<> RemoveCharacter();
    /// For controls and clips.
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
    Ptr<AnimationSequencer> _parameterAnimationSequencer; ///< the parameters slide in; they go back
    Ptr<AnimationSequencer> _mainAnimationSequencer;      ///< its third clip takes all else back
    Ptr<Live2DCharacter> _character;

    CancellationSource _animationCts; ///< cancelled by the skip button
};

} // namespace Zav
