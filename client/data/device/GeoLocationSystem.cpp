/*
 * Answers a location query by starting the shared device service, waiting frame by frame for its
 * status, and turning that status into coordinates or an error. Queries that overlap share one
 * service through a counter: the first starts it and the last to end stops it.
 */
#include "client/data/device/GeoLocationSystem.h"

#include "engine/app/ScopedState.h"
#include "engine/device/DeviceStatus.h"

namespace Zav {
namespace {

/// The location reported on a computer without a location service.
struct LocationConfig : Asset {
    bool IsEnabled = false;
    float Latitude = 0, Longitude = 0;

    FIELDS(IsEnabled, Latitude, Longitude)
};

PerApplication<int> runningQueries;

void ApplySetting(LocationService& service) {
    const auto config = AssetStore::BuiltIn()->Load<LocationConfig>("settings/Location");
    // A service that is already enabled is left as it is, so the setting does not replace its
    // location.
    if (config && config->IsEnabled && !service.isEnabled)
        service = {.isEnabled = true, .latitude = config->Latitude, .longitude = config->Longitude};
}

} // namespace

Task<LocationData> GeoLocationSystem::GetLocationAsync(CancellationToken ct, float timeoutSec) {
    using enum LocationService::Status;
    constexpr double SettleSeconds = 0.5;
    LocationService& service = DeviceStatus::Current().location;
    ApplySetting(service);

    // The service runs only during queries, so its first fix is a fresh one.
    if (++*runningQueries == 1 && service.status != Initializing)
        service.Start();
    const Disposing stop{Disposable([&service] {
        if (--*runningQueries <= 0)
            service.Stop();
    })};

    const double start = Time::RealNow();
    // A fix after 0.1 seconds is still held back until 0.5, while a service that keeps
    // initializing leaves only through the timeout.
    while (service.status == Initializing || Time::RealNow() < start + SettleSeconds) {
        co_await NextFrame(ct);
        if (service.status == Initializing && Time::RealNow() >= start + timeoutSec)
            co_return LocationData{CheckInErrorType::Timeout};
    }
    if (service.status != Running)
        co_return LocationData{CheckInErrorType::DisabledByUser};
    co_return LocationData{CheckInErrorType::None, service.latitude, service.longitude};
}

} // namespace Zav
