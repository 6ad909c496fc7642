/*
 * Stores the event points and writes them out on each update.
 */
#include "client/data/saves/EventPointSaveData.h"

TYPE_NAME(Zav::EventPointSaveData)

namespace Zav {

void EventPointSaveData::UpdatePoint(int point) {
    _point = point;
    Save();
}

} // namespace Zav
