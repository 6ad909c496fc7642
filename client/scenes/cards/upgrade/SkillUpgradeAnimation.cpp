/*
 * Prepares the data of the skill animation from the card before and after the upgrade.
 */
#include "client/scenes/cards/upgrade/SkillUpgradeAnimation.h"

#include "client/data/player/CardExtension.h"
#include "client/ui/cards/CardSkillView.h"

COMPONENT(Zav::SkillUpgradeAnimation)

namespace Zav {

void SkillUpgradeAnimation::Initialize(const Card& cardBefore, const Card& cardAfter) {
    // The lambda keeps its own copy of the card, so the model does not depend on the lifetime of
    // the references passed in.
    _diffModel.emplace(cardBefore.SkillLevel, cardAfter.SkillLevel,
                       [card = cardAfter](int level) { return card.SkillLevelToExp(level); });
    _skillView->SetData(&cardAfter, GetOverwriteSkillId(cardAfter));
}

} // namespace Zav
