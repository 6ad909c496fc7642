#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/events/Enums.h"
#include "shared/masters/HelpMasters.h"

namespace Shared {
struct EventRaveShiftMaster;
}

namespace Zav {

/// What the player has seen of the rave: the tutorial, explanations on its screens, and the latest shift.
class EventRaveSaveData : public Zarodor::SaveData::SaveData<EventRaveSaveData> {
  public:
    static constexpr int SaveDataVersion = 2;

    /// Loads the record. One of another version is reset.
    static EventRaveSaveData Load();
    void ResetAndSave();

    RaveTutorialPhase GetTutorialPhase() const { return _phase; }
    void SaveTutorialPhase(RaveTutorialPhase phase);

    bool IsDisplayed(SceneGroupTipsCategory category) const;
    /// Marks the explanation as shown and saves the record.
    void SetDisplayed(SceneGroupTipsCategory category);

    // Both do nothing without a shift and before the tutorial is completed.
    void SaveLastCheckedShift(const std::shared_ptr<const EventRaveShiftMaster>& shiftMaster);
    /// Whether another shift of the same event has begun since the player was here. Stores the given one as seen.
    bool IsChangedShiftAfterEnteredRave(const std::shared_ptr<const EventRaveShiftMaster>& shiftMaster);

    FIELDS(_phase, _displayedScenes, _dataVersion, _lastCheckedShiftId, _lastCheckedEventId,
           _lastCheckedEventStartTicks)

  private:
    RaveTutorialPhase _phase = RaveTutorialPhase::Start;
    std::vector<std::string> _displayedScenes;
    int _dataVersion = 0;
    int _lastCheckedShiftId = 0; ///< 0 for none, like its event
    int _lastCheckedEventId = 0;
    int64_t _lastCheckedEventStartTicks = 0; ///< 0 in older records
};

} // namespace Zav
