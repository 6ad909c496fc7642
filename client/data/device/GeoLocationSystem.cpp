#include "client/data/device/GeoLocationSystem.h"

#include "engine/device/DeviceStatus.h"

namespace Zav {

Task<LocationData> GeoLocationSystem::GetLocationAsync(CancellationToken ct, float timeoutSec) {
    using enum LocationService::Status;
    constexpr double SettleSeconds = 0.5;
    LocationService& service = DeviceStatus::Current().location;
    service.Start();
    for (const double end = Time::RealNow() + timeoutSec; service.status == Initializing;) {
        co_await NextFrame(ct);
        if (Time::RealNow() >= end)
            co_return LocationData{CheckInErrorType::Timeout};
    }
    co_await RealDelay(SettleSeconds);
    if (service.isEnabled) { // a restart replaces a stale position
        service.Stop();
        co_await RealDelay(SettleSeconds);
        service.Start();
        co_await NextFrame();
    }
    const bool isRunning = service.status != Failed && service.status != Stopped;
    co_return LocationData{isRunning ? CheckInErrorType::None : CheckInErrorType::DisabledByUser, service.latitude,
                           service.longitude};
}

} // namespace Zav
