#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/masters/UnitMaster.h"

namespace Zav {

/// What the device remembers of a growth event: the first visit, the pictures of this run's opponents, and what the
/// player skips.
class EventGrowthSaveData : public Zarodor::SaveData::SaveData<EventGrowthSaveData> {
  public:
    /// The units that ordinary opponents can come from.
    static constexpr std::array RandomUnitIds = {1, 2, 3, 4, 5, 6};

    bool IsFirstPlay() const { return _isFirstPlay; }
    /// Does not save.
    void CheckFirstPlay() { _isFirstPlay = false; }

    std::span<const int> RandomEnemyImageIds() const { return _randomEnemyImageIds; }
    /// For a new run. Does not save.
    void ClearRandomEnemyImageIds();
    /// Draws a picture for each opponent of a new run, of a unit that none of the members belongs to, and saves them.
    /// Does nothing later in the run.
    void TrySetAndSaveRandomEnemyImageId(std::span<const int> sequences, std::span<const UnitMaster::Row> memberUnits);
    /// The picture of an opponent, with its row's `Sequence`; 0 for its own.
    int GetRandomEnemyImageId(GrowthEnemyType enemyType, int sequence) const;

    /// Whether the player has turned off the tips after a battle for today.
    bool IsSkipLiveResultTips() const;
    void SaveSkipLiveResultTips(bool isSkip);
    /// Also reports the player's first choice of each day to the server.
    void SaveSkipADV(bool isSkip);

    bool IsSkipAdv = false; ///< whether the map's stories are skipped

    FIELDS(_isFirstPlay, _isStartNewGrowth, _randomEnemyImageIds, IsSkipAdv, _skipResultTipsDate, _skipADVDate)

  private:
    bool _isFirstPlay = true;
    bool _isStartNewGrowth = true;         ///< the pictures of this run have not been drawn yet
    std::vector<int> _randomEnemyImageIds; ///< by the opponents' order, from 0
    std::string _skipResultTipsDate, _skipADVDate;
};

} // namespace Zav
