/*
 * Resolves an episode's conditions and rewards, checks its yearly period on the map and builds
 * image paths.
 */
#include "shared/masters/EpisodeMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/DateTimeExtensions.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/RewardMaster.h"

using namespace Shared;

MASTER(EpisodeMaster)

namespace Shared {

std::vector<RowOf<ConditionMaster>> EpisodeMaster::Conditions() const { return GetRows<ConditionMaster>(ConditionIds); }
std::vector<RowOf<RewardMaster>> EpisodeMaster::Rewards() const { return GetRows<RewardMaster>(RewardIds); }

int EpisodeMaster::RequiredEventPoints() const {
    // The first event point condition with a second value wins; without one the result is 0.
    for (const auto& condition : Conditions())
        if (condition->Category == ConditionCategory::EventPoint && condition->Value.size() > 1)
            return condition->Value[1];
    return 0;
}

bool EpisodeMaster::IsPopTermValidMapEpisode(DateTime now) const {
    // A missing start or end means no limit.
    if (PopStartDate == DateTime() || PopEndDate == DateTime())
        return true;
    // Is 1 for a period such as 20 December to 5 January, moving its end into the following year.
    const int endsNextYear = PopStartDate > PopEndDate;
    auto isIn = [&](int year) {
        const DateTime start = DayOfMonth(year, PopStartDate.Month(), PopStartDate.Day());
        const DateTime last = DayOfMonth(year + endsNextYear, PopEndDate.Month(), PopEndDate.Day());
        // Adding a day includes the whole last day.
        return start <= now && now < last.AddDays(1);
    };
    // On 3 January, only the period that began last year can match that example.
    return isIn(now.Year()) || isIn(now.Year() - 1);
}

std::string EpisodeMaster::GetPreviewImagePath() const {
    // Category 2 and id 15 give preview_2000000015.jpg.
    return Format("adv/ondemand/preview/preview_{0}{1:000000000}.jpg", int(Category), Id);
}
std::string EpisodeMaster::GetChapterBackgroundImagePath(int backgroundId) {
    return Format("adv/ondemand/background/bg_chapter_{0:00000}.jpg", backgroundId);
}

} // namespace Shared
