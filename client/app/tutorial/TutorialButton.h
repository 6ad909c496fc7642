#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"
#include "shared/player/TutorialButtonType.h"

namespace Zav {

/// Marks a button that the tutorial locks or points at.
class TutorialButton : public Component {
  public:
    TutorialButtonType ButtonType() const { return _buttonType; }
    void SetButtonType(TutorialButtonType value) { _buttonType = value; }

    // Once each: before its screen or popup opens, and after.
    bool SetLockDone() const { return _setLockDone; }
    void SetLock() { _setLockDone = true; }
    bool SceneOpenFinishedProcessDone() const { return _sceneOpenFinishedProcessDone; }
    Task<> RenderAfterSceneOpenFinishedAsync() {
        _sceneOpenFinishedProcessDone = true;
        return Done();
    }

    FIELDS(_buttonType)

  private:
    TutorialButtonType _buttonType = TutorialButtonType::None;
    bool _setLockDone = false, _sceneOpenFinishedProcessDone = false;
};

} // namespace Zav
