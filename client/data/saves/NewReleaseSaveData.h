#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/MusicMaster.h"

#include <set>

namespace Zav {

/// The songs that home has announced.
class NewReleaseSaveData : public Zarodor::SaveData::SaveData<NewReleaseSaveData> {
  public:
    static std::vector<MusicMaster::Row> ValidMusicMasters();

    std::set<int>& CheckedLoginMusicIDs() { return _checkedLoginMusicIDs; }
    /// The songs to announce. On a new device, all songs are saved as announced, and none is returned.
    std::vector<MusicMaster::Row> GetNeedLoginPerformanceList();

    void OnAfterDeserialize();

    FIELDS(_checkedLoginMusicIDs)

  private:
    std::set<int> _checkedLoginMusicIDs;
};

} // namespace Zav
