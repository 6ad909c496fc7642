/*
 * Keeps the player's choices on the rave screens and decides when they still hold. The club and
 * hint records live in per-login holders that load on first use, so callers of Current share one
 * object. The hint and flyer choices are stored with their event and its round, and lapse when
 * either differs.
 */
#include "client/data/saves/RaveSaveData.h"

#include "client/data/account/PerLogin.h"
#include "client/data/saves/EventRound.h"
#include "shared/masters/EventRaveMasters.h"

using namespace Zav;

TYPE_NAME(RaveSelectClubSaveData)
TYPE_NAME(RaveMusicSelectHintSaveData)
TYPE_NAME(RaveFlyerSettingSaveData)
TYPE_NAME(RaveClubDetailSaveData)
TYPE_NAME(RavePlaySkipSaveData)

namespace Zav {
namespace {

PerLogin<RaveSelectClubSaveData> currentClub{&RaveSelectClubSaveData::Load};
PerLogin<RaveMusicSelectHintSaveData> currentHint{&RaveMusicSelectHintSaveData::Load};

} // namespace

RaveSelectClubSaveData& RaveSelectClubSaveData::Current() { return *currentClub; }

// A stored club missing from the master is replaced in the answer only; the stored id stays as it
// was.
int RaveSelectClubSaveData::SelectClubId() const {
    if (EventRaveClubMaster::GetOrDefault(_selectClubId))
        return _selectClubId;
    const auto first = EventRaveClubMaster::FirstOrDefault();
    return first ? first->Id : 0;
}

void RaveSelectClubSaveData::SaveClub(int value) {
    _selectClubId = value;
    Save();
}

RaveMusicSelectHintSaveData& RaveMusicSelectHintSaveData::Current() { return *currentHint; }

// After SaveValue(7, false) this is false for event 7 in the same round, but true for event 8 or a
// new round of 7.
bool RaveMusicSelectHintSaveData::CheckShow(int eventId) const {
    return _isShow || eventId != _eventId || GetRoundOf(eventId) != _eventStartTicks;
}

void RaveMusicSelectHintSaveData::SaveValue(int eventId, bool value) {
    _eventId = eventId;
    _eventStartTicks = GetRoundOf(eventId);
    _isShow = value;
    Save();
}

// A mismatch means off here, the opposite of the hint's default.
bool RaveFlyerSettingSaveData::CheckUse(int eventId) const {
    return _isUse && eventId == _eventId && GetRoundOf(eventId) == _eventStartTicks;
}

void RaveFlyerSettingSaveData::SaveValue(int eventId, bool value) {
    _eventId = eventId;
    _eventStartTicks = GetRoundOf(eventId);
    _isUse = value;
    Save();
}

} // namespace Zav
