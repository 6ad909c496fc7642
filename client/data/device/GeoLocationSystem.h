#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"
#include "engine/core/Task.h"

namespace Zav {

ENUM(CheckInErrorType, None, DisabledByUser, Timeout)

struct LocationData {
    Zav::CheckInErrorType CheckInErrorType = Zav::CheckInErrorType::None;
    double Latitude = 0, Longitude = 0; ///< degrees; meaningless with an error
};

struct GeoLocationSystem {
    /// Queries the device's location. Takes at least half a second.
    static Task<LocationData> GetLocationAsync(CancellationToken ct, float timeoutSec);
};

} // namespace Zav
