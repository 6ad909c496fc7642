/*
 * Plays the mission completed banners for three fixed ids.
 */
#include "client/ui/notifications/MissionCompletedModule.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(MissionBanners) {
    MissionCompletedModule::Play({201, 301, 202}, {}, {});
    // Makes this a coroutine, as nothing here is awaited.
    co_return;
}

} // namespace Zav
