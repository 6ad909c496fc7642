#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"

// How song lists are sorted, filtered and shown. The numbers are stored in save data.
namespace Zav {

ENUM(MusicSortType, ReleaseDate NAMED("Release date"), MusicName NAMED("Title"), Level, BestScore NAMED("Best score"),
     ClearRank NAMED("Clear status"), ArtistName NAMED("Artist"), BPM, ClearCount NAMED("Times cleared"),
     ScoreRank NAMED("Score rank"), Rating, NTS NAMED("Notes (NTS)"), DNG NAMED("Danger (DNG)"),
     SCR NAMED("Scratches (SCR)"), EFT NAMED("Effects (EFT)"), TEC NAMED("Technique (TEC)"))

ENUM(MusicFilterType, Category, Unit, ChartDifficulty NAMED("Difficulty"), ClearRank NAMED("Clear status"), Favorites,
     Owned, ObtainDiamond NAMED("Diamonds to collect"))

/// Whether a clear mark shows the clear rank or the number of clears.
ENUM(ClearViewType, Status, Count)

ENUM(ComboRankViewType, Rank, FullCombo)

/// What a song cell shows below its title.
ENUM(SubInfoViewType, UnitName, Bpm, Rating)

ENUM(MusicSelectDisplayMode, Carousel, Grid, OneLine)

} // namespace Zav
