#pragma once
#include <string>

namespace engine {

/// Identifies this device to the server.
class DeviceInfo {
  public:
    static std::string Model();
    static std::string SystemVersion();
    /// Generated on first use and stored in the preferences.
    static std::string Id();
};

} // namespace engine
