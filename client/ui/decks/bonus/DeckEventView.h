#pragma once
#include "client/ui/decks/bonus/DeckEventBonusView.h"

namespace Zav {

/// Shows the bonus of the running event beside a deck, or that there is none.
class DeckEventView : public Component {
  public:
    /// Null when the event has no such bonus, and between events.
    void SetData(const EventSpecificBonusMaster::Row& master);
    void SetData(const EventMedleySetlistMaster& setlistMaster);
    void SetData(const RaidBossMaster& boss);

    FIELDS(_disableText, many(1, _deckEventBonusViews))

  private:
    DeckEventBonusView& ViewOf(EventType type) const;

    Ptr<Label> _disableText;
    /// By event type; the last one is used for all further types.
    std::vector<Ptr<DeckEventBonusView>> _deckEventBonusViews;
};

} // namespace Zav
