#pragma once
#include "client/Namespace.h"
#include "engine/core/DateTime.h"
#include "framework/savedata/SaveData.h"
#include "shared/events/Enums.h"

namespace Zav {

/// The tier that the player was last shown, so that a promotion is celebrated once a day at most.
class RaveTierRankupSaveData : public Zarodor::SaveData::SaveData<RaveTierRankupSaveData> {
  public:
    /// Loaded on first use and kept.
    static RaveTierRankupSaveData& Current();

    bool IsSameDay(DateTime now) const { return now.Date() == DateTime(_saveDateTicks).Date(); }
    /// False on the first visit to an event.
    bool ShouldShowNewTier(RAVEClubTierType treatedTierType, int eventId, DateTime now) const;
    /// Whether the new tier has opened a club that the last one did not reach.
    bool ShouldShowNewClub(RAVEClubTierType newTierType, int eventId) const;
    void SaveTier(RAVEClubTierType treatedTierType, int eventId, DateTime now);

    FIELDS(_treatedTierType, _eventId, _todayMaxTierType, _saveDateTicks)

  private:
    RAVEClubTierType _treatedTierType = RAVEClubTierType::Rookie;
    int _eventId = 0;
    RAVEClubTierType _todayMaxTierType = RAVEClubTierType::Rookie; ///< the highest of the day of the last `SaveTier`
    int64_t _saveDateTicks = 0;
};

} // namespace Zav
