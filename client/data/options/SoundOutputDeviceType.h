#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"

namespace Zav {

/// Which sound settings apply; `Auto` decides by the connected device.
ENUM(SoundOutputDeviceType, Auto, BuiltinSpeaker, BluetoothDevice)

} // namespace Zav
