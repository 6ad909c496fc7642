/*
 * Holds the state of the grade run for the logged-in account, and merges the current chart index
 * into the saved record by loading, changing and saving it.
 */
#include "client/data/live/GradeData.h"

#include "client/data/account/PerLogin.h"
#include "client/data/live/GradeSaveData.h"
#include "shared/masters/GradeMusicListMaster.h"

namespace Zav {
namespace {

PerLogin<GradeData> current;

} // namespace

GradeData& GradeData::Current() { return *current; }

void GradeData::Reset() { current.Reset(); }

void GradeData::SaveDiscovery() {
    auto saved = GradeSaveData::Load();
    saved.Discover(Current().gradeMaster->Id, Current().MusicCount);
    saved.Save();
}

} // namespace Zav
