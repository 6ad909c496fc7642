/*
 * Switches the parts of one check box so that it shows a plain label, a unit strip, an attribute
 * or rarity stars, or looks like a radio button. The methods that decorate it do not undo each
 * other, so a box should get one decoration. Set its text before that, because some decorations
 * replace or hide the label.
 */
#include "client/ui/sortfilter/CheckBox.h"

#include "client/data/OneLine.h"
#include "client/ui/cards/CardMarks.h"
#include "shared/masters/RarityMaster.h"
#include "shared/masters/UnitMaster.h"

namespace Zav {

DEFINE_FIELDS(CheckBox, _text, own(_toggle), _unitLogo, _attributeIcon, _attributeText, _rarityStarIcon, _toggleFrame,
              _toggleCheck, _radioBottunFrame, _radioButtonCheck)

void CheckBox::SetText(std::string value) { _text->SetText(ToOneLine(value)); }

void CheckBox::SetIsInteractable(bool value) {
    _toggle->SetInteractable(value);
    // The label is dimmed separately, to half its opacity, so that it matches the disabled toggle.
    _text->SetAlpha(value ? 1 : 0.5f);
}

void CheckBox::ShowUnitLogo(const std::string& unitName) {
    for (const auto& unit : UnitMaster::GetList()) {
        if (unit->Name != unitName)
            continue;
        // The logo is only a strip in the unit's colours, so the name is shown too.
        if (unit->IsNormalUnit()) {
            _unitLogo->gameObject().SetActive(true);
            _unitLogo->Show(*unit);
        }
        // The first unit with the name ends the search, even if it is not a normal unit and
        // nothing is shown.
        return;
    }
}

// The name both selects the icon and fills the attribute's own label, which takes the place of the
// general one.
void CheckBox::ShowAttribute(const std::string& attributeName) {
    _attributeIcon->Show(attributeName);
    _attributeText->SetText(attributeName);
    _attributeText->gameObject().SetActive(true);
    _text->gameObject().SetActive(false);
}

void CheckBox::ShowRarity(const std::string& id) {
    // `atoi` returns 0 for text that is not a number. If no rarity has the resulting id, the box
    // stays as it was.
    const auto rarity = RarityMaster::GetOrDefault(std::atoi(id.c_str()));
    if (!rarity)
        return;
    _rarityStarIcon->gameObject().SetActive(true);
    _rarityStarIcon->Show(*rarity, 0);
    // Special rarities have the same stars as an ordinary one, so their name is shown too.
    _text->gameObject().SetActive(rarity->HasOnlyUpgradedIllust() || rarity->IsNavigationCard());
    _text->SetText(rarity->RarityName);
}

void CheckBox::SetAsRadioButton(Ptr<ToggleGroup> toggleGroup) {
    _toggle->SetGroup(toggleGroup);
    _toggleFrame->SetSprite(_radioBottunFrame);
    // Fits the image to the new sprite. Otherwise it would keep the size set for the check box and
    // could distort the radio button.
    _toggleFrame->SetNativeSize();
    _toggleCheck->SetSprite(_radioButtonCheck);
    _toggleCheck->SetNativeSize();
}

} // namespace Zav

COMPONENT(Zav::CheckBox)
