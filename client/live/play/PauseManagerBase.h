#pragma once
#include "client/Namespace.h"
#include "client/data/options/SoundOutputDeviceType.h"
#include "engine/core/Task.h"

namespace Zav {

class SoundManager;

/// Base of the pause menus. The screen that starts the live chooses the type.
class PauseManagerBase : public Retained {
  public:
    Ptr<Zav::SoundManager> SoundManager; ///< set by the live
    bool IsExit = false;                 ///< the player has left the live
    /// The current output device; never `Auto`.
    Zav::SoundOutputDeviceType SoundOutputDeviceType = SoundOutputDeviceType::BuiltinSpeaker;

    /// Lets the player choose how to continue. Does nothing in modes without a pause.
    virtual Task<> PauseWithPopupAsync() { return Done(); }
};

} // namespace Zav
