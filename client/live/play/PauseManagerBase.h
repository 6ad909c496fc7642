#pragma once
#include "client/Namespace.h"
#include "client/data/options/SoundOutputDeviceType.h"
#include "engine/core/Task.h"

namespace Zav {

class SoundManager;

/// Lets a live stand still. The screen that starts the live chooses which kind of pause it has.
class PauseManagerBase : public Retained {
  public:
    Ptr<Zav::SoundManager> SoundManager; ///< set by the live
    bool IsExit = false;                 ///< the player has left the live
    /// What the music is heard with now; not `Auto`.
    Zav::SoundOutputDeviceType SoundOutputDeviceType = SoundOutputDeviceType::BuiltinSpeaker;

    /// Asks the player how to go on. Nothing happens where there is no pause.
    virtual Task<> PauseWithPopupAsync() { return Done(); }
};

} // namespace Zav
