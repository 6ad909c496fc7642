#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

/// Asks for whom the game shall furnish the club.
class ClubCustomizeRecommendPopUp : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    // Ids; below 1 nothing is preferred.
    int PrioritizedUnit() const { return GetOnIndex(_unitToggles); }
    int PrioritizedAttribute() const { return GetOnIndex(_attributeToggles); }
    int PrioritizedParameter() const { return GetOnIndex(_parameterToggles); }

    MORE_FIELDS(ZavPopupContentBase, _unitToggles, _attributeToggles, _parameterToggles)

  private:
    Toggles _unitToggles, _attributeToggles, _parameterToggles; ///< by id; the first stands for any
};

} // namespace Zav
