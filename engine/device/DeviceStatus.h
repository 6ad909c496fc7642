#pragma once
#include <optional>

namespace engine {

/// The device's location service, as the game finds it. A desktop computer has none.
struct LocationService {
    enum class Status { Stopped, Initializing, Running, Failed };

    /// Whether the player allows it.
    bool isEnabled = false;
    Status status = Status::Stopped;
    float latitude = 0, longitude = 0; ///< in degrees

    void Start() { status = isEnabled ? Status::Running : Status::Failed; }
    void Stop() { status = Status::Stopped; }
};

/// What the game asks the device about itself. Tests and debug screens set other answers.
struct DeviceStatus {
    /// From 0 to 1.
    float BatteryLevel() const;
    std::optional<float> batteryLevel; ///< in place of the real one

    bool isNetworkReachable = true;
    LocationService location;

    static DeviceStatus& Current();
};

} // namespace engine
