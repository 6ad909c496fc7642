#pragma once
#include "client/Namespace.h"
#include "shared/live/LiveCalculator.h"

#include <numeric>

namespace Zav {

/// The combined score of the players in a room.
struct MultiScoreData {
    explicit MultiScoreData(int targetScore) : TargetScore(targetScore) {}

    int TargetScore;
    std::array<int, 4> Scores{}; ///< the local player's first

    int Total() const { return std::accumulate(Scores.begin(), Scores.end(), 0); }
    Shared::ScoreRank ScoreRank() const { return LiveCalculator::GetScoreRank(Total(), TargetScore); }
};

} // namespace Zav
