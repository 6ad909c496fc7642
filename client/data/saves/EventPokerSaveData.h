#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// Whether the results of a live hold a full poker hand without asking. The choice belongs to one event.
class EventPokerSaveData : public Zarodor::SaveData::SaveData<EventPokerSaveData> {
  public:
    bool IsSkipHoldOrChange() const { return _isSkipHoldOrChange; }
    void SetData(bool isSkipHoldOrChange);
    /// Call it before reading the choice: it forgets one that was made for another event.
    void Reset(int eventId);

    FIELDS(_isSkipHoldOrChange, _eventId, _eventStartTicks)

  private:
    bool _isSkipHoldOrChange = false;
    int _eventId = 0;
    int64_t _eventStartTicks = 0; ///< see `GetRoundOf`
};

} // namespace Zav
