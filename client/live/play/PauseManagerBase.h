#pragma once
#include "client/Namespace.h"
#include "client/data/options/SoundOutputDeviceType.h"
#include "engine/core/Task.h"

namespace Zav {

class SoundManager;

/// Pauses a live. The screen that starts the live chooses the kind of pause.
class PauseManagerBase : public Retained {
  public:
    Ptr<Zav::SoundManager> SoundManager; ///< set by the live
    bool IsExit = false;                 ///< the player has left the live
    /// The current output device; never `Auto`.
    Zav::SoundOutputDeviceType SoundOutputDeviceType = SoundOutputDeviceType::BuiltinSpeaker;

    /// Asks the player how to go on. Nothing happens where there is no pause.
    virtual Task<> PauseWithPopupAsync() { return Done(); }
};

} // namespace Zav
