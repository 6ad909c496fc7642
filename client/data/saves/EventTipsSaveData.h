#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The events that have explained themselves on the player's first visit.
class EventTipsSaveData : public Zarodor::SaveData::SaveData<EventTipsSaveData> {
  public:
    bool IsDisplayed(int eventId) const { return std::ranges::count(_displayedEventIds, eventId) > 0; }
    /// Also forgets the events that are over, and saves the record.
    void SetDisplayed(int eventId);

    FIELDS(_displayedEventIds)

  private:
    std::vector<int> _displayedEventIds;
};

} // namespace Zav
