#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/device/GeoLocationSystem.h"

namespace Zav {

/// Asks whether the device's location may be sent to the server, to receive local rewards.
class GeoLocationCheckInPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    // The steps after "OK", which may outlive the popup:
    /// Gets the location and sends it. If the player cancels the wait, nothing is sent.
    static Task<> GetGeoLocationAsync();
    static Task<> CheckInResultViewAsync(LocationData locationData);

    MORE_FIELDS(ZavPopupContentBase, _explainText)

  private:
    Ptr<Label> _explainText;
};

} // namespace Zav
