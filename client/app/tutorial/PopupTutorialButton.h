#pragma once
#include "client/app/popups/PopupButtonElements.h"

namespace Zav {

/// Adds a popup's button to the tutorial. Call it when the button has its state and its listeners.
inline void JoinTutorial(TutorialButtonElement& element, TutorialButtonType type, Component& popup) {
    TutorialButton& button = element.TutorialButton();
    button.SetButtonType(type);
    button.InitializePopup(popup.transform());
    button.SetLock();
    button.RenderAfterSceneOpenFinishedAsync().Forget();
}

} // namespace Zav
