#pragma once
#include <optional>

namespace engine {

/// The state of the device's location service. A desktop computer has none.
struct LocationService {
    enum class Status { Stopped, Initializing, Running, Failed };

    /// Whether the player allows it.
    bool isEnabled = false;
    Status status = Status::Stopped;
    float latitude = 0, longitude = 0; ///< in degrees

    void Start() { status = isEnabled ? Status::Running : Status::Failed; }
    void Stop() { status = Status::Stopped; }
};

/// The device's status. Tests and debug screens can override the values.
struct DeviceStatus {
    /// From 0 to 1.
    float BatteryLevel() const;
    std::optional<float> batteryLevel; ///< overrides the real value

    bool isNetworkReachable = true;
    LocationService location;

    static DeviceStatus& Current();
};

} // namespace engine
