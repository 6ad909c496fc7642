#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/outgame/Missions.h"

namespace Zav {

struct GradeSelectListCellModel;

/// Shared by the grade screen and the tower in its background.
using GradeRow = std::shared_ptr<GradeSelectListCellModel>;

struct GradeSelectConstVariable {
    /// The steps count down to 1 for this many grades; those above them follow and count up.
    static constexpr int GradeSwitchValue = 10;
    static constexpr int TopGradeStepValue = 99;
    static constexpr const char* GradeSelectBannerPath = "ondemand/grade_select/grade_banner_{0:000}.jpg";
    static constexpr const char* GradeTextPath = "ondemand/grade_select/grade_text/grade_text_{0}.png";
    static constexpr float StampCompleteTiming = 0.9f; ///< seconds until the stamp on a passed grade touches the paper
};

/// The server's data about the player's grades, shared by all rows.
struct GradeSelectListCellContext {
    OrderedMap<int, int> GradeSuccessFriendList; ///< by step: the number of friends who have passed it
    OrderedMap<int, MissionPanelState> GradePanelStates;
    /// The row that was stamped last.
    ReactiveProperty<GradeRow> JustCompleteModel;

    AchieveState GetState(const MissionDetailMaster& mission) const;
};

/// A grade. It is passed when its mission is completed.
struct GradeSelectListCellModel {
    MissionDetailMaster::Row DetailMaster;
    std::vector<RowOf<RewardMaster>> Rewards;
    GradeMusicListMaster::Row GradeMaster;
    MissionDetailMaster::Row PreviousGradeMissionMaster; ///< of the grade below; null for the lowest
    bool IsInitialPanelMission = false;

    /// Without a mission or a grade the row stays empty.
    GradeSelectListCellModel(MissionDetailMaster::Row detail, GradeMusicListMaster::Row grade,
                             MissionDetailMaster::Row previous);

    bool IsSuccessGrade(const GradeSelectListCellContext& context) const;
    /// Whether the player can attempt the grade.
    bool IsArrivalGrade(const GradeSelectListCellContext& context) const;
    /// A grade with unlock conditions is hidden until they are met.
    bool IsAllCompletedOpenCondition(const GradeSelectListCellContext& context) const;
};

} // namespace Zav
