#include "client/data/saves/VadozaderSaveData.h"

#include "client/api/DateTimeHelper.h"

TYPE_NAME(Zav::VadozaderSaveData)

namespace Zav {
namespace {

std::string GameDay() { return DateTimeHelper::GetNowStringJP("yyyyMMdd"); }
std::string CalendarDay() { return ToString(DateTimeHelper::Now(), "yyyy-MM-dd"); }

} // namespace

void VadozaderSaveData::SaveSelectedCharacterId(int characterId) {
    _selectedCharacterId = characterId;
    Save();
}

bool VadozaderSaveData::IsFirstPurchaseDone() {
    const bool wasDone = std::exchange(_isFirstPurchaseDone, true);
    if (!wasDone)
        Save();
    return wasDone;
}

bool VadozaderSaveData::IsSkipDisplayToday() const { return _skipDisplayDate == GameDay(); }

void VadozaderSaveData::SaveSkipDisplayDate(bool isSkip) {
    _skipDisplayDate = isSkip ? GameDay() : "";
    Save();
}

bool VadozaderSaveData::IsSkipDisplayShortagePlayCountToday() const {
    return _skipDisplayShortagePlayCountDate == GameDay();
}

void VadozaderSaveData::SaveSkipDisplayShortagePlayCountDate(bool isSkip) {
    _skipDisplayShortagePlayCountDate = isSkip ? GameDay() : "";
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
