#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/device/GeoLocationSystem.h"

namespace Zav {

/// Asks whether the device's position may be sent to the server, for the rewards of that place.
class GeoLocationCheckInPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    // The steps after "OK", which outlive the popup.
    /// Cancelling the wait sends nothing.
    static Task<> GetGeoLocationAsync();
    static Task<> CheckInResultViewAsync(LocationData locationData);

    MORE_FIELDS(ZavPopupContentBase, _explainText)

  private:
    Ptr<Label> _explainText;
};

} // namespace Zav
