#pragma once
#include <vector>

namespace Zav {

/// Chooses `count` skill activation times in a range: the song's proposed times first, then evenly spaced ones if those
/// are too few.
std::vector<float> ChooseInvokeTimes(float startTime, float endTime, std::vector<float> proposed, int count);

} // namespace Zav
