#pragma once
#include "client/live/play/PauseManagerBase.h"

namespace Zav {

class MultiConnectionHolderModule;

/// The others do not wait, so the only pause of a live in a room is the question after the loss of its connection.
class MultiPauseManager : public PauseManagerBase {
  public:
    /// Create it by `Create`.
    static std::shared_ptr<MultiPauseManager> Create(Ptr<MultiConnectionHolderModule> holder, CancellationToken token);

    /// Call it after the last note. From then on nothing is asked, because who retired would lose a finished song.
    void Finish() { _isFinished = true; }

  private:
    Task<> AskToContinueAsync();

    Ptr<MultiConnectionHolderModule> _holder;
    bool _isFinished = false;
};

} // namespace Zav
