#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

/// Asks for the preferences by which the club is filled automatically.
class ClubCustomizeRecommendPopUp : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    // These return ids; values below 1 mean no preference.
    int PrioritizedUnit() const { return GetOnIndex(_unitToggles); }
    int PrioritizedAttribute() const { return GetOnIndex(_attributeToggles); }
    int PrioritizedParameter() const { return GetOnIndex(_parameterToggles); }

    MORE_FIELDS(ZavPopupContentBase, _unitToggles, _attributeToggles, _parameterToggles)

  private:
    Toggles _unitToggles, _attributeToggles, _parameterToggles; ///< by id; the first means no preference
};

} // namespace Zav
