#pragma once
#include "client/Namespace.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/MusicMixMaster.h"

/// Arranges songs for a medley.
namespace Zav::SongListGenerator {

/// Rates how well one song follows another by key, tempo, artist and composer.
int CalcRating(const MusicMixMaster& previous, const MusicMixMaster& next);

/// Returns the songs in the order that mixes best. It tries every order, so pass only a few songs.
std::vector<MusicMaster::Row> Generate(std::vector<MusicMaster::Row> musics);

/// Fills the chosen songs up to a length with others that follow well. The result may be shorter.
std::vector<MusicMaster::Row> FillSongList(std::vector<MusicMaster::Row> chosen,
                                           std::vector<MusicMaster::Row> candidates, int length);

} // namespace Zav::SongListGenerator
