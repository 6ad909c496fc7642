#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The player's points in the running event, as the server last reported them to the story list.
class EventPointSaveData : public Zarodor::SaveData::SaveData<EventPointSaveData> {
  public:
    int Point() const { return _point; }
    /// Sets the points and saves the record.
    void UpdatePoint(int point);

    FIELDS(_point)

  private:
    int _point = 0;
};

} // namespace Zav
