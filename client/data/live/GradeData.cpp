#include "client/data/live/GradeData.h"

#include "client/data/live/GradeSaveData.h"
#include "shared/masters/GradeMusicListMaster.h"

namespace Zav {
namespace {

std::optional<GradeData> current;

} // namespace

GradeData& GradeData::Current() {
    if (!current)
        current.emplace();
    return *current;
}

void GradeData::Reset() { current.reset(); }

void GradeData::SaveDiscovery() {
    auto saved = GradeSaveData::Load();
    saved.Discover(Current().gradeMaster->Id, Current().MusicCount);
    saved.Save();
}

} // namespace Zav
