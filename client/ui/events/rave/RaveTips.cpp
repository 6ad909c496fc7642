#include "client/ui/events/rave/RaveTips.h"

#include "client/data/saves/EventRaveSaveData.h"
#include "client/ui/popups/TipsPopUp.h"

namespace Zav {

Task<> ShowRaveTipsOnceAsync(EventMaster::Row event, SceneGroupTipsCategory category) {
    auto seen = EventRaveSaveData::Load();
    if (seen.IsDisplayed(category))
        return Done();
    seen.SetDisplayed(category); // before the popup, because other screens may change the record while it is open
    return TipsPopUp::ShowMultiGroupAsync(DefinedGameTextType::Help, event->GetMultiGroupTipsPath(), category, true);
}

} // namespace Zav
