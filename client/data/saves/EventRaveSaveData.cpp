#include "client/data/saves/EventRaveSaveData.h"

using namespace Zav;

TYPE_NAME(EventRaveSaveData)

namespace Zav {

EventRaveSaveData EventRaveSaveData::Load() {
    EventRaveSaveData record = SaveData::Load();
    if (record._dataVersion != SaveDataVersion) {
        record = {};
        record._dataVersion = SaveDataVersion;
        record.Save();
    }
    return record;
}

bool EventRaveSaveData::IsDisplayed(SceneGroupTipsCategory category) const {
    return std::ranges::count(_displayedScenes, ToText(category)) > 0;
}

void EventRaveSaveData::SetDisplayed(SceneGroupTipsCategory category) {
    _displayedScenes.push_back(ToText(category));
    Save();
}

} // namespace Zav
