#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// A theme for which players support a character.
struct VadozaderThemeMaster : MasterBase<int, VadozaderThemeMaster> {
    /// The values of `GimmickTypes`.
    enum class Gimmick { DoubleUpChance = 1, HiddenVotes };

    int Id = 0;
    std::string Title;
    std::vector<int> ThemeCharacters;
    std::vector<int> GimmickTypes;
    std::string BannerPath;
    DateTime StartDate;
    DateTime ReceptionCloseDate;
    DateTime RankFixStartDate;
    DateTime ResultAnnouncementDate;
    DateTime EndDate;

    bool Has(Gimmick gimmick) const;
    /// What a ticket adds in the theme. In the month's ranking it is always one point.
    int GetPointsPerTicket() const { return Has(Gimmick::DoubleUpChance) ? 2 : 1; }

    FIELDS(Id, Title, ThemeCharacters, GimmickTypes, BannerPath, StartDate, ReceptionCloseDate, RankFixStartDate,
           ResultAnnouncementDate, EndDate)
};

/// How many lives a day earn tickets for it.
struct VadozaderFreePlayCountMaster : MasterBase<int, VadozaderFreePlayCountMaster> {
    int Id = 0;
    int MaxPlayCount = 0;
    DateTime StartDate;
    DateTime EndDate;

    FIELDS(Id, MaxPlayCount, StartDate, EndDate)
};

struct ComicMaster : MasterBase<int, ComicMaster> {
    int Id = 0;
    std::string Title;
    std::string EpisodeNumber;
    DateTime StartDate;
    DateTime EndDate;

    // The column order is fixed by the table files.
    FIELDS(Id, Title, EpisodeNumber, StartDate, EndDate)
};

} // namespace Shared
