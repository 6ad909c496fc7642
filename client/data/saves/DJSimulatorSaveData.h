#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "framework/savedata/SaveData.h"
#include "shared/live/DJSimulator.h"
#include "shared/live/Enums.h"

namespace Zav {

/// The settings of the DJ simulator, and the play in progress, which is reported at the next start if it never ends.
class DJSimulatorSaveData : public Zarodor::SaveData::SaveData<DJSimulatorSaveData> {
  public:
    static constexpr float DefaultVolume = 0.7f;
    static constexpr size_t VolumeCount = 9;

    /// The shared record, loaded on first use.
    static DJSimulatorSaveData& Current();

    int64_t PlayId = 0;             ///< 0 when no play is in progress
    std::vector<int> ButtonIndices; ///< the button configuration at each position
    bool IsRehearsal = false;
    std::vector<float> Volumes = std::vector(VolumeCount, DefaultVolume); ///< by sound category
    ChartSectionType MixSection = ChartSectionType::DJSimulator;
    bool IsShowCutinTopMost = false;

    const std::vector<int>& PlayMusicIds() const { return _playMusicIds; }
    /// Adds the song and saves the record.
    void AddMusicId(int musicId);
    /// Ends the play and saves the record. The settings and the action log are kept.
    void Reset();
    /// Reports the songs of the shared record's play without a reward, and ends the play. The server returns the
    /// voltage of one without songs. Throws when the server cannot be reached; the play can be reported later.
    static Task<> ReportAsync();
    void ApplyVolumes() const;

    // The button actions that have not been sent yet. They are not stored.
    const std::vector<DJSimulatorButtonActionLog>& ActionLog() const { return _actionLog; }
    void AddAction(const DJSimulatorButtonActionLog& action) { _actionLog.push_back(action); }
    /// Removes the actions, to send them.
    std::vector<DJSimulatorButtonActionLog> TakeActions() { return std::exchange(_actionLog, {}); }
    /// Puts actions that could not be sent before the newer ones.
    void PutBackActions(const std::vector<DJSimulatorButtonActionLog>& actions) {
        _actionLog.insert(_actionLog.begin(), actions.begin(), actions.end());
    }
    void ClearActions() { _actionLog.clear(); }

    FIELDS(_playMusicIds, PlayId, ButtonIndices, IsRehearsal, Volumes, MixSection, IsShowCutinTopMost)

  private:
    std::vector<int> _playMusicIds;
    std::vector<DJSimulatorButtonActionLog> _actionLog;
};

} // namespace Zav
