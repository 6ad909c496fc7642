#pragma once
#include <vector>

namespace Zav {

/// When `count` skills act between two times: at those of the times that a song proposes, and where these are too few,
/// in between, as evenly as can be.
std::vector<float> ChooseInvokeTimes(float startTime, float endTime, std::vector<float> proposed, int count);

} // namespace Zav
