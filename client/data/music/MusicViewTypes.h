#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"

// How song lists are sorted, filtered and shown. The numbers are stored in save data.
namespace Zav {

ENUM(MusicSortType, ReleaseDate NAMED("By Date"), MusicName NAMED("Song Title"), Level, BestScore NAMED("By Score"),
     ClearRank NAMED("Completion Status"), ArtistName NAMED("Artist's Name"), BPM, ClearCount NAMED("Times Cleared"),
     ScoreRank NAMED("Score Rank"), Rating, NTS NAMED("Notes (NTS)"), DNG NAMED("Danger (DNG)"),
     SCR NAMED("Scratches (SCR)"), EFT NAMED("Effects (EFT)"), TEC NAMED("Technique (TEC)"))

ENUM(MusicFilterType, Category, Unit NAMED("DJ Unit"), ChartDifficulty NAMED("Difficulty"),
     ClearRank NAMED("Completion Status"), Favorites NAMED("Favorite"), Owned NAMED("Release Status"),
     ObtainDiamond NAMED("Diamonds to collect"))

/// Whether a clear mark shows the clear rank or the number of clears.
ENUM(ClearViewType, Status, Count)

ENUM(ComboRankViewType, Rank, FullCombo)

/// What a song cell shows below its title.
ENUM(SubInfoViewType, UnitName, Bpm, Rating)

ENUM(MusicSelectDisplayMode, Carousel, Grid, OneLine)

} // namespace Zav
