#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The event during which the player does not want to be warned before spending.
class EventCautionSkipSaveData : public Zarodor::SaveData::SaveData<EventCautionSkipSaveData> {
  public:
    /// Whether the warning is left out now. Without an event there is none.
    bool IsSkipCaution() const;
    /// Leaves it out until the running event is over.
    void SaveSkipEventId();

    FIELDS(_skipEventId, _skipEventStartTicks)

  private:
    int _skipEventId = 0;
    int64_t _skipEventStartTicks = 0; ///< see `GetRoundOf`
};

} // namespace Zav
