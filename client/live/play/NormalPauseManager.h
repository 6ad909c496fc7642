#pragma once
#include "client/live/play/PauseManagerBase.h"
#include "engine/core/Stream.h"

namespace Zav {

struct LiveStartInfo;
class SimplePopup;

/// The pause of a player alone: the music, the notes and the time of the game stand still.
class NormalPauseManager : public PauseManagerBase {
  public:
    NormalPauseManager(std::shared_ptr<const LiveStartInfo> startInfo, bool showRetry)
        : _startInfo(std::move(startInfo)), _showRetry(showRetry) {}

    /// Ends when the popup is there. Nothing happens when there is nothing to pause. While the notes still run back
    /// from the last pause, it waits for them.
    Task<> PauseWithPopupAsync() override;

    /// Without a popup. False, and nothing happens, when there is nothing to pause. The practice live's own pause goes
    /// on when the player closes the popup.
    bool TryPause(bool isTrainingPause);
    void Resume();
    bool IsPaused() const { return _isPaused; }

    /// The live shall begin again.
    const Stream<>& OnReset() const { return _onReset; }
    /// It shall end as if the song were over.
    const Stream<>& OnSkip() const { return _onSkip; }
    /// The player leaves a series of lives of which some are finished.
    const Stream<>& OnAutoLoopRetire() const { return _onAutoLoopRetire; }

  private:
    Task<> AddButtonsAsync(Ptr<SimplePopup> popup);
    Task<> ConfirmAndEndAsync(Ptr<SimplePopup> popup, std::string question, Subject<> NormalPauseManager::* end);
    Task<> RetireAsync(Ptr<SimplePopup> popup);
    Task<bool> ConfirmRetireAsync();
    /// The time of the game runs again; the music is left to the caller.
    void EndPause();

    std::shared_ptr<const LiveStartInfo> _startInfo;
    bool _showRetry;
    bool _isPaused = false; ///< the music cannot tell: a practice is also paused after its end
    bool _isTrainingPause = false;
    bool _isAsking = false; ///< from the wish for the popup to the player's answer
    Subject<> _onReset, _onSkip, _onAutoLoopRetire;
};

} // namespace Zav
