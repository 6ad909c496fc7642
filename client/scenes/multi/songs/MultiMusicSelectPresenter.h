#pragma once
#include "client/live/multi/MultiModuleBase.h"

namespace Zav {

/// The choice of songs in a room.
class MultiMusicSelectPresenter : public MultiModuleBase {
  public:
    using MultiModuleBase::InitializeAsync;
    /// The room decides for those who have not chosen by then.
    Task<> InitializeAsync(DateTime deadline);
};

} // namespace Zav
