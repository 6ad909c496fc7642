/*
 * Describes championships and the leagues within them, each league pointing to its championship
 * through ChampionshipId. The methods derive display dates, the counting period, colours and image
 * paths from the row's own fields. Times are passed in by the caller, so the answers don't depend
 * on a clock read here.
 */
#pragma once
#include "engine/core/Math.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct ConditionMaster;

// The two enums number Exhibition differently, 3 here and 2 for leagues, so their values must not
// be exchanged.
ENUM(ChampionshipRankingType, Preliminary = 1, Final, Exhibition)
ENUM(ChampionshipLeagueType, Normal = 1, Exhibition)

struct ChampionshipMaster : MasterBase<int, ChampionshipMaster> {
    int Id = 0;
    std::string Name;
    ChampionshipRankingType RankingType = ChampionshipRankingType::Preliminary;
    std::vector<int> ConditionIds;
    std::string Summary;
    std::string LeagueSummary;
    std::string Schedule;
    std::string EntryDescription;
    std::string URL;
    std::string EntryURL;
    bool CanEntry = false;
    int MaxPassNumber = 0;
    int MaxRankingNumber = 0;
    int SubChampionshipId = 0;
    std::string BGMPath;
    DateTime DisplayStartDate;
    DateTime StartDate;
    DateTime EndDate;
    DateTime RankFixStartDate;
    DateTime ResultAnnouncementDate;

    std::vector<RowOf<ConditionMaster>> Conditions() const;
    // A default DateTime means that no separate display date is set.
    DateTime GetDisplayStartDate() const { return DisplayStartDate == DateTime() ? StartDate : DisplayStartDate; }
    // The start is included and the end is not: at ResultAnnouncementDate itself counting is over.
    // EndDate plays no part.
    bool IsCountingTerm(DateTime now) const { return RankFixStartDate <= now && now < ResultAnnouncementDate; }
    std::string GetEntryButtonImagePath() const { return Format("ondemand/championship/top/entry_button_{0}.png", Id); }
    std::string GetSelectLeagueButtonImagePath() const {
        return Format("ondemand/championship/top/select_league_button_{0}.png", Id);
    }

    FIELDS(Id, Name, RankingType, ConditionIds, Summary, LeagueSummary, Schedule, EntryDescription, URL, EntryURL,
           CanEntry, MaxPassNumber, MaxRankingNumber, SubChampionshipId, BGMPath, DisplayStartDate, StartDate, EndDate,
           RankFixStartDate, ResultAnnouncementDate)
};

struct ChampionshipLeagueMaster : MasterBase<int, ChampionshipLeagueMaster> {
    int Id = 0;
    int ChampionshipId = 0;
    std::string Name;
    std::string ColorCode;
    std::string TextColorCode;
    int LogoId = 0;
    ChampionshipLeagueType LeagueType = ChampionshipLeagueType::Normal;

    ChampionshipMaster::Row Championship() const { return ChampionshipMaster::Get(ChampionshipId); }
    /// The league of a championship's special stage; null if it has none.
    static Row FindExhibition(int championshipId);
    /// The background colour, and the colour of text on it.
    std::pair<Color, Color> GetColor() const {
        // A colour code that can't be parsed gives a clear colour instead of an error.
        return {Color::Parse(ColorCode).value_or(Color::Clear), Color::Parse(TextColorCode).value_or(Color::Clear)};
    }
    std::string GetLeagueSelectBannerPath() const {
        return Format("ondemand/championship/league_select/league_select_banner_{0}.png", Id);
    }
    std::string GetRankingBannerPath() const {
        return Format("ondemand/championship/ranking/league_ranking_banner_{0}.png", Id);
    }
    std::string GetLeagueLogoPath() const { return Format("ondemand/championship/top/league_logo_{0}.png", Id); }
    std::string GetExhibitionBannerPath() const {
        // Holds both ids, the championship's first: league 12 of championship 3 uses
        // ex_banner_3_12.png.
        return Format("ondemand/championship/exhibition_top/ex_banner_{0}_{1}.png", ChampionshipId, Id);
    }

    FIELDS(Id, ChampionshipId, Name, ColorCode, TextColorCode, LogoId, LeagueType)
};

} // namespace Shared
