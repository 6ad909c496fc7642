/*
 * Declares the level animation for a trained card, which extends the shared one with labels for
 * the parameter values before and after.
 */
#pragma once
#include "client/scenes/cards/upgrade/UpgradeAnimation.h"

namespace Zav {

/// The animation after a card's training.
class CardUpgradeAnimation : public LevelUpgradeAnimation {
  public:
    MORE_FIELDS(LevelUpgradeAnimation, many(3, _beforeParameters), many(3, _afterParameters))

  protected:
    void Initialize(const Card& cardBefore, const Card& cardAfter) override;

  private:
    std::vector<Ptr<Label>> _beforeParameters, _afterParameters;
};

} // namespace Zav
