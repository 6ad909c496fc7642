#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

/// Which explanations on the screens of a rave event have been shown.
class EventRaveSaveData : public Zarodor::SaveData::SaveData<EventRaveSaveData> {
  public:
    static constexpr int SaveDataVersion = 2;

    /// Loads the record. One of another version is reset.
    static EventRaveSaveData Load();

    bool IsDisplayed(SceneGroupTipsCategory category) const;
    /// Marks the explanation as shown and saves the record.
    void SetDisplayed(SceneGroupTipsCategory category);

    FIELDS(_displayedScenes, _dataVersion)

  private:
    std::vector<std::string> _displayedScenes;
    int _dataVersion = 0;
};

} // namespace Zav
