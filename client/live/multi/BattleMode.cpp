#include "client/data/Term.h"
#include "client/data/live/LiveMode.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// A song in a room of the bingo event, whose players compete.
class BattleMode : public LiveMode {
  public:
    bool Applies(const LiveStartInfo& live) const override { return live.LiveType == LiveType::SingleBattle; }
    LiveRules GetRules(const LiveStartInfo&) const override { return {.SharesSkills = false, .EntryVoltage = 1}; }

  protected:
    EventMaster::Row GetBonusEvent(const LiveStartInfo&) const override {
        return EventMaster::FirstOrDefault(
            [](const auto& event) { return event->Type == EventType::Bingo && IsValidTerm(*event); });
    }
};

} // namespace Zav

LIVE_MODE(Zav::BattleMode)
