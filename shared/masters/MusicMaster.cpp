#include "shared/masters/MusicMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/MusicMixMaster.h"

using namespace Shared;

MASTER(MusicMaster)

namespace Shared {

bool MusicMaster::MatchesKeyOf(const MusicMaster& other) const {
    const int place = std::atoi(OpenKey.c_str()), otherPlace = std::atoi(other.OpenKey.c_str());
    if (place == 0 || otherPlace == 0)
        return false;
    const int distance = std::abs(place - otherPlace);
    if (OpenKey.back() != other.OpenKey.back()) // major and minor
        return distance == 0;
    return distance <= 1 || distance == 11;
}

bool MusicMaster::IsVanticLesson() const {
    auto chart = ChartMaster::GetOrDefault(GetValue(CommonValueType::VanticLessonChartId));
    return chart && chart->MusicPrimaryKey == Id;
}

bool MusicMaster::IsValid(ChartSectionType mixSection) const {
    return ChartMaster::Any([this](auto& chart) { return chart->MusicPrimaryKey == Id; }) &&
           (IsLesson() || MusicMixMaster::GetOrDefault({Id, mixSection}) || IsVanticLesson());
}

} // namespace Shared
