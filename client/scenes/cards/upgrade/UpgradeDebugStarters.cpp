/*
 * Defines and registers a debug starter for each of three upgrade screens. Each starter accepts
 * only cards that can still take its upgrade.
 */
#include "client/scenes/cards/SingleCardDebugStarterBase.h"
#include "client/scenes/cards/upgrade/CardUpgradePresenter.h"
#include "client/scenes/cards/upgrade/LimitBreakPresenter.h"
#include "client/scenes/cards/upgrade/SkillUpgradePresenter.h"

namespace Zav {

class CardUpgradeDebugStarter : public SingleCardDebugStarterBase<CardUpgradePresenter> {
    bool IsValid(const Card& card) override { return card.CanLevelUp(); }
};

// Checks the skill level rather than the card level, because the two grow separately.
class SkillUpgradeDebugStarter : public SingleCardDebugStarterBase<SkillUpgradePresenter> {
    bool IsValid(const Card& card) override { return card.CanSkillLevelUp(); }
};

// Uses the card's own limit break condition, which is a different check from the one for training.
class LimitBreakDebugStarter : public SingleCardDebugStarterBase<LimitBreakPresenter> {
    bool IsValid(const Card& card) override { return card.CanLimitBreak(); }
};

} // namespace Zav

COMPONENT(Zav::CardUpgradeDebugStarter)
COMPONENT(Zav::SkillUpgradeDebugStarter)
COMPONENT(Zav::LimitBreakDebugStarter)
