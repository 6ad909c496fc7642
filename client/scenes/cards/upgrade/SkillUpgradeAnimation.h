#pragma once
#include "client/scenes/cards/upgrade/UpgradeAnimation.h"

namespace Zav {

class CardSkillView;

/// The skill that the board game or a growth event gave the card in place of its own.
std::optional<int> GetOverwriteSkillId(const Card& card);

/// The show after the training of a skill.
class SkillUpgradeAnimation : public LevelUpgradeAnimation {
  public:
    MORE_FIELDS(LevelUpgradeAnimation, _skillView)

  protected:
    void Initialize(const Card& cardBefore, const Card& cardAfter) override;

  private:
    Ptr<CardSkillView> _skillView;
};

} // namespace Zav
