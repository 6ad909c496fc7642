#pragma once
#include "client/live/engine/play/PauseManagerBase.h"
#include "engine/core/Stream.h"

namespace Zav {

struct LiveStartInfo;

/// The pause of a player alone.
class NormalPauseManager : public PauseManagerBase {
  public:
    NormalPauseManager(std::shared_ptr<const LiveStartInfo> startInfo, bool showRetry)
        : _startInfo(std::move(startInfo)), _showRetry(showRetry) {}

    /// The live shall begin again.
    const Stream<>& OnReset() const { return _onReset; }
    /// It shall end as if the song were over.
    const Stream<>& OnSkip() const { return _onSkip; }
    /// The player leaves a series of lives of which some are finished.
    const Stream<>& OnAutoLoopRetire() const { return _onAutoLoopRetire; }

  protected:
    std::shared_ptr<const LiveStartInfo> _startInfo;
    bool _showRetry;
    Subject<> _onReset, _onSkip, _onAutoLoopRetire;
};

} // namespace Zav
