/*
 * Reports the battery level from an override or else from SDL, and holds the one shared status.
 */
#include "engine/device/DeviceStatus.h"

#include "engine/device/Desktop.h"

#include <SDL_power.h>

namespace engine {

float DeviceStatus::BatteryLevel() const {
    int percent = -1; // stays so without a battery
    if (!batteryLevel && HasDesktop())
        SDL_GetPowerInfo(nullptr, &percent);
    // Without a battery the level counts as full; 57 percent gives 0.57.
    return batteryLevel.value_or(percent < 0 ? 1 : float(percent) / 100);
}

DeviceStatus& DeviceStatus::Current() {
    static DeviceStatus status;
    return status;
}

} // namespace engine
