#pragma once
#include "client/Namespace.h"

#include <vector>

namespace Zav {

/// Maps song time to scroll time. Charts can slow, stop or reverse the scrolling; a note's distance from the judgement
/// line depends on scroll times only.
class NoteTimeManager {
  public:
    /// Sets the scroll speed from a time onward: 1 is normal, 0 stops, negative reverses. Add times in ascending order.
    void Add(float tick, float multiplier);
    /// The scroll time at a time; 0 before the first speed.
    float GetTime(float tick) const;
    /// The start of the latest stop or reversal before that time; 0 without one.
    float GetLastMinus(float tick) const;
    /// Drops speeds from the end until the last is normal.
    void Trim();

  private:
    struct Data {
        float Tick;
        float Multiplier;
        float TotalTime; ///< the scroll time at `Tick`

        float GetTime(float tick) const { return TotalTime + (tick - Tick) * Multiplier; }
    };

    std::vector<Data> _list;
};

} // namespace Zav
