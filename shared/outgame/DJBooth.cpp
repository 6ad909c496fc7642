/*
 * Resolves a medley's song ids slot by slot and checks that the whole set list is playable.
 */
#include "shared/outgame/DJBooth.h"

#include "shared/masters/MusicMaster.h"
#include "shared/masters/Term.h"

namespace Shared {

std::vector<MusicMaster::Row> DJBoothMedley::GetMusics() const {
    std::vector<MusicMaster::Row> musics;
    for (int id : MusicIds)
        musics.push_back(MusicMaster::GetOrDefault(id));
    return musics;
}

bool DJBoothMedley::IsValidMedley(DateTime now) const {
    // An empty list needs its own test, since all_of accepts it. A single null song fails the
    // medley.
    return !MusicIds.empty() &&
           std::ranges::all_of(GetMusics(), [&](auto& music) { return music && IsValidTerm(*music, now); });
}

} // namespace Shared
