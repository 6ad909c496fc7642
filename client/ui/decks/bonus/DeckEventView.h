#pragma once
#include "client/ui/decks/bonus/DeckEventBonusView.h"

namespace Zav {

/// Says beside a deck what the running event favours, or that there is none.
class DeckEventView : public Component {
  public:
    /// Null for an event without such a bonus, and between events.
    void SetData(const EventSpecificBonusMaster::Row& master);
    void SetData(const EventMedleySetlistMaster& setlistMaster);

    FIELDS(_disableText, many(1, _deckEventBonusViews))

  private:
    DeckEventBonusView& ViewOf(EventType type) const;

    Ptr<Label> _disableText;
    /// By type of event; the last one serves all further types.
    std::vector<Ptr<DeckEventBonusView>> _deckEventBonusViews;
};

} // namespace Zav
