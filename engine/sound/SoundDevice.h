#pragma once
#include "engine/core/Stream.h"

#include <string>

namespace engine {

/// What people hear the sound with.
struct SoundOutput {
    bool isConnected = false;
    bool isWireless = false; ///< as far as its name tells
    std::string name;

    bool operator==(const SoundOutput&) const = default;
};

/// The way from `Mixer::Main` to the ear.
///
/// An open device pulls the mixer from a thread of its own. Without one, because the program runs headless or the
/// machine has none, the frame loop pulls it: 800 frames in a sixtieth of a second, so that songs go on and end all the
/// same.
class SoundDevice {
  public:
    /// Opens the device that is chosen in the system, if there is one.
    static void Open();
    /// Also ends all sounds.
    static void Close();

    /// Once a frame, with its length in real seconds. Only the frame loop calls it.
    static void Update(double seconds);

    /// The present output, and its changes. Tests set it to see how the game answers.
    static ReactiveProperty<SoundOutput>& Output();
};

} // namespace engine
