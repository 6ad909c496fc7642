#pragma once
#include "client/Namespace.h"
#include "shared/live/LiveCalculator.h"

#include <numeric>

namespace Zav {

/// What the players of a room reach together.
struct MultiScoreData {
    explicit MultiScoreData(int targetScore) : TargetScore(targetScore) {}

    int TargetScore;
    std::array<int, 4> Scores{}; ///< the player's own first

    int Total() const { return std::accumulate(Scores.begin(), Scores.end(), 0); }
    Shared::ScoreRank ScoreRank() const { return LiveCalculator::GetScoreRank(Total(), TargetScore); }
};

} // namespace Zav
