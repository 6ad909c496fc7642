#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The game's handling of the back key. It is ignored while input is blocked, and never reaches a button that a popup
/// covers.
class AndroidBackKey {
  public:
    /// The newest `callback` whose `removeFunc` returns false receives a press. If it returns false, or there is none,
    /// the player is told that the key does nothing now.
    static void RegisterCallback(std::function<bool()> callback, std::function<bool()> removeFunc);
    /// The key clicks the button for as long as that exists.
    static void RegisterClickCallback(Ptr<Button> button) { RegisterClickCallback(std::vector{std::move(button)}); }
    /// The same for several buttons of one window, of which the first that can react is clicked.
    static void RegisterClickCallback(std::vector<Ptr<Button>> buttons);
    /// The key clicks the button until that is hidden; for windows within a screen.
    static void RegisterClickCallbackWhileShown(Ptr<Button> button);
    /// A press goes to the topmost popup, for as long as this part of a popup exists.
    static void RegisterPopup(Ptr<Component> popup);

    /// Clicks the button if it can react, and returns whether it did.
    static bool TryClick(Button& button);

    /// Call once, at program start.
    static void Initialize();
};

} // namespace Zav
