#pragma once
#include "client/scenes/story/player/StoryNames.h"
#include "client/ui/characters/ADVUserConfigSaveData.h"
#include "client/ui/controls/SlidingWindow.h"
#include "engine/animation/Animation.h"

namespace Zarodor::ADV {
class ADVBacklogManager;
class ADVMessageManager;
class ADVSelectManager;
} // namespace Zarodor::ADV

namespace Zav {

class ADVFadeManager;

/// The buttons of the story menu, which slide out beside the menu button.
class ADVMenuView final : public SlidingWindow {
  public:
    void Awake() override;

    const Event<>& OnClickSkipButton() const { return _skipButton->OnClick(); }
    Stream<> OnClickAutoButton() const;
    const Event<>& OnClickBacklogButton() const { return _backLogButton->OnClick(); }
    const Event<>& OnClickCloseBacklogButton() const { return _closeBacklogButton->OnClick(); }
    const Event<>& OnClickHideUIButton() const { return _hideUIButton->OnClick(); }
    const Event<>& OnClickShowUIButton() const { return _showUIButton->OnClick(); }

    /// Greys out skip, auto and hide.
    void SetMenuButtonOverlayActive(bool active);
    void ToggleAutoUI(bool isAutoOn);
    void SetShowUIButtonActive(bool active) { _showUIButton->gameObject().SetActive(active); }
    /// Presses the button assigned to the back key.
    void PressBack(bool isBacklogOpen);

    MORE_FIELDS(SlidingWindow, _skipButton, _autoButtons, _backLogButton, _closeBacklogButton, _hideUIButton,
                _showUIButton)

  private:
    Ptr<Button> _skipButton;
    std::vector<Ptr<Button>> _autoButtons; ///< the first is shown while auto is on, the second while it is off
    Ptr<Button> _backLogButton, _closeBacklogButton, _hideUIButton, _showUIButton;
};

/// Makes a title animation wait for a tap. Its clip calls `Pause`.
class ADVTitleAnimation final : public Component {
  public:
    bool IsBeingPaused = false;
    bool AllowPause = true;

    void Start() override;
    void Pause();
    void Unpause();
    void Stop();

    FIELDS(optional(_unpauseButton), own(_animation))

  private:
    void SetPaused(bool isPaused);

    Ptr<Button> _unpauseButton;
    Ptr<Animation> _animation;
};

/// Connects the story menu to the engine: skip, auto mode, the log, and hiding the interface.
class ADVMenuManager final : public Component {
  public:
    void Start() override;
    /// Fast-forwards to the next choice, or to the end of the story.
    Task<> SkipToSelectionAsync();
    /// Shows or hides the message windows and the menu.
    Task<> SetUIActiveAsync(bool active);

    FIELDS(_menuView, link(_messageManager), link(_backlogManager), link(_selectManager), link(_fadeManager),
           _backlogWindow, _titleAnimations)

  private:
    void UpdateAutoStatus(bool on);
    void ToggleAuto();
    Task<> OpenBacklogAsync();
    Task<> CloseBacklogAsync();
    Task<> SkipAsync();
    Task<bool> ConfirmSkipAsync();
    void TapThrough();

    Ptr<ADVMenuView> _menuView;
    Ptr<ADVMessageManager> _messageManager;
    Ptr<ADVBacklogManager> _backlogManager;
    Ptr<ADVSelectManager> _selectManager;
    Ptr<ADVFadeManager> _fadeManager;
    Ptr<Transform> _backlogWindow;
    std::vector<Ptr<ADVTitleAnimation>> _titleAnimations;

    ADVUserConfigSaveData _saveData;
    Tween _uiFade;
    bool _isUIHidden = false, _isSkipping = false;
};

} // namespace Zav
