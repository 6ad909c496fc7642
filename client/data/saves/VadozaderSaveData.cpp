/*
 * Remembers the supported character, the first purchase and the days on which notices were
 * silenced or shown. The popup skips compare game days, whereas the rankings notice compares
 * calendar days, so the two can lapse at different moments.
 */
#include "client/data/saves/VadozaderSaveData.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/saves/GameDay.h"

TYPE_NAME(Zav::VadozaderSaveData)

namespace Zav {
namespace {

// Used for both saving and checking the rankings notice; the texts match only if both sides use
// this format.
std::string CalendarDay() { return ToString(DateTimeHelper::Now(), "yyyy-MM-dd"); }

} // namespace

void VadozaderSaveData::SaveSelectedCharacterId(int characterId) {
    _selectedCharacterId = characterId;
    Save();
}

bool VadozaderSaveData::IsFirstPurchaseDone() {
    // Asking changes the answer: the first call returns false and saves, later ones return true
    // without writing. Call it only when a purchase is made.
    const bool wasDone = std::exchange(_isFirstPurchaseDone, true);
    if (!wasDone)
        Save();
    return wasDone;
}

bool VadozaderSaveData::IsSkipDisplayToday() const { return _skipDisplayDate == GetGameDay(); }

void VadozaderSaveData::SaveSkipDisplayDate(bool isSkip) {
    // Turning the skip off stores an empty date, which ends it at once.
    _skipDisplayDate = isSkip ? GetGameDay() : "";
    Save();
}

bool VadozaderSaveData::IsSkipDisplayShortagePlayCountToday() const {
    return _skipDisplayShortagePlayCountDate == GetGameDay();
}

void VadozaderSaveData::SaveSkipDisplayShortagePlayCountDate(bool isSkip) {
    _skipDisplayShortagePlayCountDate = isSkip ? GetGameDay() : "";
    Save();
}

bool VadozaderSaveData::IsTopCharacterRankingsNotifiedToday() const {
    return _lastTopCharacterRankingsNotifiedDateString == CalendarDay();
}

void VadozaderSaveData::SaveTopCharacterRankingsNotifiedDate() {
    _lastTopCharacterRankingsNotifiedDateString = CalendarDay();
    Save();
}

} // namespace Zav
