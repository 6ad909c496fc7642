#pragma once
#include "client/data/account/PerLogin.h"
#include "client/data/map/QuestMapSaveData.h"
#include "shared/live/LiveModes.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/QuestMapMaster.h"

namespace Zav {

ENUM(QuestBlockUnlockStatus, Locked,
     Unlocked, ///< the next one to clear
     Cleared)

/// A block of the tour that is shown.
struct QuestBlockData {
    QuestBlockMaster::Row Master;
    QuestBlockUnlockStatus Status = QuestBlockUnlockStatus::Locked;
    std::optional<int> FilterChartId; ///< drawn by the server, in tours that draw their songs

    /// 0 when the player chooses the song.
    int RealChartId() const { return Master->ChartId > 0 ? Master->ChartId : FilterChartId.value_or(0); }
};

struct QuestMapData {
    QuestMapMaster::Row Master;
    std::optional<QuestMapStatus> Status;

    bool IsNew() const;
};

/// The tours on offer, and the blocks of the one that is shown. It outlives the screen: after a live, it still knows
/// the state before, and compares it with the new one.
///
/// On each opening: `SetQuestMapMasters`, `SetQuestMusicFilterDict`, then `SetStatus`.
class QuestMapModel {
  public:
    using Map = QuestMapMaster::Row;
    using Status = std::vector<QuestMapStatus>;
    using DrawnCharts = OrderedMap<int, OrderedMap<int, int>>; ///< by tour and block

    /// True until the screen has been opened once.
    static inline PerLogin<bool> IsFirstTransition{[] { return true; }};

    int SelectedIndex = 0;
    QuestMapStatus CurrentStatus;
    Map CurrentMap; ///< null until a tour was chosen
    std::vector<QuestBlockData> BlockData;
    std::vector<Map> QuestMapMasters; ///< as they are listed
    bool NeedsProceedBlock = false;   ///< the last live has opened another block
    bool JustCompletedMap = false;    ///< the last live has cleared the last block

    /// `selectedMap` is the tour that was asked for, or null.
    explicit QuestMapModel(Map selectedMap) : _firstSelectMap(std::move(selectedMap)) {}

    const QuestBlockData& CurrentBlock() const { return BlockData.at(size_t(SelectedIndex)); }
    /// The place of the shown tour in the list, or -1.
    int SelectedMapIndex() const { return IndexOf(CurrentMap); }
    int IndexOf(const Map& map) const;
    std::vector<QuestMapData> MapData() const;
    /// Whether the tour that was asked for is shown.
    bool IsRequestedMapShown() const { return _isRequestedMapShown; }

    void SetQuestMapMasters();
    /// Adopts the server's answer, and chooses a tour if none is shown. After a live, the blocks keep their old state
    /// until `UpdateCurrentData`.
    void SetStatus(Status status, bool returnFromResult);
    /// Songs of a tour that has ended are kept, because it may still be shown.
    void SetQuestMusicFilterDict(DrawnCharts charts);
    void ResetProceedBlockFlag() { NeedsProceedBlock = false; }

    void ChangeMap(Map map);
    void ChangeMap(int index) { ChangeMap(QuestMapMasters.at(size_t(index))); }
    /// Remembers the choice on this device.
    void SelectBlock(int index);
    /// Selects the next block to clear. Near the end, the player's last choice is kept.
    void ResetBlockIndex();
    void UpdateCurrentData();
    QuestBlockUnlockStatus GetUnlockStatus(int currentOrder) const;

  private:
    const QuestMapStatus* FindStatus(int mapId) const;
    bool HasShownMap() const { return !_status.empty() && !BlockData.empty(); }
    std::vector<Map> FindOfferedMaps() const;
    void CompareProgress(const Status& status, bool returnFromResult);
    void ForgetOldMaps();
    void ChooseMap(bool hadMap);
    Map FindBestMap() const;

    Status _status;
    Map _firstSelectMap;
    bool _isRequestedMapShown = false;
    QuestMapSaveData _saveData;
    DrawnCharts _questMusicFilterDict;
};

} // namespace Zav
