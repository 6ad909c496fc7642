/*
 * Works out which songs home still has to announce: those that can be shown now, less the ids
 * already noted.
 */
#include "client/data/saves/NewReleaseSaveData.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"

TYPE_NAME(Zav::NewReleaseSaveData)

namespace Zav {

std::vector<MusicMaster::Row> NewReleaseSaveData::ValidMusicMasters() {
    const DateTime now = DateTimeHelper::Now();
    return MusicMaster::Where([&](auto& music) { return music->CanShow(*Player::Data(), now); }).ToList();
}

std::vector<MusicMaster::Row> NewReleaseSaveData::GetNeedLoginPerformanceList() {
    auto songs = ValidMusicMasters();
    std::erase_if(songs, [this](auto& music) { return _checkedLoginMusicIDs.contains(music->Id); });
    // An empty set is taken for a first use. With songs 1 to 3 and nothing stored, all three are
    // noted and none is returned; with 1 stored, 2 and 3 are returned. They come back until their
    // ids are added through CheckedLoginMusicIDs.
    if (!_checkedLoginMusicIDs.empty())
        return songs;
    for (const auto& music : songs)
        _checkedLoginMusicIDs.insert(music->Id);
    Save();
    return {};
}

void NewReleaseSaveData::OnAfterDeserialize() {
    // Drops the ids of songs that cannot be shown now, so the set does not keep growing.
    const auto stored = std::exchange(_checkedLoginMusicIDs, {});
    for (const auto& music : ValidMusicMasters())
        if (stored.contains(music->Id))
            _checkedLoginMusicIDs.insert(music->Id);
}

} // namespace Zav
