#pragma once
#include "client/Namespace.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/MusicMixMaster.h"

/// Puts songs together for a medley.
namespace Zav::SongListGenerator {

/// How well one song follows another: by their keys, their tempos, and who plays and wrote them.
int CalcRating(const MusicMixMaster& previous, const MusicMixMaster& next);

/// The same songs in the order that mixes best. It tries every order, so it is for a few.
std::vector<MusicMaster::Row> Generate(std::vector<MusicMaster::Row> musics);

/// The chosen songs, filled up to a length with others that follow well. There may be too few of them.
std::vector<MusicMaster::Row> FillSongList(std::vector<MusicMaster::Row> chosen,
                                           std::vector<MusicMaster::Row> candidates, int length);

} // namespace Zav::SongListGenerator
