/*
 * Decides whether a tier or club promotion is still news, by comparing it with what SaveTier last
 * stored. Callers need to ask before they save, since saving overwrites the values compared.
 */
#include "client/data/saves/RaveTierRankupSaveData.h"

#include "client/data/account/PerLogin.h"
#include "shared/events/RaveRules.h"

using namespace Zav;

TYPE_NAME(RaveTierRankupSaveData)

namespace Zav {
namespace {

PerLogin<RaveTierRankupSaveData> current{&RaveTierRankupSaveData::Load};

} // namespace

RaveTierRankupSaveData& RaveTierRankupSaveData::Current() { return *current; }

// If tiers 3 and then 2 are saved on one day, the day's highest stays 3 and the last is 2. A
// return to 3 is not shown that day, but is on the next.
bool RaveTierRankupSaveData::ShouldShowNewTier(RAVEClubTierType treatedTierType, int eventId, DateTime now) const {
    return eventId == _eventId && (IsSameDay(now) ? _todayMaxTierType : _treatedTierType) < treatedTierType;
}

bool RaveTierRankupSaveData::ShouldShowNewClub(RAVEClubTierType newTierType, int eventId) const {
    const auto stored = eventId == _eventId ? _treatedTierType : RAVEClubTierType::Rookie;
    const auto club = FindHighestRaveClub(newTierType);
    return stored < (club ? club->TierType : RAVEClubTierType::Rookie);
}

void RaveTierRankupSaveData::SaveTier(RAVEClubTierType treatedTierType, int eventId, DateTime now) {
    // Must be worked out before the date and event below are overwritten, or the day's highest
    // would never restart.
    const bool isSameDay = eventId == _eventId && IsSameDay(now);
    _todayMaxTierType = isSameDay ? std::max(treatedTierType, _todayMaxTierType) : treatedTierType;
    _treatedTierType = treatedTierType;
    _saveDateTicks = now.Ticks();
    _eventId = eventId;
    Save();
}

} // namespace Zav
