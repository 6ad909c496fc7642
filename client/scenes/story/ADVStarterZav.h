#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"
#include "framework/adv/ADVStarter.h"

namespace Zarodor::ADV {
class ADVBacklogManager;
}

namespace Zav {

/// The root of a running story. Its flags are set during an episode, and read by `AdvPlayer` at its end.
class ADVStarterZav final : public Zarodor::ADV::ADVStarter {
  public:
    static inline PerLogin<bool> IsSkipped;
    /// Whether to stop after the current episode.
    static inline PerLogin<bool> BreakContinuousPlay;
    static inline PerLogin<int> ReadPages;
    /// Whether the story has started its live.
    static inline PerLogin<bool> MovedToOtherScene;
    /// Runs once, at the end of the next story's teardown.
    static inline PerLogin<FinishCallback> OnFinishTask;
    /// Whether the player is asked how to skip. The episode does not end meanwhile, so that the answer counts.
    static inline PerLogin<bool> IsAskingToSkip;

    void Start() override;
    /// Waits while the player reads the log or is asked how to skip, unless the story is aborted.
    static Task<> WaitForReaderAsync(Ptr<Zarodor::ADV::ADVBacklogManager> log);

  protected:
    Task<> OnStartDestroyAsync() override;
    Task<> OnFinishDestroyAsync() override;
};

} // namespace Zav
