#pragma once
#include "client/data/live/NoteTimeManager.h"
#include "engine/core/Component.h"

namespace Zav {

/// Something with a position in the song: a note, a bar line or the clock itself.
class SoflanTimeContainer : public Component {
  public:
    /// Seconds on the clock of the live.
    float Time() const { return _time; }
    /// The same instant in scroll time.
    float SoflanTime() const { return _soflanTime; }

    void SetTime(float time, const NoteTimeManager& soflanManager) {
        _time = time;
        _soflanTime = soflanManager.GetTime(time);
    }

  protected:
    void CopyTime(const SoflanTimeContainer& other) {
        _time = other._time;
        _soflanTime = other._soflanTime;
    }

  private:
    float _time = 0;
    float _soflanTime = 0;
};

} // namespace Zav
