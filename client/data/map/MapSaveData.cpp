/*
 * Keeps two saved records: the names of movies already played, and tap counts by achievement. The
 * tap counts are looked up in a dictionary but stored as three parallel lists, which are rebuilt
 * from it before each save and read back into it after loading.
 */
#include "client/data/map/MapSaveData.h"

#include "client/data/account/PerLogin.h"

TYPE_NAME(Zav::MapMovieSaveData)
TYPE_NAME(Zav::MapObjectSaveData)

namespace Zav {

void MapMovieSaveData::SetPlayedMovie(const std::string& movieFileName) {
    if (IsPlayedMovie(movieFileName))
        return;
    _playedMovies.push_back(movieFileName);
    Save();
}

MapObjectSaveData& MapObjectSaveData::Current() {
    static PerLogin<MapObjectSaveData> current{&MapObjectSaveData::Load};
    return *current;
}

MapObjectSaveData::Taps MapObjectSaveData::GetTappedCounts(int achievementId) const {
    return _tapCountDict.contains(achievementId) ? _tapCountDict.at(achievementId) : Taps();
}

void MapObjectSaveData::SaveParameter(int achievementId, int count, bool isFinished) {
    _tapCountDict[achievementId] = {count, isFinished};
    _tappedAchievementIds.clear();
    _tappedCounts.clear();
    _isFinished.clear();
    for (const auto& [id, taps] : _tapCountDict) {
        _tappedAchievementIds.push_back(id);
        _tappedCounts.push_back(taps.count);
        _isFinished.push_back(taps.isFinished);
    }
    Save();
}

void MapObjectSaveData::OnAfterDeserialize() {
    // The shortest list sets the limit, so stored lists of 3, 3 and 2 entries give two
    // achievements and no read past an end.
    const size_t count = std::min({_tappedAchievementIds.size(), _tappedCounts.size(), _isFinished.size()});
    for (size_t i = 0; i < count; ++i)
        _tapCountDict[_tappedAchievementIds[i]] = {_tappedCounts[i], _isFinished[i]};
}

} // namespace Zav
