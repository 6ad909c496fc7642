/*
 * Adds a section for attributes to the inherited character and card lists. The public overloads
 * only choose the attribute data; the private one fills all sections.
 */
#include "client/ui/decks/bonus/TowerBonusView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "shared/masters/TowerMaster.h"

COMPONENT(Zav::TowerBonusView)

namespace Zav {

void TowerBonusView::SetData(const TowerMaster& master) {
    SetData(master, master.AttributeMatchParameterBonus(), master.BonusAttributeIds);
}

void TowerBonusView::SetData(const ISpecificBonusMaster& master, ParameterBonusMaster::Row attributeBonus,
                             std::span<const int> attributeIds) {
    // Must run once, as it destroys its template rows; the result is kept for the message below.
    const bool hasMembers = Initialize(master);
    const bool hasAttributes = attributeBonus && attributeBonus->Value > 0 && !attributeIds.empty();
    SetActiveFromParent(*_attributeBonus, hasAttributes);
    if (hasAttributes) {
        SetupTitle(*_attributeBonusTitle, DefinedGameTextType::Attribute);
        for (int id : attributeIds)
            AddBonusRow(*_attributeBonus).SetBonusData(id, attributeBonus->Value);
    }
    _attributeBonus->gameObject().Destroy();
    // Shown only if all three sections are empty.
    _emptyMessage->SetActive(!hasMembers && !hasAttributes);
}

} // namespace Zav
