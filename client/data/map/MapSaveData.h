#pragma once
#include "client/Namespace.h"
#include "engine/core/OrderedMap.h"
#include "framework/savedata/SaveData.h"

#include <deque>

namespace Zav {

/// The movies on the town map that the view has already moved to.
class MapMovieSaveData : public Zarodor::SaveData::SaveData<MapMovieSaveData> {
  public:
    bool IsPlayedMovie(const std::string& movieFileName) const {
        return std::ranges::count(_playedMovies, movieFileName) > 0;
    }
    /// Adds the name and saves at once, unless it is known.
    void SetPlayedMovie(const std::string& movieFileName);

    FIELDS(_playedMovies)

  private:
    std::vector<std::string> _playedMovies;
};

/// Counts taps on objects in the town for achievements.
class MapObjectSaveData : public Zarodor::SaveData::SaveData<MapObjectSaveData> {
  public:
    struct Taps {
        int count = 0;
        bool isFinished = false;
    };

    static MapObjectSaveData& Current();

    Taps GetTappedCounts(int achievementId) const;
    /// Saves at once.
    void SaveParameter(int achievementId, int count, bool isFinished);

    FIELDS(_tappedAchievementIds, _tappedCounts, _isFinished)

    void OnAfterDeserialize();

  private:
    // The stored form of the dictionary, as parallel lists.
    std::vector<int> _tappedAchievementIds, _tappedCounts;
    std::deque<bool> _isFinished;
    OrderedMap<int, Taps> _tapCountDict;
};

} // namespace Zav
