#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

/// Music for the screens of the game.
struct JukeboxMaster : MasterBase<int, JukeboxMaster> {
    int Id = 0;
    std::string MusicName;
    std::string Description;
    int ViewPriority = 0;
    bool NeedParchase = false;
    std::string DefaultBGM; ///< the `JukeboxPlaceType` numbers for which it is the default, comma-separated
    DateTime StartDate;
    DateTime EndDate;

    bool IsEndless() const { return EndDate.Year() > 2099; }
    std::vector<JukeboxPlaceType> DefaultPlaces() const;
    /// The default music of a place.
    static Row GetDefaultMaster(JukeboxPlaceType place);
    std::string MusicFilePath() const;

    FIELDS(Id, MusicName, Description, ViewPriority, NeedParchase, DefaultBGM, StartDate, EndDate)
};

struct AudioDramaMaster : MasterBase<int, AudioDramaMaster> {
    int Id = 0;
    std::string Name;
    std::string Description;
    std::string AcbFileName;
    DateTime StartDate;
    DateTime EndDate;
    int DuplicateId = 0;

    // The column order is fixed by the table files.
    FIELDS(Id, Name, Description, AcbFileName, StartDate, EndDate, DuplicateId)
};

/// Keyed by audio drama.
struct AudioDramaScriptMaster : MasterBase<int, AudioDramaScriptMaster> {
    int Id = 0;
    std::string Script;

    // The column order is fixed by the table files.
    FIELDS(Id, Script)
};

} // namespace Shared
