/*
 * Sets the title of the preference popup and connects its three toggle groups before the base
 * class shows it; the choices are read from the toggles on demand.
 */
#include "client/scenes/club/customize/ClubCustomizeRecommendPopUp.h"

COMPONENT(Zav::ClubCustomizeRecommendPopUp)

namespace Zav {

Task<> ClubCustomizeRecommendPopUp::ShowAsync() {
    SetTitle(DefinedGameTextType::ClubCustomizeRecommend);
    for (const Toggles* group : {&_unitToggles, &_attributeToggles, &_parameterToggles})
        OnSelectChanged(*group).Subscribe([] {}).AddTo(*this); // subscribes only for the toggles' sound
    return ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
