#include "client/scenes/cards/upgrade/SkillUpgradeAnimation.h"

#include "client/ui/cards/CardSkillView.h"

COMPONENT(Zav::SkillUpgradeAnimation)

namespace Zav {

std::optional<int> GetOverwriteSkillId(const Card& card) {
    if (card.SugorokuUpdateParameter && card.SugorokuUpdateParameter->SkillId)
        return card.SugorokuUpdateParameter->SkillId;
    return card.OverwriteParameter ? card.OverwriteParameter->SkillId : std::nullopt;
}

void SkillUpgradeAnimation::Initialize(const Card& cardBefore, const Card& cardAfter) {
    _diffModel.emplace(cardBefore.SkillLevel, cardAfter.SkillLevel,
                       [card = cardAfter](int level) { return card.SkillLevelToExp(level); });
    _skillView->SetData(&cardAfter, GetOverwriteSkillId(cardAfter));
}

} // namespace Zav
