#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct ChartMaster;

// Song recommendations, event folders and share texts.

/// A reason to recommend a song.
struct MusicRecommendMaster : MasterBase<int, MusicRecommendMaster> {
    int Id = 0;
    std::string Description; ///< with a placeholder for the unit's name
    bool IsClientOnly = false;
    bool IsChooseAbsolutely = false;
    bool IsInsurance = false;

    FIELDS(Id, Description, IsClientOnly, IsChooseAbsolutely, IsInsurance)
};

/// A folder of charts that an event puts into the song selection.
struct EventMusicFolderMaster : MasterBase<int, EventMusicFolderMaster> {
    int Id = 0;
    std::string Name;
    int SortingOrder = 0;
    std::vector<int> ChartIds;
    DateTime StartDate;
    DateTime EndDate;

    /// Leaves out charts that were removed.
    std::vector<RowOf<ChartMaster>> GetCharts() const;
    std::string GetFolderLogoPath() const { return Format("ondemand/music_folder/event_folder_{0}.png", Id); }

    FIELDS(Id, Name, SortingOrder, ChartIds, StartDate, EndDate)
};

ENUM(ShareType, LiveResult = 1)

/// A temporary replacement for a share text.
struct ShareTemplateMaster : MasterBase<int, ShareTemplateMaster> {
    int Id = 0;
    ShareType ShareSceneType{};
    int ConditionId = 0; ///< of a live result its song
    std::string ShareText;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, ShareSceneType, ConditionId, ShareText, StartDate, EndDate)
};

} // namespace Shared
