#include "client/data/saves/EventPokerSaveData.h"

using namespace Zav;

TYPE_NAME(EventPokerSaveData)

void EventPokerSaveData::SetData(bool isSkipHoldOrChange) {
    _isSkipHoldOrChange = isSkipHoldOrChange;
    Save();
}

void EventPokerSaveData::Reset(int eventId) {
    if (eventId == _eventId)
        return;
    _eventId = eventId;
    SetData(false);
}
