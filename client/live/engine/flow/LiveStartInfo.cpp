/*
 * Answers two questions from the data a live starts with: whether it is a lesson, and whether its
 * lanes may be randomized.
 */
#include "client/live/engine/flow/LiveStartInfo.h"

#include "shared/masters/CommonValueMaster.h"

namespace Zav {

bool LiveStartInfo::IsLesson() const {
    // The size test comes first, so `Charts[0]` is never read from an empty list.
    return Charts.size() == 1 && (Charts[0]->Master->Music()->IsLesson() ||
                                  Charts[0]->Master->Id == GetValue(CommonValueType::VanticLessonChartId));
}

bool LiveStartInfo::IsAvailableLaneRandomize() const {
    if (IsLesson() || (IsMulti && !IsPrivateRoom))
        return false;
    if (SetlistMaster || IsQuest() || IsTower() || IsChampionship() || IsGrade() || IsGrowth() || IsADVLive() ||
        IsSugoroku() || RecordMiniChampionship)
        return false;
    // A single chart qualifies even with a booth owner's profile, two or more only without one.
    return Charts.size() < 2 || !DJBoothOwnerProfile;
}

} // namespace Zav
