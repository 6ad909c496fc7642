#include "client/ui/events/rave/ShiftChange.h"

#include "client/app/popups/Popup.h"
#include "client/data/saves/EventRaveSaveData.h"

namespace Zav {

Task<bool> TryShowShiftChangeNotifyPopupAsync(EventRaveShiftMaster::Row shiftMaster) {
    if (!EventRaveSaveData::Load().IsChangedShiftAfterEnteredRave(shiftMaster))
        co_return false;
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::TrendEnded, "Close");
    co_return true;
}

} // namespace Zav
