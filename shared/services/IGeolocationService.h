/*
 * Sends coordinates to get the local weather or to check in. Longitude comes first; swapped
 * doubles would still compile.
 */
#pragma once
#include "shared/outgame/Campaigns.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IGeolocationService : Interface {
    static constexpr std::string_view Name = "IGeolocationService";

    QUIET_METHOD(GetLocalWeatherAsync, WeatherInfoResponse(double longitude, double latitude))
    COMMAND(CheckinAsync, GeolocationCheckinResponse(double longitude, double latitude))
};

} // namespace Shared
