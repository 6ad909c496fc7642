#include "client/scenes/grades/GradeData.h"

#include "client/data/account/PerLogin.h"
#include "client/scenes/grades/GradeSaveData.h"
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

std::vector<LiveRunSong> GradeData::GetSongs(const GradeMusicListMaster& grade) {
    const int discovered = GradeSaveData::Load().GetDiscovered(grade.Id);
    std::vector<LiveRunSong> songs;
    for (size_t i = 0; i < grade.Charts.size(); ++i)
        songs.push_back({grade.Charts[i], grade.IsSecret(i, discovered), int(i) <= Current().MusicCount});
    return songs;
}

} // namespace Zav
