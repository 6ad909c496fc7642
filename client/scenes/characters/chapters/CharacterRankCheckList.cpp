/*
 * Fills one cell of the rank check list from a card's levels, affection and limits.
 */
#include "client/scenes/characters/chapters/CharacterRankCheckList.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::CharacterRankCheckListCell)
COMPONENT(Zav::CharacterRankCheckListView)

namespace Zav {

void CharacterRankCheckListCell::UpdateData(const std::shared_ptr<Card>& card) {
    _cardIcon->SetDataAsync(card, Context().IconSettings, _iconCanceller.Token()).Forget();
    SetInt(*_cardLevel, card->Level.Value);
    // With skill level 5 and passive level 2 the label reads "5+2"; without a passive skill it
    // reads "5".
    const bool hasPassiveSkill = int(card->Master()->PassiveSkillType()) >= 1;
    _skillLevel->SetText(std::to_string(card->SkillLevel.Value) +
                         (hasPassiveSkill ? Format("+{0}", card->PassiveSkillLevel()) : ""));
    SetInt(*_affection, card->Affection);
    _cardLevelMax->SetActive(!card->CanLimitBreak() && !card->CanLevelUp());
    // A full skill level is not enough for this mark; the stack count must be at its maximum too.
    _skillLevelMax->SetActive(!card->CanSkillLevelUp() && card->StackCount == card->Master()->MaxStackCount());
    // CharacterRankCheckPresenter leaves these cards out of its totals.
    _blackOutFrame->SetActive(!card->IsCharacterRankTarget());
}

} // namespace Zav
