#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// What the device's back key does. It does nothing while input is blocked.
class AndroidBackKey {
  public:
    /// Of those whose `removeFunc` answers false, the newest `callback` hears a press. When it answers false too, or
    /// there is none, the player is told that the key has no use now.
    static void RegisterCallback(std::function<bool()> callback, std::function<bool()> removeFunc);
    /// A press clicks the button, for as long as that is there.
    static void RegisterClickCallback(Ptr<Button> button);
    /// The same until it is hidden: for windows that come and go within a screen.
    static void RegisterClickCallbackWhileShown(Ptr<Button> button);

    /// Once, at the start of the program.
    static void Initialize();
};

} // namespace Zav
