#pragma once
#include "client/Namespace.h"

namespace Zav {

/// Pauses the background music for as long as it lives, also while the game returns from the background.
class MusicPause {
  public:
    MusicPause();
    ~MusicPause();
    MusicPause(const MusicPause&) = delete;
    MusicPause& operator=(const MusicPause&) = delete;

    static bool IsActive() { return _count > 0; }

  private:
    static inline int _count = 0;
};

} // namespace Zav
