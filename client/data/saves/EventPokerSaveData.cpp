/*
 * Ties the player's choice to one round of one event: Reset drops it when either the id or the
 * round differs.
 */
#include "client/data/saves/EventPokerSaveData.h"

#include "client/data/saves/EventRound.h"

using namespace Zav;

TYPE_NAME(EventPokerSaveData)

void EventPokerSaveData::SetData(bool isSkipHoldOrChange) {
    _isSkipHoldOrChange = isSkipHoldOrChange;
    Save();
}

void EventPokerSaveData::Reset(int eventId) {
    const int64_t round = GetRoundOf(eventId);
    if (eventId == _eventId && round == _eventStartTicks)
        return;
    _eventId = eventId;
    _eventStartTicks = round;
    // SetData also saves, so the new id and round have to be in place before it.
    SetData(false);
}
