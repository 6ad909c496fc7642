#pragma once
#include "client/Namespace.h"
#include "engine/core/Disposable.h"
#include "shared/masters/TutorialMasters.h"

namespace engine {
class Button;
class CanvasGroup;
} // namespace engine

namespace Zav {

class TutorialButtonLockLayer;
class TutorialNavigator;

/// Locks the button on its object until the player has unlocked the feature. Beginner missions point at it.
///
/// A screen's base calls `SetLock` before the screen opens and `RenderAfterSceneOpenFinishedAsync` after that; a popup
/// does so for its own buttons, after `InitializePopup`. Each takes effect once.
class TutorialButton : public Component {
  public:
    TutorialButtonType ButtonType() const { return _buttonType; }
    void SetButtonType(TutorialButtonType value) { _buttonType = value; }

    /// `popup` is the popup's content or its frame.
    void InitializePopup(Ptr<Transform> popup);

    void SetLock();
    bool SetLockDone() const { return _setLockDone; }
    bool IsLocking() const { return _isLock; }

    /// Unlocks the button with an animation if its condition is met.
    Task<> RenderAfterSceneOpenFinishedAsync();
    bool SceneOpenFinishedProcessDone() const { return _sceneOpenFinishedProcessDone; }

    // For `BeginnerMissionNavigationDisplayManager`:
    /// The next press records this navigation step.
    void SetNaviId(int naviMasterId);
    void ShowNavigator(bool showCover, int naviMasterId);
    void DestroyNavigator();
    void CheckAndSetNavigator();

    /// Records the press. Popups that close on this button await it first.
    Task<> OnClickMethodAsync();
    void OnClickMethodWrapperAsync() { OnClickMethodAsync().Forget(); }

    void OnDisable() override;
    void OnDestroy() override;

    FIELDS(_buttonType, optional(_lockLayer), _otherObjectsOnButton)

  private:
    Task<bool> IsReachedAsync() const;
    Task<> UnlockAsync();
    void ListenToClicks();

    TutorialButtonType _buttonType = TutorialButtonType::None;
    Ptr<TutorialButtonLockLayer> _lockLayer;
    std::vector<Ptr<CanvasGroup>> _otherObjectsOnButton; ///< hidden while the button is locked

    Ptr<Transform> _thisPopup;
    Ptr<Button> _thisButton;
    bool _isLock = false, _formerInteractable = true;
    TutorialButtonMaster::Row _relatedLockMaster;
    int _unrecordedMasterId = 0, _naviId = 0;
    Ptr<TutorialNavigator> _navigatorObj;
    bool _playingUnlockAnimation = false;
    bool _setLockDone = false, _sceneOpenFinishedProcessDone = false;
    Disposable _click;
};

} // namespace Zav
