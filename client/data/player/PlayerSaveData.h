#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

// State that this device stores about changes in the player's record.

namespace Zav {

/// The story that was read last.
struct ReadEpisodeSaveData : Zarodor::SaveData::SaveData<ReadEpisodeSaveData> {
    int EventID = 0;
    int UnitID = 0;
    int SeasonID = 0;
    int EpisodeID = 0;
    int EpisodeCategory = 0;

    FIELDS(EventID, UnitID, SeasonID, EpisodeID, EpisodeCategory)
};

/// The player's mileage when it was last shown.
class NextMileageCheckSaveData : public Zarodor::SaveData::SaveData<NextMileageCheckSaveData> {
  public:
    /// Whether diamonds were spent since then.
    bool HasUseDiamondRecord() const { return _hasUseDiamondRecord; }
    void RecordUseDiamond();
    /// Whether the points have reached another rank in the same month.
    bool IsRankedup(std::string_view updateDay, int point) const;
    void Save(std::string updateDay, int point);

  private:
    std::optional<std::string> _updateDay;
    int _point = 0;
    bool _hasUseDiamondRecord = false;

    FIELDS(_updateDay, _point, _hasUseDiamondRecord)
};

} // namespace Zav
