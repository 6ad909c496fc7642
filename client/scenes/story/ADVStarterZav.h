#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"
#include "framework/adv/ADVStarter.h"

namespace Zav {

/// The root of a running story. Its flags are set while an episode plays, and `AdvPlayer` reads them at its end.
class ADVStarterZav final : public Zarodor::ADV::ADVStarter {
  public:
    static inline PerLogin<bool> IsSkipped;
    /// The episodes after the current one are not played.
    static inline PerLogin<bool> BreakContinuousPlay;
    static inline PerLogin<int> ReadPages;
    /// The story has handed over to its live.
    static inline PerLogin<bool> MovedToOtherScene;
    /// Runs once, at the end of the next story's teardown.
    static inline PerLogin<FinishCallback> OnFinishTask;

    void Start() override;

  protected:
    Task<> OnFinishDestroyAsync() override;
};

} // namespace Zav
