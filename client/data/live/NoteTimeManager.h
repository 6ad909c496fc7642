#pragma once
#include "client/Namespace.h"

#include <vector>

namespace Zav {

/// How far notes have scrolled by when. Charts slow the scrolling down, stop it or turn it round; a note's distance
/// from the judgement line follows from scroll times alone.
class NoteTimeManager {
  public:
    /// From a time on, a speed: 1 is normal, 0 stops, less runs backwards. Times are added in ascending order.
    void Add(float tick, float multiplier);
    /// The scroll time at a time; 0 before the first speed.
    float GetTime(float tick) const;
    /// When the latest stop or way back before that time began; 0 for none.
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
