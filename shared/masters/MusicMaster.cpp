#include "shared/masters/MusicMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/MusicMixMaster.h"

using namespace Shared;

MASTER(MusicMaster)

namespace Shared {

bool MusicMaster::IsVanticLesson() const {
    auto chart = ChartMaster::GetOrDefault(GetValue(CommonValueType::VanticLessonChartId));
    return chart && chart->MusicPrimaryKey == Id;
}

bool MusicMaster::IsValid(ChartSectionType mixSection) const {
    return ChartMaster::Any([this](auto& chart) { return chart->MusicPrimaryKey == Id; }) &&
           (IsLesson() || MusicMixMaster::GetOrDefault({Id, mixSection}) || IsVanticLesson());
}

} // namespace Shared
