#include "engine/device/Desktop.h"

#include <SDL_video.h>
#include <string_view>

namespace engine {

bool HasDesktop() {
    const char* driver = SDL_GetCurrentVideoDriver(); // null without a window
    return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

} // namespace engine
