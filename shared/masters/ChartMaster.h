#pragma once
#include "shared/live/LiveCalculator.h"
#include "shared/masters/MusicMaster.h"

namespace Shared {

struct ChartDesignerMaster;
struct ClearInfo;
struct StockMaster;

ENUM(ChartAchieveType, Score = 1, Combo, ClearCount)

/// A reward for how well or how often a chart was played. Keyed by group, type and value.
struct ChartAchieveMaster : MasterBase<std::tuple<int, ChartAchieveType, int>, ChartAchieveMaster> {
    int Id = 0; ///< of the group, which charts share
    ChartAchieveType Type{};
    int Value = 0;
    int RewardStockId = 0;
    int RewardAmount = 0;

    RowOf<StockMaster> RewardStock() const;

    FIELDS(Id, Type, Value, RewardStockId, RewardAmount)
};

struct AchieveInfo {
    ChartAchieveMaster::Row Master;
    AchieveState State = AchieveState::None;
};

struct ChartMaster : MasterBase<int, ChartMaster> {
    int Id = 0; ///< the song's × 10 + difficulty
    int MusicPrimaryKey = 0;
    ChartDifficulty Difficulty = ChartDifficulty::None;
    float Level = 0;
    std::string OverrideLevelText;
    int AchieveId = 0;
    float NTS = 0, DNG = 0, SCR = 0, EFT = 0, TEC = 0; ///< what is hard about it
    int DesignerId = 0;

    /// The first chart of a song with that difficulty, or null.
    static Row Get(int musicId, ChartDifficulty difficulty);
    using MasterBase::Get;
    static std::vector<Row> GetAll(int musicId);

    /// Whether it can be played.
    bool IsValid() const;
    bool IsVanticLesson() const;
    /// "12", or "12+" for anything above.
    std::string LevelText() const;
    /// In tenths.
    int NormalizedLevel() const;
    std::array<float, 5> Trends() const { return {NTS, DNG, SCR, EFT, TEC}; }
    // The unlock condition, as text for its button and for a popup.
    std::string LockedText() const;
    std::string LockedTextForPopup() const;
    RowOf<ChartDesignerMaster> Designer() const;
    /// The chart's achievements, with the changes by a play. Both records may be null.
    std::vector<AchieveInfo> GetAchieves(const ClearInfo* oldValue, const ClearInfo* newValue) const;

    MusicMaster::Row Music() const { return MusicMaster::Get(MusicPrimaryKey); }

    FIELDS(Id, MusicPrimaryKey, Difficulty, Level, OverrideLevelText, AchieveId, NTS, DNG, SCR, EFT, TEC, DesignerId)
};

struct ChartDesignerMaster : MasterBase<int, ChartDesignerMaster> {
    int Id = 0;
    std::string Name;

    FIELDS(Id, Name)
};

/// An explanation at a measure of a lesson.
struct ChartLessonMaster : MasterBase<std::tuple<int, int>, ChartLessonMaster> {
    int ChartId = 0;
    int MeasureIndex = 0;
    std::string Text;
    std::vector<std::string> ImagePaths; ///< below "ondemand/Tutorial/"; empty for no picture

    FIELDS(ChartId, MeasureIndex, Text, ImagePaths)
};

/// The parts of the charts that are played: a section of a single chart; for a medley, the beginning of the first, the
/// middle of those between and the end of the last.
std::vector<PlayedChart> GetPlayedCharts(std::span<const ChartMaster::Row> charts,
                                         ChartSectionType section = ChartSectionType::Full);

} // namespace Shared
