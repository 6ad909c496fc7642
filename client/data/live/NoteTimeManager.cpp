/*
 * Turns a list of speed changes into scroll time by storing the scroll time reached at each
 * change, so a lookup needs only the latest entry that applies.
 */
#include "client/data/live/NoteTimeManager.h"

#include <algorithm>
#include <ranges>

namespace Zav {

void NoteTimeManager::Add(float tick, float multiplier) {
    // If the previous entry runs from tick 0 at double speed, one added at tick 100 starts at
    // scroll time 200.
    _list.push_back({tick, multiplier, _list.empty() ? 0 : _list.back().GetTime(tick)});
}

float NoteTimeManager::GetTime(float tick) const {
    for (const Data& data : _list | std::views::reverse)
        if (tick >= data.Tick)
            return data.GetTime(tick);
    return 0;
}

float NoteTimeManager::GetLastMinus(float tick) const {
    for (const Data& data : _list | std::views::reverse)
        if (tick > data.Tick && data.Multiplier <= 0)
            return data.Tick;
    return 0;
}

void NoteTimeManager::Trim() {
    while (!_list.empty() && _list.back().Multiplier != 1)
        _list.pop_back();
}

} // namespace Zav
