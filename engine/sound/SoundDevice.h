#pragma once
#include "engine/core/Stream.h"

#include <string>

namespace engine {

/// The audio output device.
struct SoundOutput {
    bool isConnected = false;
    bool isWireless = false; ///< guessed from its name
    std::string name;

    bool operator==(const SoundOutput&) const = default;
};

/// Connects `Mixer::Main` to the audio hardware.
///
/// An open device pulls the mixer from its own thread. Without a device (headless, or none available) the frame loop
/// pulls 800 frames per sixtieth of a second, so songs still play to their end.
class SoundDevice {
  public:
    /// Opens the system's default device, if there is one.
    static void Open();
    /// Also ends all sounds.
    static void Close();

    /// Once a frame, with its length in real seconds. Only the frame loop calls it.
    static void Update(double seconds);

    /// The current output, observable. Tests set it to simulate a change.
    static ReactiveProperty<SoundOutput>& Output();
};

} // namespace engine
