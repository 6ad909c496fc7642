#pragma once
#include "engine/app/Options.h"
#include "engine/storage/FileHandle.h"

namespace engine {

/// Claims a home folder for one running game. The system releases the claim when the process ends, however it ends.
class HomeLock {
  public:
    explicit HomeLock(const Options& options);

    /// Whether another game is running with this home.
    bool IsTakenByOther() const { return _isTakenByOther; }

  private:
    FileHandle _folder;
    bool _isTakenByOther = false;
};

} // namespace engine
