#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"

namespace Zav {

/// Which of the settings for sound apply; `Auto` leaves it to what is connected.
ENUM(SoundOutputDeviceType, Auto, BuiltinSpeaker, BluetoothDevice)

} // namespace Zav
