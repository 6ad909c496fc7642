/*
 * Remembers the setting and passes it to SDL twice: as a hint for video that starts later, and
 * directly if video already runs.
 */
#include "engine/device/ScreenSleep.h"

#include <SDL.h>

namespace engine {
namespace {

bool allowed = true;

}

bool ScreenSleep::IsAllowed() { return allowed; }

void ScreenSleep::SetAllowed(bool isAllowed) {
    allowed = isAllowed;
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, isAllowed ? "1" : "0"); // for a window that opens later
    if (SDL_WasInit(SDL_INIT_VIDEO))
        isAllowed ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}

} // namespace engine
