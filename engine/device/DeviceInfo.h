#pragma once
#include <string>

namespace engine {

/// Which device this is, as a server wants to know it.
class DeviceInfo {
  public:
    static std::string Model();
    static std::string SystemVersion();
    /// Made up when it is first asked for, and kept in the preferences.
    static std::string Id();
};

} // namespace engine
