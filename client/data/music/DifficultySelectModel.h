#pragma once
#include "client/data/music/ChartModel.h"

namespace Zav {

/// The chosen difficulty of one song. It is always one that exists for the song.
class DifficultySelectModel {
  public:
    /// A locked or missing default gives way to `Hard`, or to the unlocked chart nearest to it. Throws for a song
    /// without charts.
    DifficultySelectModel(int musicId, ChartDifficulty defaultDifficulty);

    /// Also false when the song has no such chart.
    bool IsUnlocked(ChartDifficulty difficulty) const;
    const std::shared_ptr<Zav::ChartModel>& ChartModel() const { return _models.at(_currentDifficulty); }
    /// Selects that difficulty and returns true. If it is locked, selects the nearest unlocked one on the way there.
    bool ChangeChartDifficulty(ChartDifficulty difficulty);

  private:
    std::map<ChartDifficulty, std::shared_ptr<Zav::ChartModel>> _models;
    ChartDifficulty _currentDifficulty;
};

} // namespace Zav
