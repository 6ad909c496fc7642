#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

#include <deque>

namespace Zav {

/// The characters on the stage of a live.
class LiveCharacterManager : public Component {
  public:
    /// When they move to the music.
    void SetRhythmTimes(std::deque<float> times) { _rhythmTimes = std::move(times); }

  private:
    std::deque<float> _rhythmTimes;
};

} // namespace Zav
