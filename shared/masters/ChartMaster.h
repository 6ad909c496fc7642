#pragma once
#include "shared/live/LiveCalculator.h"
#include "shared/masters/MusicMaster.h"

namespace Shared {

struct ChartMaster : MasterBase<int, ChartMaster> {
    int Id = 0; ///< the song's × 10 + difficulty
    int MusicPrimaryKey = 0;
    ChartDifficulty Difficulty = ChartDifficulty::None;
    float Level = 0;
    std::string OverrideLevelText;
    int AchieveId = 0;
    float NTS = 0, DNG = 0, SCR = 0, EFT = 0, TEC = 0; ///< what is hard about it
    int DesignerId = 0;
    std::string LockedText;

    MusicMaster::Row Music() const { return MusicMaster::Get(MusicPrimaryKey); }

    FIELDS(Id, MusicPrimaryKey, Difficulty, Level, OverrideLevelText, AchieveId, NTS, DNG, SCR, EFT, TEC, DesignerId,
           LockedText)
};

/// What is played of charts: a section of a single one; of several the beginning of the first, the middle of those
/// between and the end of the last.
std::vector<PlayedChart> GetPlayedCharts(std::span<const ChartMaster::Row> charts,
                                         ChartSectionType section = ChartSectionType::Full);

} // namespace Shared
