/*
 * Declares the rows that vary the title screen and its logo for a time, and the tips for loading
 * screens. Each of the three row types carries a StartDate and an EndDate.
 */
#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// A temporary design of the title screen.
struct TitleDisplayMaster : MasterBase<int, TitleDisplayMaster> {
    int Id = 0;
    int CardDisplayGroupId = 0;
    int TitleBGMCueId = 0;
    std::string TitleVoiceCueName;  ///< in place of the usual call
    std::string TitleVoiceCueName2; ///< said after it
    int UseCardId = 0;
    // These two names are the ones that IsValidTerm reads, and it counts both ends as inside the
    // term.
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, CardDisplayGroupId, TitleBGMCueId, TitleVoiceCueName, TitleVoiceCueName2, UseCardId, StartDate, EndDate)
};

struct TitleLogoChangeMaster : MasterBase<int, TitleLogoChangeMaster> {
    int Id = 0;
    std::string FileName;
    float CardLogoScale = 0;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, FileName, CardLogoScale, StartDate, EndDate)
};

// ALL comes first and is therefore the value of a zeroed entry.
ENUM(LoadingTipsTimingCategory, ALL, Club, Sugoroku, Story, Gacha, Login, MusicSelect, Option)

struct LoadingTipsMaster : MasterBase<int, LoadingTipsMaster> {
    int Id = 0;
    std::string Description;
    std::string LineColorCode;
    // One tip can be listed for several timings.
    std::vector<LoadingTipsTimingCategory> TimingTypes;
    std::string FileName;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, Description, LineColorCode, TimingTypes, FileName, StartDate, EndDate)
};

} // namespace Shared
