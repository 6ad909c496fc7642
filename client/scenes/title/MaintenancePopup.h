#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

/// Tells the player that the server is under maintenance.
class MaintenancePopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync(std::string detail);

    MORE_FIELDS(ZavPopupContentBase, _detail)

  private:
    Ptr<Label> _detail;
};

} // namespace Zav
