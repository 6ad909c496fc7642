#pragma once
#include "client/live/play/PauseManagerBase.h"
#include "engine/core/Stream.h"

namespace Zav {

struct LiveStartInfo;
class SimplePopup;

/// The single-player pause, which stops the music, the notes and game time.
class NormalPauseManager : public PauseManagerBase {
  public:
    NormalPauseManager(std::shared_ptr<const LiveStartInfo> startInfo, bool showRetry)
        : _startInfo(std::move(startInfo)), _showRetry(showRetry) {}

    /// Completes when the popup is open. Does nothing when there is nothing to pause. Waits first until the rewind
    /// after the previous pause has ended.
    Task<> PauseWithPopupAsync() override;

    /// Pauses without a popup. Returns false when there is nothing to pause. A practice live's own pause continues
    /// after the popup closes.
    bool TryPause(bool isTrainingPause);
    void Resume();
    bool IsPaused() const { return _isPaused; }

    /// Fires when the player restarts the live.
    const Stream<>& OnReset() const { return _onReset; }
    /// Fires when the player skips to the end of the live.
    const Stream<>& OnSkip() const { return _onSkip; }
    /// Fires when the player leaves a series of repeated lives after some were finished.
    const Stream<>& OnAutoLoopRetire() const { return _onAutoLoopRetire; }

  private:
    Task<> AddButtonsAsync(Ptr<SimplePopup> popup);
    Task<> ConfirmAndEndAsync(Ptr<SimplePopup> popup, std::string question, Subject<> NormalPauseManager::* end);
    Task<> RetireAsync(Ptr<SimplePopup> popup);
    Task<bool> ConfirmRetireAsync();
    /// Asks the player. Returns false without asking while another question is open, and false if the live has ended
    /// meanwhile.
    Task<bool> AskAsync(std::function<Task<bool>()> question);
    /// Resumes game time; the caller resumes the music.
    void EndPause();

    std::shared_ptr<const LiveStartInfo> _startInfo;
    bool _showRetry;
    bool _isPaused = false; ///< not derived from the music, because a practice live can be paused after its end
    bool _isTrainingPause = false;
    bool _isAsking = false; ///< from the request for the popup until the player's answer
    bool _isConfirming = false;
    Subject<> _onReset, _onSkip, _onAutoLoopRetire;
};

} // namespace Zav
