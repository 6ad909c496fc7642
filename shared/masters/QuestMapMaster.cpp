/*
 * Works out the dates, daily limit and song filter of a tour from the values in its row. The next
 * reset and the playable order both ask GetResetPeriod, so they agree on where a period begins.
 * The time comes from the caller.
 */
#include "shared/masters/QuestMapMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/MusicMaster.h"

using namespace Shared;

MASTER(QuestMapMaster)
MASTER(QuestBubbleTextMaster)

namespace Shared {

bool QuestMapMaster::HasDeadline() const {
    // The last minute of 2100, written with or without seconds, counts as no deadline.
    return EndDate != DateTime(2100, 12, 31, 23, 59) && EndDate != DateTime(2100, 12, 31, 23, 59, 59);
}

DateTime QuestMapMaster::GetNextResetDate(DateTime time) const {
    return GetResetPeriod(ResetType, ResetValue, StartDate, time).Next;
}

int QuestMapMaster::GetPlayableOrder(DateTime now) const {
    // A period can begin before the tour does, so the later date counts.
    const DateTime start = std::max(GetResetPeriod(ResetType, ResetValue, StartDate, now).Start, StartDate);
    // The first day counts too: with 3 lives a day, a start on game day 10 and now on day 12 give
    // 3 * (2 + 1) = 9.
    return MaxPlayableCount * ((GameDayOf(now) - GameDayOf(start)).Days() + 1);
}

bool QuestMapMaster::Admits(const MusicMaster& music) const {
    switch (MusicFilterType) {
    case QuestMusicFilterType::Category:
        return int(music.Category) == MusicFilterId;
    case QuestMusicFilterType::Unit:
        return music.UnitId == MusicFilterId;
    case QuestMusicFilterType::Character:
        return std::ranges::count(music.Characters, MusicFilterId) > 0;
    default:
        return false;
    }
}

std::string QuestMapMaster::QuestBannerUrl(int id) { return Format("ondemand/quest/banner_{0:000}.png", id); }

} // namespace Shared
