#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

/// Tells the player that the server is under maintenance.
class MaintenancePopup : public ZavPopupContentBase {
  public:
    /// Completes when the player has closed it.
    Task<> ShowAsync(std::string detail);

    FIELDS(_detail)

  private:
    Ptr<Label> _detail;
};

} // namespace Zav
