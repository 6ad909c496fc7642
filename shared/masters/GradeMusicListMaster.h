#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct MissionDetailMaster;

struct GradeSeasonMaster : MasterBase<int, GradeSeasonMaster> {
    int Id = 0;
    std::string Name;
    DateTime StartDate;
    DateTime EndDate;

    // The column order is fixed by the table files.
    FIELDS(Id, Name, StartDate, EndDate)
};

/// An exam: charts that are played one after another with the same HP.
struct GradeMusicListMaster : MasterBase<int, GradeMusicListMaster> {
    int Id = 0;
    int SeasonId = 0;
    int Grade = 0;
    std::string Name;
    int MaxHP = 0;
    std::vector<int> EvaluationRate;
    std::vector<int> Charts;
    std::vector<int> IsHidden; ///< by chart: 1 until the player has got so far
    int MissionId = 0;
    std::vector<int> OpenConditionMissionDetailIds;
    int GradeStep = 0;

    GradeSeasonMaster::Row Season() const { return GradeSeasonMaster::Get(SeasonId); }
    RowOf<MissionDetailMaster> Mission() const;
    std::vector<RowOf<MissionDetailMaster>> OpenConditionMissionDetails() const;
    /// Whether the player, who has got to the chart `reached`, must not know this one yet.
    bool IsSecret(size_t chart, int reached) const {
        return chart < IsHidden.size() && IsHidden[chart] == 1 && int(chart) > reached;
    }

    // The column order is fixed by the table files.
    FIELDS(Id, SeasonId, Grade, Name, MaxHP, EvaluationRate, Charts, IsHidden, MissionId, OpenConditionMissionDetailIds,
           GradeStep)
};

} // namespace Shared
