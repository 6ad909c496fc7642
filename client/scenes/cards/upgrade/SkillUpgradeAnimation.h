#pragma once
#include "client/scenes/cards/upgrade/UpgradeAnimation.h"

namespace Zav {

class CardSkillView;

/// The animation after the training of a skill.
class SkillUpgradeAnimation : public LevelUpgradeAnimation {
  public:
    MORE_FIELDS(LevelUpgradeAnimation, _skillView)

  protected:
    void Initialize(const Card& cardBefore, const Card& cardAfter) override;

  private:
    Ptr<CardSkillView> _skillView;
};

} // namespace Zav
