#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

/// What the screens of a rave have already explained.
class EventRaveSaveData : public Zarodor::SaveData::SaveData<EventRaveSaveData> {
  public:
    static constexpr int SaveDataVersion = 2;

    /// A record of another version is reset.
    static EventRaveSaveData Load();

    bool IsDisplayed(SceneGroupTipsCategory category) const;
    /// Saves it as well.
    void SetDisplayed(SceneGroupTipsCategory category);

    FIELDS(_displayedScenes, _dataVersion)

  private:
    std::vector<std::string> _displayedScenes;
    int _dataVersion = 0;
};

} // namespace Zav
