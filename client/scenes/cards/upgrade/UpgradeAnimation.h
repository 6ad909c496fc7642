#pragma once
#include "client/app/extensions/AnimationExtensions.h"
#include "client/data/player/ExpGaugeModel.h"
#include "engine/ui/controls/Button.h"
#include "shared/player/Card.h"

namespace Zav {

class Live2DCharacter;
class UpgradingLevelView;

/// The show after an upgrade of a card.
class UpgradeAnimation : public Component {
  public:
    /// `prevCharacterRank` is the rank that the card's character had before.
    virtual Task<> AnimateAsync(std::shared_ptr<Card> cardBefore, std::shared_ptr<Card> cardAfter,
                                int prevCharacterRank) = 0;
};

/// The show after a gain of experience, played from clips. It ends when the player presses OK.
class LevelUpgradeAnimation : public UpgradeAnimation {
  public:
    Task<> AnimateAsync(std::shared_ptr<Card> cardBefore, std::shared_ptr<Card> cardAfter,
                        int prevCharacterRank) override;
    /// For events of the clips.
    void PlayGaugeAnimation(float duration);

    MORE_FIELDS(UpgradeAnimation, _animation, _character, _upgradingLevelView, _okButton)

  protected:
    /// Sets `_diffModel`, and shows what changes.
    virtual void Initialize(const Card& cardBefore, const Card& cardAfter) = 0;

    Ptr<AnimationSequencer> _animation; ///< a gain without a new level, and one with
    Ptr<Live2DCharacter> _character;
    Ptr<UpgradingLevelView> _upgradingLevelView;
    Ptr<Button> _okButton;
    std::optional<ExpDiffModel> _diffModel;
};

/// Shows the rewards for the ranks that the card's character has gained since.
void ShowCharacterRankRewards(const Card& card, int prevCharacterRank);

} // namespace Zav
