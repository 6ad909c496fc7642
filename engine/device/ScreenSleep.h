#pragma once

namespace engine {

/// Whether the system may turn off the display while the player is idle.
class ScreenSleep {
  public:
    static bool IsAllowed();
    static void SetAllowed(bool isAllowed);
};

} // namespace engine
