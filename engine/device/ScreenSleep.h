#pragma once

namespace engine {

/// Whether the display may go dark while nobody touches anything, as the system would have it.
class ScreenSleep {
  public:
    static bool IsAllowed();
    static void SetAllowed(bool isAllowed);
};

} // namespace engine
