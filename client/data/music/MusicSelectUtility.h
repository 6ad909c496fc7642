#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"

namespace Zav {

/// Notifies open song lists when options that affect them change.
class MusicSelectUtility {
  public:
    static const Stream<Unit>& OnResetMusicSelectType() { return Changes(); }
    static void ResetMusicSelectType() { Changes().Publish(); }

  private:
    static const Subject<>& Changes() {
        static const Subject<> changes;
        return changes;
    }
};

} // namespace Zav
