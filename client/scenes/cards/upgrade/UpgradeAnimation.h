#pragma once
#include "client/app/extensions/AnimationExtensions.h"
#include "client/data/player/ExpGaugeModel.h"
#include "engine/ui/controls/Button.h"
#include "shared/player/Card.h"

namespace Zav {

class Live2DCharacter;
class UpgradingLevelView;

/// Base of the animations after an upgrade of a card.
class UpgradeAnimation : public Component {
  public:
    /// `prevCharacterRank` is the rank of the card's character before the upgrade.
    virtual Task<> AnimateAsync(std::shared_ptr<Card> cardBefore, std::shared_ptr<Card> cardAfter,
                                int prevCharacterRank) = 0;
};

/// The animation after a gain of experience. It ends when the player presses OK.
class LevelUpgradeAnimation : public UpgradeAnimation {
  public:
    Task<> AnimateAsync(std::shared_ptr<Card> cardBefore, std::shared_ptr<Card> cardAfter,
                        int prevCharacterRank) override;
    /// Called by events in the clips:
    void PlayGaugeAnimation(float duration);

    MORE_FIELDS(UpgradeAnimation, _animation, _character, _upgradingLevelView, _okButton)

  protected:
    /// Sets `_diffModel`, and the contents of the view.
    virtual void Initialize(const Card& cardBefore, const Card& cardAfter) = 0;

    Ptr<AnimationSequencer> _animation; ///< for a gain without a new level, and with one
    Ptr<Live2DCharacter> _character;
    Ptr<UpgradingLevelView> _upgradingLevelView;
    Ptr<Button> _okButton;
    std::optional<ExpDiffModel> _diffModel;
};

/// Lists the rewards for the ranks that the card's character has gained since `prevCharacterRank`, if there are any.
/// Completes when the player has closed the list.
Task<> ShowCharacterRankRewards(const Card& card, int prevCharacterRank);

} // namespace Zav
