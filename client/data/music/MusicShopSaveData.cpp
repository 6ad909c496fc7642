/*
 * Remembers which songs the player has seen and tells whether the shop still holds an unseen one
 * to offer.
 */
#include "client/data/music/MusicShopSaveData.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "shared/masters/MusicMaster.h"

TYPE_NAME(Zav::MusicShopSaveData)

namespace Zav {

void MusicShopSaveData::MarkAsChecked(int musicId) {
    // insert reports whether the id was new, so seeing a song again does not write the record.
    if (CheckedIds.insert(musicId).second)
        Save();
}

bool MusicShopSaveData::AnyUnchecked() const {
    // The time is read once, so all songs are judged at the same moment.
    return MusicMaster::Any([this, now = DateTimeHelper::Now()](const MusicMaster::Row& music) {
        return music->Category != MusicCategory::Original && !CheckedIds.contains(music->Id) &&
               music->CanShow(*Player::Data(), now) && !music->HasUnlockInfo(now) && !Player::IsOwnedMusic(*music);
    });
}

} // namespace Zav
