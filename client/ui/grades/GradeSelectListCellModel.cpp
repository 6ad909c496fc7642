/*
 * Answers whether a grade is passed, unlocked or within reach. The model holds the master rows,
 * while the player's progress comes from the context given to each query, so no answer is cached
 * here.
 */
#include "client/ui/grades/GradeSelectListCellModel.h"

#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/RewardMaster.h"

namespace Zav {

AchieveState GradeSelectListCellContext::GetState(const MissionDetailMaster& mission) const {
    return Zarodor::Extensions::GetOrDefault(GradePanelStates, mission.PanelId).State;
}

GradeSelectListCellModel::GradeSelectListCellModel(MissionDetailMaster::Row detail, GradeMusicListMaster::Row grade,
                                                   MissionDetailMaster::Row previous) {
    // DetailMaster and GradeMaster are set together or not at all, so the queries need to test
    // just one of them.
    if (!detail || !grade)
        return;
    DetailMaster = std::move(detail);
    Rewards = DetailMaster->Rewards();
    GradeMaster = std::move(grade);
    PreviousGradeMissionMaster = std::move(previous);
    IsInitialPanelMission = DetailMaster->Panel()->Step == 1;
}

bool GradeSelectListCellModel::IsSuccessGrade(const GradeSelectListCellContext& context) const {
    return DetailMaster && context.GetState(*DetailMaster) == AchieveState::Completed;
}

bool GradeSelectListCellModel::IsAllCompletedOpenCondition(const GradeSelectListCellContext& context) const {
    // True as well for an empty row and for a grade without conditions, as all_of accepts an empty
    // range.
    return !GradeMaster || std::ranges::all_of(GradeMaster->OpenConditionMissionDetails(), [&](auto& mission) {
        return context.GetState(*mission) == AchieveState::Completed;
    });
}

bool GradeSelectListCellModel::IsArrivalGrade(const GradeSelectListCellContext& context) const {
    if (!DetailMaster)
        return false;
    // Step 1 is within reach at once, whatever its open conditions say.
    return IsInitialPanelMission ||
           (PreviousGradeMissionMaster && context.GetState(*PreviousGradeMissionMaster) == AchieveState::Completed &&
            IsAllCompletedOpenCondition(context));
}

} // namespace Zav
