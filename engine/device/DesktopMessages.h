#pragma once
#include "engine/core/Task.h"

#include <cstdint>
#include <string>

namespace engine {

/// Messages that the desktop shows beside all windows, through the service "org.freedesktop.Notifications" of the
/// session bus. Without a desktop nothing is sent.
class DesktopMessages {
  public:
    /// Completes with the desktop's id for the message, or with 0 if no service shows it.
    static Task<uint32_t> ShowAsync(std::string title, std::string text);
    static void Hide(uint32_t id); ///< 0 for none

    /// Sends and receives what it can without waiting. Only the application calls this.
    static void Update();
};

} // namespace engine
