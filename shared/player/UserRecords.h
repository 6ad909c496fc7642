#pragma once
#include "engine/core/Fields.h"
#include "shared/player/Enums.h"

// Small records around a player.

namespace Shared {

/// A button that the tutorial unlocked or led to.
struct TutorialButtonRecord {
    int Id = 0;
    RecordedTutorialButtonCategory Category = RecordedTutorialButtonCategory::None;

    FIELDS(Id, Category)
};

/// A text as the server stored it.
struct StringInputResponse {
    std::string Text;
    bool IsExceededLength = false; ///< the text was cut to the allowed length

    FIELDS(Text, IsExceededLength)
};

struct HighScoreResponse {
    int64_t TotalHighScore = 0;
    int64_t AverageHighScore = 0;

    FIELDS(TotalHighScore, AverageHighScore)
};

struct TopMusicData {
    int ChartId = 0;
    int64_t Score = 0;
    int HighScoreRating = 0;

    FIELDS(ChartId, Score, HighScoreRating)
};

struct MileageStatus {
    MileageRank Rank = MileageRank::Normal;
    int Point = 0;

    FIELDS(Rank, Point)
};

} // namespace Shared
